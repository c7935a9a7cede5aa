/*
 * Joins the picker to its arrows and keeps OK in step with whether a year stands in the middle. A
 * press starts a step and marks the arrow as held; a click or a cancel ends the hold. OnUpdate can
 * only turn OK off, so turning it on is left to OnYearSelected, after a snap, a press or a
 * release.
 */
#include "settings/gates/AgeGateUIController.h"

#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/buttons/GameDelegateButton.h"

namespace Brenvik::Velmora {

void AgeGateUIController::OnAwake() {
    using This = AgeGateUIController;
    OffsetedUIController::OnAwake();
    buttonLeft->RegisterDown({this, &This::ArrowLeftPressed});
    buttonLeft->RegisterClick({this, &This::ArrowLeftReleased});
    // Both endings of a press must clear the hold, or JumpComplete would go on stepping.
    buttonLeft->RegisterCancel({this, &This::ArrowLeftReleased});
    buttonRight->RegisterDown({this, &This::ArrowRightPressed});
    buttonRight->RegisterClick({this, &This::ArrowRightReleased});
    buttonRight->RegisterCancel({this, &This::ArrowRightReleased});
    buttonOk->RegisterClick(*gameStateManager, GameAction::Ok);
    buttonPrivacyPolicy->RegisterClick(*gameStateManager, GameAction::PrivacyPolicyPressed);
    buttonPrivacyPolicy->GetObject().SetActive(false);
}

void AgeGateUIController::Init(int defaultDisplayAge) {
    ageGateScrollViewController->Init(defaultDisplayAge, {this, &AgeGateUIController::OnYearSelected},
                                      {this, &AgeGateUIController::CellViewVisibilityChanged});
    // OK starts switched off and waits for the first snap or press of an arrow.
    ToggleUi(false);
}

// A swipe takes the choice back until it has come to rest.
void AgeGateUIController::OnUpdate() {
    if (GetYear() == AgeGateScrollerData::NoYear) ToggleUi(false);
}

void AgeGateUIController::ToggleUi(bool enable) { buttonOk->SetInteractable(enable); }

void AgeGateUIController::ArrowLeftPressed() {
    ageGateScrollViewController->ScrollLeft();
    // The hold is noted even when ScrollLeft is ignored because a step is under way, so the end of
    // that step leads on to another.
    ageGateScrollViewController->SetHoldingScrollLeft(true);
    // A step counts as its target at once, so OK need not wait for the roll to end.
    OnYearSelected();
}

void AgeGateUIController::ArrowLeftReleased() {
    ageGateScrollViewController->SetHoldingScrollLeft(false);
    // Repeated steps of a held arrow only play the tick, so OK is set again here from the year
    // last reached.
    OnYearSelected();
}

void AgeGateUIController::ArrowRightPressed() {
    ageGateScrollViewController->ScrollRight();
    ageGateScrollViewController->SetHoldingScrollRight(true);
    OnYearSelected();
}

void AgeGateUIController::ArrowRightReleased() {
    ageGateScrollViewController->SetHoldingScrollRight(false);
    OnYearSelected();
}

void AgeGateUIController::Register() {
    using This = AgeGateUIController;
    Engine::Class<This, OffsetedUIController>("AgeGateUIController")
        .Field("ButtonLeft", &This::buttonLeft)
        .Field("ButtonRight", &This::buttonRight)
        .Field("ButtonOk", &This::buttonOk)
        .Field("ButtonPrivacyPolicy", &This::buttonPrivacyPolicy)
        .Field("AgeGateScrollViewController", &This::ageGateScrollViewController)
        .Field("AudioEventYearTick", &This::audioEventYearTick);
}

}
