/*
 * Drives Main's managers through each frame and through the app's pauses and resumes.
 * UpdateManagers() passes the frame to them one after another, and EachLateFrame() follows with
 * the work that has to see the results, once MakeReady() has set ready. OnAppPause() collects
 * failures and goes on, so that one manager can't keep the others from saving. OnAppResume() wakes
 * the managers first and only then sends user state and events to the backend. Both do nothing
 * while introFrameDelay is above zero.
 */
#include "app/Main.h"
#include "characters/CharacterManager.h"
#include "core/assets/QueuedTextureLoader.h"
#include "core/platform/AppPlugin.h"
#include "core/prefs/UserPrefs.h"
#include "core/session/AppTiming.h"
#include "core/state/StateManager.h"
#include "core/util/FirstError.h"
#include "economy/ads/VqAdManager.h"
#include "economy/ads/VqInterstitialAdManager.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/items/ItemConfigManager.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/purchases/StoreManager.h"
#include "economy/videos/VqVideoClipManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/scenery/PictureLens.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/builder/BuilderManager.h"
#include "news/NewsStateManager.h"
#include "partner/ads/VqDromelADManager.h"
#include "run/placeables/instancing/MeshInstancing.h"
#include "run/record/RunnerManager.h"
#include "screens/buttons/UIManager.h"
#include "screens/haptics/HapticManager.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"
#include "screens/touch/HastyTaps.h"
#include "sound/AudioEventManager.h"
#include "ui_toolkit/web/WebImageManager.h"
#include "ui_toolkit/web/WebMeshManager.h"
#include "user/UserManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/services/ReminderManager.h"
#include "user/services/VqEventingAppSession.h"
#include "user/services/VqUpdateBannerManager.h"
#include "user/services/VqUserSupportManager.h"

namespace Brenvik::Velmora {

class RunnerState;

// The calls run in a fixed order and without FirstError, so an exception from one manager ends the
// pass for this frame.
void Main::UpdateManagers() {
    interstitialAdManager->OnUpdate();
    videoClipManager->OnUpdate();
    uiManager->OnUpdate();
    // Read after uiManager->OnUpdate(), so the lens gets the value as this frame's update left it,
    // not the one from the frame before.
    PictureLens::SetHomeIndicator(uiManager->HomeIndicator());
    hapticManager->OnUpdate();
    AudioEventManager::OnUpdate();
    HastyTaps::OnUpdate();
    gameStateManager->Update();
    sceneControllerManager->OnUpdate();
    newsStateManager->Update();
    builderManager->OnUpdate();
    specialEventsManager->OnUpdate(false);
    environmentShaderController->OnUpdate();
    boxesManager->OnUpdate();
    storeManager->OnUpdate();
    QueuedTextureLoader::OnUpdate();
    VqDromelADManager::Instance().Update();
    dmSpecialOfferManager->OnUpdate();
}

void Main::EachLateFrame() {
    if (!ready) return;
    adManager->ApplyBannerState();
    // Runs here for what the updates left behind, and once more at the end for what the late
    // updates in between set off.
    StateManager<>::AfterUpdate();
    WebImageManager::LateUpdate();
    WebMeshManager::LateUpdate();
    gameStateManager->OnLateUpdate();
    meshInstancing->OnLateUpdate();
    sceneControllerManager->OnLateUpdate();
    characterManager->OnLateUpdate();
    builderManager->OnLateUpdate();
    StateManager<>::AfterUpdate(); // an action of the game's own, fired since then, mustn't cost the player's next tap
}

void Main::OnAppPause(bool) {
    // OnAppResume() has the same guard, so a pause and a resume in this phase are both passed
    // over.
    if (introFrameDelay > 0) return;
    // Everything is saved, also behind a manager that fails.
    FirstError errors;
    errors.Try([&] { appSession->OnAppPause(); });
    errors.Try([&] { bqTracker->OnAppPause(); });
    errors.Try([&] { runnerManager->OnAppPause(); });
    errors.Try([&] { gameStateManager->OnAppPause(); });
    errors.Try([&] { newsStateManager->OnAppPause(); });
    errors.Try([&] { specialEventsManager->OnAppPause(); });
    errors.Try([&] { userManager->SaveState(false, false); });
    errors.Try([&] { interstitialAdManager->OnAppPause(); });
    errors.Try([&] { reminderManager->OnAppPause(); });
    errors.Try([&] { appTiming->OnAppPause(); });
    errors.Try([&] { WebImageManager::SaveCachedImages(); });
    errors.Try([&] { WebMeshManager::SaveCachedMeshes(); });
    // Comes after all the managers, so whatever they put into the prefs while pausing is part of
    // this save. A new step that writes prefs belongs above it.
    errors.Try([&] { UserPrefs::Save(); });
    errors.Throw();
}

void Main::OnAppResume() {
    if (introFrameDelay > 0) return;
    appTiming->OnAppResume();
    appSession->OnAppResume();
    bqTracker->OnAppResume();
    gameStateManager->OnAppResume();
    newsStateManager->OnAppResume();
    purchaseHelper->OnAppResume();
    userSupportManager->OnAppResume();
    updateBannerManager->OnAppResume();
    storeManager->OnAppStartOrResume();
    videoClipManager->OnAppStartOrResume();
    boxesManager->OnAppResume();
    itemConfigManager->OnAppResume();
    interstitialAdManager->OnAppResume();
    reminderManager->OnAppStartOrResume();
    gameAudioEventManager->OnAppResume();
    const auto& open = gameStateManager->ActiveStates();
    // The emptiness test has to come first, since front() of an empty list is undefined. With
    // RunnerState at the front nothing is sent, whatever else is open, and with no state open
    // nothing is sent either.
    if (!open.empty() && !Is<RunnerState>(open.front())) userManager->SendUserStateToBackend(false, false);
    // Follows the managers' own resume calls, so events they track there can go out with this
    // batch.
    bqTracker->SendEventsToBackend(false, true);
    RegisterToPushNotifications();
    AppPlugin::AfterResume();
}

}
