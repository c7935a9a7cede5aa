// Widgets that content may use, and no screen of this pack does.

#include "core/helpers/ColorPairModuleHelpers.h"
#include "core/localisation/L10n.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/interface/InterfaceMesh.h"
#include "engine/interface/Text.h"
#include "engine/interface/VertexEffect.h"
#include "engine/interface/controls/ScrollRectangle.h"
#include "engine/particles/Particles.h"
#include "engine/storage/Files.h"
#include "screens/fitting/AspectUtility.h"
#include "screens/numbers/SkewedRectangle.h"
#include "screens/numbers/SpriteTextFor3D.h"
#include "screens/performance/QualityDependantEnabler.h"
#include "screens/widgets/AutoScroll.h"
#include "screens/widgets/LerpAnimation.h"
#include "screens/widgets/ScreenShot.h"
#include "screens/widgets/SmallWidgets.h"
#include "screens/widgets/TextOutlineFixer.h"
#include "screens/widgets/UIParticleSystemController.h"
#include "screens/widgets/VertexSpring.h"
#include "support/TemplateTest.h"
#include "ui_toolkit/ProgressBarController.h"
#include "ui_toolkit/SpriteLocalizer.h"
#include "ui_toolkit/graphics/SecondUvEffects.h"
#include "ui_toolkit/text/AtlasImage.h"
#include "ui_toolkit/text/CanvasAtlas.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;
using SpareWidgets = TemplateTest;

const Colour Red(1, 0, 0, 1), Blue(0, 0, 1, 1);

TEST_F(SpareWidgets, ASkewedBarFillsFromTheLeftAndLeansRight) {
    auto& bar = Make<SkewedRectangle>(R"({"Rectangle": {}, "size": [100, 20], "SkewedRectangle": {"SkewAngle": 30}})");
    bar.SetFillAmount(0.25f);
    InterfaceMesh mesh;
    bar.BuildMesh(mesh);
    ASSERT_EQ(mesh.vertices.size(), 4u);
    EXPECT_NEAR(mesh.vertices[0].position.x, -45, 0.01f);
    EXPECT_NEAR(mesh.vertices[1].position.x, -20, 0.01f);
    EXPECT_NEAR(mesh.vertices[3].position.x, -55, 0.01f);
}

TEST_F(SpareWidgets, ANumberInTheWorldIsCentredAndHidesSpareDigits) {
    auto& number = Make<SpriteTextFor3D>(R"({
        "SpriteTextFor3D": {"DigitSprites": ["ui/rewards/coin", "ui/rewards/gem", "ui/rewards/token"],
                            "Digits": ["./A", "./B", "./C"], "CenterOfText": "./Centre", "DigitsMargin": 2},
        "children": [{"name": "A", "SpriteRenderer": {}}, {"name": "B", "SpriteRenderer": {}},
                     {"name": "C", "SpriteRenderer": {}}, {"name": "Centre", "position": [10, 0, 0]}]})");
    number.SetText(20);
    EXPECT_FALSE(number.digits[0]->GetObject().ActiveSelf());
    EXPECT_EQ(number.digits[1]->sprite, number.digitSprites[2]);
    EXPECT_EQ(number.digits[1]->GetTransform().LocalPosition().x, 9);
    EXPECT_EQ(number.digits[2]->GetTransform().LocalPosition().x, 11);
    number.SetText(0);
    EXPECT_FALSE(number.digits[1]->GetObject().ActiveSelf());
    EXPECT_TRUE(number.digits[2]->GetObject().ActiveSelf());
}

TEST_F(SpareWidgets, OnlyANarrowDisplayWidensTheView) {
    auto& utility = Make<AspectUtility>(
        R"({"Camera": {"fieldOfView": 40}, "AspectUtility": {"FieldOfViewChangeForNarrowDisplays": 50}})");
    utility.OnAwake();
    EXPECT_EQ(utility.GetComponent<Camera>()->GetFieldOfView(), 40);
    SetScreen(90, 195);
    utility.OnAwake();
    EXPECT_EQ(utility.GetComponent<Camera>()->GetFieldOfView(), 50);
}

constexpr const char* ListOfThreePages = R"({
    "Rectangle": {}, "size": [100, 100], "AutoScroll": {"scrollSpeed": 320},
    "ScrollRectangle": {"content": "./Rows", "verticalBar": "./Bar"},
    "children": [
      {"name": "Rows", "anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "size": [0, 300]},
      {"name": "Bar", "size": [20, 300], "Image": {}, "Scrollbar": {"handle": "./Handle"},
       "children": [{"name": "Handle", "anchorMin": 0, "anchorMax": 1, "size": 0}]}]})";

TEST_F(SpareWidgets, AListScrollsByItselfFromItsEndToItsBeginning) {
    auto& scroll = Make<AutoScroll>(ListOfThreePages);
    const auto& rows = Below<Rectangle>(scroll, "Rows");
    const auto yAfter = [&](int frames) {
        while (frames-- > 0) scroll.OnUpdate();
        return rows.AnchoredPosition().y;
    };
    Pass(1);
    scroll.Init();
    EXPECT_EQ(yAfter(3), 300);
    scroll.EnableScrolling(true);
    EXPECT_NEAR(yAfter(5), 200, 0.1f);
    EXPECT_NEAR(yAfter(50), 0, 20.1f);
}

TEST_F(SpareWidgets, AScrollbarFollowsItsListAndMovesIt) {
    SceneObject::Create("Events").AddComponent<EventSystem>();
    auto& list = Make<ScrollRectangle>(ListOfThreePages);
    Pass(2);
    EXPECT_NEAR(Below<Rectangle>(list, "Bar/Handle").Size().y, 100, 0.1f);
    EXPECT_EQ(list.verticalBar->GetValue(), 1);

    Input::SendTouch(0, Touch::Phase::Began, {270, 600});
    Pass(1);
    EXPECT_NEAR(list.content->AnchoredPosition().y, 0, 0.1f) << "the handle is held where it was taken";
    Input::SendTouch(0, Touch::Phase::Moved, {270, 500});
    Pass(2);
    EXPECT_NEAR(list.content->AnchoredPosition().y, 100, 0.1f);
}

TEST_F(SpareWidgets, AFollowerLagsAcrossButNotAhead) {
    SceneObject& parent = SceneObject::Create("Parent");
    auto& follower = Instantiate(Read<LerpAnimation>(R"({"LerpAnimation": {"maxSpeed": 99}})"), &parent.GetTransform());
    Pass(1);
    parent.GetTransform().SetPosition({1, 0, 5});
    Pass(1);
    EXPECT_GT(follower.GetTransform().Position().x, 0);
    EXPECT_LT(follower.GetTransform().Position().x, 0.9f);
    EXPECT_EQ(follower.GetTransform().Position().z, 5);
    Pass(30);
    EXPECT_NEAR(follower.GetTransform().Position().x, 1, 0.01f);
}

TEST_F(SpareWidgets, ASpringBendsItsMeshTowardsItsObjectAndSquashesAgainstABlow) {
    auto& spring =
        Make<VertexSpring>(R"({"MeshRenderer": {"materials": "scenery/thing"}, "VertexSpring": {"Renderers": "."}})");
    const auto bend = [&] {
        Pass(1);
        spring.OnLateUpdate();
        return spring.renderers[0]->OwnMaterial().values.GetVector("_DirectionAndSpeed");
    };
    spring.OnAwake();
    EXPECT_EQ(bend(), Vector4(0));
    spring.GetTransform().SetPosition(spring.GetTransform().Position() + Vector3(3, 0, 0));
    EXPECT_NEAR(bend().x, 1, 0.001f);
    EXPECT_GT(bend().w, 0);
    spring.SetSquashForce(Up);
    EXPECT_LT(bend().w, 0);
    spring.SetEnabled(false);
    spring.SetEnabled(true);
    EXPECT_EQ(bend().w, 0);
}

TEST_F(SpareWidgets, AScreenShotIsOpaqueCutToTheScreenAndCallsBack) {
    auto& shot =
        Make<ScreenShot>(R"({"ScreenShot": {"resWidth": 8, "resHeight": 4}, "Camera": {"background": "#FF000000"}})");
    const ScreenShot::Cameras cameras{shot.GetComponent<Camera>()};
    const auto corner = shot.CreateTexturebyCamera(cameras, {539, 958, 10, 10});
    EXPECT_THAT(corner->ReadPixels(), testing::ElementsAre(255, 0, 0, 255, 255, 0, 0, 255));
    EXPECT_FALSE(cameras[0]->target);

    bool calledBack = false;
    EXPECT_TRUE(shot.CreateTextureAndSave(cameras, "shot.png", [&] { calledBack = true; }));
    EXPECT_TRUE(calledBack);
    EXPECT_EQ(DecodePicture(*Files::ReadBytes("shot.png"), 100).width, 8);
}

TEST_F(SpareWidgets, ALanguageChoosesOutlineAndPicture) {
    auto& fixer = Make<TextOutlineFixer>(R"({"Rectangle": {}, "Text": {}, "Outline": {}, "TextOutlineFixer": {
        "Text": ".", "Outline": ".", "KoreanOutlineSize": 3, "DisableAutomaticLineBreaksForChineseAndJapan": true}})");
    fixer.Init("ko");
    EXPECT_EQ(fixer.outline->distance, Vector2(3));
    EXPECT_NE(fixer.text->across, TextOverflow::Overflow);
    fixer.Init("ja");
    EXPECT_EQ(fixer.text->across, TextOverflow::Overflow);

    L10n::ChangeLanguage("en", false);
    auto& picture = Make<SpriteLocalizer>(R"({"Rectangle": {}, "Image": {},
        "SpriteLocalizer": {"LanguageCodes": ["zh", "en"], "Sprites": ["ui/rewards/coin", "ui/rewards/gem"]}})");
    EXPECT_EQ(picture.image->GetSprite(), picture.sprites[1].Get());
}

TEST_F(SpareWidgets, ParticlesBecomeQuadsOfTheInterface) {
    auto& system = Make<UIParticleSystem>(R"({
        "Rectangle": {}, "Particles": {"materials": "effects/shapes/disc", "ratePerSecond": 40},
        "UIParticleSystem": {}, "UIParticleSystemController": {"ParticleSystems": "."}})");
    Pass(4);
    InterfaceMesh mesh;
    system.BuildMesh(mesh);
    EXPECT_GE(mesh.vertices.size(), 4u * 5);
    EXPECT_FALSE(system.GetComponent<Particles>()->IsShown());
}

TEST_F(SpareWidgets, LayersKeepTheirDistanceFromTheCanvasAndAManualGroupMovesNothing) {
    canvas->GetComponent<Canvas>()->sortingOrder = 100;
    auto& group = Make<ManualUpdateLayoutGroup>(R"({"Rectangle": {}, "ManualUpdateLayoutGroup": {}, "children": [
        {"name": "Sparks", "Rectangle": {}, "position": [7, 9], "Particles": {"sortingOrder": 2}, "LayeredParticleComponent": {}},
        {"name": "Inner", "Rectangle": {}, "Canvas": {}, "children": [
            {"name": "Model", "MeshRenderer": {}, "LayeredRendererComponent": {"orderInLayer": -1}}]}]})");
    Pass(1);
    EXPECT_EQ(Below<Particles>(group, "Sparks").sortingOrder, 102);
    EXPECT_EQ(Below<MeshRenderer>(group, "Inner/Model").sortingOrder, 99);
    EXPECT_EQ(Below<Rectangle>(group, "Sparks").AnchoredPosition(), Vector2(7, 9));
}

TEST_F(SpareWidgets, QualityIsAskedOnceOrEachTime) {
    auto& performance = SceneObject::Create("Performance").AddComponent<PerformanceManager>();
    performance.Init();
    performance.SetDeviceQuality(Quality::Low);
    SceneObject& once =
        Make<QualityDependantEnabler>(R"({"QualityDependantEnabler": {"RequiredQuality": "Mid"}})").GetObject();
    SceneObject& always =
        Make<PerformanceGroupItem>(R"({"PerformanceGroupItem": {"PerformanceQualityLimit": "Mid"}})").GetObject();
    EXPECT_FALSE(once.ActiveSelf());
    once.SetActive(true);
    always.SetActive(true);
    EXPECT_TRUE(once.ActiveSelf());
    EXPECT_FALSE(always.ActiveSelf());
    performance.SetDeviceQuality(Quality::Mid);
    always.SetActive(true);
    EXPECT_TRUE(always.ActiveSelf());
}

TEST_F(SpareWidgets, EachProgressBarHasAMaterialOfItsOwn) {
    auto& prefab = Read<UI::ProgressBarController>(R"({"Rectangle": {}, "size": [80, 20], "Image": {},
        "ShaderProgressBar": {"ProgressImage": ".", "MaterialPrefab": {"type": "Material", "shader": "interface"}}})");
    auto& first = Instantiate(prefab, canvas);
    auto& second = Instantiate(prefab, canvas);
    first.SetValue(7);
    second.SetValue(0.25f);
    EXPECT_EQ(first.progressImage->GetMaterial()->values.GetFloat("_Progress"), 1);
    EXPECT_EQ(first.progressImage->GetMaterial()->values.GetFloat("_Aspect"), 4);
    EXPECT_EQ(second.progressImage->GetMaterial()->values.GetFloat("_Progress"), 0.25f);
}

TEST_F(SpareWidgets, AnAtlasCountsEntriesOfOneName) {
    auto& atlas = Make<CanvasAtlas>(R"({"Rectangle": {},
        "CanvasAtlas": {"SpriteNames": ["a", "a"], "Sprites": ["ui/rewards/coin", "ui/rewards/gem"],
                        "SpriteMaterials": [{"type": "Material", "shader": "interface"}]},
        "children": [{"name": "Glyph", "Rectangle": {}, "AtlasImage": {}}]})");
    auto& image = Below<AtlasImage>(atlas, "Glyph");
    image.SetSpriteAndMaterialWithSprite(atlas.sprites[0]);
    EXPECT_EQ(image.GetMaterial(), atlas.spriteMaterials[0].Get());
    image.SetSpriteAndMaterialWithName("a", 1);
    EXPECT_EQ(image.GetSprite(), atlas.sprites[1].Get());
    EXPECT_EQ(image.GetMaterial(), &Graphic::DefaultMaterial());
    image.SetSpriteAndMaterialWithName("a", 2);
    EXPECT_FALSE(image.GetSprite());
}

TEST_F(SpareWidgets, AHalfHighGlyphGetsHalfTheShading) {
    InterfaceMesh glyphs;
    glyphs.AddQuad({0, 0, 8, 8}, {0, 0, 1, 1}, White);
    glyphs.AddQuad({8, 0, 8, 4}, {0, 0, 1, 0.5f}, White);
    Add<Image>().GetObject().AddComponent<FontUIFixBottom>().Change(glyphs);
    EXPECT_EQ(glyphs.vertices[2].uv2.y, 0);
    EXPECT_EQ(glyphs.vertices[4].uv2.y, 1);
    EXPECT_EQ(glyphs.vertices[6].uv2.y, 0.5f);
}

TEST_F(SpareWidgets, ColourPairsGoToTheirParts) {
    auto& images = Make<ImageColorPairModuleHelper>(R"({"Rectangle": {},
        "ImageColorPairModuleHelper": {"ForegroundImages": "./Front", "BackgroundImages": "./Back"},
        "ImageOutlineColorPairModuleHelper": {"RawImages": "./Photo", "Outlines": "./Photo"},
        "TextColorPairModuleHelper": {"Text": "./Label", "Outline": "./Label"},
        "children": [{"name": "Front", "Image": {}}, {"name": "Back", "Image": {}},
                     {"name": "Photo", "RawImage": {}, "Outline": {}}, {"name": "Label", "Text": {}, "Outline": {}}]})");
    images.SetColors(Red, Blue);
    images.GetComponent<ImageOutlineColorPairModuleHelper>()->SetColors(Red, Blue);
    images.GetComponent<TextColorPairModuleHelper>()->SetColors(Red, Blue);
    for (const char* part : {"Front", "Photo", "Label"}) EXPECT_EQ(Below<Graphic>(images, part).GetColour(), Red);
    EXPECT_EQ(Below<Graphic>(images, "Back").GetColour(), Blue);
    for (const char* part : {"Photo", "Label"}) EXPECT_EQ(Below<Outline>(images, part).GetColour(), Blue);
}

}
}
