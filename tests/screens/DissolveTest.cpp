/*
 * Checks the fade from the last shown picture to a new one by reading a pixel after each frame.
 * The set-up draws one frame in blue and then turns the background red, so blue measures what is
 * left of the old picture and red what has come of the new.
 */
#include "screens/stack/Dissolve.h"

#include "engine/drawing/Drawing.h"
#include "engine/time/Clock.h"
#include "support/DrawingTest.h"

using namespace Brenvik::Velmora;
using namespace Engine;

namespace {

class DissolveTest : public DrawingTest {
protected:
    void SetUp() override {
        DrawingTest::SetUp();
        Clock::UseFixedSteps(1 / 60.0, DateTime(2026, 1, 1));
        camera->background = Old;
        Frame::Run();
        camera->background = New;
    }
    void TearDown() override {
        Clock::UseRealTime();
        DrawingTest::TearDown();
    }
    static Colour32 NextPicture() {
        Frame::Run();
        return PixelAt(5, 5);
    }

    static constexpr Colour Old{0, 0, 1, 1}, New{1, 0, 0, 1};
    Dissolve dissolve;
};

TEST_F(DissolveTest, TheOldPictureFadesEvenlyWithinAFifthOfASecond) {
    dissolve.Start();
    std::unique_ptr<Texture> frozen; // a screen that rests keeps what its camera sees, and that isn't shown
    Drawing::TakePicture(*camera, frozen);
    int before = 255;
    for (int frame = 0; frame < 12; ++frame) {
        const Colour32 seen = NextPicture();
        EXPECT_NEAR(seen.r + seen.b, 255, 4);
        // Twelve frames of 1/60 s make the fifth of a second. Blue drops by about 24 a frame; the
        // last step may be smaller, as after ten steps of 24 just 15 of 255 remain.
        EXPECT_NEAR(before - seen.b, 24, 4 + (seen.b == 0 ? 24 : 0)) << "frame " << frame;
        before = seen.b;
    }
    EXPECT_EQ(before, 0);
}

TEST_F(DissolveTest, WhatMovesInTheNewPictureLeavesNoTrace) {
    camera->background = {0, 1, 0, 1}; // stands for it
    dissolve.Start();
    EXPECT_GT(NextPicture().g, 0);
    camera->background = New;
    EXPECT_EQ(NextPicture().g, 0);
}

TEST_F(DissolveTest, WhatTheDisplayNoLongerShowsNeverComesBack) {
    dissolve.Start();
    Drawing::enabled = false;
    Frame::Run();
    Drawing::enabled = true;
    EXPECT_EQ(NextPicture().b, 0);

    dissolve.Start();
    Window::Resize(160, 120); // unfolded
    EXPECT_EQ(NextPicture().b, 0);
}

}
