#include <gtest/gtest.h>

#include "animation/GameTime.h"
#include "app/Register.h"
#include "effects/environment/DipToWhiteController.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/environment/FadeInFadeOutController.h"
#include "engine/Register.h"
#include "engine/content/Content.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Shader.h"
#include "engine/time/Clock.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/effects/HorizonController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"

using namespace Engine;

namespace Brenvik::Velmora {
namespace {

class EnvironmentTest : public testing::Test {
protected:
    void SetUp() override {
        RegisterEngine();
        RegisterGame();
        Content::Open("content");
        Clock::UseFixedSteps(0.125, DateTime(2026, 1, 1));
        Clock::BeginFrame();
    }
    void TearDown() override {
        Scene::Clear();
        Content::Close();
        Clock::UseRealTime();
    }
    template <class T> static T& Make(const char* path) { return Instantiate(*Content::Load<T>(path)); }
    static Vector4 Global(const char* name) { return ShaderGlobals::Values().GetVector(name); }
};

}

TEST_F(EnvironmentTest, TheRoadSwingsWithTheWayRunAndNotWithTheShiftToTheOrigin) {
    auto& shading = Make<EnvironmentShaderController>("effects/environment/shading");
    shading.Init();
    const float frequency = shading.GetEnvironmentConfig().worldCurvatureAnimationFrequency.x;
    EnvironmentConfig world;
    world.worldCurvatureFactorScale = {10, 0, 0, 0};
    world.worldCurvatureAnimationFrequency = Vector4(99);

    shading.StartRun(world, {0, 0, 3950});
    EXPECT_EQ(Global("_WorldCurvatureFactor").x, 0);
    shading.UpdateEnvironment({0, 0, 4000}, true);
    shading.OffsetTo000({0, 0, -4000});
    shading.UpdateEnvironment({0, 0, 10}, true);
    EXPECT_NEAR(Global("_WorldCurvatureFactor").x, 10 * std::sin(frequency * 60), 0.001f);
    EXPECT_EQ(Global("_CharacterPositionZ").x, 10);

    shading.SetWorldCurvatureEnabled(false, true);
    shading.UpdateEnvironment({0, 0, 20}, true);
    shading.ApplyWorldCurvatureForBuilder(50, Vector4(1), 1, 1);
    EXPECT_EQ(Global("_WorldCurvatureFactor"), Vector4(0));
}

TEST_F(EnvironmentTest, TheRooftopFogIsBlendedInOnTheGameClockAndTheUpperRoadComesOut) {
    auto& shading = Make<EnvironmentShaderController>("effects/environment/shading");
    EnvironmentConfig world;
    world.fogDist = 60;
    world.specialHorizonFogDist = 100;
    shading.StartRun(world, Zero);
    EXPECT_EQ(Global("_GlobalUpperRoadFog").x, 0) << "nothing would bring the road out again";
    world.specialHorizonElements.resize(1);
    shading.StartRun(world, Zero);
    EXPECT_EQ(Global("_GlobalUpperRoadFog").x, 1);

    shading.StartLerpingSpecialHorizonConfig(true, 1);
    for (const auto& [step, fog] : {std::pair{0.25f, 70.0f}, {0, 70}, {2, 100}, {1, 100}}) {
        GameTime::deltaTime = step;
        shading.UpdateEnvironment(Zero, true);
        EXPECT_FLOAT_EQ(Global("_GlobalFogParameters").z, fog);
        EXPECT_FLOAT_EQ(Global("_GlobalUpperRoadFog").x, std::min((100 - fog) / 20, 1.0f));
    }
}

TEST_F(EnvironmentTest, OneHorizonShowsAtATime) {
    Content::AddFile("test/piece.json", "{}");
    Content::AddFile("test/universe.json", R"({"type": "UniverseData", "MainWorld": "#a", "AllWorlds": [
        {"type": "WorldData", "id": "a", "EnvironmentConfig": {"HorizonElements": {"HorizonPrefab": "test/piece"}}},
        {"name": "b", "EnvironmentConfig": {"SpecialHorizonElements": {"HorizonPrefab": "test/piece"}}}]})");
    auto* universe = Content::Load<UniverseData>("test/universe");
    auto& horizon = Make<HorizonController>("run/horizon");
    const auto shown = [&] {
        std::string names;
        for (Transform* root : horizon.GetTransform().Children())
            if (root->GetObject().ActiveSelf()) names += root->Name();
        return names;
    };
    EXPECT_THROW(horizon.SetEnvironmentConfig(&universe->mainWorld->environmentConfig), ArgumentNullError);

    SceneObject& run = SceneObject::Create("Run");
    auto& runner = run.AddComponent<RunnerController>();
    runner.characterPathKinematics = &run.AddComponent<CharacterPathKinematics>();
    auto& camera = run.AddComponent<CameraFollowPlayer>();
    camera.camera = &run.AddComponent<Camera>();
    horizon.Init(universe, &runner, &camera);
    horizon.SetEnvironmentConfig(&universe->mainWorld->environmentConfig);
    EXPECT_EQ(shown(), "a");
    EXPECT_FALSE(horizon.CurrentWorldHasSpecialHorizon());
    horizon.SetEnvironmentConfig(&universe->allWorlds[1]->environmentConfig);
    horizon.ToggleSpecialHorizon(true);
    EXPECT_EQ(shown(), "b special");
    horizon.ToggleSpecialHorizon(false);
    EXPECT_EQ(shown(), "b");

    horizon.ToggleSpecialHorizon(true);
    horizon.StartFadingSpecialHorizon(1);
    GameTime::deltaTime = 0.6f;
    horizon.OnUpdate(GameTime::deltaTime);
    EXPECT_EQ(shown(), "bb special");
    horizon.OnUpdate(GameTime::deltaTime);
    EXPECT_EQ(shown(), "b");

    horizon.ToggleSpecialHorizon(true);
    horizon.StartFadingSpecialHorizon(0.5f);
    horizon.ToggleSpecialHorizon(true); // the next rooftops come while the sky still fades
    horizon.OnUpdate(GameTime::deltaTime);
    EXPECT_EQ(shown(), "b special");
}

TEST_F(EnvironmentTest, AFadeCallsItsActionOnceAndTheActionMayStartTheNextFade) {
    auto& fade = Make<FadeInFadeOutController>("effects/environment/sky_fade");
    const auto update = [&](int frames) {
        for (int i = 0; i < frames; ++i) fade.OnUpdate();
    };
    int calls = 0;
    fade.FadeIn(1, 0.25f, [&] {
        ++calls;
        fade.FadeOut(1, 0);
    });
    update(6);
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(fade.material->values.GetFloat("_Transparency"), 1);
    update(6);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(fade.meshRenderer->IsShown());

    fade.FadeIn(1, 0, [&] { ++calls; });
    fade.FadeOut(1, 0);
    update(5);
    EXPECT_EQ(calls, 2) << "a fade-in that was cut short still owes its action";

    fade.FadeInInstant();
    update(2);
    EXPECT_EQ(fade.material->values.GetFloat("_Transparency"), 1);
}

TEST_F(EnvironmentTest, ADipCallsBackAtItsPeakUnlessItIsPaused) {
    auto& dip = Make<DipToWhiteController>("effects/environment/dip");
    int calls = 0;
    dip.Fade(2, 0.5f, [&] { ++calls; });
    dip.OnUpdate();
    dip.paused = true;
    dip.OnUpdate();
    EXPECT_EQ(calls, 0);
    dip.paused = false;
    for (int i = 0; i < 4; ++i) dip.OnUpdate();
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(dip.meshRenderer->IsShown());
}

}
