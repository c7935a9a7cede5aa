#pragma once

#include "run/tutorials/BaseTutorialController.h"

namespace Brenvik::Velmora {

/// Lays seven gentle rooftop blocks behind the first stage. They teach by themselves: there are no steps, and every
/// move works.
class RooftopRunnerTutorialController : public BaseTutorialController {
public:
    void TryToStartTutorial() override {}
    bool ShouldLoadTutorialLevel() const override;
    bool NextTutorialLevelBlock() override;

private:
    int NumberOfTutorialLevels() const override { return 7; }
};

}
