#include "app/VelmoraGame.h"
#include "economy/videos/VideoState.h"
#include "economy/videos/VideoUIController.h"
#include "economy/videos/VqVideoClipManager.h"
#include "engine/drawing/Shader.h"
#include "engine/interface/Button.h"
#include "engine/registry/Class.h"
#include "screens/states/VqGameStateManager.h"
#include "screens/widgets/CameraFreezer.h"
#include "screens/widgets/ScreenSwipeController.h"
#include "screens/widgets/TiledUiSprite.h"
#include "support/InterfaceTest.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

class WidgetsTest : public InterfaceTest {
protected:
    struct Manager : VqGameStateManager {
        VideoState video{*this, GameStates::Video};
        std::string fired;
        Manager() {
            Add(video);
            currentState = &video;
        }
        bool FireAction(GameAction action, Value = {}) override {
            fired += NameOf(action) + " ";
            return true;
        }
    } manager;

    void SetUp() override {
        InterfaceTest::SetUp();
        VelmoraGame().registerClasses();
        SceneObject::Create("Events").AddComponent<EventSystem>();
    }
};

TEST_F(WidgetsTest, StripsHaveWholeTiles) {
    const auto texture = Texture::FromPixels(64, 40, std::vector<uint8_t>(64 * 40 * 4));
    const auto sprite = Sprite::Of(*texture);
    sprite->border.x = 16;
    auto& strip = Add<TiledUiSprite>({0, 0}, {300, 40});
    strip.SetSprite(sprite.get());
    EXPECT_EQ(strip.TilesCount(), 5);
    const auto& vertices = strip.GetMesh().vertices;
    ASSERT_EQ(vertices.size(), 7u * 4);
    EXPECT_FLOAT_EQ(vertices.front().position.x, -136);
    EXPECT_FLOAT_EQ(vertices[vertices.size() - 2].position.x, 136);
    EXPECT_EQ(vertices.front().uv.x, vertices[vertices.size() - 2].uv.x); // the right end is the left one, mirrored
}

TEST_F(WidgetsTest, QuickSwipesAndTapsFireActions) {
    auto& area = Add<Image>({0, 0}, {540, 400}).GetObject().AddComponent<ScreenSwipeController>();
    area.Init(manager);
    area.pressAction = GameAction::Go;
    auto swipe = [&](Vector2 way, int frames) {
        manager.fired.clear();
        const Vector2 start(270, 480);
        Input::SendTouch(0, Touch::Phase::Began, start);
        Frame::Run();
        Input::SendTouch(0, Touch::Phase::Moved, start + way);
        Frame::Run();
        while (frames-- > 0) area.OnUpdate();
        Input::SendTouch(0, Touch::Phase::Ended, start + way);
        Frame::Run();
        return manager.fired;
    };
    auto& button = Add<Image>().GetObject().AddComponent<Button>(); // it takes the press, and leaves the swipe
    button.GetTransform().SetParent(&area.GetTransform());
    EXPECT_EQ(swipe({-150, 0}, 0), "Right ");
    DestroyNow(&button.GetObject());
    EXPECT_EQ(swipe({70, 0}, 16), "Left ");
    EXPECT_EQ(swipe({-70, 20}, 16), "Right ");
    EXPECT_EQ(swipe({70, 0}, 48), "");
    EXPECT_EQ(swipe({70, 90}, 0), "");
    EXPECT_EQ(swipe({50, 0}, 0), "Go ");
}

TEST_F(WidgetsTest, AFrozenCameraKeepsItsPicture) {
    auto& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    camera.background = {1, 0, 0, 1};
    camera.layers = 5;
    auto& freezer = SceneObject::Create("Freezer").AddComponent<CameraFreezer>();
    auto red = [] { // at the left edge
        Frame::Run();
        Window::Screen().Resolve();
        return Window::Screen().ReadPixels()[480 * Window::Width() * 4];
    };
    freezer.FreezeFrame(camera, true);
    camera.SetCullingMatrix(camera.CullingMatrix() * Place({0, 0, -99}, NoRotation, One)); // as a run at rest does
    camera.background = Black;
    EXPECT_GT(red(), 250);
    ShaderGlobals::SetVector("_WorldCurvatureFactor", Vector4(1)); // the hero is far behind
    ShaderGlobals::SetVector("_OneOverWorldCurvatureDistance", Vector4(1));
    ShaderGlobals::SetVector("_CharacterPositionZ", Vector4(-10));
    EXPECT_GT(red(), 250);
    for (const char* name : {"_WorldCurvatureFactor", "_OneOverWorldCurvatureDistance", "_CharacterPositionZ"})
        ShaderGlobals::SetVector(name, Vector4(0));
    Window::Resize(1080, 960); // the phone is unfolded
    EXPECT_GT(red(), 250);
    Window::Resize(540, 960);
    freezer.FreezeFrame(camera, true);
    freezer.FreezeFrame(camera, false);
    EXPECT_EQ(camera.layers, 5u);
    EXPECT_LT(red(), 5);
}

TEST_F(WidgetsTest, VideosWithoutAResultEnd) {
    struct Videos : VqVideoClipManager {
        bool pending = true;
        std::string told;
        void ShowVideoClip() override { told += "show "; }
        bool ExistsVideoCompletionCallback() const override { return pending; }
        void ForceVideoCompletionCallbackCall(AdResult result) override {
            told += std::to_string(static_cast<int>(result));
        }
    };
    struct Case {
        const char* name;
        void (*happens)(VideoUIController& screen, Videos& videos);
        const char* told;
        bool closes;
    };
    for (auto& [name, happens, told, closes] : {
             Case{"still playing", [](auto&, auto&) { Clock::Advance({60 * TimeSpan::PerSecond}); }, "show ", false},
             Case{"just back", [](auto& screen, auto&) { screen.WhenAppPaused(false); }, "show ", false},
             Case{"back for long",
                  [](auto& screen, auto&) {
                      screen.WhenAppPaused(false);
                      Clock::Advance({5 * TimeSpan::PerSecond});
                  },
                  "show 1", true},
             Case{"cancelled", [](auto& screen, auto&) { screen.NativeCancelDialog(); }, "show 2", true},
             Case{"done", [](auto&, auto& videos) { videos.pending = false; }, "show ", true},
         }) {
        manager.fired.clear();
        Videos videos;
        auto& screen = Add<Image>().GetObject().AddComponent<VideoUIController>();
        screen.gameStateManager = &manager;
        screen.Init(videos);
        happens(screen, videos);
        screen.OnUpdate();
        EXPECT_EQ(videos.told, told) << name;
        EXPECT_EQ(manager.fired, closes ? "Close " : "") << name;
    }
}

}
}
