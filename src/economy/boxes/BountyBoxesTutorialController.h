#pragma once

#include "tutorials/ScreenTutorialController.h"

namespace Brenvik::Velmora {

class BoxesManager;

/// Teaches to crack the first raccoon box, and to open it.
class BountyBoxesTutorialController : public ScreenTutorialController {
public:
    Engine::Ref<Engine::Rectangle> buttonsParent, openButton, boxButton;

    void Init(TutorialManager& tutorials, VqBigQueryTracker& tracker, BoxesManager& boxes);
    void TryStartTutorial();
    void TryStopTutorial();
    /// For any box that is ready, also after the tutorial.
    void ShowCollectHandWithDelay();
    /// The press opens the box, or else it begins to crack it.
    void OnOpenButtonClicked(bool readyToOpen);
    bool TutorialInProgress() const { return tutorialInProgress; }

    static void Register();

private:
    static constexpr Step Crack{TutorialStage::BoxOpeningTutorial, 2, "box-crack"};
    static constexpr Step Open{TutorialStage::BoxOpeningTutorial, 3, "box-open"};
    static constexpr Step Collect{TutorialStage::CollectTutorialBoxLoot, 4, "box-collect"};

    Engine::Routine Teach();
    void PointAtOpenButton(const Step& step);
    void MarkTutorialDone();

    Engine::Wired<BoxesManager> boxesManager;
    bool tutorialInProgress = false;
    bool didStartOpening = false;
    bool isReadyToOpen = false;
};

}
