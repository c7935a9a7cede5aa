#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"
#include "screens/stack/Dissolve.h"
#include "sound/AudioEventObject.h"

namespace Brenvik::Velmora {

class BaseGameState;
class VqGameStateManager;

/// The screens of the states that are open: makes them from their templates, hides those below a full-screen one, and
/// calls those that show, every frame.
class StateControllerManager : public Engine::Component {
public:
    static constexpr const char* IsFullDebugPref = "IsFullDebug";

    AudioEventObject audioEventOpen, audioEventClose; // of pop-ups
    Engine::Ref<Engine::Transform> transformRootUIMain, transformRootUIOverlay, transformRootUIDebug;
    Engine::Wired<VqGameStateManager> gameStateManager;

    void Init();
    bool IsFullDebug() const { return isFullDebug; }
    void SetDebugMode(bool full);

    const Engine::List<BaseGameState*>& LoadedStates() const { return loadedStates; } // the lowest first
    Engine::Transform* GetUIMainTransform() const { return transformRootUIMain; }
    Engine::Transform* GetUIOverlayTransform() const { return transformRootUIOverlay; }

    void InstantiateState(BaseGameState& state);
    void DestroyState(BaseGameState& state);
    /// Makes its objects ahead of time. From then on they are only switched on and off.
    void PreLoadState(BaseGameState& state);

    /// For what changes the whole picture without a change of state.
    void DissolvePicture() { dissolve.Start(); }

    void OnUpdate();
    void OnLateUpdate();

    static void Register();

private:
    void LoadState(BaseGameState& state);
    static void SetStateControllersActive(BaseGameState& state, bool active);
    void TryToPlayAudioEventOpen(BaseGameState& state);
    void TryToPlayAudioEventClose(BaseGameState& state);
    template <class F> void ForEachVisible(F call);
    uint32_t IdOfGround() const;

    Dissolve dissolve;
    uint32_t shownGround = 0;
    Engine::List<BaseGameState*> loadedStates;
    Engine::List<BaseGameState*> unseenStates; // since they were opened or uncovered in this frame
    bool isFullDebug = true;
};

}
