#include <gtest/gtest.h>

#include "app/VelmoraGame.h"
#include "effects/scenery/PictureLens.h"
#include "engine/Register.h"
#include "engine/animation/Model.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/drawing/MeshRenderer.h"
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

    auto& lens = *camera.GetComponent<PictureLens>();
    PictureLens::SetHomeIndicator(15);
    lens.standsOnPaper = true;
    Clock::UseFixedSteps(1, DateTime(2026, 1, 1));
    Frame::Run();
    EXPECT_NEAR(camera.WorldToPixel(Zero).y, feet.y + 15, 0.1f) << "the paper keeps clear of the home indicator";
    const Vector3 stillSky = TransformPoint(lens.PlaneAt(50), {270, 100, 0});
    EXPECT_NEAR(camera.WorldToPixel(stillSky).y, 430, 0.1f) << "the painted sky stays";
    PictureLens::SetHomeIndicator(0);
}

TEST_F(SceneryTest, PaintOnBoardsLiesStillHoweverFarTheRunHasCome) {
    Clock::UseFixedSteps(1e-6, DateTime(2026, 1, 1)); // nothing turns meanwhile
    constexpr float BeforeTheWorldShiftsBack = 3900;
    SceneObject& eye = SceneObject::Create("Camera");
    auto& camera = eye.AddComponent<Camera>();
    camera.fieldOfView = 48;
    camera.far = 92;

    for (const std::string_view name : {"wall_right", "low_barrier", "high_barrier", "roller", "hazards/barrel",
                                        "hazards/chimney", "hazards/holed_wall", "hazards/awning", "hazards/water",
                                        "hazards/target", "hazards/lane_warning", "boss/tub"}) {
        SceneObject& thing = Instantiate(Content::Load<Model>("models/" + std::string(name))->Template());
        auto* paint = Content::Load<Material>(name == "hazards/lane_warning" ? "scenery/paving" : "scenery/thing");
        for (MeshRenderer* renderer : thing.GetComponentsInChildren<MeshRenderer>()) renderer->SetSharedMaterial(paint);
        const auto takePicture = [&](float distance, float far) {
            thing.GetTransform().SetPosition({0, 0, far});
            eye.GetTransform().SetPosition({0, 1, far - distance});
            ShaderGlobals::SetVector("_CharacterPositionZ", Vector4(far)); // fog and curve count from there
            Frame::Run();
            return Window::Screen().ReadPixels();
        };
        const auto settled = takePicture(12, 0);
        EXPECT_TRUE(std::ranges::any_of(settled, [](uint8_t part) { return part > 0 && part < 255; })) << name;
        for (const float distance : {12.0f, 30.0f, 60.0f}) {
            const auto atFirst = takePicture(distance, 0);
            const auto late = takePicture(distance, BeforeTheWorldShiftsBack);
            int changed = 0;
            for (size_t i = 1; i < late.size(); i += 4) changed += late[i] != atFirst[i];
            EXPECT_LE(changed, 1) << name << " from " << distance;
        }
        DestroyNow(&thing);
    }
}

}
