#pragma once

#include "run/tutorials/BaseTutorialController.h"

namespace Brenvik::Velmora {

/// Begins a run with a block that leads the hero straight into a gadget's pod: no move works until just before it.
class GadgetRunnerTutorialController : public BaseTutorialController {
public:
    bool ShouldLoadTutorialLevel() const override;

private:
    int NumberOfTutorialLevels() const override { return 1; }
    std::span<const TutorialStepEnum> StepsSequence() const override;
    void HandleTutorialStepIncrease() override { EndTutorial(); }
};

}
