/*
 * Builds tiny scenes of cubes, sprites, trails and hand-made triangles, draws them and checks the
 * pixels, draw counts or bounds that result. The fixture tests share one camera and a helper that
 * adds a renderer for a mesh and a material. What a test changes reaches the window with the next
 * Frame::Run, so the checks of window pixels come after one. Blue is what shows where nothing was
 * painted, and white is what an untouched "unlit" material paints. The mesh tests and the one that
 * reads materials from content files do without the fixture.
 */
#include <GLES3/gl3.h>
#include <SDL2/SDL_events.h>
#include <gtest/gtest.h>

#include "engine/Register.h"
#include "engine/content/Content.h"
#include "engine/drawing/Backdrop.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/ShaderSource.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/drawing/TrailRenderer.h"
#include "engine/drawing/VectorTexture.h"
#include "engine/drawing/Window.h"
#include "engine/frame/Frame.h"
#include "engine/input/Input.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Type.h"
#include "support/DrawingTest.h"

using namespace Engine;

TEST_F(DrawingTest, CubeShowsItsLitAndItsShadedSide) {
    auto cube = Cube();
    auto white = Material::Make("world");
    auto& renderer = Add(*cube, *white);
    // A turn of 45 degrees about the upright axis points an edge at the camera, so that two side
    // faces are in view at once, left and right of the middle.
    renderer.GetTransform().SetEuler({0, 45, 0});
    Frame::Run();

    EXPECT_EQ(PixelAt(2, 2), (Colour32{0, 0, 255, 255})) << "background";
    // The cube reaches 0.5 from its middle, and 0.5 * cos 45° is about 0.35, so the two points lie
    // in the middle of the two faces in view.
    const Colour32 lit = PixelAt({-0.35f, 0, -0.35f}), shaded = PixelAt({0.35f, 0, -0.35f});
    EXPECT_EQ(lit, (Colour32{255, 255, 255, 255}));
    EXPECT_NEAR(shaded.r, 143, 2); // white turns lavender
    EXPECT_NEAR(shaded.b, 214, 2);
    EXPECT_EQ(Window::LastFrame().drawCalls, 1);
}

TEST_F(DrawingTest, LooksVaryInThreeWays) {
    auto cube = Cube();
    auto shared = Material::Make("unlit");
    auto &left = Add(*cube, *shared, {-1, 0, 0}), &right = Add(*cube, *shared, {1, 0, 0});
    const Vector3 atLeft{-1, 0, -0.5f}, atRight{1, 0, -0.5f};
    const Colour32 red{255, 0, 0, 255}, green{0, 255, 0, 255};

    // Both renderers hold the same material, so a single change to it recolours both cubes.
    shared->SetColour({1, 0, 0, 1});
    Frame::Run();
    EXPECT_EQ(PixelAt(atLeft), red);
    EXPECT_EQ(PixelAt(atRight), red);

    // OwnMaterial gives this renderer a material for itself and makes it the one that
    // SharedMaterial returns. That is why green reaches the left cube alone, while the right one
    // still goes by the shared red.
    left.OwnMaterial().SetColour({0, 1, 0, 1});
    EXPECT_EQ(left.SharedMaterial(), &left.OwnMaterial()) << "drawn with from now on";
    EXPECT_NE(left.SharedMaterial()->Name().find("Instance"), std::string::npos);
    Frame::Run();
    EXPECT_EQ(PixelAt(atLeft), green);
    EXPECT_EQ(PixelAt(atRight), red);

    // Values set on a renderer go before those of its material, for this renderer alone. They are
    // read, changed and set back as one block, so setting an empty block takes the green away and
    // uncovers the red below.
    ShaderValues values = right.Values();
    values.SetColour("_Color", {0, 1, 0, 1});
    right.SetValues(values);
    Frame::Run();
    EXPECT_EQ(PixelAt(atRight), green);
    right.SetValues({});
    Frame::Run();
    EXPECT_EQ(PixelAt(atRight), red) << "the shared material never changed";

    // The original has a material of its own and is destroyed at once. The copy has to keep a
    // usable one nevertheless; if it leaned on the destroyed renderer, the next call would touch
    // something that is gone.
    auto& copy = Instantiate(left.GetObject(), nullptr);
    DestroyNow(&left.GetObject());
    copy.GetComponent<MeshRenderer>()->OwnMaterial().SetColour({0, 1, 0, 1}); // still has one
    Frame::Run();
    EXPECT_EQ(PixelAt(atLeft), green);
}

TEST_F(DrawingTest, EqualThingsAreDrawnAtOnceAndUnseenOnesNotAtAll) {
    auto cube = Cube();
    auto material = Material::Make("world");
    // Ten cubes in a row away from the camera, alike in mesh and material, fit into one draw call.
    // Those hidden behind the first still count: 10 cubes * 12 triangles = 120.
    for (int i = 0; i < 10; ++i) Add(*cube, *material, {0, 0, static_cast<float>(i)});
    Frame::Run();
    EXPECT_EQ(Window::LastFrame().drawCalls, 1);
    EXPECT_EQ(Window::LastFrame().triangles, 120);

    // Neither of these two may add to the 120. The first stands behind the camera; the second is
    // in layer 5, whose bit is the one missing from the camera's mask.
    Add(*cube, *material, {0, 0, -50});
    Add(*cube, *material).GetObject().layer = 5;
    camera->layers = ~(1u << 5);
    Frame::Run();
    EXPECT_EQ(Window::LastFrame().triangles, 120) << "behind the camera, and in a layer that it doesn't see";

    // With zeros everywhere but a last w of -1, each point ends up at (0, 0, 0, -1). A point in
    // view needs -w <= x <= w, here 1 <= 0 <= -1, which can't hold, so everything is culled.
    Matrix nothing(0.0f);
    nothing[3].w = -1;
    camera->SetCullingMatrix(nothing);
    Frame::Run();
    EXPECT_EQ(Window::LastFrame().triangles, 0);
    // A culling matrix that was set stays in force over frames until it is reset, after which the
    // camera's own view decides again and the 120 triangles are back.
    camera->ResetCullingMatrix();
    Frame::Run();
    EXPECT_EQ(Window::LastFrame().triangles, 120);
}

TEST_F(DrawingTest, WhatBlendsIsDrawnFromTheBackAndBySortingOrder) {
    auto cube = Cube();
    auto near = Material::Make("unlit"), far = Material::Make("unlit");
    near->SetColour({1, 0, 0, 0.5f});
    far->SetColour({0, 1, 0, 1});
    // The half-clear red cube stands before the opaque green one. It's added first, so drawing in
    // the order of adding would put the green on top and fail the next checks.
    Add(*cube, *near, {0, 0, -1});
    auto& behind = Add(*cube, *far, {0, 0, 1});
    const Vector3 middle{0, 0, -1.5f};
    near->values.SetInt("_Cull", 2);
    Frame::Run();
    // Green is painted first and red with alpha 0.5 over it, which leaves half of either: 255 *
    // 0.5 is about 128.
    EXPECT_NEAR(PixelAt(middle).r, 128, 2);
    EXPECT_NEAR(PixelAt(middle).g, 128, 2);
    // The sorting order goes before the distance: the farther cube is now painted last. As its
    // colour is opaque, it covers the red wholly, which also shows that the nearer cube left no
    // depth that holds it back.
    behind.sortingOrder = 1;
    Frame::Run();
    EXPECT_EQ(PixelAt(middle), (Colour32{0, 255, 0, 255}));
}

TEST_F(DrawingTest, AFigureClearsItsOwnWayThroughWhatStandsBefore) {
    auto cube = Cube();
    const auto wall = Material::Make("unlit"), figure = Material::Make("unlit"), way = Material::Make("unlit");
    // These three must write depth, unlike the blended cubes of the test before, because the way
    // works by replacing the depth that the wall has left.
    for (const auto& material : {wall.get(), figure.get(), way.get()}) {
        material->values.SetInt("_Blend", 0);
        material->values.SetInt("_Zwrite", 1);
    }
    // The queues fix the order of wall, way and figure. Drawn before the wall, the way would have
    // nothing to replace; drawn after the figure, it would come too late to let it through.
    wall->queue = 2000;
    way->queue = 2001;
    figure->queue = 2002;
    figure->SetColour({0, 1, 0, 1});
    way->SetColour({1, 0, 0, 1});
    // The way stands behind the wall and still has to get past its depth. It then leaves its own,
    // farther depth there, so the figure at the same place is no longer hidden.
    way->values.SetInt("_Ztest", 8);
    way->values.SetInt("_ColorMask", 0);
    Add(*cube, *wall, {0, 0, -2});
    Add(*cube, *way);
    Frame::Run();
    EXPECT_EQ(PixelAt(Zero), (Colour32{255, 255, 255, 255})) << "a way shows no colour";
    Add(*cube, *figure);
    Frame::Run();
    EXPECT_EQ(PixelAt(Zero), (Colour32{0, 255, 0, 255}));
}

TEST_F(DrawingTest, ALaterCameraSparesWhatAnEarlierOneHasMarked) {
    auto cube = Cube();
    const auto marked = Material::Make("unlit");
    marked->values.SetInt("_Stencil", 200);
    marked->values.SetInt("_StencilOp", 2);
    Add(*cube, *marked);
    // A mask of 1 holds layer 0 and a mask of 2 holds layer 1. The first camera thus sees the
    // marked cube but not the dark layer, and the later camera sees the dark layer alone.
    camera->layers = 1;
    auto& later = SceneObject::Create("Later").AddComponent<Camera>();
    later.GetTransform().SetPosition({0, 0, -5});
    later.order = 1;
    later.layers = 2;
    // The later camera must clear no more than the depth. The colours and the stencil marks of the
    // first have to last, since the marks decide below which pixels are spared.
    later.clear = Camera::Clear::Depth;
    for (const char* shader : {"unlit", "interface"}) {
        const auto dim = Material::Make(shader);
        dim->SetColour({0, 0, 0, 1});
        dim->values.SetInt("_Stencil", 200);
        dim->values.SetInt("_StencilComp", 6);
        auto& layer = Add(*cube, *dim, {0, 0, -1});
        // Three times as wide and as high as the marked cube, the layer reaches 1.5 to each side
        // instead of 0.5. So the point at 0.9 turns black, while the middle lies within the mark
        // and stays white.
        layer.GetTransform().SetLocalScale(Vector3(3, 3, 1));
        layer.GetObject().layer = 1;
        Frame::Run();
        EXPECT_EQ(PixelAt(Zero), (Colour32{255, 255, 255, 255})) << shader;
        EXPECT_EQ(PixelAt({0.9f, 0, 0}), (Colour32{0, 0, 0, 255})) << shader;
        // Without this, the black layer of the first shader would still be in the scene when the
        // second is checked, and could pass its test for it.
        DestroyNow(&layer.GetObject());
    }
}

TEST_F(DrawingTest, AMeshPlacesItsOwnCopies) {
    // Two cubes in one mesh; each knows its number by the second texture coordinates.
    auto cube = Cube();
    const Mesh::Piece pieces[]{{cube.get(), Matrix(1.0f)}, {cube.get(), Matrix(1.0f)}};
    auto two = Mesh::Merge(pieces);
    // Merging puts the pieces one after the other with 24 vertices each, so the first 24 belong to
    // copy 0 and the rest to copy 1.
    for (size_t i = 0; i < two->positions.size(); ++i) two->uv2.push_back({i < 24 ? 0.0f : 1.0f, 0});
    // Edits to the arrays of a mesh count from this call on, which also checks that they fit
    // together.
    two->Changed();
    auto material = Material::Make("unlit");
    auto& renderer = Add(*two, *material);
    ShaderValues values;
    // Three rows per copy, each with its shift in the fourth place: rows 0 to 2 move copy 0 by -1
    // along x, rows 3 to 5 move copy 1 by 1.
    std::vector<Vector4> rows{{1, 0, 0, -1}, {0, 1, 0, 0}, {0, 0, 1, 0}, {1, 0, 0, 1}, {0, 1, 0, 0}, {0, 0, 1, 0}};
    auto draw = [&] {
        values.SetVectors("_InstanceData", rows);
        renderer.SetValues(values);
        Frame::Run();
    };
    const Colour32 white{255, 255, 255, 255}, blue{0, 0, 255, 255};
    draw();
    EXPECT_EQ(PixelAt({-1, 0, -0.5f}), white);
    EXPECT_EQ(PixelAt({1, 0, -0.5f}), white);
    // Rows of zeros put all corners of copy 1 into a single point. Its triangles then have no
    // area, and the background shows where it stood.
    std::fill(rows.begin() + 3, rows.end(), Vector4(0));
    draw();
    EXPECT_EQ(PixelAt({-1, 0, -0.5f}), white);
    EXPECT_EQ(PixelAt({1, 0, -0.5f}), blue) << "a copy without rows collapses";
}

TEST_F(DrawingTest, BonesBendAMesh) {
    auto cube = Cube();
    // Two bones whose bind poses change nothing: a bone that moves by some distance takes its
    // corners along by just that distance.
    cube->bindPoses = {Matrix(1.0f), Matrix(1.0f)};
    // Corners left of the middle hang wholly on bone 0, the others wholly on bone 1, and the
    // weights of a corner add up to 1. At x = 0.5 they are 0 for bone 0 and 1 for bone 1.
    for (Vector3 position : cube->positions)
        cube->weights.push_back({{0, 1, 0, 0}, {position.x < 0 ? 1.0f : 0.0f, position.x < 0 ? 0.0f : 1.0f, 0, 0}});
    cube->Changed();
    auto material = Material::Make("unlit");
    auto& renderer = SceneObject::Create("Figure").AddComponent<SkinnedRenderer>();
    renderer.mesh = cube.get();
    renderer.SetSharedMaterial(material.get());
    // The bounds are given by hand and leave room for the bent shape, whose right end at 1.5 lies
    // outside the 0.5 of the cube at rest.
    renderer.localBounds = Bounds{Vector3(0), Vector3(3)};
    auto &left = SceneObject::Create("a", &renderer.GetTransform()).GetTransform(),
         &right = SceneObject::Create("b", &renderer.GetTransform()).GetTransform();
    renderer.bones = {&left, &right};
    // With the right bone moved by 1 and the left one at rest, the cube is stretched from -0.5 to
    // 1.5. So 1.4 is covered now, -0.4 still is, and -0.6 lies outside.
    right.SetLocalPosition({1, 0, 0});
    Frame::Run();
    EXPECT_EQ(PixelAt({1.4f, 0, -0.5f}), (Colour32{255, 255, 255, 255}));
    EXPECT_EQ(PixelAt({-0.4f, 0, -0.5f}), (Colour32{255, 255, 255, 255}));
    EXPECT_EQ(PixelAt({-0.6f, 0, -0.5f}), (Colour32{0, 0, 255, 255}));
}

TEST_F(DrawingTest, PicturesAreDrawnIntoAndShownAgain) {
    auto cube = Cube();
    auto inside = Material::Make("unlit");
    inside->SetColour({1, 0, 0, 1});
    Add(*cube, *inside).GetObject().layer = 3;
    auto target = Texture::Target(32, 32, 4);
    auto& painter = SceneObject::Create("Painter").AddComponent<Camera>();
    painter.GetTransform().SetPosition({0, 0, -2});
    // A disabled camera doesn't take part in frames by itself; it paints when Render is called, as
    // here, or when the backdrop further down makes use of it.
    painter.SetEnabled(false);
    painter.layers = 1 << 3;
    painter.target = target.get();
    camera->layers = 1;
    painter.Render();
    const auto pixels = target->ReadPixels();
    // A pixel takes four bytes, so this is the red of column 16 in row 16, the middle of the 32 by
    // 32 picture. Byte 0 is the red of a corner that the cube doesn't reach.
    EXPECT_EQ(pixels[(16 * 32 + 16) * 4], 255);
    EXPECT_EQ(pixels[0], 0);

    auto& sprite = SceneObject::Create("Sprite").AddComponent<SpriteRenderer>();
    auto picture = Sprite::Of(*target);
    // 32 pixels at 16 to the unit make a sprite 2 units wide, with the red cube in its middle.
    picture->pixelsPerUnit = 16;
    sprite.sprite = picture.get();
    Frame::Run();
    EXPECT_EQ(PixelAt({0, 0, 0}), (Colour32{255, 0, 0, 255}));

    auto& backdrop = SceneObject::Create("Backdrop").AddComponent<Backdrop>();
    backdrop.painter = &painter;
    // The painter's background becomes the window's by way of the backdrop, so a corner that no
    // object covers turns from blue to green.
    painter.background = {0, 1, 0, 1};
    Frame::Run();
    EXPECT_EQ(PixelAt(2, 2), (Colour32{0, 255, 0, 255}));
}

TEST_F(DrawingTest, ASpriteOfAVectorFileHasItsOwnSizeWhateverTheScreen) {
    VectorTexture picture(R"(<svg width="600" height="300">)");
    ASSERT_LT(picture.Width(), 200) << "painted for this small window";
    auto& sprite = SceneObject::Create("Sprite").AddComponent<SpriteRenderer>();
    sprite.sprite = dynamic_cast<Sprite*>(picture.FindPart("", *FindType(typeid(Sprite))));
    // The size in the world goes by the 600 that the file states, 6 units at 100 to the unit,
    // though the painted picture is less than 200 pixels wide.
    EXPECT_NEAR(sprite.WorldBounds().Size().x, 6, 0.1f);
}

TEST_F(DrawingTest, MadeTrianglesAreClippedAndMasked) {
    auto material = Material::Make("interface");
    auto quad = [](float left, float right, Colour32 colour) {
        return std::array<Vertex, 4>{{{{left, 100, 0}, colour, {}, {}},
                                      {{right, 100, 0}, colour, {}, {}},
                                      {{right, 0, 0}, colour, {}, {}},
                                      {{left, 0, 0}, colour, {}, {}}}};
    };
    const auto red = quad(0, 60, {255, 0, 0, 255}), green = quad(0, 120, {0, 255, 0, 255});
    const Callback<DrawList&> add([&](DrawList& list) {
        // Lists that belong to a camera are passed over: the corners above are meant as pixels of
        // the window.
        if (list.GetCamera()) return;
        // The quad goes to x = 60 but its clip ends at 30, so (10, 70) turns red and (40, 70)
        // doesn't.
        list.Add({.vertices = red, .material = material.get(), .clip = Rect{0, 0, 30, 100}});
        // Paints no colour but raises the stencil by one from x = 0 to 60. It makes the mask for
        // the green quad and so has to be added before it.
        list.Add({.vertices = red,
                  .material = material.get(),
                  .stencil = {.change = Stencil::Change::Add, .colours = false}});
        // Painted where the stencil is 1 and the clip allows it: of 120 by 100 pixels, x from 0 to
        // 60 and y from 0 to 50 remain. (40, 20) passes both, (80, 20) fails the mask.
        list.Add({.vertices = green,
                  .material = material.get(),
                  .clip = Rect{0, 0, 120, 50},
                  .stencil = {.test = Stencil::Test::Equal, .value = 1}});
    });
    DrawList::OnCollect().Add(add);
    Frame::Run();
    // The callback refers to variables of this test, so it has to be off the list before they go.
    DrawList::OnCollect().Remove(add);
    EXPECT_EQ(PixelAt(10, 70), (Colour32{255, 0, 0, 255}));
    EXPECT_EQ(PixelAt(40, 70), (Colour32{0, 0, 255, 255})) << "clipped";
    EXPECT_EQ(PixelAt(40, 20), (Colour32{0, 255, 0, 255}));
    EXPECT_EQ(PixelAt(80, 20), (Colour32{0, 0, 255, 255})) << "outside the mask";
}

TEST_F(DrawingTest, TrailsFollowForTheirTime) {
    auto& trail = SceneObject::Create("Trail").AddComponent<TrailRenderer>();
    trail.SetLifeTime(1000);
    trail.GetTransform().SetPosition({-1, 0, 0});
    // This frame notes the trail's first point at -1. The next one joins it to the new place at 1,
    // so the strip runs through the middle, where the object itself has never stood in a frame.
    Frame::Run();
    trail.GetTransform().SetPosition({1, 0, 0});
    Frame::Run();
    EXPECT_EQ(PixelAt({0, 0, 0}), (Colour32{255, 255, 255, 255}));
    trail.SetLifeTime(0);
    Frame::Run();
    EXPECT_EQ(PixelAt({0, 0, 0}), (Colour32{0, 0, 255, 255}));
}

TEST_F(DrawingTest, CamerasMapPointsBothWays) {
    camera->GetTransform().SetEuler({10, 20, 0});
    camera->GetTransform().SetLocalScale(Vector3(3)); // changes nothing
    const Vector3 point{0.5f, -0.25f, 2};
    // The z of a pixel is the distance from the camera along its view direction, in units of the
    // world. PixelToWorld needs it to find the one point among all that share the pixel.
    const Vector3 pixel = camera->WorldToPixel(point);
    EXPECT_LT(Distance(camera->PixelToWorld(pixel), point), 1e-3f);
    EXPECT_NEAR(pixel.z, Dot(point - camera->GetTransform().Position(), camera->GetTransform().GetForward()), 1e-4f);
    const Ray ray = camera->PixelToRay(Vector2(pixel));
    // The dot product tells how far along the ray the point lies. Going that far must lead back to
    // the point, or the ray misses it.
    EXPECT_LT(Distance(ray.At(Dot(point - ray.origin, ray.direction)), point), 1e-3f);
    // A point 4 units straight ahead lands in the middle of the viewport, which runs from 0 to 1
    // both ways, and keeps its distance of 4 as z.
    const Vector3 middle =
        camera->WorldToViewport(camera->GetTransform().Position() + camera->GetTransform().GetForward() * 4.0f);
    EXPECT_LT(Distance(middle, Vector3(0.5f, 0.5f, 4)), 1e-4f);
}

TEST_F(DrawingTest, EveryShaderCompilesForEveryUse) {
    using enum ShaderSource::Use;
    // Uses are bits that can be joined. The 0u turns a single one into an unsigned number, as all
    // entries of such a list must have the same type.
    for (const auto& shader : ShaderSource::All())
        for (unsigned uses : {0u, 0u | Textured, 0u | Skinned, 0u | Copies, 0u | Made, 0u | Extras,
                              Textured | Extras | Skinned, Textured | Extras | Made})
            EXPECT_NO_THROW(shader->GetProgram(uses)) << shader->name << " " << uses;
}

TEST_F(DrawingTest, AMistakeInAShaderIsToldWithFileAndLine) {
    Content::AddFile("shaders/wrong.json", R"({"type": "Shader", "code": "wrong", "values": {"_Color": 1}})");
    Content::AddFile("shaders/wrong.glsl", "#ifdef VERTEX\nvoid main() {}\n#else\nvoid main() { _Colour; }\n#endif\n");
    const auto* shader = Content::Load<Shader>("shaders/wrong");
    try {
        // The mistake comes up when a program is asked for, not when the shader is loaded, which
        // is why the loading stands outside the try.
        shader->Source()->GetProgram(0);
        ADD_FAILURE() << "it compiles";
    } catch (const InvalidOperationError& error) {
        EXPECT_NE(std::string(error.what()).find("shaders/wrong.glsl:4"), std::string::npos) << error.what();
    }
    Content::Close();
}

TEST(MaterialTest, ContentWritesThem) {
    RegisterEngine();
    const std::string folder = testing::TempDir() + "velmora-materials";
    Files::MakeFolder(folder);
    Content::Open(folder);
    // 2 * 2 pixels of four bytes each make the 16 bytes, all at 255.
    const auto png = EncodePng({2, 2, std::vector<uint8_t>(16, 255)});
    Content::AddFile("ui/dot.png", std::string(png.begin(), png.end()));
    Content::AddFile("lamp.json",
                     R"({"type": "Material", "shader": "figure", "queue": 2010, "keywords": ["_HOLOGRAM_ON"],
        "values": {"_Color": "#FF0000", "_Cull": 0, "_MainTex": {"texture": "ui/dot", "offset": [0.5, 0]}, "_Deform": [1, 2]}})");
    Content::AddFile("thing.json",
                     R"({"MeshRenderer": {"materials": ["lamp"]}, "SpriteRenderer": {"sprite": "ui/dot"}})");
    Content::AddFile("wrong.json", R"({"type": "Material", "shader": "world", "values": {"_Colour": 1}})");

    auto* lamp = Content::Load<Material>("lamp");
    ASSERT_TRUE(lamp);
    EXPECT_EQ(lamp->queue, 2010);
    // Six hex digits say nothing about alpha, which is then 1.
    EXPECT_EQ(lamp->GetColour(), (Colour{1, 0, 0, 1}));
    EXPECT_EQ(lamp->values.GetTexture("_MainTex"), Content::Load<Texture>("ui/dot"));
    // The offset of a texture is kept as a value of its own, under the texture's name with _ST:
    // first the scale, 1 and 1 if none is given, then the offset 0.5 and 0.
    EXPECT_EQ(lamp->values.GetVector("_MainTex_ST"), Vector4(1, 1, 0.5f, 0));
    EXPECT_EQ(lamp->values.GetVector("_Deform"), Vector4(1, 2, 0, 0));
    EXPECT_EQ(lamp->values.GetFloat("_RimOffset"), 0.62f) << "the shader's own value";
    EXPECT_TRUE(lamp->HasKeyword("_HOLOGRAM_ON"));

    auto* thing = Content::Load<SceneObject>("thing");
    ASSERT_TRUE(thing);
    // The same pointer, not just an equal material: a name in a component's data leads to the
    // asset that was loaded under it before.
    EXPECT_EQ(thing->GetComponent<MeshRenderer>()->SharedMaterial(), lamp);
    ASSERT_TRUE(thing->GetComponent<SpriteRenderer>()->sprite);
    EXPECT_EQ(thing->GetComponent<SpriteRenderer>()->sprite->PixelRect(), (Rect{0, 0, 2, 2}));

    try {
        Content::Load<Asset>("wrong");
        ADD_FAILURE();
    } catch (const ContentError& error) {
        EXPECT_NE(std::string(error.what()).find("has no value \"_Colour\", did you mean \"_Color\"?"),
                  std::string::npos)
            << error.what();
    }
    Content::Close();
}

TEST(MeshTest, WrongMeshesAreRefused) {
    struct Case {
        const char* what;
        void (*spoil)(Mesh&);
    };
    // Each case spoils a sound cube in one way. With 24 vertices the highest index is 23, so 24 is
    // one too many; taking one of the 36 corners leaves 35, which make no whole triangles; and
    // bone 7 can't exist without bind poses.
    for (auto& [what, spoil] : std::initializer_list<Case>{
             {"triangle index 24 outside its 24 vertices", [](Mesh& mesh) { mesh.subMeshes[0][5] = 24; }},
             {"lacks corners", [](Mesh& mesh) { mesh.subMeshes[0].pop_back(); }},
             {"23 normals for 24 vertices", [](Mesh& mesh) { mesh.normals.pop_back(); }},
             {"bone 7 of 0", [](Mesh& mesh) { mesh.weights.assign(24, {{7, 0, 0, 0}, {1, 0, 0, 0}}); }}}) {
        auto mesh = Cube();
        mesh->SetName("cube");
        spoil(*mesh);
        try {
            mesh->Changed();
            ADD_FAILURE() << what;
        } catch (const ArgumentError& error) {
            EXPECT_NE(std::string(error.what()).find(what), std::string::npos) << error.what();
            EXPECT_NE(std::string(error.what()).find("\"cube\""), std::string::npos);
        }
        // Changed checks everything before it takes anything over. Even in the case whose list is
        // down to 35 corners, the count of what is drawn stays at 36.
        EXPECT_EQ(mesh->IndexCount(0), 36) << "shows what it showed before";
    }
}

TEST(MeshTest, CopiesChangeAlone) {
    auto cube = Cube();
    cube->bindPoses = {Matrix(1.0f)};
    cube->weights.assign(cube->positions.size(), {{0, 0, 0, 0}, {1, 0, 0, 0}});
    cube->Changed();
    cube->SetBounds({Zero, Vector3(9)});
    auto copy = cube->Copy();
    EXPECT_EQ(copy->GetBounds().extents, Vector3(9));
    EXPECT_TRUE(copy->HasWeights());
    // The arrays of a copy are its own; if the two meshes shared them, the cube's first corner
    // would move to 7 as well.
    copy->positions[0] = {7, 0, 0};
    copy->Changed();
    EXPECT_NE(cube->positions[0], copy->positions[0]);
}

TEST(MeshTest, MergingKeepsFrontsInFront) {
    auto cube = Cube();
    // The second piece is mirrored along x, which reverses the way its corners run round. Merging
    // has to turn that back, or its faces would look inwards.
    const Mesh::Piece pieces[]{{cube.get(), Place({2, 0, 0}, NoRotation, One)},
                               {cube.get(), Place(Zero, NoRotation, {-1, 1, 1})}};
    auto merged = Mesh::Merge(pieces);
    ASSERT_EQ(merged->VertexCount(), 48);
    EXPECT_EQ(merged->GetBounds().Most().x, 2.5f);
    for (size_t i = 0; i < merged->subMeshes[0].size(); i += 3) {
        auto corner = [&](size_t k) { return merged->positions[merged->subMeshes[0][i + k]]; };
        // The cross product of two edges points to the front of a triangle, so a positive dot
        // product with the stored normal means that the front is on the outside.
        EXPECT_GT(Dot(Cross(corner(1) - corner(0), corner(2) - corner(0)), merged->normals[merged->subMeshes[0][i]]),
                  0);
    }
}

TEST_F(DrawingTest, AWideWindowShowsThePictureInItsMiddle) {
    Window::Close();
    // At most half as wide as high, the picture gets 100 * 0.5 = 50 of the 300 columns. The rest
    // is split evenly, (300 - 50) / 2 = 125 to each side, so the picture fills columns 125 to 174.
    Window::Open({.width = 300, .height = 100, .headless = true, .widest = 0.5f});
    SDL_Event event{};
    event.type = SDL_MOUSEMOTION;
    event.motion.x = 130;
    event.motion.y = 90;
    SDL_PushEvent(&event);
    Frame::Run();

    EXPECT_EQ(Window::Width(), 50);
    // The mouse is told relative to the picture and counted from below: 130 - 125 = 5 across and
    // 100 - 90 = 10 up.
    EXPECT_EQ(Input::MousePosition(), Vector2(5, 10));
    auto shownAt = [](int x) {
        Colour32 colour{};
        // Framebuffer 0 is the window itself, so x counts over all 300 columns, margins included.
        // The blue byte is enough to tell the picture's background from the margins.
        glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
        glReadPixels(x, 50, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &colour);
        return colour.b;
    };
    for (int x : {0, 124, 175, 299}) EXPECT_EQ(shownAt(x), 0) << x;
    for (int x : {125, 174}) EXPECT_EQ(shownAt(x), 255) << x;
    Window::Close();
    Window::Open({.width = 300, .height = 100, .headless = true});
    Frame::Run();
    for (int x : {0, 299}) EXPECT_EQ(shownAt(x), 255) << "the whole window, " << x;
    EXPECT_EQ(glGetError(), GLenum(GL_NO_ERROR));
    Window::Close();
}
