#pragma once

#include "tutorials/ScreenTutorialController.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class GameActionButton;

/// Leads to the boxes after the first run, and later to the builder when a world can be unlocked.
class GameOverTutorialController : public ScreenTutorialController {
public:
    Engine::Ref<GameActionButton> closeButton, builderButton, boxesButton, goButton;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> boxAppearSequence;

    void Init(TutorialManager& tutorials, VqBigQueryTracker& tracker, bool mustUnlock);
    /// On each entry of the screen.
    void TryShowTutorial();
    /// When the raccoons have been counted.
    void TryShowBoxesTutorial();
    void TryStopTutorial() { Stop(); }
    void OnStateAction();
    void OnBountyBoxesClicked();
    /// True once, when the running tutorial has given the first box.
    bool TryFinishTutorialDidPickupTutorialBox();
    bool IsBuilderWorldUnlockTutorial() const { return stage == TutorialStage::BuilderWorldUnlockTutorial; }

    static void Register();

private:
    static constexpr Step BoxIntro{TutorialStage::BoxesIntroTutorial, 1, "box-intro"};
    static constexpr Step WorldUnlock{TutorialStage::BuilderWorldUnlockTutorial, 3, "builder-world-unlock"};

    void PointAtBuilder();

    TutorialStage stage = TutorialStage::None;
    bool mustUnlockWorld = false;
    bool wasEntered = false;
};

}
