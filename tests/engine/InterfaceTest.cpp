/*
 * Runs the interface in a headless window and checks it by what a player would notice: rectangles,
 * pixels, events and the callbacks of controls. InterfaceTest builds a canvas, an event system and
 * a camera for each test; helpers add boxes, send touches in canvas units and read back pixels. A
 * touch runs a whole frame, whereas a change to a rectangle can be read without one. ListTest adds
 * a scrolling list fed by a source of numbered rows. The last test counts allocations over
 * repeated frames.
 */
#include <filesystem>

#include <gtest/gtest.h>

#include "engine/Register.h"
#include "engine/base/Allocations.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Window.h"
#include "engine/frame/Frame.h"
#include "engine/interface/Arc.h"
#include "engine/interface/Button.h"
#include "engine/interface/EventSystem.h"
#include "engine/interface/FadeGroup.h"
#include "engine/interface/Image.h"
#include "engine/interface/InterfaceDrawing.h"
#include "engine/interface/Mask.h"
#include "engine/interface/Plate.h"
#include "engine/interface/controls/RecyclingList.h"
#include "engine/interface/controls/Slider.h"
#include "engine/interface/controls/TextField.h"
#include "engine/interface/controls/Toggle.h"
#include "engine/interface/layout/GridGroup.h"
#include "engine/interface/layout/LayoutElement.h"
#include "engine/interface/layout/LinearGroup.h"
#include "engine/interface/layout/SizeFitter.h"
#include "engine/registry/Class.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"

using namespace Engine;

namespace {

/// A canvas of 200 × 300 units on a screen of as many pixels: a unit is a pixel, and the middle is the origin.
class InterfaceTest : public testing::Test {
protected:
    void SetUp() override {
        RegisterEngine();
        Clock::UseFixedSteps(1.0 / 60, DateTime(2026, 1, 1));
        // Opened before every test but closed once per suite. One sample per pixel keeps edges
        // sharp for exact colour checks.
        Window::Open({.width = 200, .height = 300, .headless = true, .samples = 1});
        canvas = &Rectangle::Create("Canvas", nullptr);
        canvas->GetObject().AddComponent<Canvas>().referenceSize = {200, 300};
        SceneObject::Create("Events").AddComponent<EventSystem>();
        SceneObject::Create("Camera").AddComponent<Camera>(); // clears the picture
        // Fits the canvas now, since many tests read sizes before any frame has run.
        canvas->GetComponent<Canvas>()->Fit();
    }
    void TearDown() override {
        Input::Clear();
        Scene::Clear();
        Clock::UseRealTime();
    }
    // ListTest inherits this, so the window is closed after each of the two suites.
    static void TearDownTestSuite() { Window::Close(); }

    // The size is given as a size delta, which is the real size as long as both anchors coincide.
    // With stretched anchors it is added to the parent's share.
    static Rectangle& Box(Transform& parent, Vector2 position, Vector2 size, const char* name = "Box") {
        Rectangle& box = Rectangle::Create(name, &parent);
        box.SetAnchoredPosition(position);
        box.SetSizeDelta(size);
        return box;
    }
    template <class T> static T& Add(Transform& parent, Vector2 position, Vector2 size, Colour colour = White) {
        T& added = Box(parent, position, size).GetObject().template AddComponent<T>();
        added.SetColour(colour);
        return added;
    }
    // Rows run from the bottom up, so {0, 0} is at (150 * 200 + 100) * 4 = 120400. The point must
    // lie in the canvas: x from -100 to below 100, y from -150 to below 150.
    static Colour32 PixelAt(Vector2 point) { // in the canvas
        Window::Screen().Resolve();
        static std::vector<uint8_t> pixels;
        pixels = Window::Screen().ReadPixels();
        const size_t at = (static_cast<size_t>(point.y + 150) * 200 + static_cast<size_t>(point.x + 100)) * 4;
        return {pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]};
    }
    // Turns canvas units into screen pixels by adding half the screen, then runs a frame, so every
    // phase is handled before the next is sent. The name hides the type Touch within the fixture,
    // hence the qualified Engine::Touch.
    static void Touch(Engine::Touch::Phase phase, Vector2 point, int finger = 0) {
        Input::SendTouch(finger, phase, point + Vector2(100, 150));
        Frame::Run();
    }

    Rectangle* canvas = nullptr;
};

constexpr Colour Red{1, 0, 0, 1}, Green{0, 1, 0, 1};
constexpr Colour32 RedPixel{255, 0, 0, 255}, GreenPixel{0, 255, 0, 255};
constexpr auto Began = Touch::Phase::Began, Moved = Touch::Phase::Moved, Ended = Touch::Phase::Ended;

// Writes down each event as a word in one string, so a test can check both which events came and
// in what order. The word is added before the throw, so a failing handler still leaves its trace.
struct Watcher : Component, TakesPointerDown, TakesPointerUp, TakesClick, TakesDrag {
    std::string seen;
    bool throws = false;
    void WhenPointerDown(PointerEvent&) override {
        seen += "down ";
        if (throws) throw InvalidOperationError("a handler's mistake");
    }
    void WhenPointerUp(PointerEvent&) override { seen += "up "; }
    void WhenClicked(PointerEvent&) override { seen += "click "; }
    void WhenDragBegins(PointerEvent&) override { seen += "begin "; }
    void WhenDragged(PointerEvent&) override { seen += "drag "; }
    void WhenDragEnds(PointerEvent&) override { seen += "end "; }
};

}

TEST_F(InterfaceTest, RectanglesAreRightWheneverTheyAreRead) {
    EXPECT_EQ(canvas->Size(), Vector2(200, 300));
    Rectangle& panel = Box(*canvas, {0, 0}, {-20, -20});
    // The anchors span the full width and the upper half: 200 - 20 = 180 wide and 150 - 20 = 130
    // high, with the middle 75 above the canvas's own.
    panel.SetAnchorMin({0, 0.5f});
    panel.SetAnchorMax({1, 1});
    EXPECT_EQ(panel.Size(), Vector2(180, 130));
    EXPECT_EQ(panel.LocalPosition(), Vector3(0, 75, 0));

    Rectangle& corner = Box(panel, {5, 5}, {10, 10});
    corner.SetAnchorMin({0, 0});
    corner.SetAnchorMax({0, 0});
    // Anchor and pivot both sit at the lower left. The panel's corner is at (-90, -65) from its
    // middle, and 5 more each way gives (-85, -60).
    corner.SetPivot({0, 0});
    EXPECT_EQ(corner.LocalPosition(), Vector3(-85, -60, 0));
    // The panel narrows to 160, so its left edge moves to -80 and the child to -75 without being
    // touched itself.
    panel.SetSizeDelta({-40, -20});
    EXPECT_EQ(corner.LocalPosition(), Vector3(-75, -60, 0));
    EXPECT_EQ(corner.WorldCorners()[2], Vector3(100 - 65, 150 + 75 - 50, 0));

    // Writing the local position must work back to the anchored one: the anchor is at (-80, -65),
    // so the middle is (80, 65) away from it.
    corner.SetLocalPosition({0, 0, 0}); // as a sequence does
    EXPECT_EQ(corner.AnchoredPosition(), Vector2(80, 65));
}

TEST_F(InterfaceTest, OffsetsComeBackToTheLastBit) {
    Rectangle& screen = Box(*canvas, {0, 0}, {0, 0});
    screen.SetAnchorMin({0, 0});
    screen.SetAnchorMax({1, 1});
    // Near 100000 neighbouring floats are 1/128 apart, so offsets worked out again from a position
    // and a size would easily differ in their last bits.
    const Vector2 by(0.1f, 1e5f + 0.3f);
    const Vector2 least = screen.OffsetMin() + by, most = screen.OffsetMax() + by;
    screen.SetOffsetMin(least);
    // The second setter must leave the first offset exactly as it was, since both are read only
    // afterwards.
    screen.SetOffsetMax(most);
    EXPECT_EQ(screen.OffsetMin(), least);
    EXPECT_EQ(screen.OffsetMax(), most);
    // The offsets began at 0 and so equal the amount added. Taking it away again must give exactly
    // 0, not nearly 0.
    screen.SetOffsetMin(screen.OffsetMin() - by);
    screen.SetOffsetMax(screen.OffsetMax() - by);
    EXPECT_EQ(screen.OffsetMin(), Vector2(0));
    EXPECT_EQ(screen.SizeDelta(), Vector2(0));
}

TEST_F(InterfaceTest, GroupsPlaceTheirElementsBeforeTheNextRead) {
    Rectangle& column = Box(*canvas, {0, 0}, {100, 200});
    auto& group = column.GetObject().AddComponent<VerticalGroup>();
    group.spacing = 10;
    group.padding = {.left = 5, .top = 20};
    Rectangle& first = Box(column, {}, {40, 30}, "First");
    Rectangle& second = Box(column, {}, {40, 30}, "Second");
    // From the left edge at -50 come 5 of padding and half of 40, which is -25; from the top at
    // 100 go 20 of padding and half of 30, which is 65.
    EXPECT_EQ(first.LocalPosition(), Vector3(-50 + 5 + 20, 100 - 20 - 15, 0));
    EXPECT_EQ(second.LocalPosition().y, 100 - 20 - 30 - 10 - 15);

    second.SetAsFirstSibling();
    EXPECT_EQ(second.LocalPosition().y, 65);
    // An inactive element takes neither room nor spacing, so the first one moves up to the top
    // place.
    second.GetObject().SetActive(false);
    EXPECT_EQ(first.LocalPosition().y, 65);
    second.GetObject().SetActive(true);
    // The -1 leaves the width to the element itself, which stays 40 wide; only the height is asked
    // for.
    second.GetObject().AddComponent<LayoutElement>().preferred = {-1, 50};
    // The preferred size is written straight into a field, so the layout is told by hand that it
    // has changed.
    second.GetComponent<LayoutElement>()->MarkLayout();
    EXPECT_EQ(second.Size(), Vector2(40, 50));
    EXPECT_EQ(first.LocalPosition().y, 100 - 20 - 50 - 10 - 15);
    second.GetComponent<LayoutElement>()->SetIgnoreLayout(true);
    EXPECT_EQ(first.LocalPosition().y, 65);

    // A fitter follows what the group holds, through a text whose height depends on its width.
    column.GetObject().AddComponent<SizeFitter>().fitHeight = true;
    // The text gets the column's inner width, 100 - 5 = 95, and that width decides where it wraps.
    group.expandWidth = true;
    auto& text = Box(column, {}, {10, 10}).GetObject().AddComponent<Text>();
    text.size = 20;
    text.SetText("word");
    // Padding 20, the first box 30, spacing 10 and the text make up the height. The second box
    // counts for nothing because it still ignores the layout.
    const float oneLine = column.Size().y;
    EXPECT_NEAR(oneLine, 20 + 30 + 10 + text.PreferredHeight(), 0.01f);
    text.SetText("word word word word");
    // The preferred height is now that of two lines, so half of it is the one line that was added.
    EXPECT_NEAR(column.Size().y - oneLine, text.PreferredHeight() / 2, 0.01f) << "two lines";
    // At 400 units the four words fit on one line again, and the column must shrink back.
    column.SetWidth(400);
    EXPECT_NEAR(column.Size().y, oneLine, 0.01f);

    // A pill as wide as the number on it.
    Rectangle& pill = Box(*canvas, {0, 0}, {180, 40});
    pill.GetObject().AddComponent<HorizontalGroup>().padding = {.left = 10, .right = 10};
    pill.GetObject().AddComponent<SizeFitter>().fitWidth = true;
    auto& number = Box(pill, {}, {100, 40}).GetObject().AddComponent<Text>();
    number.SetText("7");
    // The fitter replaces the 180 given at first with 10 + 10 of padding and the width of the
    // text.
    EXPECT_NEAR(pill.Size().x, 20 + number.PreferredSize(0), 0.01f);
}

TEST_F(InterfaceTest, GridsFillRowByRow) {
    Rectangle& grid = Box(*canvas, {0, 0}, {100, 100});
    auto& group = grid.GetObject().AddComponent<GridGroup>();
    group.cellSize = {30, 20};
    group.spacing = {5, 5};
    group.alignment = Alignment::UpperCentre;
    // Three cells and two gaps take 3 * 30 + 2 * 5 = 100, which just fits, so the fourth cell
    // opens a second row. It starts at the left at -35 rather than in the centre: the alignment
    // moves the block, not a short row.
    for (int i = 0; i < 4; ++i) Box(grid, {}, {1, 1});
    EXPECT_EQ(grid.Child(2).LocalPosition(), Vector3(35, 40, 0));
    EXPECT_EQ(grid.Child(3).LocalPosition(), Vector3(-35, 15, 0));
    // Axis 1 is the height: two rows of 20 and a gap of 5.
    EXPECT_EQ(group.PreferredSize(1), 45);
}

TEST_F(InterfaceTest, SiblingsCoverOneAnotherInOrderAndMasksCut) {
    auto& red = Add<Image>(*canvas, {0, 0}, {100, 100}, Red);
    // Red covers x from -50 to 50 and green from -30 to 70, so 0 lies in both and -40 in red
    // alone.
    Add<Image>(*canvas, {20, 0}, {100, 100}, Green);
    Frame::Run();
    EXPECT_EQ(PixelAt({0, 0}), GreenPixel);
    EXPECT_EQ(PixelAt({-40, 0}), RedPixel);
    red.GetTransform().SetAsLastSibling();
    Frame::Run();
    EXPECT_EQ(PixelAt({0, 0}), RedPixel);
    EXPECT_EQ(Window::LastFrame().drawCalls, 1) << "equal ones are drawn at once";

    red.GetObject().AddComponent<Mask>();
    // Blue would reach from 30 to 70, but the mask ends with its parent at 50, so at 60 the green
    // image behind shows.
    Add<Image>(red.GetTransform(), {50, 0}, {40, 40}, {0, 0, 1, 1});
    Frame::Run();
    EXPECT_EQ(PixelAt({40, 0}), (Colour32{0, 0, 255, 255}));
    EXPECT_EQ(PixelAt({60, 0}), GreenPixel);
    // The fade reaches the image on the same object and its child alike, which uncovers green at
    // 40.
    red.GetObject().AddComponent<FadeGroup>().SetAlpha(0);
    Frame::Run();
    EXPECT_EQ(PixelAt({40, 0}), GreenPixel);
}

TEST_F(InterfaceTest, CanvasAmongTheWorldsQueuesStandsBehindTheWorld) {
    Camera& camera = *Camera::Main();
    camera.GetObject().tag = "MainCamera";
    Rectangle& sky = Box(*canvas, {0, 60}, {100, 100});
    // This nested canvas is drawn among the world's queues, so the wall can cover it although
    // interface pictures otherwise lie in front.
    sky.GetObject().AddComponent<Canvas>().worldQueue = 1010;
    Add<Image>(sky, {0, 0}, {100, 100}, Red);
    Add<Image>(sky, {0, 0}, {20, 20}, White);

    Mesh leftHalf;
    // A square that ends at x = 0, so the wall hides just the left half of the picture.
    leftHalf.positions = {{-9, -9, 5}, {-9, 9, 5}, {0, 9, 5}, {0, -9, 5}};
    leftHalf.subMeshes[0] = {0, 1, 2, 0, 2, 3};
    leftHalf.Changed();
    auto green = Material::Make("unlit");
    green->SetColour(Green);
    auto& wall = SceneObject::Create("Wall").AddComponent<MeshRenderer>();
    wall.mesh = &leftHalf;
    wall.SetSharedMaterial(green.get());
    Frame::Run();

    EXPECT_EQ(PixelAt({-30, 60}), GreenPixel);
    EXPECT_EQ(PixelAt({30, 60}), RedPixel);
    EXPECT_EQ(PixelAt({5, 60}), (Colour32{255, 255, 255, 255})) << "in sibling order";
    // The nested canvas keeps its rectangle, centred at 60 and 100 high. It ends at 110: red at
    // 105 and no longer at 115.
    EXPECT_EQ(PixelAt({30, 105}), RedPixel) << "in its place";
    EXPECT_NE(PixelAt({30, 115}), RedPixel);
}

TEST_F(InterfaceTest, PlatesAndArcsAreRound) {
    auto& plate = Add<Plate>(*canvas, {0, 0}, {100, 40}, Red);
    // The ring is 10 thick inside a radius of 50, so 45 is the middle of the band. Degrees run
    // clockwise from the top: half of 0 to 180 is the upper right quarter.
    auto& arc = Add<Arc>(*canvas, {0, -80}, {100, 100}, Green);
    arc.thickness = 10;
    arc.from = 0;
    arc.to = 180;
    arc.SetAmount(0.5f);
    Frame::Run();
    EXPECT_EQ(PixelAt({0, 0}), RedPixel);
    EXPECT_EQ(PixelAt({45, 0}), RedPixel);
    EXPECT_NE(PixelAt({47, 17}), RedPixel) << "a round corner";
    EXPECT_TRUE(plate.IsHit({45, 0}));
    // This point is 3 units in from both sides, inside the rectangle but outside the rounding, so
    // touches follow the shape that is drawn.
    EXPECT_FALSE(plate.IsHit({47, 17}));
    // Gives x and y of a point 45 from the centre on a diagonal, in the middle of a quarter of the
    // ring.
    const float aslant = 45 / std::sqrt(2.0f);
    EXPECT_EQ(PixelAt({aslant, -80 + aslant}), GreenPixel);
    EXPECT_NE(PixelAt({aslant, -80 - aslant}), GreenPixel) << "the half that doesn't show yet";
    EXPECT_NE(PixelAt({-aslant, -80 + aslant}), GreenPixel);

    // Swapped ends make it grow backwards from 180: 0.51 of the way reaches 88.2 degrees, so the
    // lower right is filled and 45 degrees stays empty.
    std::swap(arc.from, arc.to); // what has gone of a countdown grows from its end
    arc.SetAmount(0.51f);
    Frame::Run();
    EXPECT_EQ(PixelAt({aslant, -80 - aslant}), GreenPixel);
    EXPECT_NE(PixelAt({aslant, -80 + aslant}), GreenPixel);
}

TEST_F(InterfaceTest, PicturesCutByTheirShape) {
    // The left half of the picture is transparent.
    auto half = Texture::FromPixels(2, 1, {255, 0, 0, 0, 255, 0, 0, 255});
    // Point filtering keeps a hard border between the two pixels at x = 0, where smoothing would
    // blend them.
    half->filter = Texture::Filter::Point;
    auto sprite = Sprite::Of(*half);
    auto& shape = Add<Image>(*canvas, {0, 0}, {100, 100});
    shape.SetSprite(sprite.get());
    // Cuts by the picture's opacity instead of its rectangle, so the child shows on the right half
    // only, though it is 200 wide.
    shape.GetObject().AddComponent<Mask>().byShape = true;
    Add<Image>(shape.GetTransform(), {0, 0}, {200, 20}, Green);
    Add<Image>(*canvas, {0, -30}, {200, 10}, Green); // behind the mask: free again
    Frame::Run();
    EXPECT_EQ(PixelAt({-25, 0}), (Colour32{0, 0, 0, 255}));
    EXPECT_EQ(PixelAt({25, 0}), GreenPixel);
    EXPECT_EQ(PixelAt({25, 30}), RedPixel);
    EXPECT_EQ(PixelAt({60, 0}), (Colour32{0, 0, 0, 255}));
    EXPECT_EQ(PixelAt({-90, -30}), GreenPixel);
}

TEST_F(InterfaceTest, TouchesReachTheNearestWhoTakesThem) {
    Add<Image>(*canvas, {0, 0}, {100, 100});
    auto& button = canvas->Child(0).GetObject().AddComponent<Watcher>();
    // The label has no handler of its own, so a touch on it climbs to the nearest parent that has
    // one.
    auto& label = Add<Image>(button.GetTransform(), {0, 0}, {20, 20});
    Touch(Began, {0, 0});
    Touch(Ended, {2, 0});
    EXPECT_EQ(button.seen, "down up click ") << "through the label";

    button.seen.clear();
    Touch(Began, {0, 0});
    Touch(Moved, {5, 0});
    Touch(Moved, {20, 0});
    // The finger has become a drag, so lifting it gives up and end but no click.
    Touch(Ended, {60, 0});
    EXPECT_EQ(button.seen, "down begin drag drag up end ");

    button.seen.clear();
    // At 420 dots per inch 15 pixels are about 0.9 millimetres, so the same distance on a dense
    // screen still counts as a tap. The facts are shared by the whole program and must be put
    // back.
    const DeviceFacts::Facts usual = DeviceFacts::Get();
    DeviceFacts::Facts dense = usual;
    dense.dotsPerInch = 420;
    DeviceFacts::Set(dense);
    Touch(Began, {0, 0});
    Touch(Moved, {15, 0});
    Touch(Ended, {15, 0});
    EXPECT_EQ(button.seen, "down up click ") << "the finger has rolled by a millimetre";
    DeviceFacts::Set(usual);

    // Inactive, faded out for touches, or cut away: it goes to what lies behind, or to nobody.
    button.seen.clear();
    auto& fade = button.GetObject().AddComponent<FadeGroup>();
    fade.takesTouches = false;
    Touch(Began, {0, 0});
    Touch(Ended, {0, 0});
    fade.takesTouches = true;
    button.GetObject().AddComponent<Mask>().padding = {60, 0, 0, 0};
    // The widened label now lies under -70, but the mask of its parent cuts it away there. Without
    // the mask this touch would climb to the button.
    label.GetRectangle().SetSize({200, 20});
    Touch(Began, {-70, 0});
    Touch(Ended, {-70, 0});
    button.GetObject().SetActive(false);
    Touch(Began, {0, 0});
    Touch(Ended, {0, 0});
    EXPECT_EQ(button.seen, "");
}

TEST_F(InterfaceTest, HandlerThatThrowsCostsThatEventOnly) {
    Add<Image>(*canvas, {0, 0}, {100, 100});
    auto& watcher = canvas->Child(0).GetObject().AddComponent<Watcher>();
    watcher.throws = true;
    // The error is expected: it is kept out of the log, and then the remembered errors are dropped
    // too. Up and click must still arrive after the handler for down has thrown.
    Log::SetEnabled(false);
    Touch(Began, {0, 0});
    Touch(Ended, {0, 0});
    Log::SetEnabled(true);
    Log::ForgetErrors();
    EXPECT_EQ(watcher.seen, "down up click ");
}

TEST_F(InterfaceTest, ButtonsClickUnlessTheFingerLeavesOrEventsAreOff) {
    Add<Image>(*canvas, {0, 0}, {100, 100});
    auto& button = canvas->Child(0).GetObject().AddComponent<Button>();
    int clicks = 0;
    button.onClick.Add([&] { ++clicks; });
    // The face rests 6 above the middle and sinks by 6, so fully pressed it stands at 0. The
    // frames that follow give it time to get there.
    button.face = &Box(button.GetTransform(), {0, 6}, {100, 100});
    button.sinks = 6;
    Touch(Began, {0, 0});
    EXPECT_EQ(button.GetLook(), Selectable::Look::Pressed);
    for (int i = 0; i < 5; ++i) Frame::Run();
    EXPECT_EQ(button.face->AnchoredPosition(), Vector2(0, 0));
    Touch(Ended, {0, 0});
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(button.GetLook(), Selectable::Look::Normal);

    Touch(Began, {0, 0});
    // At 80 the finger is beyond the button's edge at 50, so lifting it there must not click.
    Touch(Moved, {80, 0});
    Touch(Ended, {80, 0});
    button.SetInteractable(false);
    Touch(Began, {0, 0});
    Touch(Ended, {0, 0});
    button.SetInteractable(true);
    auto& group = button.GetObject().AddComponent<FadeGroup>();
    // Ends with true, so the button is usable again for the last press.
    for (const bool usable : {false, true}) {
        group.SetInteractable(usable);
        EXPECT_EQ(button.GetLook() != Selectable::Look::Disabled, usable);
    }
    Touch(Began, {0, 0});
    // Switching events off in mid-press lets go of the button, and lifting the finger later adds
    // no click.
    EventSystem::Current()->SetEnabled(false);
    EXPECT_FALSE(button.IsPressed());
    Touch(Ended, {0, 0});
    EXPECT_EQ(clicks, 1);
}

TEST_F(InterfaceTest, TogglesSlidersAndTextFieldsTellWhatChanged) {
    // Collects what all three controls report, in order, so one comparison at the end also catches
    // a callback that comes twice.
    std::string told;
    Add<Image>(*canvas, {0, 100}, {100, 20});
    auto& toggle = canvas->Child(0).GetObject().AddComponent<Toggle>();
    toggle.onChanged.Add([&](bool on) { told += on ? "on " : "off "; });
    Touch(Began, {0, 100});
    Touch(Ended, {0, 100});
    Touch(Began, {0, 100});
    Touch(Ended, {0, 100});

    Add<Image>(*canvas, {0, 0}, {100, 20});
    auto& slider = canvas->Child(1).GetObject().AddComponent<Slider>();
    slider.most = 10;
    slider.wholeNumbers = true;
    slider.onChanged.Add([&](float value) { told += std::to_string(static_cast<int>(value)) + " "; });
    // The slider runs from -50 to 50 with 10 as its most: -20 is 30 of 100 units and gives 3,
    // while 22 gives 7.2, rounded to 7. Lifting the finger at the same place reports nothing.
    Touch(Began, {-20, 0});
    Touch(Moved, {22, 0});
    Touch(Ended, {22, 0});

    Add<Image>(*canvas, {0, -100}, {100, 20});
    auto& field = canvas->Child(2).GetObject().AddComponent<TextField>();
    field.text = &Box(field.GetTransform(), {}, {100, 20}).GetObject().AddComponent<Text>();
    field.mostCharacters = 3;
    field.onEndEdit.Add([&](const std::string& text) { told += text; });
    Touch(Began, {0, -100});
    Touch(Ended, {0, -100});
    EXPECT_TRUE(field.IsEditing());
    // Characters are counted, not bytes: ä takes two bytes in UTF-8, yet three characters are kept
    // and Backspace removes the b's neighbour c, which leaves "äb".
    Input::SendText("äbcd");
    Frame::Run();
    Input::SendKey(Key::Backspace, true);
    Frame::Run();
    EXPECT_EQ(field.text->GetText(), "äb");
    Input::SendKey(Key::Enter, true);
    Frame::Run();
    EXPECT_TRUE(field.KeyboardDone());
    EXPECT_FALSE(field.IsEditing());
    EXPECT_EQ(told, "on off 3 7 äb");
}

namespace {

struct Row : ListCell {};

// Ten thousand rows, 40 high when even and 20 when odd, so a pair takes 60 and all of them 300000.
struct Numbers : ListSource {
    int count = 10000;
    size_t firstKey = 100;
    Ref<ListCell> row;
    int Count(RecyclingList&) override { return count; }
    float Size(RecyclingList&, int index) override { return index % 2 ? 20 : 40; }
    // A row is known by its key, not its index. Lowering firstKey by 2 therefore looks like two
    // new rows above the old ones, and raising it like two rows taken away.
    size_t Key(RecyclingList&, int index) override { return firstKey + static_cast<size_t>(index); }
    ListCell& View(RecyclingList& list, int, int) override { return list.GetView(*row); }
};

class ListTest : public InterfaceTest {
protected:
    void SetUp() override {
        InterfaceTest::SetUp();
        // The registry outlasts a test while SetUp runs before each one, so the type is registered
        // only if it isn't there yet.
        if (!FindType(typeid(Row))) Class<Row, ListCell>("TestRow");
        auto& frame = Add<TouchArea>(*canvas, {0, 0}, {100, 100});
        scroll = &frame.GetObject().AddComponent<ScrollRectangle>();
        scroll->horizontal = false;
        scroll->content = &Box(frame.GetTransform(), {}, {100, 100}, "Content");
        // The template hangs from the canvas and not from the content, so Views doesn't count it,
        // and it is inactive so that it doesn't show.
        auto& templateRow = Box(*canvas, {}, {100, 10}, "Row").GetObject();
        templateRow.SetActive(false);
        numbers.row = &templateRow.AddComponent<Row>();
        list = &frame.GetObject().AddComponent<RecyclingList>();
        list->SetSource(&numbers);
    }
    int Views() const { return scroll->content->ChildCount(); }

    Numbers numbers;
    ScrollRectangle* scroll = nullptr;
    RecyclingList* list = nullptr;
};

}

TEST_F(ListTest, TenThousandRowsNeedFewViews) {
    list->Reload();
    EXPECT_EQ(list->ScrollSize(), 300000 - 100);
    // Steps of 7 don't divide the 60 of a pair, so the top edge cuts the rows at many different
    // places.
    for (float position = 0; position < 3000; position += 7) {
        list->SetScrollPosition(position);
        ASSERT_LE(Views(), 5) << "three to four fit";
        ListCell* top = list->ViewOf(list->FirstVisible());
        ASSERT_TRUE(top && top->active);
        const auto& row = static_cast<Rectangle&>(top->GetTransform());
        // Corner 1 is the upper left one. This is how far the first row sticks out above the
        // viewport: never negative, or there would be a gap at the top.
        const float above = row.WorldCorners()[1].y - scroll->GetViewport().WorldCorners()[1].y;
        ASSERT_TRUE(above >= 0 && above < 40) << above;
        ASSERT_EQ(row.Size(), Vector2(100, list->FirstVisible() % 2 ? 20 : 40));
    }
    // Starts at the far end, where the normalised position is 0; it counts from the bottom, not
    // the top.
    list->Reload(1);
    EXPECT_EQ(list->LastVisible(), 9999);
    EXPECT_EQ(list->NormalisedPosition(), 0);
}

TEST_F(ListTest, RowsThatComeAndGoAboveLeaveThePlayerWhereHeIs) {
    list->ReloadInPlace();
    EXPECT_EQ(list->ScrollPosition(), 0) << "there was nothing to keep";
    // The keys move by even numbers throughout, so a row that stays keeps its height of 40 or 20.
    numbers.firstKey -= 2;
    list->ReloadInPlace();
    EXPECT_EQ(list->ScrollPosition(), 0) << "whoever is at the top sees what comes there";
    list->SetScrollPosition(130);
    // Four new rows above are two pairs, or 120 units, and the position grows by as much so that
    // the same rows stay in view.
    numbers.firstKey -= 4;
    list->ReloadInPlace();
    EXPECT_EQ(list->ScrollPosition(), 130 + 2 * 60);
    numbers.firstKey += 2;
    list->ReloadInPlace();
    EXPECT_EQ(list->ScrollPosition(), 130 + 60);
    scroll->SetVelocity({0, 500});
    numbers.firstKey -= 2;
    list->ReloadInPlace();
    EXPECT_EQ(scroll->Velocity(), Vector2(0, 500)) << "it glides on";
    numbers.firstKey += 2;
    list->ReloadInPlace();
    // No old key is left to hold on to, so the position stays at the 190 it had.
    numbers.firstKey += 50000;
    list->ReloadInPlace();
    EXPECT_EQ(list->ScrollPosition(), 130 + 60) << "none of the rows is left";
}

TEST_F(ListTest, JumpsAndSnapsArrive) {
    list->Reload();
    int arrived = 0;
    list->JumpTo(100, 0.5f, 0.5f, false, RecyclingList::Ease::InSine, 0.5f, [&] { ++arrived; });
    // Half a second is 30 frames: after 29 it must still be on its way, and a few more must bring
    // exactly one call.
    for (int i = 0; i < 29; ++i) Frame::Run();
    EXPECT_TRUE(list->IsScrolling());
    EXPECT_EQ(arrived, 0);
    for (int i = 0; i < 3; ++i) Frame::Run();
    EXPECT_EQ(arrived, 1);
    // Row 100 begins after 50 pairs at 3000. Its middle is 20 further on, and the middle of the
    // viewport is 50 below its top.
    EXPECT_NEAR(list->ScrollPosition(), 3000 + 20 - 50, 0.01f);

    list->snap = true;
    int row = -1;
    list->onSnapped.Add([&](const RecyclingList::Snapped& snapped) { row = snapped.dataIndex; });
    Touch(Began, {0, 0});
    Touch(Moved, {0, 20});
    Touch(Moved, {0, 60});
    Touch(Ended, {0, 60});
    // Waits for the snap to report a row, but gives up after 200 frames instead of hanging.
    for (int i = 0; i < 200 && row < 0; ++i) Frame::Run();
    EXPECT_GT(row, 100);
    // The height 150 on the screen is the middle of the viewport, where the middle of the snapped
    // row must come to rest.
    EXPECT_NEAR(list->ViewOf(row)->GetTransform().Position().y, 150, 0.01f);

    list->Reload();
    Input::SendMouse({100, 150});
    Input::SendWheel({0, -1});
    Frame::Run();
    EXPECT_EQ(list->ScrollPosition(), 0) << "the wheel would stop between two rows";
}

TEST_F(ListTest, TouchThatStopsAGlidingListIsNoTap) {
    list->Reload();
    int clicks = 0;
    auto& price = Add<Image>(scroll->GetTransform(), {0, 0}, {100, 100});
    price.GetObject().AddComponent<Button>().onClick.Add([&] { ++clicks; });
    Touch(Began, {0, -40});
    Touch(Moved, {0, 0});
    Touch(Moved, {0, 40});
    Touch(Ended, {0, 40});
    // The first tap only stops the glide, and the second one clicks. The drag before them began on
    // the button too and must not count either.
    for (const int wanted : {0, 1}) {
        Touch(Began, {0, 0});
        Touch(Ended, {0, 0});
        EXPECT_EQ(clicks, wanted);
    }
}

TEST_F(ListTest, AThumbThatRollsDoesntTearItFromTheFingerThatScrolls) {
    list->Reload();
    constexpr int Thumb = 1;
    // Tried both ways, since either finger may be the first to move far enough to scroll.
    for (const bool thumbRollsFirst : {true, false}) {
        scroll->SetPosition({0, 1});
        Touch(Began, {40, 40}, Thumb);
        if (thumbRollsFirst) Touch(Moved, {40, 28}, Thumb);
        Touch(Began, {0, -40});
        for (float y = -30; y < 41; y += 10) {
            Touch(Moved, {0, y});
            const double before = list->ScrollPosition();
            // The thumb moves a little between the steps of the other finger, and the list must
            // not follow it.
            Touch(Moved, {40, y > 0 ? 26.0f : 27.0f}, Thumb);
            EXPECT_NEAR(list->ScrollPosition(), before, 0.01) << y;
        }
        EXPECT_GT(list->ScrollPosition(), 60);
        Touch(Ended, {0, 40});
        Touch(Ended, {40, 27}, Thumb);
        // Five seconds let the glide die out before the next round begins.
        for (int i = 0; i < 300; ++i) Frame::Run();
    }
}

TEST_F(ListTest, LoopsGoOnForEverAndTakeTheShortestWay) {
    numbers.count = 6; // 180 units
    scroll->horizontal = true;
    scroll->vertical = false;
    list->vertical = false;
    list->loop = true;
    list->Reload();
    EXPECT_EQ(list->FirstVisible(), 0);
    // Row 5 is 20 units back but 160 ahead. After a single frame it is already the first visible
    // row, which it could be so soon only by going backwards.
    list->JumpTo(5, 0, 0, true, RecyclingList::Ease::Linear, 0.1f);
    Frame::Run();
    EXPECT_EQ(list->FirstVisible(), 5) << "backwards";
    for (int i = 0; i < 10; ++i) Frame::Run();
    EXPECT_EQ(list->FirstVisible(), 5);
    // The list stands 20 before the start, so 100 steps of 50 lead to 4980. Less 27 rounds of 180
    // that is 120, where row 4 begins.
    for (int i = 0; i < 100; ++i) {
        list->SetScrollPosition(list->ScrollPosition() + 50);
        ASSERT_LE(Views(), 5);
    }
    EXPECT_EQ(list->FirstVisible(), 4) << "5000 - 20 units on";
}

TEST_F(InterfaceTest, ExampleOfTheDocumentationShowsAndReacts) {
    const std::string root = std::filesystem::current_path().string(); // tests run in the project's folder
    const auto text = Files::ReadText(root + "/docs/interface.md");
    ASSERT_TRUE(text);
    const std::string& page = *text;
    // The 7 skips the opening fence itself, so the text runs from there to the next fence.
    const size_t from = page.find("```json") + 7;
    Content::Open(root + "/content");
    Content::AddFile("example.json", page.substr(from, page.find("```", from) - from));
    SceneObject& screen = Instantiate(*Content::Load<SceneObject>("example"));
    Frame::Run();
    EXPECT_EQ(PixelAt({-99, 140}), (Colour32{255, 246, 228, 255}));
    auto& play = static_cast<Rectangle&>(*screen.GetTransform().Find("Play"));
    // Position is in screen pixels, and Touch adds half the screen again, so it is taken off here.
    const Vector2 middle = Vector2(play.Position()) - Vector2(100, 150);
    Touch(Began, middle);
    Touch(Ended, middle);
    EXPECT_FALSE(screen.ActiveSelf());
    Scene::Clear();
    Content::Close();
}

TEST_F(InterfaceTest, SteadyFramesTakeNoMemory) {
    for (int i = 0; i < 30; ++i) {
        auto& image = Add<Image>(*canvas, {i, i}, {40, 40}, {0, 0, 1, 0.5f});
        image.GetObject().AddComponent<FadeGroup>().SetAlpha(0.5f);
        // Images 0, 10 and 20 get a mask, so the steady frames go through cutting and fading as
        // well as text.
        if (i % 10 == 0) image.GetObject().AddComponent<Mask>();
        Box(image.GetTransform(), {}, {80, 20}).GetObject().AddComponent<Text>().SetText("text");
    }
    DrawList list; // without the driver, which takes what it likes
    // Does the processor's part of a frame by hand: events, preparing the interface, then filling
    // the same list again.
    auto frame = [&] {
        EventSystem::Process();
        InterfaceDrawing::Prepare();
        list.Begin(nullptr, Matrix(0.01f), Matrix(0.01f), 200, 300);
        InterfaceDrawing::AddTo(list);
    };
    // The first frames may allocate while buffers grow to their size; only those after them must
    // not.
    for (int i = 0; i < 3; ++i) frame();
    // Makes sure that something is really drawn, since an empty list would take no memory either.
    EXPECT_FALSE(list.Empty());
    const uint64_t before = AllocationCount();
    for (int i = 0; i < 5; ++i) frame();
    EXPECT_EQ(AllocationCount(), before);
}
