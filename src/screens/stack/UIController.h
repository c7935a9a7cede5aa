#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"
#include "sound/AudioEventObject.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class VqGameStateManager;

/// The base of every screen. The screen stack makes it from a template and calls it; see docs/screens.md.
class UIController : public Engine::Component {
public:
    Engine::Wired<VqGameStateManager> gameStateManager;
    AudioEventObject openDialogSound; // when it opens as a pop-up; without one the common sound
    Engine::List<Engine::Ref<Pentaro::Orrin::OrrinSequence>> onLoadSequences;
    /// Played from "Hide" when the screen is closed: it stays until that is over, and takes no touches.
    Engine::Ref<Pentaro::Orrin::OrrinSequence> leaveSequence;

    virtual void OnAwake() {}
    virtual void OnUpdate() {} // while it is visible
    virtual void OnLateUpdate() {}
    virtual void OnUnload();

    /// Starts its sequences, and shows their first frame at once.
    void OnLoad();

    static void Register();
};

}
