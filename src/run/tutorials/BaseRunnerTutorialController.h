/*
 * Declares the first run's tutorial as a set of overrides: the base class keeps the step index and
 * the freeze, reads the two sequences at each trigger, and calls the other hooks around them.
 */
#pragma once

#include "run/tutorials/BaseTutorialController.h"

namespace Brenvik::Velmora {

enum class TutorialState : int;

/// The first run: it teaches to jump, to slide, to change lanes and to hit a raccoon.
class BaseRunnerTutorialController : public BaseTutorialController {
public:
    void TryStartTutorial() override;
    bool ShouldLoadTutorialLevel() const override;

private:
    int NumberOfTutorialLevels() const override { return 2; }
    std::span<const TutorialStepEnum> StepsSequence() const override;
    std::span<const AllowedActions> ActionsSequence() const override;
    void HandleTutorialStepIncrease() override;
    // At this step the base closes the input filter instead of freezing the game, so no hand is
    // shown.
    bool CanShowTutorial() const override { return currentTutorialStep != TutorialStepEnum::BossSpawnRaccoons; }
    void OnTutorialShownAfterAction() override;
    void TryToResumeTutorialStep() override;

    void CompleteRunningTutorial();
    static const char* GetStepId(int stepNumber);
    void Report(TutorialState state, const char* stepId) const;

    int tutorialAnalyticsStep = 0;
};

}
