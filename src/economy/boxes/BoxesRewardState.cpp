/*
 * Presents rewards one at a time, either out of a box or as the parts of a skin. OnEnter branches
 * on the box type: BeginBox credits the rewards and waits for the opening animation, while
 * BeginSkin starts the show at once. From there AwardNextItem shows the reward at rewardIndex, and
 * GiveNextItem moves the index on and arms a timer, which OnUpdate counts down to the next step.
 * After the last reward comes either the full outfit or a timer that closes the state. CloseState
 * and GoToCharacterSelection decide where the player lands.
 */
#include "economy/boxes/BoxesRewardState.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/roster/SkinData.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/Assert.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/boxes/screens/BoxesRewardUIController.h"
#include "economy/boxes/stage/BoxAnimationEvents.h"
#include "economy/boxes/stage/BoxesRewardController.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "engine/time/Clock.h"
#include "kinds/GoalState.h"
#include "kinds/HomeStateData.h"
#include "kinds/LiveEvents.h"
#include "screens/buttons/UIManager.h"
#include "screens/states/VqGameStateManager.h"
#include "tutorials/TutorialHelper.h"
#include "user/UserManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

class EventsBannerState;
class HomeState;

using namespace Engine;

static constexpr float DelayBetweenAutoAwards = 0.25f;

/// Counts a timer down, and returns true in the frame in which it runs out.
static bool RunsOut(float& timer) {
    if (timer <= 0) return false;
    // Stopping at exactly 0 makes the comparison below dependable. A timer of 0.25 with frames of
    // 0.1 goes to 0.15, 0.05 and 0, returns true in that third frame, and false from then on.
    timer = std::max(0.0f, timer - Clock::FrameStep());
    return timer == 0;
}

// Entering

void BoxesRewardState::OnLoad(BaseGameState* previousState, Value data) {
    BaseGameState::OnLoad(previousState, std::move(data));
    // A cast to a reference throws on a wrong type, so a mismatched screen or scene fails on
    // loading and not in the middle of the show.
    now->screen = &dynamic_cast<BoxesRewardUIController&>(*uiController);
    now->stage = &dynamic_cast<BoxesRewardController&>(*sceneController);
}

void BoxesRewardState::OnEnter(BaseGameState* previousState, Value data) {
    VqGameStateManager& game = *gameStateManager;
    // The camera and the curvature are set on every entry, also on the way back from a pop-up.
    // What follows the check below must run once per visit, or the box would be opened and
    // credited again.
    game.uiManager->EnableUICamera();
    game.environmentShaderController->SetWorldCurvatureEnabled(false, true);
    if (now->stateData || data.IsNone()) return; // back from a pop-up
    now->stateData = data.Record<BoxesRewardStateData>();
    Assert::IsTrue(now->stateData != nullptr, "State should accept BoxesRewardStateData as data parameter");
    Assert::IsTrue(!now->stateData->rewards.empty(), "State should contain rewards");
    now->fromScoreEvent = previousState && previousState->GameState() == GameStates::ScoreEvent;

    // Lives until the function returns, so it spans the missions' progress, the taking of the box
    // and the crediting.
    const UserPrefs::OneSave oneSave;
    ActiveMissions& missions = *game.activeMissions;
    // For a restored part the goal is not even tried, so it does not count as an opened chest.
    const bool hasCompletedMission = !IsRestoredSkinPart() && missions.TryToUpdateChestsGoal();
    if (now->stateData->boxType == BoxType::None)
        BeginSkin();
    else
        BeginBox();
    // BeginSkin may have closed this state already, having found nothing to show. The banner opens
    // only while this state is still the current one.
    if (hasCompletedMission && game.CurrentState() == this)
        game.Open<EventsBannerState>(missions.TryGetActiveGoalState(GoalType::OpenChests));
}

bool BoxesRewardState::IsRestoredSkinPart() const {
    return gameStateManager->dmSkinPartManager->isOpenSkinPart && now->stateData->source == "restore_skinpart";
}

void BoxesRewardState::BeginBox() {
    VqGameStateManager& game = *gameStateManager;
    BoxesManager& boxes = *game.boxesManager;
    // Has to be read before AwardItems unlocks the new parts. AwardNextItem adds each part to this
    // value as it is shown, so a later reading would start the progress at its end.
    for (const auto& reward : now->stateData->rewards)
        if (const auto* part = dynamic_cast<const SkinRewardItem*>(reward.get()))
            now->currentCharacterProgress = game.characterManager->GetCharacterUnlockedSkinData(part->skinId);
    const bool isDoubled = boxes.CheckDoubleBoxEvent();
    boxes.OpenBox(now->stateData->boxType, now->stateData->source);
    boxes.AwardItems(now->stateData->rewards, now->stateData->boxType);

    // The first reward is shown by OnOpenEnd, so nothing is presented until the stage reports that
    // the box is open.
    BoxAnimationEvents::onOpenEnd.Add(this, &BoxesRewardState::OnOpenEnd);
    BoxAnimationEvents::onGoUpEnd.Add(this, &BoxesRewardState::OnGoUpEnd);
    now->screen->Init(now->stateData->boxType, isDoubled);
    now->stage->Init(now->stateData->boxType, isDoubled, false);
}

void BoxesRewardState::BeginSkin() {
    CharacterManager& characters = *gameStateManager->characterManager;
    const auto skin = std::dynamic_pointer_cast<SkinRewardItem>(now->stateData->rewards[0]);
    Assert::IsTrue(skin != nullptr, "Reward should be type of SkinRewardItem");
    skin->ResolveSkinData(characters);
    now->isFullSkinUnlock = true;
    // The list is rebuilt below with what is really to be shown. The local pointer keeps the skin
    // alive meanwhile.
    now->stateData->rewards.clear();
    if (skin->skinData) {
        // If the skin carries earlierParts, the show starts from those and not from what the
        // manager holds now, and the unlock further down is skipped.
        now->currentCharacterProgress =
            skin->earlierParts.value_or(characters.GetCharacterUnlockedSkinData(skin->skinId));
        if (skin->type == RewardType::Skin)
            ListMissingParts(*skin);
        else
            now->stateData->rewards.push_back(skin);
    }
    // Nothing to show: either the skin has no data, or the player has all its parts.
    if (now->stateData->rewards.empty()) return CloseState(false);
    if (skin->type == RewardType::Skin && !skin->earlierParts)
        characters.UnlockFullSkin(skin->skinId, now->stateData->source);

    now->screen->Init(BoxType::None, false);
    now->stage->Init(BoxType::None, false, true);
    now->screen->HideNextButton(true); // the parts follow each other by themselves
    AutoAwardNextItem();
}

// Turns a whole skin into one reward per part that the skin has and the player lacks: with eight
// parts of which three are owned, five rewards are listed. The order is that of AllSkinParts.
void BoxesRewardState::ListMissingParts(const SkinRewardItem& skin) {
    for (const SkinPartType part : CharacterManager::AllSkinParts) {
        if (!HasParts(skin.skinData->skinParts, part) || HasParts(now->currentCharacterProgress, part)) continue;
        auto item = std::make_shared<SkinRewardItem>(RewardType::SkinPart, 1, 1, skin.skinId, part);
        item->skinData = skin.skinData;
        now->stateData->rewards.push_back(std::move(item));
    }
}

void BoxesRewardState::OnOpenEnd() {
    BoxAnimationEvents::onOpenEnd.Remove(this, &BoxesRewardState::OnOpenEnd);
    // Until this is set, GiveNextItem ignores taps on a box.
    now->hasBoxOpened = true;
    AwardNextItem();
}

void BoxesRewardState::OnGoUpEnd() {
    if (now->hasBoxOpened) now->stage->HideBox();
}

// One reward after the other

void BoxesRewardState::OnUpdate() {
    BaseGameState::OnUpdate();
    // A box uses sequenceTimer for the pause before a reward and then waits for a tap. A skin goes
    // round by itself: autoAwardTimer shows a part and arms giveTimer, which moves on and arms
    // autoAwardTimer again while parts are left.
    if (RunsOut(now->sequenceTimer)) AwardNextItem();
    if (RunsOut(now->autoAwardTimer)) AutoAwardNextItem();
    if (RunsOut(now->giveTimer)) GiveNextItem();
    if (RunsOut(now->showFullOutfitTimer)) ContinueSequences();
    if (RunsOut(now->closeTimer)) CloseState(false);
}

const SkinRewardItem* BoxesRewardState::LastSkinReward() const {
    return dynamic_cast<const SkinRewardItem*>(now->lastGivenReward.get());
}

// Asks about the parts shown so far. The manager would answer too early, since the parts from a
// box are all unlocked before the first one is shown.
bool BoxesRewardState::HasCompletedSkin() const {
    const SkinRewardItem* part = LastSkinReward();
    return part &&
           gameStateManager->characterManager->CharacterHasAllParts(part->skinId, now->currentCharacterProgress);
}

void BoxesRewardState::AwardNextItem() {
    Assert::State(HasRewardLeft(), "No more rewards to give");
    now->lastGivenReward = now->stateData->rewards[now->rewardIndex];
    // Kept because the progress is overwritten below, while the stage needs the parts as they were
    // before this reward.
    const SkinPartType partsBefore = now->currentCharacterProgress;
    if (const SkinRewardItem* part = LastSkinReward()) {
        const CharacterManager& characters = *gameStateManager->characterManager;
        const int count = CharacterManager::NumberOfParts(partsBefore);
        TutorialHelper::Hide();
        now->currentCharacterProgress = partsBefore | part->skinPart;
        // The screen gets both ends of the step: with three parts so far, the progress for 3 and
        // the progress for 4.
        now->screen->characterSkinUnlockProgressBeforeUpgrade =
            characters.GetCharacterSkinUnlockProgress(part->skinId, count);
        now->screen->characterSkinUnlockProgress = characters.GetCharacterSkinUnlockProgress(part->skinId, count + 1);
    } else {
        ShowCollectHand();
    }
    now->screen->PresentReward(*now->lastGivenReward);
    now->stage->PresentReward(*now->lastGivenReward, partsBefore,
                              now->rewardIndex + 1 == now->stateData->rewards.Count());
    now->animationInProgress = true;
}

void BoxesRewardState::AutoAwardNextItem() {
    AwardNextItem();
    // Otherwise the call from giveTimer could take the branch that merely speeds up the sequences
    // and returns. No timer would be armed then, and the show would stop.
    now->animationInProgress = false;
    now->giveTimer = DelayBetweenAutoAwards;
}

// Called for a tap on a box, and by giveTimer for a skin. A call during a running animation speeds
// it up; a later one moves on to the next reward.
void BoxesRewardState::GiveNextItem() {
    TutorialHelper::Hide();
    if (now->stateData->boxType != BoxType::None && !now->hasBoxOpened) return;
    // During the pause between two rewards the index already points to the next one, so a tap that
    // counted here would skip a reward not yet shown.
    if (now->sequenceTimer > 0 || !HasRewardLeft() || now->showFullOutfitTimer > 0) return;
    // The action that a sequence fires at its end may have been refused, so they are asked too.
    if (now->animationInProgress && (now->screen->IsPlaying() || now->stage->IsPlaying())) {
        now->screen->SpeedUpSequence();
        now->stage->SpeedUpSequence();
        return;
    }

    // With three rewards the index goes from 0 to 3, and at 3 HasRewardLeft is false.
    ++now->rewardIndex;
    // Looks at the last reward alone. For a box this relies on GetBoxRewards, which sorts skin
    // parts to the end.
    if (!HasRewardLeft() && HasCompletedSkin()) return ShowFullOutfit(*LastSkinReward());
    ContinueSequences();
    if (!HasRewardLeft()) {
        now->screen->HideNextButton();
        now->closeTimer =
            LastSkinReward() ? now->screen->automaticCloseDelayAfterSkin : now->screen->automaticCloseDelay;
    } else if (now->isFullSkinUnlock) {
        now->autoAwardTimer = now->screen->automaticNextReward;
    } else {
        now->sequenceTimer = now->screen->timeInBetweenRewards;
    }
}

void BoxesRewardState::ContinueSequences() {
    now->screen->ContinueSequence();
    now->stage->ContinueSequence();
}

void BoxesRewardState::ShowFullOutfit(const SkinRewardItem& lastPart) {
    CharacterManager& characters = *gameStateManager->characterManager;
    characters.GetSkinProgressionStateBySkinId(lastPart.skinId).isNew = true;
    now->stage->hasFullOutfitUnlocked = true;
    now->screen->hasFullOutfitUnlocked = true;
    now->screen->isCharacterLocked = characters.IsCharacterLocked(lastPart.skinId);
    now->stage->CloseBox();
    now->screen->HideNextButton();
    // GiveNextItem returned without continuing the sequences, so they go on when this timer runs
    // out. No closeTimer is armed on this path: the state stays until an action leaves it.
    now->showFullOutfitTimer = now->isFullSkinUnlock ? DelayBetweenAutoAwards : now->stage->fullOutfitAnimationDelay;
}

void BoxesRewardState::ShowCollectHand() {
    TutorialHelper::SetTargetAndRotation(now->screen->tutorialHandPosition, 315);
    TutorialHelper::SetData(TutorialMode::Click);
    TutorialHelper::ShowWithDelay(2);
}

// Leaving

void BoxesRewardState::OnAction(GameAction gameAction, Value data) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        return CloseState(false);
    case GameAction::CharacterSelection:
        return CloseState(true);
    case GameAction::NextItem:
        return OnNextPressed();
    case GameAction::End:
        now->animationInProgress = false;
        return;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

void BoxesRewardState::OnNextPressed() {
    // While the parts of a skin follow each other, a press does nothing. After the last one it
    // leads to the character selection, unless the player came from the score event.
    if (!now->isFullSkinUnlock)
        GiveNextItem();
    else if (!HasRewardLeft() && !now->fromScoreEvent)
        GoToCharacterSelection();
}

// The target is the given exit state, else the parent state if an overlay is present, else home.
// Asking for the last skin overrides this: a complete outfit is put on and the player goes home,
// or to the character selection if the character is still locked.
void BoxesRewardState::CloseState(bool trySelectLastRewardedSkin) {
    VqGameStateManager& game = *gameStateManager;
    CharacterManager& characters = *game.characterManager;
    BaseGameState* const home = game.Find<HomeState>();
    // Keeps a pending automatic close from running a second time.
    now->closeTimer = 0;
    if (game.CurrentState() != this) ChangeState(this); // the missions' banner passes its actions down
    BaseGameState* target = now->stateData ? now->stateData->exitState.Get() : nullptr;
    Value targetData = target ? now->stateData->nextStateData : Value();

    const SkinRewardItem* part = trySelectLastRewardedSkin ? LastSkinReward() : nullptr;
    if (part && (now->isFullSkinUnlock || characters.CharacterHasAllParts(part->skinId))) {
        if (characters.IsCharacterLocked(part->skinId)) return GoToCharacterSelection();
        CompleteTutorialStages();
        characters.LoadCharacter(part->skinId, false);
        characters.SelectNewSkinAndDestroyPreviousCharacter(*part->skinData);
        characters.SaveToPrefs();
        target = home;
    }

    if (!target) target = game.IsOverlayPresent() ? game.GetParentState() : home;
    // Home gets its own data here, even if the caller supplied some along with the exit state.
    if (target == home) targetData = std::make_shared<HomeStateData>(HomeStateData{HomeStateScenario::FromTryIt, {}});
    if (game.ActiveStates().Contains(target) || target == home)
        ChangeState(target, targetData);
    else
        game.CloseAndChangeState(target, targetData);
}

void BoxesRewardState::GoToCharacterSelection() {
    VqGameStateManager& game = *gameStateManager;
    const SkinRewardItem* part = LastSkinReward();
    Assert::State(part != nullptr,
                  "Last skin reward must be SkinRewardItem in order to navigate to character selection state");
    CompleteTutorialStages();
    auto homeData =
        std::make_shared<HomeStateData>(HomeStateData{HomeStateScenario::GoDirectlyToCharacterSelection, {}});
    // Only a locked character is named to the home state; otherwise the id keeps its default.
    if (game.characterManager->IsCharacterLocked(part->skinId)) homeData->skinId = part->skinId;
    game.CloseAllAndOpen<HomeState>(homeData);
}

// Whoever leaves with a skin has passed by the steps of these tutorials, so their stages are
// marked as done. A tutorial that is done already is left alone and reports nothing again.
void BoxesRewardState::CompleteTutorialStages() {
    using enum TutorialStage;
    TutorialManager& tutorials = *gameStateManager->tutorialManager;
    const UserPrefs::OneSave oneSave;
    if (!tutorials.IsCharacterTutorialDone()) {
        for (const TutorialState state : {TutorialState::Precomplete, TutorialState::Finished})
            gameStateManager->bqTracker->AddBQEventTutorialStep(CharacterTutorial, state, 2, "character-skin-show");
        for (const TutorialStage done : {HUBToCharacterSelection, CharacterTutorial}) tutorials.SetTutorialDone(done);
    }
    if (!tutorials.IsBuilderTutorialDone()) {
        for (const TutorialStage done :
             {BuilderTutorial, BoxesIntroTutorial, TutorialBoxPickedUp, BoxOpeningTutorial, CollectTutorialBoxLoot})
            tutorials.SetTutorialDone(done);
        tutorials.SetCurrentAndCompletePreviousTutorialStates(true);
    }
}

void BoxesRewardState::OnExit(BaseGameState*, Value) {
    // The hand appears with a delay, so it might still be due when the player leaves.
    TutorialHelper::Hide();
    gameStateManager->userManager->SaveState(true, true);
}

void BoxesRewardState::OnUnload() {
    // OnOpenEnd removes its own callback, but the state can be left before the box is open. The
    // events are shared and outlast this state, so neither may keep a callback to it.
    BoxAnimationEvents::onOpenEnd.Remove(this, &BoxesRewardState::OnOpenEnd);
    BoxAnimationEvents::onGoUpEnd.Remove(this, &BoxesRewardState::OnGoUpEnd);
    BaseGameState::OnUnload();
}

}
