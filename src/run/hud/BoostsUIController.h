/*
 * Declares the head-start offer: two timelines, a button with its balance, and the countdown that
 * links them. Showing and hiding go through one DirectorSwitch, which remembers the timeline
 * played last.
 */
#pragma once

#include "run/hud/DirectorSwitch.h"

namespace Engine {
class Text;
}

namespace Brenvik::Velmora {

class GameActionButton;
class VqCurrencyManager;
class VqGameStateManager;

/// The head-start button, which is offered in the first seconds of a run. Times are seconds of the run's clock.
class BoostsUIController : public Engine::Component {
public:
    Engine::Ref<GameActionButton> headStartButton;
    Engine::Ref<Engine::TimelinePlayer> showHeadStartDirector, hideHeadStartDirector;
    Engine::Ref<Engine::Text> headStartBalance;
    float boostsHideTime = 5;
    float boostsHideTimeSecondBoost = 5;

    void Init(VqGameStateManager& gameStateManager, VqCurrencyManager& manager);
    void EnableHeadStart(bool enable, bool instant);
    void UpdateHeadStartCount();
    void TryShowBoostsUI(bool headStart);
    void TryHideBoostsUI(bool instant);
    void TriggerHeadStart();
    // Starts a new countdown only; neither the timelines nor the button change until it runs out.
    void TriggerHeadStartClose() { boostsHideTimer = boostsHideTimeSecondBoost; }
    void UpdateCountDown();

    // A panel switched off in mid-animation comes back in the final pose of that animation.
    void WhenEnabled() override { directors.RestorePose(); }

    static void Register();

private:
    Engine::Wired<VqCurrencyManager> currencyManager;
    DirectorSwitch directors;
    // Seconds left; at zero or below, UpdateCountDown and TryHideBoostsUI return at once.
    float boostsHideTimer = 0;
};

}
