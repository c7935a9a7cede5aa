// What the buttons of the home screen do.

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "core/analytics/IBigQueryEventBuilder.h"
#include "core/platform/AppPlugin.h"
#include "economy/boxes/BountyBoxesState.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "economy/shop/ShopState.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/time/Clock.h"
#include "events/missions/EventsState.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/builder/BuilderLogic.h"
#include "hub/builder/BuilderManager.h"
#include "hub/builder/BuilderScrollController.h"
#include "hub/builder/BuilderState.h"
#include "hub/builder/HubBuilderBossLogic.h"
#include "hub/home/HomeController.h"
#include "hub/home/HomeState.h"
#include "hub/home/HomeTutorialController.h"
#include "hub/home/HomeUIController.h"
#include "hub/home/IntroStoryController.h"
#include "hub/home/SelectWorldPanelUIController.h"
#include "hub/selection/CharacterSelectionState.h"
#include "monetisation/channel/ChannelInfo.h"
#include "screens/shell/NoConnectionData.h"
#include "screens/states/VqGameStateManager.h"
#include "tutorials/TutorialHelper.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

class SettingsState;
class VideoGalleryState;
class NoConnectionState;
class DMIapSpecialOfferState;
class DMFirstSpecialOfferState;
class DMVivoGameCenterState;
class DMCpsDerivativeState;
class NewsProxyState;
class NemboState;
class UnlockSpecialEventsState;
class EventsInfoState;
class SpecialOfferState;
class EnterCouponState;

using namespace Engine;

/// Who leaves another screen by the back key may press it once too often.
constexpr float SecondsToQuit = 1;

bool HomeState::IsCovered() const {
    return now->planOffers.IsDialogOpen() || now->homeUIController->IsUpdateBannerShown();
}

bool HomeState::IgnoresAction(GameAction gameAction) const {
    if (now->introStoryController->ActiveIntroState() == IntroStoryState::BuilderFlyBy) return true;
    if (entry.isOpeningDialog || entry.isTransitioning || entry.isTransitioningToCharacterSelection) return true;
    if (entry.isScrollingBetweenWorlds || entry.isTransitioningToBuilder) return gameAction != GameAction::EnterBuilder;
    return gameAction == GameAction::BackButton && !IsCovered() && entry.seconds < SecondsToQuit;
}

void HomeState::OnAction(GameAction gameAction, Value data) {
    if (IgnoresAction(gameAction)) return;
    VqGameStateManager& game = *gameStateManager;
    TutorialHelper::Hide();
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        if (now->planOffers.TryCloseDialog()) break;
        if (now->homeUIController->IsUpdateBannerShown())
            now->homeUIController->CloseUpdateBanner();
        else if (gameAction == GameAction::BackButton)
            game.onNullStateEnter(); // quits the game
        break;
    case GameAction::Go:
        PlayStartGame();
        break;
    case GameAction::Builder:
        HandleGameActionBuilder(data.Get<ToBuilderScenario>());
        break;
    case GameAction::EnterBuilder:
        HandleGameActionEnterBuilder();
        break;
    case GameAction::PreviousWorld:
    case GameAction::NextWorld:
        SelectWorld(gameAction == GameAction::NextWorld);
        break;
    case GameAction::CharacterSelection:
        entry.isTransitioningToCharacterSelection = true;
        gameStateManager->characterManager->ReadAllClipsAhead();
        now->tutorialController->OnCharacterSelectionButtonClicked();
        SetDataForCharacterScreenTransition(std::nullopt, false);
        break;
    case GameAction::Shop:
        OpenShop();
        break;
    case GameAction::BountyBoxes:
        OpenBoxes();
        break;
    case GameAction::EventsDialog:
        OpenMissions();
        break;
    case GameAction::WatchVideo:
        WatchVideo();
        break;
    case GameAction::ManualNews:
        if (OpenOnline(game.Find<NewsProxyState>())) now->homeUIController->OnNewsClick();
        break;
    case GameAction::Nembo:
        game.Open<NemboState>();
        break;
    case GameAction::VideoGalery:
        if (OpenOnline(game.Find<VideoGalleryState>())) entry.isOpeningDialog = game.CurrentState() != this;
        break;
    case GameAction::Coupons:
        if (OpenOnline(game.Find<EnterCouponState>())) game.bqTracker->AddCouponEvent(Tag(), "button-click");
        break;
    case GameAction::SpecialOffer:
        game.Open<SpecialOfferState>(std::move(data));
        break;
    case GameAction::UpdateBannerClick:
        now->homeUIController->OnUpdateBannerClick();
        game.bqTracker->AddUpdateBannerClickEvent();
        break;
    case GameAction::UpdateBannerClose:
        now->homeUIController->CloseUpdateBanner();
        break;
    case GameAction::Settings:
        game.Open<SettingsState>();
        break;
    case GameAction::TokenEventsDialog:
        OpenTokenEvent(false);
        break;
    case GameAction::ScoreEventsDialog:
        OpenScoreEvent(false);
        break;
    case GameAction::DMSpecialOffer:
    case GameAction::DMFirstSpecialOffer:
    case GameAction::DMCpsDerivative:
    case GameAction::DMOpenGameCenterDialog:
        OpenPartnerDialog(gameAction);
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

// To a run

void HomeState::PlayStartGame() {
    SendBossAway();
    now->tutorialController->OnGoButtonClicked();
    attentionDriver.OnGoButtonClicked();
    GameActionGo();
}

void HomeState::SendBossAway() {
    HubBuilderBossLogic& boss = *gameStateManager->builderManager->hubBuilderBossLogic;
    if (boss.IsInClosePosition()) boss.PlayCloseOutroAnimation();
}

/// The hero's clip does the rest, by `HideShip` and `LoadRunner`.
void HomeState::GameActionGo() {
    VqGameStateManager& game = *gameStateManager;
    entry.isTransitioning = true;
    now->homeUIController->SetTransition(true);
    now->homeController->PrepareForLeap();
    SetActiveCamera(false, true);
    CharacterInstance& hero = *game.characterManager->selectedCharacter;
    if (now->wasIntroAlreadySeen)
        hero.mainCharacterAnimationController->SetAnimationAction(
            MainCharacterAnimationController::Action::HomeToRunner);
    else
        now->introStoryController->PlayIntroTransformationAnimation(hero);
    game.gameAudioEventManager->SetMusicState(now->wasIntroAlreadySeen ? MusicState::Go : MusicState::GoIntro);
    hero.OnUpdate(Clock::FrameStep());
    now->homeUIController->LetSunRise();
    now->homeUIController->HideUI(false, false);
    TutorialHelper::Hide();
}

// To the builder

void HomeState::HandleGameActionBuilder(ToBuilderScenario scenario) {
    entry.isOverlayAllowed = false;
    SendBossAway();
    entry.builderTransitionToSelectedWorld = scenario == ToBuilderScenario::StartTransitionToSelectedWorld;
    StartTransitionToBuilder(!entry.builderTransitionToSelectedWorld);
    now->homeUIController->SetTransition(true);
    gameStateManager->builderManager->ToggleShadowsOnRaccoons(true);
}

void HomeState::StartTransitionToBuilder(bool scrollToCurrentWorld) {
    BuilderManager& builder = *gameStateManager->builderManager;
    if (builder.builderScrollController->IsScrolling()) return;
    entry.isTransitioningToBuilder = true;
    now->tutorialController->OnBuilderButtonClicked();
    now->homeUIController->HideUI(false, false);
    now->homeController->CameraAnimationToBuilder();
    if (scrollToCurrentWorld)
        builder.builderScrollController->TryScrollToCurrentWorld(builder.StateLogic().MustUnlockWorld(), false);
}

void HomeState::HandleGameActionEnterBuilder() {
    using Scenario = BuilderEnterScenario;
    Scenario scenario = Scenario::None;
    if (entry.homeStateData.scenario == HomeStateScenario::GoDirectlyToBuilder) {
        const int step = entry.homeStateData.data.Is<int>() ? entry.homeStateData.data.Get<int>() : 0;
        if (step == 1) scenario = Scenario::WorldUnlockTutorialComplete;
        if (step == 2) scenario = Scenario::WorldUnlockTutorialPrecomplete;
    } else if (now->tutorialController->CanUnlockNextWorld() &&
               !gameStateManager->tutorialManager->IsBuilderWorldUnlockTutorialDone()) {
        scenario = now->tutorialController->TutorialHandShown() ? Scenario::WorldUnlockTutorialComplete
                                                                : Scenario::WorldUnlockTutorialPrecomplete;
    } else if (entry.builderTransitionToSelectedWorld) {
        scenario = Scenario::ShowSelectedWorld;
    }
    gameStateManager->Open<BuilderState>(scenario);
}

void HomeState::SelectWorld(bool nextWorld) {
    BuilderManager& builder = *gameStateManager->builderManager;
    BuilderScrollController& scroll = *builder.builderScrollController;
    if (scroll.IsScrolling() || !scroll.TryScrollToNextWorld(nextWorld, false, true, false)) return;
    builder.StateLogic().SetSelectedWorld(scroll.WorldIndex());
    builder.logic->PlayMoveShipSequence(nextWorld);
    now->homeUIController->selectWorldPanelUi->SetSelectedWorld(scroll.WorldIndex());
}

// To the heroes

void HomeState::SetDataForCharacterScreenTransition(std::optional<std::string> skinId, bool instant) {
    entry.characterScreenSkinId = std::move(skinId);
    if (instant)
        NavigateToCharacterScreen();
    else
        now->homeUIController->HideUI(true, false);
    if (instant && entry.characterScreenSkinId)
        now->homeController->PauseHubHover(false);
    else
        now->homeController->CharacterScreenTransitionStart();
}

void HomeState::NavigateToCharacterScreen() {
    auto visit = std::make_shared<CharacterSelectionState::CharacterSelectionData>();
    visit->characterScreenTransitionOrrinSequence = now->homeController->characterScreenTransitionOrrinSequence;
    visit->characterSelectionController = now->homeController->characterSelectionController;
    visit->selectedSkinId = entry.characterScreenSkinId;
    gameStateManager->Open<CharacterSelectionState>(visit);
}

// To the other screens

bool HomeState::OpenOnline(BaseGameState* state) {
    if (AppPlugin::IsNetworkAvailable()) return ChangeState(state);
    gameStateManager->Open<NoConnectionState>();
    return false;
}

void HomeState::OpenShop() {
    VqGameStateManager& game = *gameStateManager;
    if (game.dmSkinPartManager->isOpenSkinPart) {
        game.dmSkinPartManager->SetCurSkinPartIntoShopType(DMSkinPartIntoShopType::Icon);
        game.bqTracker->CreateBuilder("skin-shop", "entrance", true)->SetP5("icon").Add();
    }
    game.Open<ShopState>();
}

void HomeState::OpenBoxes() {
    now->tutorialController->OnBoxesButtonClicked();
    gameStateManager->Open<BountyBoxesState>(BountyBoxesStateData::Entrance(this));
}

void HomeState::OpenMissions() {
    VqGameStateManager& game = *gameStateManager;
    SpecialEventsManager& missions = *game.specialEventsManager;
    if (missions.SpecialEventsTutorialDone())
        TryToOpenSpecialEvents();
    else if (missions.SpecialEventRunsTutorialEnabled())
        game.Open<UnlockSpecialEventsState>(missions.RunsUntilMissions());
    else
        game.Open<EventsInfoState>(true);
}

void HomeState::TryToOpenSpecialEvents() {
    VqGameStateManager& game = *gameStateManager;
    if (!game.specialEventsManager->IsTherePendingEvent() && !AppPlugin::IsNetworkAvailable()) {
        game.Open<NoConnectionState>(
            std::make_shared<NoConnectionData>(NoConnectionData{NoConnectionType::IsSpecialEvents}));
        return;
    }
    if (game.Open<EventsState>()) now->tutorialController->OnEventsButtonClicked();
}

void HomeState::OpenPartnerDialog(GameAction gameAction) {
    VqGameStateManager& game = *gameStateManager;
    if (gameAction == GameAction::DMOpenGameCenterDialog) {
        if (Dromel::ChannelInfo::Instance().mChannel == Dromel::MC::M_vivo) game.Open<DMVivoGameCenterState>();
    } else if (!AppPlugin::IsNetworkAvailable()) {
        game.Open<NoConnectionState>();
    } else if (gameAction == GameAction::DMSpecialOffer) {
        game.Open<DMIapSpecialOfferState>();
    } else if (gameAction == GameAction::DMFirstSpecialOffer) {
        game.Open<DMFirstSpecialOfferState>();
    } else {
        game.bqTracker->CreateBuilder("dromel-click", "get-reward-CPS")->SetP2("04").Add();
        game.Open<DMCpsDerivativeState>();
    }
}

void HomeState::WatchVideo() {
    wheelVideo.WatchForSpin(now->homeController->isDMRouletteBox, {this, &HomeState::VideoClipCompletionCallback});
}

void HomeState::VideoClipCompletionCallback(const RewardedAdData& adData) {
    const VideoEventType type = adData.IsCompleted() ? VideoEventType::COMPLETE : VideoEventType::FAIL;
    gameStateManager->bqTracker->DMReportVideoOfferEvent(HomeController::GiftBoxOffer, type, adData, 1, Tag());
}

}
