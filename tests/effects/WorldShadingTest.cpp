#include "effects/environment/WorldShading.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Shader.h"
#include "support/DrawingTest.h"

using namespace Engine;

namespace Brenvik::Velmora {
namespace {

class WorldShadingTest : public DrawingTest {
protected:
    void SetUp() override {
        DrawingTest::SetUp();
        WorldShading::Register();
        ForgetTheWorld();
    }
    void TearDown() override {
        ForgetTheWorld();
        DrawingTest::TearDown();
    }

private:
    static void ForgetTheWorld() {
        for (const std::string_view name : ShaderGlobals::Names()) ShaderGlobals::SetVector(name, Vector4(0));
    }
};

}

TEST_F(WorldShadingTest, FogAndCurveOfTheWorld) {
    auto cube = Cube();
    auto road = Material::Make("world");
    road->values.SetInt("_Surface", 2);
    ShaderGlobals::SetColour("_GlobalHazeColor", {1, 0, 0, 1});
    ShaderGlobals::SetVector("_GlobalFogParameters", {0, 1, 50, 20}); // from 40 to 60
    auto& renderer = Add(*cube, *road, {0, 0, 100});
    renderer.GetTransform().SetLocalScale(Vector3(20));
    Frame::Run();
    EXPECT_EQ(PixelAt({0, 5, 90}).g, 0) << "all fog";
    renderer.GetTransform().SetPosition({0, 0, 20});
    Frame::Run();
    EXPECT_GT(PixelAt({0, 5, 10}).g, 200) << "no fog yet";

    // The far cube rises by 5 * (100 / 100)^2.
    ShaderGlobals::SetFloat("_OneOverWorldCurvatureDistance", 0.01f);
    ShaderGlobals::SetVector("_WorldCurvatureFactor", {0, 60, 0, 0});
    renderer.GetTransform().SetPosition({0, 0, 100});
    Frame::Run();
    EXPECT_EQ(PixelAt({0, 0, 90}), (Colour32{0, 0, 255, 255}));
    EXPECT_EQ(PixelAt({0, 50, 90}).b, 0);

    ShaderGlobals::SetFloat("_BuilderCurvatureZStrength", 1);
    DrawList list;
    list.Begin(nullptr, Matrix(1.0f), Matrix(1.0f), 1, 1);
    EXPECT_TRUE(list.Sees({Zero, Vector3(1e6f)})) << "a sky, although all its corners are bent far away";
}

TEST_F(WorldShadingTest, ShadowsLieBelowWhateverMoves) {
    auto cube = Cube();
    auto body = Material::Make("world"), shadow = Material::Make("shadow");
    shadow->values.SetFloat("_Radius", 1);
    shadow->values.SetFloat("_ShadowOffset", -1);
    shadow->SetColour({0, 0, 0, 1});
    camera->background = White;
    camera->GetTransform().SetPosition({0, 5, 0});
    camera->GetTransform().SetEuler({90, 0, 0});
    auto& renderer = Add(*cube, *body);
    renderer.SetSharedMaterials({body.get(), shadow.get()});
    Frame::Run();
    EXPECT_NEAR(PixelAt({0.75f, -1, 0}).r, 153, 2) << "40 %";
    EXPECT_EQ(PixelAt({0, -1, 0.75f}).r, 255) << "an oval";
}

TEST_F(WorldShadingTest, ASpringBendsAMeshByItsSpeedInTheMeshsOwnSpace) {
    auto cube = Cube();
    auto body = Material::Make("world");
    body->values.SetVector("_DirectionAndSpeed", {-1, 0, 0, 0.5f});
    Add(*cube, *body).GetTransform().SetEuler({0, 180, 0}); // its left is the right of the picture
    Frame::Run();
    EXPECT_NE(PixelAt({0.6f, 0.4f, -0.5f}), (Colour32{0, 0, 255, 255}));
    EXPECT_EQ(PixelAt({-0.4f, 0.4f, -0.5f}), (Colour32{0, 0, 255, 255}));
}

}
