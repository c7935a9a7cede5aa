/*
 * Runs the builder screen as a chain of states: a step starts an animation and sets the state, and
 * the event at its end leads to a handler that picks the next step. The first entry begins with an
 * unlock, a boss's welcome, his close intro or the plain UI, and comes to rest in Idle, Tutorial
 * or BossFightReadyIdle. OnLoad fetches the controllers that OnEnter and the handlers use. OnExit
 * leaves the animation events connected, since the screen may be entered again; OnUnload
 * disconnects them, ends open upgrades and lets the controllers go.
 */
#include "hub/builder/BuilderState.h"

#include "economy/boxes/BountyBoxesState.h"
#include "economy/rewards/RewardDisplay.h"
#include "effects/audio/GameAudioEventManager.h"
#include "hub/builder/BuilderLogic.h"
#include "hub/builder/BuilderManager.h"
#include "hub/builder/BuilderScrollController.h"
#include "hub/builder/BuilderTutorialController.h"
#include "hub/builder/prices/BuilderUpgradeConfig.h"
#include "hub/builder/screen/BuilderController.h"
#include "hub/builder/screen/BuilderUIController.h"
#include "hub/builder/unlock/UnlockWorldLogic.h"
#include "hub/builder/world/WorldController.h"
#include "hub/home/HomeState.h"
#include "kinds/BuilderEvents.h"
#include "screens/buttons/UIManager.h"
#include "screens/kit/StoryLine.h"
#include "screens/states/VqGameStateManager.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

class VideoState;
class ShopState;

using namespace Engine;

BuilderManager& BuilderState::Builder() const { return *gameStateManager->builderManager; }

void BuilderState::SetCurrentState(State state) {
    now->currentState = state;
    // Touches depend on isEntered as well as on the state. That is why OnEnter and OnExit call
    // this with the state unchanged: it works the touches out anew.
    Builder().builderScrollController->SetTouchesEnabled(now->isEntered && IsTouchEnabled());
}

// Coming and going

void BuilderState::OnLoad(BaseGameState* previousState, Value entryData) {
    BaseGameState::OnLoad(previousState, std::move(entryData));
    VqGameStateManager& game = *gameStateManager;
    Builder().PreTrySpawn();
    SetCurrentState(State::Init);

    // A controller of another type would give null here, and both are used right below, so the
    // scene and the UI must hold exactly these kinds.
    now->builderController = dynamic_cast<BuilderController*>(sceneController.Get());
    now->builderUiController = dynamic_cast<BuilderUIController*>(uiController.Get());
    now->builderController->Init(*Builder().data);
    now->builderUiController->Init(*now->builderController->worldCamera, {this, &BuilderState::AddVideoObjectShowEvent},
                                   {this, &BuilderState::StartUpgradeAnimation});
    now->builderUiController->builderTutorialController->Init(*game.tutorialManager, *game.boxesManager,
                                                              *game.bqTracker, Builder(),
                                                              now->builderUiController->GetUpgradeButtons());
}

void BuilderState::OnEnter(BaseGameState*, Value entryData) {
    now->isEntered = true;
    gameStateManager->uiManager->EnableUICamera();
    // Without a scenario in the entry data, the one from the entry before stays in force.
    if (entryData.Is<BuilderEnterScenario>()) now->scenario = entryData.Get<BuilderEnterScenario>();
    now->firstBossFarAnimationWasShown = false;
    Builder().SetBuilderVisible(true);
    Builder().TrySpawnForBuilder();
    SetCorrectMusicState(Builder().builderScrollController->WorldIndex());
    RegisterForEvents(true);
    ListenToGoals(true); // an upgrade that waited for coins is paid, and counted, below
    now->builderUiController->InitCurrencyPanel(true);

    bool blockTouches = false;
    // Init is the state only on the first entry after a load. A return from a pop-up finds a later
    // state and doesn't play the opening sequence again.
    if (now->currentState == State::Init) {
        // With world 1 selected and world 3 current, ShowSelectedWorld opens on a world that isn't
        // being built, so the upgrade buttons stay away.
        const bool showsOtherWorld = now->scenario == BuilderEnterScenario::ShowSelectedWorld &&
                                     Builder().SelectedWorldIndex() != Builder().CurrentWorldIndex();
        EnterTheScreenSequence(!showsOtherWorld);
        blockTouches = now->builderUiController->builderTutorialController->TrySetupForTutorial(now->scenario);
    } else if (now->currentState == State::VideoForFreeAttractionUpgrade) {
        SetCurrentState(now->stateBeforeVideo); // a reward, if there is one, follows at once
    } else {
        // Back from another screen, the player may have more coins, so the buttons are brought up
        // to date and an upgrade that lacked funds is tried again.
        now->builderUiController->RefreshUpgradeButtons();
        TryRunAttractionUpgradeAfterInsufficientFunds();
    }
    // Not every branch above sets a state, yet the touches must be switched on now that isEntered
    // is true.
    SetCurrentState(now->currentState);
    now->builderUiController->SetBlockTouches(blockTouches);
    // A goal's display waits while an upgrade is under way.
    if (now->currentState != State::UpgradeAttraction) ShowFinishedGoal();
}

void BuilderState::OnExit(BaseGameState* nextState, Value) {
    now->isEntered = false;
    SetCurrentState(now->currentState);
    ListenToGoals(false);
    // The controller is already null if OnUnload ran first.
    if (now->builderUiController) now->builderUiController->InitCurrencyPanel(false);
    upgradeVideo.OnExit(nextState);
    // A video leads back to this screen, so the save is left to a later exit or pause.
    if (!Is<VideoState>(nextState)) SendUserStateToBE();
}

void BuilderState::OnUnload() {
    now->isEntered = false;
    // The worlds stay behind home, so they must show what was paid for, however early the player leaves.
    RegisterForEvents(false);
    ListenToGoals(false);
    // The events are already disconnected, so starting this upgrade and cutting it short sets off
    // none of the animations that would normally follow.
    if (now->currentState == State::UpgradeAttraction) StartUpgradeAnimation(now->upgradingAttractionIndex, Zero);
    Builder().TryCancelUpgrade();
    // An upgrade from a video that hasn't been shown yet gets the same treatment, after the first
    // one has been ended, so that the two don't overlap.
    if (now->isVideoUpgradeUnseen) {
        now->lastUpgradeCurrencyId = VqCurrencyManager::VideoCurrencyId;
        StartUpgradeAnimation(now->attractionIndexToUpgradeFromVideo, Zero);
        Builder().TryCancelUpgrade();
    }
    Builder().unlockWorldLogic->Cancel();

    // The panel is reached through the controller, so it has to be closed before the pointer is
    // cleared.
    now->builderUiController->InitCurrencyPanel(false);
    now->builderController = nullptr;
    now->builderUiController = nullptr;
    BaseGameState::OnUnload();
    Builder().TryDespawnRaccoons(false);
}

/// From the first entry until the screen is unloaded: the animations go on below a pop-up, and their ends must be
/// heard.
void BuilderState::RegisterForEvents(bool listen) {
    using Events = BuilderEvents;
    using This = BuilderState;
    // Each entry calls this with true, while OnExit doesn't disconnect anything, so adding the
    // same handler again must not make it run twice.
    Events::onBuilderScrollStart.AddOrRemove(listen, this, &This::OnBuilderScrollStart);
    Events::onBuilderScrollEnd.AddOrRemove(listen, this, &This::OnBuilderScrollEnd);
    // The end of an unlock leads straight to the boss's welcome, with no check of the state in
    // between.
    Events::onWorldUnlockFinish.AddOrRemove(listen, this, &This::PlayBossWelcomeAnimation);
    Events::onBossWelcomeAnimationFinished.AddOrRemove(listen, this, &This::OnBossWelcomeAnimationFinished);
    Events::onBossCloseIntroAnimationFinished.AddOrRemove(listen, this, &This::OnBossCloseIntroAnimationFinished);
    Events::onBossCloseOutroAnimationFinished.AddOrRemove(listen, this, &This::OnBossCloseOutroAnimationFinished);
    Events::onShowUIAnimationFinished.AddOrRemove(listen, this, &This::OnShowUIAnimationFinished);
    Events::onAttractionUpgradeStart.AddOrRemove(listen, this, &This::OnAttractionUpgradeStart);
    Events::onAttractionUpgradeFinish.AddOrRemove(listen, this, &This::OnAttractionUpgradeFinish);
    now->builderController->RegisterForEvents(listen);
}

void BuilderState::OnUpdate() {
    BaseGameState::OnUpdate();
    TryShowVideoUpgrade();
    if (now->currentState == State::Idle) now->builderUiController->OnVideoUpdate();
    if (IsWaitingForPlayer()) ShowNextReward(*this); // a lesson or a fight would begin beneath the pop-up
}

void BuilderState::OnAppPause() {
    BaseGameState::OnAppPause();
    // The app may also be paused during a video; as in OnExit, the save then waits.
    if (now->currentState != State::VideoForFreeAttractionUpgrade) SendUserStateToBE();
}

void BuilderState::SendUserStateToBE() {
    // Without an upgrade or an unlock there is nothing new to save.
    if (!now->isUpgradeMade && !unlockWorldAnimationPlayed) return;
    gameStateManager->userManager->SaveState(true, true);
    now->isUpgradeMade = false;
}

// Actions

bool BuilderState::IsWaitingForPlayer() const {
    return now->currentState == State::Idle || now->currentState == State::BossFightReadyIdle;
}

bool BuilderState::CanUpgrade() const {
    // Upgrades are also accepted while the UI is still coming in and during a lesson, but not in
    // BossFightReadyIdle, where the fight comes next.
    return now->currentState == State::Idle || now->currentState == State::Tutorial ||
           now->currentState == State::ShowUIAnimation;
}

void BuilderState::OnAction(GameAction gameAction, Value actionData) {
    const bool leaves = gameAction == GameAction::BackButton || gameAction == GameAction::Close;
    switch (now->currentState) {
    // These states swallow every action, even Back, and move on only when their animation ends.
    case State::UnlockWorldAnimation:
    case State::ScrollBetweenWorlds:
    case State::BossCloseIntroAnimation:
        return;
    case State::BossCloseOutroAnimation: // the way to the fight, which must not begin out of another screen
        if (!leaves) return;
        break;
    default:
        break;
    }
    VqGameStateManager& game = *gameStateManager;
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        // The lesson is stopped while its controller is still there, before home takes over.
        now->builderUiController->builderTutorialController->TryStopTutorial();
        game.Open<HomeState>(std::make_shared<HomeStateData>());
        break;
    case GameAction::Go:
        Go();
        break;
    case GameAction::Shop:
        game.Open<ShopState>();
        break;
    case GameAction::BountyBoxes:
        game.Open<BountyBoxesState>(BountyBoxesStateData::Entrance(this));
        break;
    case GameAction::WatchVideo:
        // The action's data is the index of the attraction and must be an int; the same holds for
        // UpgradeAttraction below.
        TryUpgradeAttractionWithVideo(actionData.Get<int>());
        break;
    case GameAction::UpgradeAttraction:
        TryUpgradeAttraction(actionData.Get<int>(), false);
        break;
    case GameAction::UiButtonDown:
        Builder().builderScrollController->OnUiButtonDown();
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(actionData));
    }
}

void BuilderState::Go() {
    HubBuilderBossLogic& boss = *Builder().hubBuilderBossLogic;
    // An upgrade in progress skips the boss's outro as well; OnUnload takes care of one left in
    // this state.
    if (!Builder().IsBossFight() || now->currentState == State::UpgradeAttraction) return GoToRunner();
    // A second press while the outro plays would start it over.
    if (boss.IsPlayingOutroAnimation()) return;
    // The run isn't opened here but in OnBossCloseOutroAnimationFinished, which acts only if this
    // state still holds.
    SetCurrentState(State::BossCloseOutroAnimation);
    now->builderUiController->HideUI();
    boss.PlayCloseOutroAnimation();
}

void BuilderState::GoToRunner() {
    auto homeData = std::make_shared<HomeStateData>();
    // The run is started by way of home, which learns from this scenario not to stop there.
    homeData->scenario = HomeStateScenario::GoDirectlyToRunner;
    gameStateManager->Open<HomeState>(homeData);
}

// From one animation to the next

void BuilderState::EnterTheScreenSequence(bool showUpgradeButtons) {
    const bool showsCurrentWorld = Builder().builderScrollController->WorldIndex() == Builder().CurrentWorldIndex();
    // The order is the priority: an unlock comes before a welcome, and a welcome before a fight.
    // If world 1 is shown while world 3 is current, the welcome is passed over and the choice
    // falls to the last two branches.
    if (Builder().StateLogic().MustUnlockWorld())
        PlayUnlockWorldAnimation();
    else if (Builder().StateLogic().MustIntroduceBoss() && showsCurrentWorld) // he greets above his own island
        PlayBossWelcomeAnimation();
    else if (Builder().IsBossFight())
        PlayBossCloseIntroWelcomeAnimation(false);
    else
        PlayShowUIAnimation(false, showUpgradeButtons);
}

void BuilderState::PlayUnlockWorldAnimation() {
    BuilderManager& builder = Builder();
    const int current = builder.CurrentWorldIndex();
    builder.TryLoadAssetsAndShowCurrentBuilderWorld(); // the finished one, wherever home has scrolled to
    // Recorded before the effect starts, so the unlock stands even if the player leaves halfway
    // through.
    builder.StateLogic().MarkCurrentWorldIndexAsUnlocked();
    builder.StateLogic().SetSelectedWorld(current);
    const auto& worlds = builder.logic->worldInstances;
    // With current index 3 the effect goes from world 2 to world 3. The index must be at least 1,
    // as there has to be a world before it.
    builder.unlockWorldLogic->PlayUnlockWorldEffect(*worlds[current - 1], *worlds[current]);
    SetCurrentState(State::UnlockWorldAnimation);
    unlockWorldAnimationPlayed = true;
}

void BuilderState::PlayBossWelcomeAnimation() {
    SetCurrentState(State::BossWelcomeAnimation);
    // As with an unlock, this is noted at the start, so a welcome that is cut short still counts.
    Builder().StateLogic().MarkBossIntroduced();
    now->builderUiController->storyLine->Say("story.restore");
    Builder().hubBuilderBossLogic->PlayWelcomeAnimation(false);
}

void BuilderState::OnBossWelcomeAnimationFinished() {
    // An end that arrives after the screen has moved on to another state must not start the next
    // step.
    if (now->currentState != State::BossWelcomeAnimation) return;
    if (Builder().IsBossFight())
        PlayBossCloseIntroWelcomeAnimation(false);
    else
        PlayShowUIAnimation(false, Builder().builderScrollController->WorldIndex() == Builder().CurrentWorldIndex());
}

void BuilderState::PlayBossCloseIntroWelcomeAnimation(bool afterUpgrade) {
    // The animation is the same in both cases. The state alone remembers whether it follows an
    // upgrade, and the handler of its end reads that to choose how the UI returns.
    SetCurrentState(afterUpgrade ? State::BossCloseIntroAfterUpgradeAnimation : State::BossCloseIntroAnimation);
    Builder().hubBuilderBossLogic->PlayCloseIntroAnimation();
}

void BuilderState::OnBossCloseIntroAnimationFinished() {
    // Read before PlayShowUIAnimation replaces the state.
    const bool afterUpgrade = now->currentState == State::BossCloseIntroAfterUpgradeAnimation;
    if (!afterUpgrade && now->currentState != State::BossCloseIntroAnimation) return;
    Builder().hubBuilderBossLogic->PlayRandomCloseLoopAnimation();
    PlayShowUIAnimation(afterUpgrade, true);
}

void BuilderState::OnBossCloseOutroAnimationFinished() {
    if (now->currentState == State::BossCloseOutroAnimation) GoToRunner();
}

void BuilderState::PlayShowUIAnimation(bool afterUpgrade, bool showUpgradeButtons) {
    if (afterUpgrade)
        now->builderUiController->ShowUIAfterUpgrade();
    else
        now->builderUiController->ShowUI(showUpgradeButtons);
    SetCurrentState(State::ShowUIAnimation);
}

void BuilderState::OnShowUIAnimationFinished() {
    if (now->currentState != State::ShowUIAnimation) return;
    // Before a fight there is neither a lesson nor a far animation of the boss, only the wait for
    // the player.
    if (Builder().IsBossFight()) return SetCurrentState(State::BossFightReadyIdle);
    const bool teaches = now->builderUiController->builderTutorialController->TryStartTutorialForUi();
    SetCurrentState(teaches ? State::Tutorial : State::Idle);
    HubBuilderBossLogic& boss = *Builder().hubBuilderBossLogic;
    // The first call after an entry passes true and later ones false, because exchange gives back
    // the old flag while setting it.
    boss.PlayFarAnimationsFromTimeToTime(!std::exchange(now->firstBossFarAnimationWasShown, true));
}

void BuilderState::OnAttractionUpgradeStart(const AttractionUpgradeData&) {
    // They begin again in OnShowUIAnimationFinished, once the UI is back and no fight is due.
    Builder().hubBuilderBossLogic->StopPlayingFarAnimationsFromTimeToTime();
}

void BuilderState::OnAttractionUpgradeFinish(const AttractionUpgradeData&) {
    // Comes before the check, so touches are freed even when the upgrade ends in another state.
    now->builderUiController->SetBlockTouches(false);
    if (now->currentState != State::UpgradeAttractionAnimation) return;
    // The upgrade may have made the fight due. Then the boss moves in first, and the UI returns
    // when his intro ends.
    if (Builder().IsBossFight())
        PlayBossCloseIntroWelcomeAnimation(true);
    else
        PlayShowUIAnimation(true, true);
}

void BuilderState::OnBuilderScrollStart(int, int, bool) { SetCurrentState(State::ScrollBetweenWorlds); }

void BuilderState::OnBuilderScrollEnd(int, int newWorld, bool isUnlockWorld) {
    // An unlock goes on after its scroll, and a scroll that home began has no say in what plays here.
    if (now->currentState == State::ScrollBetweenWorlds)
        SetCurrentState(isUnlockWorld ? State::UnlockWorldAnimation : State::Idle);
    SetCorrectMusicState(newWorld);
}

// Music

MusicState BuilderState::GetMusicState(int world) const {
    // With current index 2, worlds 0 and 1 get the good music, and world 2 gets it once all
    // attractions are fully built.
    const bool isRestored =
        Builder().StateLogic().IsAllAttractionsFullyBuild() || world < Builder().CurrentWorldIndex();
    return isRestored ? MusicState::BuilderGood : MusicState::BuilderBad;
}

void BuilderState::SetCorrectMusicState(int world) {
    gameStateManager->gameAudioEventManager->SetMusicState(GetMusicState(world));
}

}
