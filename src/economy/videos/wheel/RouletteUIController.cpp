/*
 * Runs the dialog around the wheel in two forms, chosen by `offerVideo` in Init: a spin at once,
 * or a video in exchange for another spin. Init sets button, caption, hint, hand input and close
 * button together, so they agree. SpinWheel starts the wheel through the base class, then hides
 * the dialog and locks the large button until the next Init.
 */
#include "economy/videos/wheel/RouletteUIController.h"

#include "core/localisation/L10n.h"
#include "economy/videos/wheel/RewardWheelInputController.h"
#include "engine/drawing/Texture.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

void RouletteUIController::OnAwake() {
    RewardWheelScreen::OnAwake();
    closeButton->RegisterClick(*gameStateManager, GameAction::Close);
    infoButton->RegisterClick(*gameStateManager, GameAction::Info);
}

void RouletteUIController::Init(bool offerVideo, bool canShowInfoButton, bool playIntro) {
    if (playIntro) {
        // Set before Play, so that the sequence finds the value when it starts.
        dialogUISequence->SetBoolParameter(ShowCloseParameter, offerVideo);
        dialogUISequence->Play("Show", false);
    }
    // SpinWheel has locked the button, so each further round needs this.
    spinItButton->SetInteractable(true);
    spinItButton->RegisterClick(*gameStateManager, offerVideo ? GameAction::WatchVideo : GameAction::Left);
    spinItText->SetText(L10n::GetText(offerVideo ? WatchAgainKey : SpinItKey));
    spinItText->SetTone(offerVideo ? Tone::Teal : Tone::Gold);
    spinItText->SetSign(offerVideo ? videoSign.Get() : nullptr);
    hintText->SetText(L10n::GetText(offerVideo ? "watch_video.again" : "watch_video.hint"));
    // While a video is offered, the input controller is off and leaves the start to the button.
    rewardWheelInputController->SetEnabled(!offerVideo);
    closeButton->GetObject().SetActive(offerVideo);
    infoButton->GetObject().SetActive(canShowInfoButton);
}

void RouletteUIController::SpinWheel(bool rotateRight) {
    RewardWheelScreen::SpinWheel(rotateRight);
    dialogUISequence->Play("Hide", false);
    spinItButton->SetInteractable(false);
}

void RouletteUIController::Register() {
    using This = RouletteUIController;
    // The names in Uses are those that Init and SpinWheel pass to the sequence. Change both places
    // together.
    Engine::Class<This, RewardWheelScreen>("RouletteUIController")
        .Field("CloseButton", &This::closeButton)
        .Field("SpinItButton", &This::spinItButton)
        .Field("InfoButton", &This::infoButton)
        .Field("SpinItText", &This::spinItText)
        .Field("HintText", &This::hintText)
        .Field("VideoSign", &This::videoSign)
        .Field("DialogUISequence", &This::dialogUISequence)
        .Uses({"Show", "Hide", ShowCloseParameter})
        .Field("RewardWheelInputController", &This::rewardWheelInputController);
}

}
