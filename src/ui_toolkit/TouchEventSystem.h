#pragma once

#include "engine/interface/EventSystem.h"

namespace Brenvik {

/// The event system of the game's screens, which others can reach and switch off for a while.
class TouchEventSystem : public Engine::EventSystem {
public:
    /// None while another kind of event system is the current one; the living one when there is no current one.
    static TouchEventSystem* Current();
    static void SetCurrent(TouchEventSystem& system) { system.MakeCurrent(); }

    // These do nothing while there is none.
    static void DeactivateModule();
    static void ActivateModule();
    static void ClearPointerData(); // drops every pointer

    void WhenCreated() override { currentTouchEventSystem = this; }
    void WhenDestroyed() override;

    static void Register();

private:
    static Engine::Ref<TouchEventSystem> currentTouchEventSystem;
};

}
