#include "run/screens/SaveMeUIController.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/roster/SkinData.h"
#include "engine/interface/Image.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/screens/SaveMeData.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/numbers/ProgressBarController.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

void SaveMeUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    buttonFree->RegisterClick(*gameStateManager, GameAction::SaveMe, ObtainmentType::Video);
    buttonTokens->RegisterClick(*gameStateManager, GameAction::SaveMe, ObtainmentType::Purchase);
    buttonSkip->RegisterClick(*gameStateManager, GameAction::Close);
    buttonShop->RegisterClick(*gameStateManager, GameAction::Shop);

    const CharacterInstance* hero = gameStateManager->characterManager->selectedCharacter;
    if (hero) heroImage->SetSprite(hero->skinData->dazedSprite);
}

void SaveMeUIController::Init(int price, VqCurrencyManager& currencies, bool canShowTokenButton) {
    priceText->SetPrice(currencies, "tokens", price);
    currencyUiController->Init(currencies, *gameStateManager->uiManager);
    currencyUiController->GetObject().SetActive(canShowTokenButton);
    ChangeTokensButtonVisibility(canShowTokenButton);
    for (auto& sequence : initSequences) {
        sequence->Play(true, false);
        sequence->CustomUpdate(Engine::Clock::FrameStep());
    }
    needToFreezeFrame = true;
}

void SaveMeUIController::ChangeTokensButtonVisibility(bool show) { buttonTokens->GetObject().SetActive(show); }

void SaveMeUIController::UpdateProgressBar(float value) {
    progressBar->SetProgress(value);
    backgroundProgressBar->SetProgress(1 - value);
}

void SaveMeUIController::StartCountDown(bool) { needToStartCountDown = true; }

void SaveMeUIController::OnLateUpdate() {
    OffsetedUIController::OnLateUpdate();
    if (std::exchange(needToFreezeFrame, false)) gameStateManager->cameraFollowPlayer->FreezeFrame(true);
    // A frame takes only one action, and without this one the offer would never run out: it is fired until it is taken.
    if (needToStartCountDown) needToStartCountDown = !gameStateManager->FireAction(GameAction::StartCountDown);
}

void SaveMeUIController::OnExit() {
    needToFreezeFrame = false;
    needToStartCountDown = false;
    gameStateManager->cameraFollowPlayer->FreezeFrame(false);
}

void SaveMeUIController::Register() {
    using This = SaveMeUIController;
    Engine::Class<This, OffsetedUIController>("SaveMeUIController")
        .Field("ProgressBar", &This::progressBar)
        .Field("BackgroundProgressBar", &This::backgroundProgressBar)
        .Field("ButtonFree", &This::buttonFree)
        .Field("ButtonTokens", &This::buttonTokens)
        .Field("ButtonSkip", &This::buttonSkip)
        .Field("ButtonShop", &This::buttonShop)
        .Field("VideoVisual", &This::videoVisual)
        .Field("PriceText", &This::priceText)
        .Field("CurrencyUiController", &This::currencyUiController)
        .Field("InitSequences", &This::initSequences)
        .Field("HeroImage", &This::heroImage)
        .Field("TickSound", &This::tickSound)
        .Call("StartCountDown", &This::StartCountDown, 12408490173182606u)
        .MustBeCalled();
}

}
