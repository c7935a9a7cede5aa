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

    virtual void OnAwake() {}
    virtual void OnUpdate() {} // while it is visible
    virtual void OnLateUpdate() {}
    virtual void OnUnload();

    /// Starts its sequences, and shows their first frame at once.
    void OnLoad();

    static void Register();
};

}
