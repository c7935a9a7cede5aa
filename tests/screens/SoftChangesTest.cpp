#include "screens/stack/SoftChanges.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/FadeGroup.h"
#include "engine/interface/Image.h"
#include "engine/interface/Mask.h"
#include "engine/time/Clock.h"
#include "support/DrawingTest.h"

using namespace Brenvik::Velmora;
using namespace Engine;

namespace {

class SoftChangesTest : public DrawingTest {
protected:
    void SetUp() override {
        DrawingTest::SetUp();
        Clock::UseFixedSteps(1 / 60.0, DateTime(2026, 1, 1));
        camera->background = {0, 0, 1, 1};
        screen = &Rectangle::Create("Screen", nullptr);
        auto& canvas = screen->GetObject().AddComponent<Canvas>();
        canvas.camera = camera;
        canvas.referenceSize = {120, 160};
        button = &AddRed();
        softChanges.Watch();
        Show(6);
    }
    void TearDown() override {
        Clock::UseRealTime();
        DrawingTest::TearDown();
    }
    Image& AddRed() {
        Rectangle& rectangle = Rectangle::Create("Button", screen);
        rectangle.SetSize({40, 20});
        auto& image = rectangle.GetObject().AddComponent<Image>();
        image.SetColour({1, 0, 0, 1});
        return image;
    }
    static int Show(int frames) { // how red the middle is then
        for (int frame = 0; frame < frames; ++frame) Frame::Run();
        return PixelAt(60, 80).r;
    }

    SoftChanges softChanges;
    Rectangle* screen = nullptr;
    Image* button = nullptr;
};

TEST_F(SoftChangesTest, WhatComesGoesOrTurnsAnotherColourAtOnceFadesOver) {
    const auto expectFade = [](int from, int to) {
        const int first = Show(1);
        EXPECT_NEAR(first, from + (to - from) / 7, 12);
        EXPECT_NEAR(Show(3), (from + to) / 2, 30);
        EXPECT_EQ(Show(5), to);
    };
    button->GetObject().SetActive(false);
    expectFade(255, 0);
    button->GetObject().SetActive(true);
    expectFade(0, 255);
    button->SetColour({0, 1, 0, 1});
    expectFade(255, 0);
    button->SetColour({1, 0, 0, 1});
    expectFade(0, 255);
    Destroy(&button->GetObject());
    expectFade(255, 0);
}

TEST_F(SoftChangesTest, WhatMovesOrFadesByItselfIsLeftAlone) {
    button->GetRectangle().SetAnchoredPosition({0, 60});
    EXPECT_EQ(Show(1), 0);
    button->GetRectangle().SetAnchoredPosition({0, 0});
    EXPECT_EQ(Show(1), 255);

    auto& fade = button->GetObject().AddComponent<FadeGroup>();
    for (const float alpha : {0.8f, 0.6f, 0.4f, 0.2f, 0.0f}) {
        fade.SetAlpha(alpha);
        EXPECT_NEAR(Show(1), 255 * alpha, 2);
    }
}

TEST_F(SoftChangesTest, ARowThatChangesAndScrollsLeavesNoOldPictureBehind) {
    Rectangle& list = Rectangle::Create("List", screen);
    list.SetSize({120, 160});
    list.GetObject().AddComponent<Mask>();
    button->GetRectangle().SetParent(&list, false);
    Show(6);
    for (const int framesBetween : {0, 2}) {
        SCOPED_TRACE(framesBetween);
        button->SetColour({0, 1, 0, 1});
        Show(framesBetween);
        button->GetRectangle().SetAnchoredPosition({0, 60});
        EXPECT_EQ(Show(1), 0);
        button->SetColour({1, 0, 0, 1});
        button->GetRectangle().SetAnchoredPosition({0, 0});
        EXPECT_EQ(Show(10), 255);
    }
}

TEST_F(SoftChangesTest, AWholePictureThatFadesDoesSoOnce) {
    softChanges.SkipNext();
    button->GetObject().SetActive(false);
    EXPECT_EQ(Show(1), 0);
}

}
