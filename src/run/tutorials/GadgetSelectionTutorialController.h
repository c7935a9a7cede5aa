#pragma once

#include "engine/objects/List.h"
#include "tutorials/ScreenTutorialController.h"

namespace Brenvik::Velmora {

class GadgetsManager;
class GameActionButton;

/// Teaches at the first pod to take a gadget, and at the next to look through them.
class GadgetSelectionTutorialController : public ScreenTutorialController {
public:
    Engine::List<Engine::Ref<GameActionButton>> otherButtons; // left, right and close, each with a `FadeGroup`
    Engine::Ref<Engine::Rectangle> selectButton, scrollButton;

    void Init(TutorialManager& tutorials, VqBigQueryTracker& tracker, GadgetsManager& gadgets);
    /// Answers whether there is something to teach.
    bool TryStartTutorial();
    /// The first lesson ends only by selecting. If no gift has come, it counts as done, so that the player can leave.
    void SkipUnlessGadgetIsOwned();
    void TryStopTutorial();
    void OnGadgetSelected();
    void OnScrollButtonClicked();

    static void Register();

private:
    static constexpr Step Select{TutorialStage::FirstGadgetPickedUpTutorial, 2, "gadget-select"};
    static constexpr Step Scroll{TutorialStage::GadgetScrollTutorial, 2, "gadget-scroll"};

    Engine::Routine Teach();
    void EnableOtherButtons(bool enable);
    void LiftAndPointAt(Engine::Rectangle& button, float degrees);
    void Finish(const Step& step, const std::string& detail);

    Engine::Wired<GadgetsManager> gadgetsManager;
    bool isTutorialInProgress = false;
};

}
