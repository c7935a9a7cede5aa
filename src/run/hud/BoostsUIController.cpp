/*
 * Shows and hides the head-start button and keeps its count up to date. Two timelines take turns
 * through the director switch, and one timer decides when an offer ends: TryShowBoostsUI starts
 * it, UpdateCountDown runs it down on the game's clock, and TryHideBoostsUI cuts it short. Init
 * has to come first, as the balance is read through the manager it stores.
 */
#include "run/hud/BoostsUIController.h"

#include "animation/GameTime.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

void BoostsUIController::Init(VqGameStateManager& gameStateManager, VqCurrencyManager& manager) {
    currencyManager = &manager;
    headStartButton->RegisterClick(gameStateManager, GameAction::HeadStart);
}

void BoostsUIController::EnableHeadStart(bool enable, bool instant) {
    // The switch returns false if that timeline is already the current one, so a repeated call
    // neither restarts the animation nor touches the button.
    if (directors.SwitchTo(enable ? *showHeadStartDirector : *hideHeadStartDirector, instant))
        headStartButton->SetInteractable(enable);
}

void BoostsUIController::UpdateHeadStartCount() {
    headStartBalance->SetText(std::to_string(currencyManager->HeadStartBoostBalance()));
}

void BoostsUIController::TryShowBoostsUI(bool headStart) {
    if (!headStart) return;
    EnableHeadStart(true, false);
    boostsHideTimer = boostsHideTime;
}

void BoostsUIController::TryHideBoostsUI(bool instant) {
    // Without a running countdown there is nothing to end, so repeated calls do no harm to the
    // pose.
    if (boostsHideTimer <= 0) return;
    EnableHeadStart(false, instant);
    boostsHideTimer = 0;
}

void BoostsUIController::TriggerHeadStart() {
    boostsHideTimer = 10;
    // Writes the balance as it stands at this moment, so a spent boost has to be booked before
    // this call to be seen.
    UpdateHeadStartCount();
    EnableHeadStart(false, false);
}

void BoostsUIController::UpdateCountDown() {
    if (boostsHideTimer <= 0) return;
    boostsHideTimer -= GameTime::deltaTime;
    if (boostsHideTimer <= 0 && currencyManager->HeadStartBoostBalance() > 0) EnableHeadStart(false, false);
}

void BoostsUIController::Register() {
    using This = BoostsUIController;
    Engine::Class<This, Engine::Component>("BoostsUIController")
        .Field("HeadStartButton", &This::headStartButton)
        .Field("ShowHeadStartDirector", &This::showHeadStartDirector)
        .Field("HideHeadStartDirector", &This::hideHeadStartDirector)
        .Field("HeadStartBalance", &This::headStartBalance)
        .Field("BoostsHideTime", &This::boostsHideTime)
        .Field("BoostsHideTimeSecondBoost", &This::boostsHideTimeSecondBoost);
}

}
