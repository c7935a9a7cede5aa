/*
 * Base component of the app's main object: it owns the link to the phone's services and leaves the
 * reactions to a derived class. The engine calls the three When methods, which set up the plugins,
 * note the start and pass pauses on to the abstract hooks.
 */
#pragma once

#include "engine/objects/Component.h"

namespace Brenvik {
class EmailPlugin;
class GameCenterPlugin;
class GridPlugin;
class MainExecutor;
class PushPlugin;
class UserSupportPlugin;
class VideoGalleryPlugin;
}

namespace Brenvik::Velmora {

class AdPlugin;
class AntiAddictionPlugin;
class DMVqAppPlugin;
class GatePlugin;
class NewsPlugin;
class StorePlugin;
class VideoClipPlugin;
class VqAppPlugin;
class VqGameWallPlugin;

/// Holds the components that talk to the phone, and turns the engine's notices into pause and resume.
class MainHelper : public Engine::Component {
public:
    static constexpr const char* Tag = "Main";
    static constexpr int FrameOrder = Engine::FrameOrders::Main;

    /// Saves everything and leaves.
    void QuitApp();
    /// Other apps may have changed where the sound goes.
    static void FixSoundIssuesOnIphone();

    void WhenCreated() override;
    // Opens the gate in WhenAppPaused(); an override has to set started too, or no pause or resume
    // gets through.
    void WhenStarted() override { started = true; }
    void WhenAppPaused(bool paused) override;

protected:
    virtual void OnBackPress() = 0;
    // quitting is true when called from QuitApp() and false for an ordinary pause.
    virtual void OnAppPause(bool quitting) = 0;
    virtual void OnAppResume() = 0;

    // These references are filled in WhenCreated(), so an override of it must call this class's
    // version before using them.
    Engine::Ref<MainExecutor> mainExecutor;
    Engine::Ref<VqAppPlugin> appPlugin;
    Engine::Ref<GridPlugin> gridPlugin;
    Engine::Ref<AdPlugin> adPlugin;
    Engine::Ref<StorePlugin> storePlugin;
    Engine::Ref<PushPlugin> pushPlugin;
    Engine::Ref<VideoClipPlugin> videoClipPlugin;
    Engine::Ref<VideoGalleryPlugin> videoGalleryPlugin;
    Engine::Ref<GameCenterPlugin> gameCenterPlugin;
    Engine::Ref<EmailPlugin> emailPlugin;
    Engine::Ref<GatePlugin> gatePlugin;
    Engine::Ref<AntiAddictionPlugin> antiAddictionPlugin;
    Engine::Ref<UserSupportPlugin> userSupportPlugin;
    Engine::Ref<DMVqAppPlugin> dmVqAppPlugin;
    Engine::Ref<VqGameWallPlugin> gameWallPlugin;
    Engine::Ref<NewsPlugin> promoNewsPlugin;

private:
    bool started = false; // earlier notices don't count
};

}
