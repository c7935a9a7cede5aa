/*
 * Sets up the components that talk to the phone and translates the engine's pause notices for the
 * derived class. WhenCreated() builds the objects and fills the plugin references, so it has to
 * run before anything uses them. After the start, WhenAppPaused() leads to OnAppPause() or
 * OnAppResume(), while QuitApp() takes the pause path once more before it leaves.
 */
#include "app/MainHelper.h"

#include "core/config/GridPlugin.h"
#include "core/platform/AudioPlugin.h"
#include "core/services/EmailPlugin.h"
#include "core/services/GameCenterPlugin.h"
#include "core/services/PushPlugin.h"
#include "core/services/UserSupportPlugin.h"
#include "core/services/video/VideoGalleryPlugin.h"
#include "core/threading/MainExecutor.h"
#include "core/util/FirstError.h"
#include "engine/frame/Frame.h"
#include "monetisation/ads/AdPlugin.h"
#include "monetisation/ads/VideoClipPlugin.h"
#include "monetisation/gates/AntiAddictionPlugin.h"
#include "monetisation/gates/GatePlugin.h"
#include "monetisation/purchases/StorePlugin.h"
#include "news/NewsPlugin.h"
#include "partner/platform/DMVqAppPlugin.h"
#include "user/services/VqAppPlugin.h"
#include "user/services/VqGameWallPlugin.h"

namespace Brenvik::Velmora {

void MainHelper::WhenCreated() {
    mainExecutor = &GetObject().AddComponent<MainExecutor>();

    // The phone knows these objects by their names.
    auto& plugins = Engine::SceneObject::Create("NativeInterface", &GetTransform());
    appPlugin = &plugins.AddComponent<VqAppPlugin>();
    gridPlugin = &plugins.AddComponent<GridPlugin>();
    adPlugin = &plugins.AddComponent<AdPlugin>();
    storePlugin = &plugins.AddComponent<StorePlugin>();
    pushPlugin = &plugins.AddComponent<PushPlugin>();
    videoClipPlugin = &plugins.AddComponent<VideoClipPlugin>();
    videoGalleryPlugin = &plugins.AddComponent<VideoGalleryPlugin>();
    gameCenterPlugin = &plugins.AddComponent<GameCenterPlugin>();
    emailPlugin = &plugins.AddComponent<EmailPlugin>();
    gatePlugin = &plugins.AddComponent<GatePlugin>();
    antiAddictionPlugin = &plugins.AddComponent<AntiAddictionPlugin>();
    userSupportPlugin = &plugins.AddComponent<UserSupportPlugin>();
    dmVqAppPlugin = &plugins.AddComponent<DMVqAppPlugin>();
    // This plugin and the next each sit on a child object with a name of its own, so messages to
    // them go to that name and not to NativeInterface.
    gameWallPlugin =
        &Engine::SceneObject::Create("GameWallPlugin", &plugins.GetTransform()).AddComponent<VqGameWallPlugin>();
    promoNewsPlugin =
        &Engine::SceneObject::Create("PromoNewsPlugin", &plugins.GetTransform()).AddComponent<NewsPlugin>();

    Engine::Frame::SetTargetRate(60);
    FixSoundIssuesOnIphone();
}

void MainHelper::WhenAppPaused(bool paused) {
    if (!started) return;
    // False tells the derived class that the app stays alive; QuitApp() passes true.
    if (paused) return OnAppPause(false);
    // The sound route is put right before OnAppResume(), so managers that wake up there already
    // find it restored.
    FixSoundIssuesOnIphone();
    OnAppResume();
}

void MainHelper::FixSoundIssuesOnIphone() {
    AudioPlugin::ForceToSpeaker();
    AudioPlugin::SetCorrectAudioSessionType();
}

void MainHelper::QuitApp() {
    FirstError errors; // what can't be saved doesn't keep the player in
    errors.Try([this] { OnAppPause(true); });
    VqAppPlugin::Quit();
    // Reports the failed save only after Quit() has been called, since throwing earlier would skip
    // the quitting.
    errors.Throw();
}

}
