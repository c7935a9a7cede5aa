#include "engine/content/Content.h"
#include "engine/interface/layout/LayoutElement.h"
#include "engine/interface/layout/LinearGroup.h"
#include "support/InterfaceTest.h"
#include "ui_toolkit/Register.h"
#include "ui_toolkit/graphics/AspectRawImage.h"
#include "ui_toolkit/graphics/CanvasCameraEnabler.h"
#include "ui_toolkit/graphics/CanvasMeshRenderer.h"
#include "ui_toolkit/graphics/CanvasSetter.h"
#include "ui_toolkit/graphics/InstantiateUiGraphicMaterial.h"
#include "ui_toolkit/graphics/LayeredComponents.h"
#include "ui_toolkit/graphics/SecondUvEffects.h"
#include "ui_toolkit/layout/AspectRatioMove.h"
#include "ui_toolkit/layout/CenterDistanceResizer.h"
#include "ui_toolkit/layout/EmbeddedContentSizeFitter.h"
#include "ui_toolkit/text/AtlasText.h"
#include "ui_toolkit/text/RichTextWithPanels.h"

using namespace Engine;
using namespace Brenvik;

namespace {

class CanvasPartsTest : public Velmora::InterfaceTest {
protected:
    void SetUp() override {
        InterfaceTest::SetUp();
        RegisterUiToolkit();
    }
    template <class Label> Label& MakeLabel(int images) {
        const std::string characters = "0123456789.";
        List<Ref<Sprite>> glyphs;
        for (char character : characters) {
            sprites.push_back(Sprite::Of(Texture::PlainWhite()));
            sprites.back()->SetName({character});
            glyphs.push_back(sprites.back().get());
        }
        Rectangle& place = Rectangle::Create("Label", canvas);
        place.GetObject().SetActive(false);
        while (images-- > 0) Rectangle::Create("Glyph", &place).GetObject().AddComponent<AtlasImage>();
        auto& label = place.GetObject().template AddComponent<Label>();
        label.SetCharacterSprites(glyphs);
        label.SetTextCharacters(characters);
        label.useNumberGroupSeparator = true;
        place.GetObject().SetActive(true);
        return label;
    }
    static std::string Read(const AbstractAtlasText& label) {
        std::string read;
        for (auto* image : label.GetObject().GetComponentsInChildren<AtlasImage>(false)) read += image->SpriteName();
        return read;
    }

    std::vector<std::unique_ptr<Sprite>> sprites;
};

TEST_F(CanvasPartsTest, AtlasLabelsWriteNumbers) {
    auto& whole = MakeLabel<AtlasInt>(9);
    for (auto [value, expected] :
         {std::pair{1234567, "1.234.567"}, {0, "0"}, {999, "999"}, {1000, "1.000"}, {-5, ""}}) {
        whole.SetNumber(value);
        EXPECT_EQ(Read(whole), expected);
    }
    Log::ForgetErrors();
    whole.SetNumber(87654321);
    EXPECT_EQ(Read(whole), "7.654.321");
    EXPECT_EQ(Log::ErrorsSoFar().count, 1);

    auto& decimal = MakeLabel<AtlasFloat>(8);
    for (auto [value, expected] :
         {std::pair{12.5f, "12.50"}, {1.999f, "2.00"}, {0.125f, "0.12"}, {999.999f, "1.000.00"}}) {
        decimal.SetNumber(value);
        EXPECT_EQ(Read(decimal), expected);
    }
}

TEST_F(CanvasPartsTest, PanelsGoToTheirOwnPlaceholders) {
    auto& text = Add<RichTextWithPanels>(Vector2(0), {500, 60});
    text.size = 41;
    text.parsePanels = true;
    for (Vector2 size : {Vector2(200, 100), Vector2(50)}) {
        text.panelsInfo.push_back({&Rectangle::Create("Panel", &text.GetTransform())});
        text.panelsInfo.back().panel->SetSize(size);
    }
    text.SetText("[[1]][[0]] é [[9]]");
    Frame::Run();
    EXPECT_EQ(text.DisplayedText(), "<quad name=Panel width=1/><quad name=Panel width=2/>\u205Fé\u205F[[9]]");
    const Rectangle &wide = *text.panelsInfo[0].panel, &square = *text.panelsInfo[1].panel;
    EXPECT_EQ(wide.Size(), Vector2(81, 40.5f));
    EXPECT_NEAR(wide.AnchoredPosition().x - square.AnchoredPosition().x, 61, 2);
    EXPECT_NEAR(square.AnchoredPosition().x - square.Size().x / 2, -250, 1) << "the line begins with it";
}

TEST_F(CanvasPartsTest, SizesFollowTemplatesTexturesAndMeshes) {
    auto& wish = Add<LayoutElement>();
    auto& fitter = wish.GetObject().AddComponent<EmbeddedContentSizeFitter>();
    fitter.sizeTemplateRectTransform = &Add<Image>(Vector2(0), {200, 10}).GetRectangle();
    fitter.SetHorizontalFit(true);
    for (auto [preferred, width] : {std::pair{350.0f, 200.0f}, {120.0f, 120.0f}}) {
        wish.preferred = Vector2(preferred);
        wish.MarkLayout();
        EXPECT_EQ(wish.GetComponent<Rectangle>()->Size(), Vector2(width, 50));
    }

    auto& image = Add<AspectRawImage>(Vector2(0), {200, 100});
    image.SetTexture(Texture::FromPixels(4, 1, Bytes(16)).get());
    EXPECT_EQ(image.GetRectangle().Size(), Vector2(200, 50));
    image.SetTexture(Texture::FromPixels(1, 4, Bytes(16)).get());
    EXPECT_EQ(image.GetRectangle().Size(), Vector2(25, 100));

    Mesh mesh;
    mesh.positions = {{-0.05f, -0.02f, 0}, {0, 0.02f, 0}, {0.05f, -0.02f, 0}};
    mesh.subMeshes[0] = {0, 1, 2};
    mesh.Changed();
    auto& renderer = Add<CanvasMeshRenderer>();
    renderer.SetMesh(&mesh);
    EXPECT_TRUE(Same(renderer.GetRectangle().Size(), Vector2(100, 40)));
    EXPECT_FLOAT_EQ(renderer.Graphic::GetMesh().vertices.at(2).position.x, 50);
}

TEST_F(CanvasPartsTest, AColumnMakesRoomForAFittedChildThatIsReadFirst) {
    auto& column = Add<VerticalGroup>();
    column.controlHeight = false;
    column.GetObject().AddComponent<SizeFitter>().fitHeight = true;
    Rectangle& child = Rectangle::Create("Child", &column.GetTransform());
    child.GetObject().AddComponent<LayoutElement>().preferred = Vector2(300);
    child.GetObject().AddComponent<SizeFitter>().fitHeight = true;
    EXPECT_EQ(child.AnchoredPosition().y, -150);
    EXPECT_EQ(column.GetComponent<Rectangle>()->Size().y, 300);
}

TEST_F(CanvasPartsTest, AGraphicGetsItsOwnMaterialAndSecondCoordinates) {
    auto& image = Add<Image>();
    image.GetObject().AddComponent<InstantiateUiGraphicMaterial>();
    image.GetObject().AddComponent<AddNormalizedUv2>();
    EXPECT_NE(image.GetMaterial(), &Graphic::DefaultMaterial());
    for (const Vertex& vertex : image.GetMesh().vertices)
        EXPECT_EQ(vertex.uv2, Vector2(vertex.position.x > 0, vertex.position.y > 0));

    auto& text = Add<Text>();
    text.SetText("Ha");
    text.GetObject().AddComponent<FontUIFixTop>();
    const auto& vertices = text.GetMesh().vertices;
    ASSERT_EQ(vertices.size(), 8u);
    EXPECT_GT(vertices[0].position.y, vertices[2].position.y) << "a glyph begins with its top corners";
    EXPECT_EQ(vertices[0].uv2.y, 1);
    EXPECT_NEAR(vertices[4].uv2.y, 0.75f, 0.2f);
}

TEST_F(CanvasPartsTest, DistanceShrinksAndFades) {
    auto& text = Add<Text>();
    auto& resizer = text.GetObject().AddComponent<CenterDistanceResizer>();
    resizer.SetParent(&canvas->GetObject());
    for (auto [distance, scale, alpha] : {std::tuple{0.0f, 1.0f, 1.0f}, {0.6667f, 0.5f, 0.5f}, {1.0f, 0.25f, 0.0f}}) {
        text.GetTransform().SetPosition(canvas->Position() + Right * distance);
        Frame::Run();
        EXPECT_NEAR(text.GetTransform().LocalScale().x, scale, 0.01);
        EXPECT_NEAR(text.GetColour().a, alpha, 0.01);
    }
}

TEST_F(CanvasPartsTest, CanvasesFollowTheScreenAndTheirContent) {
    Canvas& root = *canvas->GetComponent<Canvas>();
    SetScreen(300, 400);
    canvas->GetObject().AddComponent<CanvasSetter>();
    EXPECT_EQ(root.match, 1);
    auto& mover = SceneObject::Create("Mover").AddComponent<AspectRatioMove>();
    mover.objectToMove = &mover.GetTransform();
    mover.aspectRationToPositions = {{0.5f, Right}, {0.7f, Up}};
    mover.OnAwake();
    EXPECT_EQ(mover.GetTransform().Position(), Up);

    root.sortingOrder = 100;
    auto& nested = Add<Canvas>();
    nested.sortingOrder = 3;
    auto& layered = nested.GetObject().AddComponent<ScreenStack::Components::LayeredCanvasComponent>();
    root.camera = &SceneObject::Create("Camera").AddComponent<Camera>();
    canvas->GetObject().AddComponent<CanvasCameraEnabler>();
    Frame::Run();
    EXPECT_EQ(nested.sortingOrder, 103);
    root.sortingOrder = 200;
    layered.UpdateSortingOrder(root);
    EXPECT_EQ(nested.sortingOrder, 203);

    EXPECT_FALSE(root.camera->Enabled());
    Add<Image>();
    Frame::Run();
    EXPECT_TRUE(root.camera->Enabled());
}

}
