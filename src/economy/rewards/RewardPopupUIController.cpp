/*
 * Plays one reward through its pop-up. BeginReward resets what the last reward left behind, fills
 * the view and starts two sequences; the calls registered at the end let the sequences come back
 * here to start the flight, count up the balance and report the flight's end. That report sets the
 * flag behind IsOver, which BeginReward clears again.
 */
#include "economy/rewards/RewardPopupUIController.h"

#include "economy/partner/skins/DMSkinPartManager.h"
#include "economy/rewards/RewardView.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

void RewardPopupUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    continueButton->RegisterClick(*gameStateManager, GameAction::Skip);
    closeButton->RegisterClick(*gameStateManager, GameAction::Close);
}

void RewardPopupUIController::BeginReward(RewardType type, int amount) {
    rewardType = type;
    isOver = false;
    // The flight of the last reward may still be running, and SpeedUpSequence leaves both time
    // scales at 2 until they are set back here.
    currencySequence->Stop();
    currencySequence->SetTimeScale(1);
    rewardEntrySequence->SetTimeScale(1);
    rewardView->Show(*gameStateManager, type, amount);
    rewardView->amountText->SetText(Engine::Format("+{0}", amount));
    rewardEntrySequence->Play("Start", false);
    popupSequence->Play("Start", false);
}

bool RewardPopupUIController::HasCurrencySequence() const {
    using enum RewardType;
    // A skin part has no fixed answer: it flies only while the part manager's flag is set.
    if (rewardType == DMSkinPart) return gameStateManager->dmSkinPartManager->isOpenSkinPart;
    // Types left out, such as PremiumBox, FreeBox and GadgetBox, don't fly.
    constexpr std::array flying{Coins,   Gems,      Tokens,          HeadStartBoost, RaccoonBox,
                                JetBike, LaserShip, SupersonicBoard, SeasonalTokens};
    return std::ranges::count(flying, rewardType) > 0;
}

void RewardPopupUIController::SpeedUpSequence() {
    rewardEntrySequence->SetTimeScale(2);
    currencySequence->SetTimeScale(2);
}

void RewardPopupUIController::PlayCurrencySequence() {
    // When nothing flies, no end is reported from here either, so IsOver stays false for this
    // reward.
    if (HasCurrencySequence()) currencySequence->Play(true, false);
}

void RewardPopupUIController::PlayCountToNumber(float seconds) { rewardView->PlayCountToNumber(seconds); }

void RewardPopupUIController::OnCurrencySequenceEnd(Sequence*) { isOver = true; }

void RewardPopupUIController::Register() {
    using This = RewardPopupUIController;
    Engine::Class<This, OffsetedUIController>("RewardPopupUIController")
        .Field("ContinueButton", &This::continueButton)
        .Field("CloseButton", &This::closeButton)
        .Field("RewardView", &This::rewardView)
        .Field("PopupSequence", &This::popupSequence)
        .Uses({"Start"})
        .Field("RewardEntrySequence", &This::rewardEntrySequence)
        .Uses({"Start"})
        .Field("CurrencySequence", &This::currencySequence)
        .Call("PlayCountToNumber", &This::PlayCountToNumber, {3463867193274582701u, 656189431201197110u})
        .Call("PlayCurrencySequence", &This::PlayCurrencySequence, {9423244167860852763u, 16816056416076830559u})
        .MustBeCalled()
        .Call("OnCurrencySequenceEnd", &This::OnCurrencySequenceEnd, 8152952601176302061u)
        .MustBeCalled();
}

}
