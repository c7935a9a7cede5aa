#include "hub/home/HomeState.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "effects/audio/GameAudioEventManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/states/RunnerEntryData.h"
#include "run/states/RunnerState.h"
#include "screens/haptics/HapticManager.h"
#include "screens/stack/UIController.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void HomeState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    gameStateManager->hapticManager->isOutsideLoadingScreen = true;
    gameStateManager->cameraFollowPlayer->SetCameraMode(CameraFollowPlayer::CameraFollowMode::Disabled);
    gameStateManager->gameAudioEventManager->SetMusicState(MusicState::Hub);
}

void HomeState::OnAction(GameAction gameAction, Engine::Value data) {
    if (gameAction == GameAction::BackButton)
        gameStateManager->onNullStateEnter(); // quits the game
    else if (gameAction == GameAction::Go)
        StartRun();
    else
        BaseGameState::OnAction(gameAction, std::move(data));
}

void HomeState::StartRun() {
    // The poster lasts until the end of the frame, and would write its own fog and light over the run's.
    uiController->GetObject().SetActive(false);
    gameStateManager->gameAudioEventManager->SetMusicState(MusicState::Go);
    // The poster's hero can't leap, so the real one only lands.
    gameStateManager->cameraFollowPlayer->SetAnimatedCameraMode(0, 0, -1);
    gameStateManager->characterManager->selectedCharacter->mainCharacterAnimationController->SetAnimationAction(
        MainCharacterAnimationController::Action::GameoverToRunner);
    ChangeState(gameStateManager->runnerState, std::make_shared<RunnerEntryData>(RunnerEntryData{.fromHome = true}));
}

}
