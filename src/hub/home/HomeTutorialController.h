#pragma once

#include "engine/objects/List.h"
#include "tutorials/ScreenTutorialController.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class ABTestManager;
class BoxesManager;
class BuilderManager;
class CharacterManager;
class SpecialEventsManager;

/// Leads a new player from home to the first thing that he hasn't learnt yet: running, boxes, the builder, heroes,
/// missions, the next world. The screen that opens goes on with the lesson.
class HomeTutorialController : public ScreenTutorialController {
public:
    Engine::Ref<Engine::Rectangle> goButton, boxesButton, builderButton, specialEventButton, characterSelectionButton;
    Engine::Ref<Engine::SceneObject> specialEventNotificationBadge, selectWorldObject;
    Engine::List<Engine::Ref<Engine::SceneObject>> hiddenBeforeFirstRun;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> tutorialSequence;

    void Init(TutorialManager& tutorials, CharacterManager& characters, BuilderManager& builder, BoxesManager& boxes,
              SpecialEventsManager& missions, ABTestManager& abTests, VqBigQueryTracker& tracker);
    /// Starts the tutorial that is due. Answers whether the caller still has to show the screen.
    bool TryShowTutorial(bool isUiShown);
    void TryStopTutorial();
    void PlayIntroUISequence();
    /// Puts the buttons back where they stood at first.
    void OnRestore();

    // Each acts only in the stage that points at its button.
    void OnGoButtonClicked() { Leave(TutorialStage::RunningTutorial); }
    void OnBoxesButtonClicked() { Leave(TutorialStage::BoxesIntroTutorial); }
    void OnCharacterSelectionButtonClicked();
    void OnBuilderButtonClicked();
    void OnEventsButtonClicked();

    bool CanUnlockNextWorld() const;
    TutorialStage GetTutorialStage() const { return step.stage; }

    static void Register();

private:
    void GiveTutorialBox();
    void ChooseLaterTutorial();
    void StartStageHand();
    bool InsistsOnHeroes() const;
    void ShowHeroThroughDim();
    void Leave(TutorialStage stage);

    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<BuilderManager> builderManager;
    Engine::Wired<BoxesManager> boxesManager;
    Engine::Wired<SpecialEventsManager> specialEventsManager;
    Engine::Wired<ABTestManager> abTestManager;
    Step step;
    Engine::Vector2 goButtonPosition{0}, boxesButtonPosition{0}, builderButtonPosition{0};
};

}
