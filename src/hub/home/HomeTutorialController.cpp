#include "hub/home/HomeTutorialController.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BoxesManager.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"
#include "engine/registry/Class.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/builder/BuilderManager.h"
#include "hub/builder/BuilderTutorialController.h"
#include "sequencer/OrrinSequence.h"
#include "tutorials/TutorialHelper.h"
#include "user/experiments/ABTestManager.h"
#include "user/experiments/ABTests.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void HomeTutorialController::Init(TutorialManager& tutorials, CharacterManager& characters, BuilderManager& builder,
                                  BoxesManager& boxes, SpecialEventsManager& missions, ABTestManager& abTests,
                                  VqBigQueryTracker& tracker) {
    ScreenTutorialController::Init(tutorials, tracker);
    characterManager = &characters;
    builderManager = &builder;
    boxesManager = &boxes;
    specialEventsManager = &missions;
    abTestManager = &abTests;
    goButtonPosition = goButton->AnchoredPosition();
    boxesButtonPosition = boxesButton->AnchoredPosition();
    builderButtonPosition = builderButton->AnchoredPosition();
}

void HomeTutorialController::OnRestore() {
    goButton->SetAnchoredPosition(goButtonPosition);
    boxesButton->SetAnchoredPosition(boxesButtonPosition);
    builderButton->SetAnchoredPosition(builderButtonPosition);
}

void HomeTutorialController::PlayIntroUISequence() { tutorialSequence->Play("Intro", false); }

bool HomeTutorialController::CanUnlockNextWorld() const {
    const BuilderStateLogic& builder = builderManager->StateLogic();
    return builder.MustUnlockWorld() || builder.CanUnlockNewWorld();
}

/// Only once: the heroes' screen has no lesson for some outfits, and the dim would send the player there for ever.
bool HomeTutorialController::InsistsOnHeroes() const {
    return abTestManager->GetAbTest<ABTestFirstSkinReward>().IsFirstSkinRewardEnabled() &&
           !tutorialManager->IsTutorialDone(TutorialStage::HUBToCharacterSelection);
}

// Choosing

bool HomeTutorialController::TryShowTutorial(bool isUiShown) {
    const bool hasRun = tutorialManager->IsRunningTutorialDone();
    selectWorldObject->SetActive(hasRun);
    for (const auto& part : hiddenBeforeFirstRun) part->SetActive(hasRun);

    // The first three have a sequence that shows the screen. Those that dim start their hand from it.
    if (!hasRun) {
        step = {TutorialStage::RunningTutorial, 1, "run-intro"};
        tutorialSequence->Play("RunnerTutorial", false);
        StartStageHand();
    } else if (!tutorialManager->IsBoxTutorialDone()) {
        GiveTutorialBox();
        step = {TutorialStage::BoxesIntroTutorial, 1, "box-intro"};
        tutorialSequence->Play("BoxTutorial", false);
        TutorialHelper::DimBackground(true);
    } else if (BuilderTutorialController::IsDue(*tutorialManager, *builderManager)) {
        step = {TutorialStage::BuilderTutorial, 1, "builder-intro"};
        tutorialSequence->Play("BuilderTutorial", false);
        TutorialHelper::DimBackground(true);
    } else {
        ChooseLaterTutorial();
        return !isUiShown;
    }
    return false;
}

void HomeTutorialController::GiveTutorialBox() {
    if (tutorialManager->DidPickupTutorialBox()) return;
    const UserPrefs::OneSave oneSave;
    boxesManager->GiveRaccoonBoxes(1, "tutorial-box");
    tutorialManager->SetTutorialDone(TutorialStage::TutorialBoxPickedUp);
}

void HomeTutorialController::ChooseLaterTutorial() {
    step = Step();
    if (!tutorialManager->IsCharacterTutorialDone() && characterManager->IsThereChangeInSkinParts()) {
        step = {TutorialStage::HUBToCharacterSelection, 1, "character-intro"};
        if (InsistsOnHeroes()) TutorialHelper::DimBackground(true);
    } else if (specialEventsManager->CanShowSpecialEventTutorial(builderManager->CurrentWorldIndex() > 0)) {
        step = {TutorialStage::SpecialEventOpeningTutorial, 1, "se-intro"};
        specialEventNotificationBadge->SetActive(true);
    } else if (CanUnlockNextWorld() && !tutorialManager->IsBuilderWorldUnlockTutorialDone()) {
        step = {TutorialStage::BuilderWorldUnlockTutorial, 3, "builder-world-unlock"};
    } else if (CanUnlockNextWorld()) { // only a reminder
        TutorialHelper::SetData(TutorialMode::Point);
        PointAt(builderButton, 135, std::nullopt, 1);
    }
    StartStageHand();
}

// Pointing

void HomeTutorialController::StartStageHand() {
    float delay = HandDelay;
    switch (step.stage) {
    case TutorialStage::RunningTutorial:
        PointAt(goButton, 45, GameStates::Home);
        break;
    case TutorialStage::BoxesIntroTutorial:
        TutorialHelper::AddToBackground(*boxesButton, true, true);
        PointAt(boxesButton, 45, GameStates::Home);
        break;
    case TutorialStage::BuilderTutorial:
        TutorialHelper::AddToBackground(*builderButton, true, true);
        [[fallthrough]];
    case TutorialStage::BuilderWorldUnlockTutorial:
        PointAt(builderButton, 135, GameStates::Home);
        break;
    case TutorialStage::HUBToCharacterSelection:
        if (InsistsOnHeroes()) {
            TutorialHelper::AddToBackground(*characterSelectionButton, false, true);
            ShowHeroThroughDim();
        }
        delay = 0;
        PointAt(characterSelectionButton, -45, GameStates::Home, delay);
        break;
    case TutorialStage::SpecialEventOpeningTutorial:
        PointAt(specialEventButton, -45, GameStates::Home);
        break;
    default:
        return;
    }
    TutorialHelper::SetData(TutorialMode::Point);
    AwaitHand(step, delay);
}

void HomeTutorialController::ShowHeroThroughDim() {
    constexpr float LeftOutByDim = 200;
    constexpr float Replace = 2;
    VqCharacterController& model = *characterManager->selectedCharacter->characterController;
    List<Ref<Renderer>> renderers = model.AllRenderers();
    renderers.push_back(model.eyeRendererL);
    renderers.push_back(model.eyeRendererR);
    for (const auto& renderer : renderers) {
        if (!renderer) continue;
        renderer->OwnMaterial().values.SetFloat("_Stencil", LeftOutByDim);
        renderer->OwnMaterial().values.SetFloat("_StencilOp", Replace);
    }
}

void HomeTutorialController::TryStopTutorial() {
    if (tutorialSequence->Playing()) tutorialSequence->Stop();
    Stop();
}

// The buttons

void HomeTutorialController::Leave(TutorialStage stage) {
    if (step.stage != stage) return;
    TryStopTutorial();
    if (stage != TutorialStage::BuilderWorldUnlockTutorial) ReportPress(step); // the builder reports that one
    if (stage == TutorialStage::SpecialEventOpeningTutorial) Report(step, TutorialState::Finished);
    step = Step();
}

void HomeTutorialController::OnCharacterSelectionButtonClicked() {
    if (step.stage == TutorialStage::HUBToCharacterSelection) tutorialManager->SetTutorialDone(step.stage);
    Leave(TutorialStage::HUBToCharacterSelection);
}

void HomeTutorialController::OnBuilderButtonClicked() {
    Leave(TutorialStage::BuilderTutorial);
    Leave(TutorialStage::BuilderWorldUnlockTutorial);
}

void HomeTutorialController::OnEventsButtonClicked() {
    if (step.stage == TutorialStage::SpecialEventOpeningTutorial) tutorialManager->SetTutorialDone(step.stage);
    Leave(TutorialStage::SpecialEventOpeningTutorial);
}

void HomeTutorialController::Register() {
    using This = HomeTutorialController;
    Class<This, Component>("HomeTutorialController")
        .Field("GoButton", &This::goButton)
        .Field("BoxesButton", &This::boxesButton)
        .Field("BuilderButton", &This::builderButton)
        .Field("SpecialEventButton", &This::specialEventButton)
        .Field("CharacterSelectionButton", &This::characterSelectionButton)
        .Field("SpecialEventNotificationBadge", &This::specialEventNotificationBadge)
        .Field("SelectWorldObject", &This::selectWorldObject)
        .Field("HiddenBeforeFirstRun", &This::hiddenBeforeFirstRun)
        .Field("TutorialSequence", &This::tutorialSequence)
        .Uses({"Intro", "RunnerTutorial", "BoxTutorial", "BuilderTutorial"})
        .Call("StartTutorialCoroutine", &This::StartStageHand, 18188426252765348264u)
        .MustBeCalled();
}

}
