/*
 * Runs the settings screen: it reads the current values from the managers, shows them as rows, and
 * carries out what the player taps. A change goes to its manager first, then the values are read
 * again and the row is updated from them, so the screen follows the managers and keeps no copy.
 * Signing in to the game service and registering for push finish later and come back through
 * events that OnLoad subscribes to and OnUnload drops. Flags in the visit's progress carry a
 * request over until such an answer arrives.
 */
#include "settings/SettingsState.h"

#include "core/platform/AppPlugin.h"
#include "core/prefs/UserPrefs.h"
#include "core/services/UserSupportManager.h"
#include "core/util/BuildConfig.h"
#include "economy/ads/VqAdManager.h"
#include "economy/coupons/VqCouponManager.h"
#include "economy/rewards/RewardDisplay.h"
#include "effects/audio/GameAudioEventManager.h"
#include "kinds/HomeStateData.h"
#include "monetisation/gates/GdprConsentManager.h"
#include "partner/platform/DMVqAppPlugin.h"
#include "screens/haptics/HapticManager.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/SettingsUIController.h"
#include "settings/gates/GDPRState.h"
#include "user/UserManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"
#include "user/services/ReminderManager.h"
#include "user/services/VqAgeGateManager.h"
#include "user/services/VqGameCenterManager.h"
#include "user/services/VqGridManager.h"
#include "user/services/VqPushManager.h"

namespace Brenvik::Velmora {

// Open takes these states only as template arguments, so a declaration is enough here. GDPRState
// needs its header because its data type is used.
class EnterCouponState;
class HomeState;
class LegalTermsState;
class LoadingState;
class NoConnectionState;
class UserDataDelAffirmUIState;

void SettingsState::OnLoad(BaseGameState* previousState, Engine::Value data) {
    SettingsPageState::OnLoad(previousState, std::move(data));
    // The cast screen is kept for the visit, because the handlers below use it often. It throws if
    // the screen is of another class.
    now->settingsUIController = &dynamic_cast<SettingsUIController&>(*uiController);
    if (BuildStore::Group() != StoreGroup::Amazon)
        gameStateManager->gameCenterManager->onGameCenterSignIn.Add(this, &SettingsState::GameCenterSignInChange);
    gameStateManager->pushManager->onPushRegistration.Add(this, &SettingsState::PushRegistrationChange);
}

// The handlers go before the base unloads, so a late sign-in or push event cannot reach a screen
// that is gone.
void SettingsState::OnUnload() {
    gameStateManager->gameCenterManager->onGameCenterSignIn.Remove(this, &SettingsState::GameCenterSignInChange);
    gameStateManager->pushManager->onPushRegistration.Remove(this, &SettingsState::PushRegistrationChange);
    SettingsPageState::OnUnload();
}

void SettingsState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    SettingsPageState::OnEnter(previousState, std::move(data));
    now->settingsUIController->ReloadScrollView(ReadSettings());
    ShowNextReward(*this);
}

void SettingsState::OnUpdate() {
    // Waits, frame by frame, for the sign-in that OpenAchievements asked for. The flag is cleared
    // before the achievements open, so they open once.
    if (!now->autoOpenAchievements || !gameStateManager->gameCenterManager->IsSignedIn()) return;
    now->autoOpenAchievements = false;
    gameStateManager->gameCenterManager->OpenAchievements();
}

// Takes a fresh snapshot on each call. Several fields turn the source around: music counts as
// active when it is not muted. The reminder sound counts as on until the player has stored a
// choice.
SettingsData SettingsState::ReadSettings() const {
    VqGameStateManager& game = *gameStateManager;
    const bool hasGameService = BuildStore::Group() != StoreGroup::Amazon;
    // A restore is offered if the backend knows a player id and it differs from the one of the
    // game service. With "A" on the backend and "B" on the phone it is true, and with no id on the
    // backend it is false.
    return {.canRestoreWithGameCenter =
                hasGameService && !game.userManager->RemotePlayerId().empty() && IsKnownAsAnotherPlayer(),
            .isSignedIntoGameCenter = game.gameCenterManager->IsSignedIn(),
            .isMusicActive = !game.gameAudioEventManager->MuteMusic(),
            .isSfxActive = !game.gameAudioEventManager->MuteSfx(),
            .isHapticActive = game.hapticManager->enabled,
            .reminderSoundActive = UserPrefs::GetBool(ReminderManager::SoundEnabledPref, true),
            .areInterestBasedAdsDisabled = game.adManager->AdInterestBasedTrackingDisabled(),
            .subscribedToPushNotifications = game.pushManager->subscribedToPushNotifications,
            .ageGatePassed = game.ageGateManager->IsPassed(),
            .gameCenterAvailable = game.gameCenterManager->Available(),
            .areCouponsEnabled =
                game.couponManager->CanShowCouponRedeemButton() && game.tutorialManager->IsBuilderTutorialDone(),
            .isGdprConsentRequired = game.gdprConsentManager->IsGdprConsentRequired(),
            .pushNotificationsAvailable = game.pushManager->arePushNotificationsAvailable,
            .showHowToPlay = !game.gridManager->GetHowToPlayUrl().empty(),
            .isHapticAvailable = game.hapticManager->IsHapticAvailable(),
            .isSupportAvailable = game.userSupportManager->IsAvailable(),
            .quality = game.performanceManager->DeviceQuality()};
}

void SettingsState::OnAction(GameAction gameAction, Engine::Value data) {
    // Leaving is handled before the closing check, because it has to get through while the screen
    // is already closing.
    if (gameAction == GameAction::ExitGame) return GoHome();
    // Once the exit sequence runs, further taps are dropped, so a second tap on close does not
    // start it again.
    if (now->settingsUIController->IsClosing()) return;

    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        // Unlike the base class, which changes state at once, this only starts the exit sequence.
        // The way home goes through ExitGame.
        return now->settingsUIController->PlayExitSequence();
    case GameAction::ToggleSetting:
        return ToggleSetting(TypeOfRow<CheckboxCellData>(data));
    case GameAction::ButtonSetting:
        return HandleButtonPressed(TypeOfRow<SettingsButtonCellData>(data));
    case GameAction::GameCenter:
    case GameAction::GooglePlay:
        // An action without data counts as a wish to sign in. Only an explicit false can lead to
        // signing out.
        return ConnectWithGameCenter(data.GetOr(true));
    case GameAction::PerformanceSelected:
        return SelectQuality(data.Get<Quality>());
    case GameAction::Achievements:
        return OpenAchievements();
    default:
        SettingsPageState::OnAction(gameAction, std::move(data));
    }
}

void SettingsState::GoHome() {
    auto home = std::make_shared<HomeStateData>();
    // Home learns of a quality choice made in this visit. Picking the quality that was already set
    // counts too, as SelectQuality does not compare.
    if (now->isPerformanceChanged) home->scenario = HomeStateScenario::PerformanceChangedInSettings;
    gameStateManager->Open<HomeState>(home);
}

bool SettingsState::RequireNetwork() {
    if (AppPlugin::IsNetworkAvailable()) return true;
    gameStateManager->Open<NoConnectionState>();
    return false;
}

// Rows

void SettingsState::ToggleSetting(SettingsCellType type) {
    VqGameStateManager& game = *gameStateManager;
    GameAudioEventManager& audio = *game.gameAudioEventManager;
    // The snapshot is taken before anything changes, and each case below sets the opposite of what
    // it holds.
    const SettingsData before = ReadSettings();
    const auto report = [&game](const char* setting, bool isOn, bool forced = false) {
        game.bqTracker->AddSettingsChangeEvent(setting, isOn, forced);
    };

    switch (type) {
    case SettingsCellType::Music:
        // The value looks unturned but is the toggle: active music passes true for mute and falls
        // silent, silent music passes false and plays.
        audio.SetMuteMusic(before.isMusicActive);
        audio.SaveUserPrefs();
        report("music", !before.isMusicActive);
        break;
    case SettingsCellType::SoundFX:
        audio.SetMuteSfx(before.isSfxActive);
        audio.SaveUserPrefs();
        report("sound-fx", !before.isSfxActive);
        break;
    case SettingsCellType::InterestAds:
        game.adManager->SetAdInterestBasedTrackingDisabled(!before.areInterestBasedAdsDisabled);
        report("interest-ads", !before.areInterestBasedAdsDisabled, true);
        break;
    case SettingsCellType::Notifications:
        // Without a network nothing is changed or reported, and the row is left alone.
        if (!RequireNetwork()) return;
        if (before.subscribedToPushNotifications)
            game.pushManager->UnsubscribeFromPushNotifications();
        else
            game.pushManager->SubscribeToPushNotifications(false);
        // This reports what the player asked for. The registration may finish later, and
        // PushRegistrationChange then updates the row.
        report("notifications", !before.subscribedToPushNotifications);
        break;
    case SettingsCellType::ReminderSound:
        UserPrefs::SetBool(ReminderManager::SoundEnabledPref, !before.reminderSoundActive);
        UserPrefs::Save();
        report("reminder-sound", !before.reminderSoundActive);
        break;
    case SettingsCellType::HapticFeedback:
        // The field acts at once, and the preference keeps the choice for later.
        game.hapticManager->enabled = !before.isHapticActive;
        UserPrefs::SetBool(HapticManager::HapticEnabledPref, !before.isHapticActive);
        UserPrefs::Save();
        report("haptic-feedback", !before.isHapticActive);
        break;
    default:
        return;
    }
    // The values are read again instead of assuming that the switch worked, so the row shows what
    // the manager now holds.
    now->settingsUIController->UpdateCell(type, ReadSettings());
}

// The argument is ignored, because ReadSettings takes the subscription from the push manager.
void SettingsState::PushRegistrationChange(bool) {
    now->settingsUIController->UpdateCell(SettingsCellType::Notifications, ReadSettings());
}

void SettingsState::SelectQuality(Quality quality) {
    now->isPerformanceChanged = true;
    gameStateManager->performanceManager->OverrideDeviceQuality(quality);
    now->settingsUIController->UpdateCell(SettingsCellType::Quality, ReadSettings());
    // Anything other than High and Mid is reported as "low", Undefined included.
    const std::string name = quality == Quality::High ? "high" : quality == Quality::Mid ? "medium" : "low";
    gameStateManager->bqTracker->AddSettingsChangeEvent("hq-exp", name, false);
}

void SettingsState::HandleButtonPressed(SettingsCellType type) {
    VqGameStateManager& game = *gameStateManager;
    switch (type) {
    case SettingsCellType::LegalTerms:
        game.Open<LegalTermsState>();
        break;
    // Reached from the button form of this row, which RowsOfSettings adds only where consent is
    // required. The consent flow is told to begin at the ad providers.
    case SettingsCellType::InterestAds: {
        auto consent = std::make_shared<GDPRState::GdprConsentData>();
        consent->introScreen = GdprScreen::AdProvidersConsent;
        game.Open<GDPRState>(consent);
        break;
    }
    case SettingsCellType::PrivacyPolicy:
        game.gridManager->OpenDefaultPrivacyPolicy();
        game.bqTracker->CreateBuilder("app-features", "privacy-policy-click", true)->SetP2(Tag()).Add();
        break;
    case SettingsCellType::HowToPlay:
        OpenUrl(game.gridManager->GetHowToPlayUrl(), false);
        break;
    case SettingsCellType::HelpAndSupport:
        if (!RequireNetwork()) break;
        game.userSupportManager->SendEventClick(Tag());
        game.userSupportManager->ShowCenter();
        break;
    case SettingsCellType::RewardProbabilities:
        // China passes a bare page name, the other groups a full address on the site.
        OpenUrl(BuildStore::Group() == StoreGroup::China ? "plvq-rewards" : BuildConfig::Site() + "/plvq-rewards",
                false);
        break;
    case SettingsCellType::Coupons:
        // The order matters: without a network the coupon screen is not opened, and the event is
        // sent only if opening it succeeded.
        if (RequireNetwork() && game.Open<EnterCouponState>()) game.bqTracker->AddCouponEvent(Tag(), "button-click");
        break;
    case SettingsCellType::PermissionManager:
        game.bqTracker->CreateBuilder("dm-check", "permission")->SetP1("modify-permissions").Add();
        DMVqAppPlugin::SetUpPermissions();
        break;
    case SettingsCellType::ResetUser:
        game.bqTracker->CreateBuilder("dm-check", "data-delete")->SetP1("data-delete-open").Add();
        game.Open<UserDataDelAffirmUIState>();
        break;
    default:
        break;
    }
}

// The phone's game service

bool SettingsState::IsKnownAsAnotherPlayer() const {
    // A plain comparison, in which an empty id also differs from a known one. So ReadSettings
    // first checks the backend's id and ConnectWithGameCenter the id of the service.
    return gameStateManager->userManager->RemotePlayerId() != gameStateManager->gameCenterManager->PlayerId();
}

void SettingsState::ConnectWithGameCenter(bool signIn) {
    if (!RequireNetwork()) return;
    VqGameCenterManager& service = *gameStateManager->gameCenterManager;
    // A player who is signed out gets a sign-in whatever the argument says. One who is signed in
    // is signed out on false. On true the state is sent if the backend knows another player, and
    // otherwise nothing happens.
    if (!service.IsSignedIn()) {
        // Set before the call, so that the flag is already there if the event fires during it.
        now->canAutoConnectToBackEnd = true;
        service.SignIn();
    } else if (!signIn) {
        gameStateManager->Open<LoadingState>();
        now->canAutoConnectToBackEnd = true;
        service.SignOut();
    } else if (!service.PlayerId().empty() && IsKnownAsAnotherPlayer()) {
        SendStateToBackendAndRefresh();
    }
}

void SettingsState::OpenAchievements() {
    if (!RequireNetwork()) return;
    VqGameCenterManager& service = *gameStateManager->gameCenterManager;
    // Only on the App Store, and only for a player who is signed out, does OnUpdate open the
    // achievements later. The flag is worked out anew on each tap, so an old request does not
    // linger.
    now->autoOpenAchievements = !service.IsSignedIn() && BuildStore::Group() == StoreGroup::AppStore;
    service.OpenAchievements();
}

void SettingsState::GameCenterSignInChange(bool) {
    // The exchange reads the flag and clears it in one step, so one request from this screen sends
    // the state once. Sign-in changes that began elsewhere only rebuild the list.
    if (std::exchange(now->canAutoConnectToBackEnd, false)) SendStateToBackendAndRefresh();
    now->settingsUIController->ReloadScrollView(ReadSettings());
}

void SettingsState::SendStateToBackendAndRefresh() {
    gameStateManager->Open<LoadingState>();
    // One closure serves all three outcomes, whatever arguments they pass, so the loading screen
    // closes on failure as well as on success.
    const auto closeLoading = [this](const auto&...) {
        // The check keeps a late answer from closing some other state that has become current.
        if (gameStateManager->IsCurrent<LoadingState>()) ChangeState(nullptr);
    };
    gameStateManager->userManager->SendUserStateToBackend(
        true, false, UserManager::Feedback(closeLoading, closeLoading, closeLoading));
}

}
