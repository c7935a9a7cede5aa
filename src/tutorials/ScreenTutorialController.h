#pragma once

#include <optional>

#include "engine/interface/Rectangle.h"
#include "screens/states/GameStates.h"
#include "user/progress/TutorialStage.h"

namespace Brenvik::Velmora {

class TutorialManager;
class VqBigQueryTracker;

/// What the tutorials of screens have in common: a step points the hand at a button after a delay, and analytics hear
/// whether the player pressed it before the hand came or after.
class ScreenTutorialController : public Engine::Component {
public:
    bool TutorialHandShown() const { return tutorialHandShown; }

protected:
    static constexpr float HandDelay = 2; // seconds

    /// A step as analytics know it.
    struct Step {
        TutorialStage stage = TutorialStage::None;
        int number = 1;
        const char* id = "";
    };

    void Init(TutorialManager& tutorials, VqBigQueryTracker& tracker);
    static void PointAt(Engine::Transform* target, float degrees, std::optional<GameStates> state,
                        float delay = HandDelay);
    /// Counts the hand as shown after the delay, and reports the step so, if there is one.
    void AwaitHand(std::optional<Step> step, float delay = HandDelay);
    void StopAwaitingHand() { reportRoutine.Stop(); }
    void Report(const Step& step, TutorialState state, const std::string& detail = "") const;
    /// Reports the step as complete if the hand was shown, and else as precomplete.
    void ReportPress(const Step& step, const std::string& detail = "") const;
    /// Stops the routines, hides the hand and undims.
    void Stop();
    static void Hide();

    Engine::Wired<TutorialManager> tutorialManager;
    Engine::RoutineHandle tutorialRoutine;
    bool tutorialHandShown = false;

private:
    Engine::Routine MarkHandShown(std::optional<Step> step, float delay);

    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::RoutineHandle reportRoutine;
};

}
