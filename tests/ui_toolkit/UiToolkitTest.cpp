#include <gtest/gtest.h>

#include "engine/Register.h"
#include "engine/base/Log.h"
#include "engine/drawing/Window.h"
#include "engine/frame/Frame.h"
#include "engine/input/Input.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "ui_toolkit/AbstractActionButton.h"
#include "ui_toolkit/GraphicFadeTween.h"
#include "ui_toolkit/MoveTween.h"
#include "ui_toolkit/Register.h"
#include "ui_toolkit/RichText.h"
#include "ui_toolkit/TextSettingController.h"
#include "ui_toolkit/TouchEventSystem.h"

using namespace Engine;
using namespace Brenvik;

namespace {

/// A canvas whose units are pixels, on a screen of 200 × 300; the middle is the origin.
class UiToolkitTest : public testing::Test {
protected:
    void SetUp() override {
        RegisterEngine();
        RegisterUiToolkit();
        Clock::UseFixedSteps(0.1, DateTime(2026, 1, 1));
        Window::Open({.width = 200, .height = 300, .headless = true, .samples = 1});
        canvas = &Rectangle::Create("Canvas", nullptr);
        canvas->GetObject().AddComponent<Canvas>().referenceSize = {200, 300};
        events = &SceneObject::Create("Events").AddComponent<TouchEventSystem>();
        canvas->GetComponent<Canvas>()->Fit();
    }
    void TearDown() override {
        Input::Clear();
        Scene::Clear();
        Clock::UseRealTime();
    }

    template <class T> T& Add(Vector2 size, Transform* parent = nullptr) {
        Rectangle& place = Rectangle::Create("Part", parent ? parent : canvas);
        place.SetSizeDelta(size);
        return place.GetObject().template AddComponent<T>();
    }
    static void Send(Touch::Phase phase, Vector2 point) {
        Input::SendTouch(0, phase, point + Vector2(100, 150));
        Frame::Run();
    }

    Rectangle* canvas = nullptr;
    TouchEventSystem* events = nullptr;
};

struct TestButton : AbstractActionButton {
    bool hasDown = false, hasClick = true, hasCancel = true, accepts = true;
    std::string told;

    TestButton() {
        onPointerDownSuccess.Add([this] { told += "pressed "; });
        onPointerDownFailed.Add([this] { told += "refused "; });
        onPointerUpSuccess.Add([this] { told += "done "; });
        onPointerUpFailed.Add([this] { told += "failed "; });
        onClick.Add([this] { told += "listeners "; });
    }
    void OnStartErrorCheck() override {}
    bool IsDownActionSet() const override { return hasDown; }
    bool IsClickActionSet() const override { return hasClick; }
    bool IsCancelActionSet() const override { return hasCancel; }
    bool CanTriggerPointerDown() const override { return (hasDown || hasClick) && CanTouch(); }
    bool CanTriggerPointerCancel() const override { return hasCancel && CanTouch(); }
    bool CanTriggerPointerClick() const override { return hasClick && CanTouch(); }
    bool Fire(const char* what) {
        told += what;
        return accepts;
    }
    bool FireActionDown() override { return Fire("Down "); }
    bool FireActionCancel() override { return Fire("Cancel "); }
    bool FireActionClick() override { return Fire("Click "); }
};

}

TEST_F(UiToolkitTest, ActionButtonsFireOnceForEachPress) {
    constexpr auto Began = Touch::Phase::Began, Moved = Touch::Phase::Moved, Ended = Touch::Phase::Ended;
    struct Case {
        const char* name;
        void (*change)(TestButton&);
        bool slidesOff;
        const char* told;
    };
    const Case cases[]{
        {"click", [](TestButton&) {}, false, "pressed Click listeners done "},
        {"own action on press", [](TestButton& b) { b.hasDown = true; }, false, "Down pressed Click listeners done "},
        {"refused", [](TestButton& b) { b.accepts = false; }, false, "pressed Click failed "},
        {"refused press",
         [](TestButton& b) {
             b.accepts = false;
             b.hasDown = true;
             b.hasClick = false;
         },
         false, "Down refused "},
        {"slides off", [](TestButton&) {}, true, "pressed Cancel failed "},
        {"slides off without an action for that", [](TestButton& b) { b.hasCancel = false; }, true, "pressed failed "},
        {"off", [](TestButton& b) { b.SetInteractable(false); }, false, ""},
    };
    for (auto& one : cases) {
        auto& button = Add<Image>({60, 60}).GetObject().AddComponent<TestButton>();
        one.change(button);
        Send(Began, {0, 0});
        if (one.slidesOff) {
            Send(Moved, {90, 0});
            Send(Moved, {0, 0});
        }
        Send(Ended, {0, 0});
        EXPECT_EQ(button.told, one.told) << one.name;
        EXPECT_EQ(button.GetLook() == Selectable::Look::Normal, button.IsInteractable()) << one.name;
        DestroyNow(&button.GetObject());
    }
}

TEST_F(UiToolkitTest, DelayedButtonsIgnoreTheFirstTouches) {
    auto& button = Add<Image>({60, 60}).GetObject().AddComponent<TestButton>();
    button.delayedTouch = true;
    Send(Touch::Phase::Began, {0, 0});
    Send(Touch::Phase::Ended, {0, 0});
    EXPECT_EQ(button.told, "");
    for (int i = 0; i < 3; ++i) Frame::Run();
    Send(Touch::Phase::Began, {0, 0});
    EXPECT_EQ(button.told, "pressed ");
}

TEST_F(UiToolkitTest, TheTouchSystemCanBeReachedWhileItIsOff) {
    EXPECT_EQ(TouchEventSystem::Current(), events);
    TouchEventSystem::DeactivateModule();
    EXPECT_EQ(TouchEventSystem::Current(), events);
    auto& other = SceneObject::Create("Other").AddComponent<EventSystem>();
    EXPECT_EQ(TouchEventSystem::Current(), nullptr);
    TouchEventSystem::ClearPointerData();
    EXPECT_EQ(EventSystem::Current(), events);
    DestroyNow(&other.GetObject());
    DestroyNow(&events->GetObject());
    EXPECT_EQ(TouchEventSystem::Current(), nullptr);
}

TEST_F(UiToolkitTest, PicturesStandInTheLinesOfTexts) {
    const auto texture = Texture::FromPixels(20, 10, std::vector<uint8_t>(800, 255));
    const auto coin = Sprite::Of(*texture);
    coin->SetName("coin");
    auto& text = Add<RichText>({180, 100});
    text.size = 20;
    text.down = TextHeight::Overflow;
    text.parseImages = true;
    text.sprites = {coin.get()};
    text.spritesInfo = {{}, {.offset = {0.5f, 0}, .scale = 2}};
    for (int i = 0; i < 2; ++i) text.imageComponents.push_back(&Add<Image>({1, 1}, &text.GetTransform()));
    auto pictures = [&] { return text.imageComponents[0]->Enabled() + text.imageComponents[1]->Enabled(); };

    text.SetText("<0> 100");
    Frame::Run();
    EXPECT_EQ(text.GetText(), "<0> 100");
    EXPECT_EQ(text.DisplayedText(), "<quad name=coin width=2/>\u205F100");
    EXPECT_EQ(pictures(), 1);
    Rectangle& first = text.imageComponents[0]->GetRectangle();
    EXPECT_EQ(first.Size(), Vector2(39, 19.5f));
    const auto& mesh = text.GetMesh();
    EXPECT_EQ(mesh.vertices[0].position, mesh.vertices[3].position); // nothing is drawn of the cell
    EXPECT_NEAR(first.LocalPosition().x, -90 + 39 / 2.0f, 0.01f);

    // Both cells of a text with several lines get their pictures.
    text.SetText("Á a\n<0> b\n<1> c <0>");
    Frame::Run();
    EXPECT_EQ(text.DisplayedText(),
              "Á\u205Fa\n<quad name=coin width=2/>\u205Fb\n<quad name=coin width=2/>\u205Fc\u205F<0>");
    Rectangle& second = text.imageComponents[1]->GetRectangle();
    EXPECT_EQ(second.Size(), Vector2(78, 39));
    EXPECT_NEAR(second.LocalPosition().x, -90 + 78, 0.01f);
    EXPECT_LT(first.LocalPosition().y, 50 - 20);

    text.SetText("<color=#FF0000>none</color> <0>");
    EXPECT_EQ(pictures(), 0);
    const int errors = Log::ErrorsSoFar().count;
    text.SetSpriteInfo(-1, {1, 1});
    text.SetSpriteInfo(2, {1, 1}, 3);
    EXPECT_EQ(Log::ErrorsSoFar().count, errors + 2);
}

TEST_F(UiToolkitTest, TweensEaseAndTellTheirEnd) {
    auto& image = Add<Image>({10, 10});
    auto& fade = image.GetObject().AddComponent<GraphicFadeTween>();
    fade.image = &image;
    fade.duration = 1;
    int ends = 0;
    fade.onFinish = [&] { ++ends; };
    auto run = [](int frames) {
        while (frames-- > 0) Frame::Run();
    };
    for (int round = 0; round < 2; ++round) {
        fade.StartAnimation(BaseTween::Type::Forward);
        run(5);
        EXPECT_NEAR(image.GetMaterial()->GetColour().a, 0.25f, 0.001f);
        run(7);
        EXPECT_EQ(image.GetMaterial()->GetColour().a, 1);
        fade.StartAnimation(BaseTween::Type::Backward);
        run(12);
        EXPECT_EQ(image.GetMaterial()->GetColour().a, 0);
    }
    EXPECT_EQ(ends, 4);

    auto& move = image.GetObject().AddComponent<MoveTween>();
    move.rectTransform = &image.GetRectangle();
    move.from = {1, 2};
    move.to = {3, 4};
    move.StartAnimation(BaseTween::Type::Backward);
    EXPECT_EQ(image.GetRectangle().AnchoredPosition(), move.to);
    run(12);
    EXPECT_EQ(image.GetRectangle().AnchoredPosition(), move.from);
}

TEST_F(UiToolkitTest, FadesFollowEachOther) {
    auto& image = Add<Image>({10, 10});
    auto& out = image.GetObject().AddComponent<GraphicFadeTween>();
    auto& in = image.GetObject().AddComponent<GraphicFadeTween>();
    out.image = in.image = &image;
    out.duration = in.duration = 0;
    out.StartAnimation(BaseTween::Type::Backward);
    in.StartAnimation(BaseTween::Type::Forward);
    EXPECT_EQ(image.GetMaterial()->GetColour().a, 1);
    image.SetMaterial(nullptr); // as a look does
    out.StartAnimation(BaseTween::Type::Backward);
    EXPECT_EQ(image.GetMaterial()->GetColour().a, 0);

    in.onFinish = [&] { in.StartAnimation(BaseTween::Type::Backward); };
    for (const float duration : {0.25f, 0.0f}) {
        in.duration = duration;
        in.StartAnimation(BaseTween::Type::Forward);
        for (int i = 0; i < 3; ++i) Frame::Run();
        EXPECT_EQ(image.GetMaterial()->GetColour().a, duration > 0) << "it turns back from where it was";
    }
}

TEST_F(UiToolkitTest, TextsTakeANamedLook) {
    Brenvik::TextSettings looks;
    looks.settings.resize(2);
    auto& bold = looks.settings[1];
    bold.settingName = "bold";
    bold.textColor = White;
    bold.useOutline = true;
    bold.outlineDistance = {2, 2};
    auto& text = Add<Text>({100, 20});
    text.size = 33;
    text.GetObject().SetActive(false);
    auto& outline = text.GetObject().AddComponent<Outline>();
    auto& shadow = text.GetObject().AddComponent<Shadow>();
    auto& controller = text.GetObject().AddComponent<TextSettingController>();
    controller.textSettings = &looks;
    text.GetObject().SetActive(true);
    EXPECT_EQ(text.GetColour(), Black);
    EXPECT_TRUE(text.bestFit);
    EXPECT_EQ(text.mostSize, 33);
    controller.SetTextSetting("bold");
    controller.SetTextSetting("unknown");
    EXPECT_EQ(text.GetColour(), White);
    EXPECT_TRUE(outline.Enabled());
    EXPECT_EQ(outline.distance, Vector2(2, 2));
    EXPECT_FALSE(shadow.Enabled());
}
