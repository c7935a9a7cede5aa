/*
 * Declares the screen that passes a default age down to the picker and the chosen year up to its
 * caller. Init must have run before GetYear can give a year, as the picker has no rows until then.
 */
#pragma once

#include "screens/fitting/OffsetedUIController.h"
#include "settings/gates/AgeGateScrollViewController.h"

namespace Brenvik::Velmora {

class GameActionButton;
class GameDelegateButton;

/// The picker of years between its arrows. OK works only while a year is chosen.
class AgeGateUIController : public OffsetedUIController {
public:
    void OnAwake() override;
    void Init(int defaultDisplayAge);
    void OnUpdate() override;
    int GetYear() const { return ageGateScrollViewController->GetCurrentYear(); }

    static void Register();

private:
    void ToggleUi(bool enable);
    void OnYearSelected() { ToggleUi(GetYear() != AgeGateScrollerData::NoYear); }
    // Called by the picker for each step of an arrow, repeated ones included, but not for a swipe.
    void CellViewVisibilityChanged() { audioEventYearTick.Play(); }
    void ArrowLeftPressed();
    void ArrowLeftReleased();
    void ArrowRightPressed();
    void ArrowRightReleased();

    Engine::Ref<GameDelegateButton> buttonLeft, buttonRight;
    Engine::Ref<GameActionButton> buttonOk, buttonPrivacyPolicy;
    Engine::Ref<AgeGateScrollViewController> ageGateScrollViewController;
    AudioEventObject audioEventYearTick;
};

}
