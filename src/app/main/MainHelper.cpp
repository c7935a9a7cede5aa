/*
 * Sets up the app's helper component and passes pause, resume and quit on to the OnAppPause and
 * OnAppResume steps. WhenCreated builds the plugin objects first, so their pointers are set before
 * those steps run. Sound routing is applied at creation and again on each resume.
 */
#include "app/main/MainHelper.h"

#include "app/managers/VqAppPlugin.h"
#include "app/managers/VqGameWallPlugin.h"
#include "core/config/GridPlugin.h"
#include "core/platform/AudioPlugin.h"
#include "core/services/EmailPlugin.h"
#include "core/services/GameCenterPlugin.h"
#include "core/services/PushPlugin.h"
#include "core/services/UserSupportPlugin.h"
#include "core/services/VideoGalleryPlugin.h"
#include "core/threading/MainExecutor.h"
#include "core/util/FirstError.h"
#include "engine/frame/Frame.h"

namespace Brenvik::Velmora {

void MainHelper::WhenCreated() {
    mainExecutor = &GetObject().AddComponent<MainExecutor>();

    // The phone knows these objects by their names.
    auto& plugins = Engine::SceneObject::Create("NativeInterface", &GetTransform());
    appPlugin = &plugins.AddComponent<VqAppPlugin>();
    gridPlugin = &plugins.AddComponent<GridPlugin>();
    pushPlugin = &plugins.AddComponent<PushPlugin>();
    videoGalleryPlugin = &plugins.AddComponent<VideoGalleryPlugin>();
    gameCenterPlugin = &plugins.AddComponent<GameCenterPlugin>();
    emailPlugin = &plugins.AddComponent<EmailPlugin>();
    userSupportPlugin = &plugins.AddComponent<UserSupportPlugin>();
    // Sits on a child object of its own, because the object's name has to be the plugin's.
    gameWallPlugin = &Engine::SceneObject::Create("GameWallPlugin", &plugins.GetTransform()).AddComponent<VqGameWallPlugin>();

    Engine::Frame::SetTargetRate(60);
    FixSoundIssuesOnIphone();
}

void MainHelper::WhenAppPaused(bool paused) {
    // Pauses and resumes that arrive before started is set are dropped, so no save or resume step
    // meets managers that are still being built.
    if (!started) return;
    if (paused) return OnAppPause(false);
    FixSoundIssuesOnIphone();
    OnAppResume();
}

void MainHelper::FixSoundIssuesOnIphone() {
    AudioPlugin::ForceToSpeaker();
    AudioPlugin::SetCorrectAudioSessionType();
}

void MainHelper::QuitApp() {
    FirstError errors; // what can't be saved doesn't keep the player in
    // Passing true marks a quit, where an ordinary pause passes false.
    errors.Try([this] { OnAppPause(true); });
    VqAppPlugin::Quit();
    errors.Throw();
}

}
