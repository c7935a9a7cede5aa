/*
 * Keeps the open states as a stack, the newest last, and decides which of their screens show and
 * are called. Opening a state makes or wakes its controllers, pushes it and hides the screens
 * under the nearest full-screen one; closing takes it off and shows again what that uncovers. Both
 * can mark states as unseen until the next late update, and an unseen screen that is unloaded goes
 * without its leave sequence. The late update also starts the dissolve when the ground screen is
 * another than a frame before.
 */
#include "screens/stack/StateControllerManager.h"

#include "core/prefs/UserPrefs.h"
#include "core/util/FirstError.h"
#include "engine/registry/Class.h"
#include "screens/stack/SceneController.h"
#include "screens/stack/UIController.h"
#include "screens/states/BaseGameState.h"
#include "screens/states/StatesData.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

void StateControllerManager::Init() {
    loadedStates.clear();
    isFullDebug = UserPrefs::GetBool(IsFullDebugPref, true);
}

void StateControllerManager::SetDebugMode(bool full) {
    isFullDebug = full;
    UserPrefs::SetBool(IsFullDebugPref, full);
}

void StateControllerManager::InstantiateState(BaseGameState& state) {
    if (state.isPreloaded) {
        SetStateControllersActive(state, true);
        state.isVisible = true;
    } else {
        LoadState(state);
    }
    loadedStates.push_back(&state);
    unseenStates.push_back(&state);

    // Walks down from the top; the first full-screen state still shows, and what lies under it is
    // hidden. With Home and Shop full-screen and a dialog on top, the dialog leaves this false,
    // Shop sets it, and Home is switched off. The scene objects of a hidden state stay active, but
    // it gets no updates.
    bool covered = false;
    for (size_t i = loadedStates.size(); i-- > 0;) {
        BaseGameState& loaded = *loadedStates[i];
        if (covered) {
            loaded.isVisible = false;
            if (loaded.uiController) loaded.uiController->GetObject().SetActive(false);
        } else {
            covered = loaded.data->isFullscreen;
        }
    }

    if (state.sceneController) state.sceneController->OnAwake();
    if (state.uiController) state.uiController->OnAwake();
    TryToPlayAudioEventOpen(state);
}

void StateControllerManager::LoadState(BaseGameState& state) {
    if (SceneController* scene = state.data->sceneController.Load()) {
        state.sceneController = &Engine::Instantiate(*scene);
        state.sceneController->gameStateManager = gameStateManager;
    }
    if (UIController* screen = state.data->uiController.Load()) {
        Engine::Transform* root = state.data->overlayUI ? transformRootUIOverlay : transformRootUIMain;
        state.uiController = &Engine::Instantiate(*screen, root);
        state.uiController->gameStateManager = gameStateManager;
    }
    state.isVisible = true;
}

void StateControllerManager::PreLoadState(BaseGameState& state) {
    LoadState(state);
    SetStateControllersActive(state, false);
    // LoadState has just set this to true, though the state is not in loadedStates yet.
    state.isVisible = false;
    state.customMemoryManagement = state.isPreloaded = true;
}

void StateControllerManager::DestroyState(BaseGameState& state) {
    state.isVisible = false;
    const bool isUnseen = unseenStates.Contains(&state);
    // Must be read before OnUnload, which clears uiController.
    const bool coversAll = state.uiController && !state.uiController->leaveSequence;
    FirstError errors; // the screens below come back whatever this one does
    if (state.customMemoryManagement) {
        SetStateControllersActive(state, false);
    } else {
        if (isUnseen && state.uiController) state.uiController->leaveSequence = nullptr; // it would flash up
        errors.Try([&] { state.OnUnload(); });
    }
    loadedStates.Remove(&state);
    // The states below were hidden behind this screen until now, so one that closes in the same
    // frame must go at once too, without playing its leave sequence.
    if (coversAll) unseenStates = loadedStates;

    for (size_t i = loadedStates.size(); i-- > 0;) {
        BaseGameState& loaded = *loadedStates[i];
        if (loaded.uiController) loaded.uiController->GetObject().SetActive(true);
        loaded.isVisible = true;
        if (loaded.data->isFullscreen) break;
    }
    TryToPlayAudioEventClose(state);
    // Raised last, when the stack, the visibility and the sound are already settled.
    errors.Throw();
}

void StateControllerManager::SetStateControllersActive(BaseGameState& state, bool active) {
    if (state.sceneController) state.sceneController->GetObject().SetActive(active);
    if (state.uiController) state.uiController->GetObject().SetActive(active);
}

void StateControllerManager::TryToPlayAudioEventOpen(BaseGameState& state) {
    if (state.data->mode != Modes::Stack || !state.uiController) return;
    auto& own = state.uiController->openDialogSound;
    (own.HasData() ? own : audioEventOpen).Play();
}

void StateControllerManager::TryToPlayAudioEventClose(BaseGameState& state) {
    // Asks only for the mode, since OnUnload has cleared uiController by now unless the objects
    // are parked.
    if (state.data->mode == Modes::Stack) audioEventClose.Play();
}

// Screens open and close others while they are called.
template <class F> void StateControllerManager::ForEachVisible(F call) {
    // The index and the size read anew each round let a call change the list. A state opened by a
    // call lands at the end and is reached in the same pass.
    for (size_t i = 0; i < loadedStates.size(); ++i) {
        BaseGameState& state = *loadedStates[i];
        if (state.isVisible) call(state);
    }
}

void StateControllerManager::OnUpdate() {
    ForEachVisible([](BaseGameState& state) {
        if (state.sceneController) state.sceneController->OnUpdate();
        if (state.uiController) state.uiController->OnUpdate();
    });
}

/// The highest screen that doesn't take itself away: those that do are dialogs, which come by themselves too. It covers
/// all below.
uint32_t StateControllerManager::IdOfGround() const {
    for (size_t i = loadedStates.size(); i-- > 0;)
        if (const UIController* screen = loadedStates[i]->uiController; screen && !screen->leaveSequence)
            return screen->InstanceId();
    return 0;
}

void StateControllerManager::OnLateUpdate() {
    // The exchange stores the new id and returns the old one. A dialog with a leave sequence over
    // Home leaves Home's id in place, so nothing dissolves.
    if (const uint32_t before = std::exchange(shownGround, IdOfGround()); before != shownGround) DissolvePicture();
    // Cleared before the late calls, so a state opened by one of them counts as unseen until the
    // next frame's late update.
    unseenStates.clear();
    Pentaro::Orrin::OrrinSequence::BeginStarted();
    ForEachVisible([](BaseGameState& state) {
        if (state.sceneController) state.sceneController->OnLateUpdate();
        if (state.uiController) state.uiController->OnLateUpdate();
    });
}

void StateControllerManager::Register() {
    Engine::Class<StateControllerManager, Engine::Component>("StateControllerManager")
        .Field("AudioEventOpen", &StateControllerManager::audioEventOpen)
        .Field("AudioEventClose", &StateControllerManager::audioEventClose)
        .Field("TransformRootUIMain", &StateControllerManager::transformRootUIMain)
        .Field("TransformRootUIOverlay", &StateControllerManager::transformRootUIOverlay)
        .Field("TransformRootUIDebug", &StateControllerManager::transformRootUIDebug);
}

}
