#include "run/screens/GiveUpUIController.h"

#include "core/localisation/L10n.h"
#include "engine/registry/Class.h"
#include "run/camera/CameraFollowPlayer.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void GiveUpUIController::OnAwake() {
    buttonYes->RegisterClick(*gameStateManager, GameAction::Ok);
    buttonNo->RegisterClick(*gameStateManager, GameAction::Go);
    buttonClose->RegisterClick(*gameStateManager, GameAction::Close);
    buttonSkip->RegisterClick(*gameStateManager, GameAction::Close);
}

void GiveUpUIController::Init(bool missionStartsOver) {
    if (missionStartsOver) note->SetText(L10n::GetText("run.paused_mission"));
    needToFreezeFrame = true;
}

void GiveUpUIController::OnLateUpdate() {
    if (std::exchange(needToFreezeFrame, false)) gameStateManager->cameraFollowPlayer->FreezeFrame(true);
}

void GiveUpUIController::OnExit() {
    needToFreezeFrame = false;
    gameStateManager->cameraFollowPlayer->FreezeFrame(false);
}

void GiveUpUIController::Register() {
    using This = GiveUpUIController;
    Engine::Class<This, UIController>("GiveUpUIController")
        .Field("ButtonYes", &This::buttonYes)
        .Field("ButtonNo", &This::buttonNo)
        .Field("ButtonClose", &This::buttonClose)
        .Field("ButtonSkip", &This::buttonSkip)
        .Field("Note", &This::note);
}

}
