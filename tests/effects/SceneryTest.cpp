#include <gtest/gtest.h>

#include "app/VelmoraGame.h"
#include "effects/scenery/PictureLens.h"
#include "engine/Register.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/drawing/Window.h"
#include "engine/frame/Frame.h"
#include "engine/time/Clock.h"

using namespace Engine;

namespace Brenvik::Velmora {
namespace {

/// The game's own content on a small screen, with 16 frames a second.
class SceneryTest : public testing::Test {
protected:
    void SetUp() override {
        RegisterEngine();
        VelmoraGame().registerClasses();
        Clock::UseFixedSteps(1.0 / 16, DateTime(2026, 1, 1));
        Content::Open("content");
        Window::Open({.width = 270, .height = 480, .headless = true, .samples = 1});
        Log::ForgetErrors();
    }
    void TearDown() override {
        EXPECT_EQ(Log::ErrorsSoFar().count, 0) << Log::ErrorsSoFar().first[0];
        Scene::Clear();
        Content::Close();
        Window::Close();
        Clock::UseRealTime();
    }
    static SceneObject& Show(const char* scene) { return Instantiate(*Content::Load<SceneObject>(scene)); }
    /// At a place of the picture, 540 wide.
    static Colour32 PixelAt(int x, int y) {
        const std::vector<uint8_t> pixels = Window::Screen().ReadPixels();
        const size_t at = (static_cast<size_t>(479 - y / 2) * 270 + static_cast<size_t>(x / 2)) * 4;
        return {pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]};
    }
};

}

TEST_F(SceneryTest, TallerScreensShowMoreSkyAndTheSameRoad) {
    Content::AddFile("lens.json",
                     R"({"position": [0, 3.95, -8.6], "rotation": [5.71, 0, 0], "Camera": {}, "PictureLens": {}})");
    Show("lens");
    Frame::Run();
    const auto& camera = *Camera::Main();
    const Vector3 feet = camera.WorldToPixel(Zero), far = camera.WorldToPixel({2, 1, 40});
    const Vector3 sky = TransformPoint(camera.GetComponent<PictureLens>()->PlaneAt(50), {270, 100, 0});
    EXPECT_NEAR(camera.WorldToPixel(sky).y, 430, 0.1f) << "100 below the upper edge";
    Window::Resize(270, 600);
    Frame::Run();
    EXPECT_LT(Distance(camera.WorldToPixel(Zero), feet), 0.1f);
    EXPECT_LT(Distance(camera.WorldToPixel({2, 1, 40}), far), 0.1f);
    EXPECT_NEAR(camera.WorldToPixel(sky).y, 430, 0.1f);
}

}
