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
    gameWallPlugin = &Engine::SceneObject::Create("GameWallPlugin", &plugins.GetTransform()).AddComponent<VqGameWallPlugin>();

    Engine::Frame::SetTargetRate(60);
    AudioPlugin::ForceToSpeaker();
    AudioPlugin::SetCorrectAudioSessionType();
}

void MainHelper::WhenAppPaused(bool paused) {
    if (!started) return;
    if (paused) return OnAppPause(false);
    AudioPlugin::ForceToSpeaker();
    AudioPlugin::SetCorrectAudioSessionType();
    OnAppResume();
}

void MainHelper::QuitApp() {
    OnAppPause(true);
    VqAppPlugin::Quit();
}

}
