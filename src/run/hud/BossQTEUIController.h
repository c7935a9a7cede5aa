#pragma once

#include "core/helpers/CountdownTimer.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Engine {
class Button;
class Gradient;
class Image;
class Text;
class TimelinePlayer;
}
namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class ProgressBarController;
class StoryLine;
class TutorialManager;
class VqBigQueryTracker;
enum class TutorialState : int;

/// The panel on which the player taps the boss down: its health, the countdown, and a hand that shows what to do.
/// The boss fight drives it.
class BossQTEUIController : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> panelObject;
    Engine::Ref<Engine::Button> catchAllTouchesButton;
    Engine::Ref<ProgressBarController> bossHealthProgressBar;
    Engine::Ref<Engine::Text> timerText;
    Engine::Ref<Engine::SceneObject> tutorialHandAnchor; // it holds the hand, and is on while that shows
    Engine::Ref<Pentaro::Orrin::OrrinSequence> hand;
    Engine::List<Engine::Ref<Engine::Image>> divider4StagesImages, divider3StagesImages;
    Engine::Ref<Engine::TimelinePlayer> showDirector, hideDirector; // the second switches the panel off
    std::shared_ptr<Engine::Gradient> healthBarGradient;
    Engine::Ref<Engine::Image> fillImage;
    Engine::Ref<StoryLine> arrivalLine, freedomLine;
    float durationToShowTapTheScreen = 3; // seconds without a tap, until the hand comes back
    int numberOfTapsToHideTapScreen = 2;

    void Init(TutorialManager& tutorials, VqBigQueryTracker& tracker);
    /// The timer has to outlive the panel's updates.
    void SetBossFightCountdown(const CountdownTimer& timer, float duration);
    /// Replaces every listener of the button.
    void SetBossQTETapAction(Engine::Callback<> action);
    void OnUpdate(float deltaTime);
    void Pause() { HideTapIndicator(); }
    void Resume();

    void ForgetLastFight();
    void ShowHideBossUI(bool show);
    void UpdateBossHealth(float current, float maximum);
    void Switch3StagesHealthbar() { SetDividers(3); }
    void Switch4StagesHealthbar() { SetDividers(4); }

    void SetTappingEnabled(bool enable);
    void ProcessTapAndHideTapIndicatorIfNeeded();
    void ShowTapIndicatorVisible();
    void HideTapIndicator();
    void HideTapIndicatorAndShowAfterDelay();

    static void Register();

private:
    void ShowTime(int tenths);
    void SetDividers(int stages);
    void ReportTutorialStep(TutorialState state) const;

    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    const CountdownTimer* qteCountdownTimer = nullptr;
    CountdownTimer tapTheScreenIdleTimer{nullptr};
    int qteDurationInTenthOfSeconds = 0;
    int currentDisplayedTimer = -1; // tenths
    int numberOfTapsDone = 0;
    bool handDisplayed = false;
    bool isTappingEnabled = false;
};

}
