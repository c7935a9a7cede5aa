/*
 * Checks the game's clock and two camera controllers that live on it, in steps small enough to
 * work out by hand. The clock is static, so every test starts by resetting it. The controllers
 * read the length of the last step from it, and a single Advance before them therefore serves all
 * their updates.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "animation/GameTime.h"
#include "run/camera/CameraBlendingController.h"
#include "run/camera/CameraShakeController.h"

using namespace Brenvik::Velmora;
using Engine::Curve;

namespace {

class GameTimeTest : public testing::Test {
protected:
    // A pause or a scale left by the test before would carry over, so the clock is resumed at full
    // speed before it is reset.
    void SetUp() override {
        GameTime::Resume(1, 0, 1);
        GameTime::Reset();
    }
    static void Advance(int frames, float step) {
        for (int i = 0; i < frames; ++i) GameTime::Advance(step);
    }
};

TEST_F(GameTimeTest, LongFramesAreCappedAndPausedOnesDontCount) {
    GameTime::Advance(0.5f);
    EXPECT_FLOAT_EQ(GameTime::time, 0.1f);
    GameTime::Pause();
    GameTime::Advance(0.02f);
    EXPECT_EQ(GameTime::deltaTime, 0);
    EXPECT_FLOAT_EQ(GameTime::nonScaledTime, 0.1f);
    // A pause leaves the unscaled step at its last value of 0.1 and doesn't clear it; only the
    // scaled one becomes 0.
    EXPECT_FLOAT_EQ(GameTime::nonScaledDeltaTime, 0.1f);
}

TEST_F(GameTimeTest, AfterAPauseItEasesFromHalfSpeed) {
    GameTime::Pause();
    std::vector<float> changes;
    // It writes into a local vector, so it has to be removed before the test ends.
    const Engine::Callback<float> note([&](float scale) { changes.push_back(scale); });
    GameTime::gameTimeChanged.Add(note);
    GameTime::Resume(1, 0, 0.5f);
    GameTime::gameTimeChanged.Remove(note);
    EXPECT_THAT(changes, testing::ElementsAre(1, 0.5f));

    Advance(1, 1 / 60.0f);
    EXPECT_FLOAT_EQ(GameTime::deltaTime, 0.5f / 60);
    Advance(59, 1 / 60.0f);
    // After 60 frames, a whole second, the scale has come from 0.5 to about 0.82 and is still
    // rising.
    EXPECT_NEAR(GameTime::TimeScaling(), 0.82f, 0.01f);
}

TEST_F(GameTimeTest, SlowMotionWaitsLastsAndEnds) {
    // It lasts 0.75 s at a tenth of the speed after a wait of 0.125 s. With steps of 0.0625 s the
    // wait takes 2 and the slow motion 12, so steps 3 to 14 are slow and the 15th is a full one.
    // The duration counts in unscaled time.
    GameTime::StartSlowMotion(0.75f, 0.1f, 0.125f);
    Advance(2, 0.0625f);
    EXPECT_FLOAT_EQ(GameTime::deltaTime, 0.0625f); // a new scale counts from the next step
    Advance(11, 0.0625f);
    EXPECT_FLOAT_EQ(GameTime::deltaTime, 0.00625f);
    Advance(2, 0.0625f);
    EXPECT_FLOAT_EQ(GameTime::deltaTime, 0.0625f);
    EXPECT_FALSE(GameTime::slowMotion);
}

TEST_F(GameTimeTest, AShakeWaitsForItsDelayAndFollowsItsCurves) {
    CameraShakeController shake;
    shake.shakeXAC = Curve::Line(0, 1, 1, 0);
    GameTime::Advance(0.1f);
    // Strength 2 for 0.2 s after 0.15 s. Two updates of 0.1 use up the wait, then the falling
    // curve gives 2 × 1, 2 × 0.5 and 2 × 0.
    shake.Shake(2, 0.2f, 0.15f);
    for (const float x : {0.0f, 0.0f, 2.0f, 1.0f, 0.0f}) EXPECT_FLOAT_EQ(shake.UpdateShakeController().x, x);
}

TEST_F(GameTimeTest, TheCameraEndsAtTheHeightOfItsLastBlend) {
    GameTime::Advance(0.1f);
    CameraBlendingController heights(Curve::Line(0, 0, 1, 1));
    heights.AddBlendState(10, 1);
    EXPECT_FLOAT_EQ(heights.UpdateBlendStep(), 1);
    heights.AddBlendState(4, 0.2f); // it overtakes the first
    // The first blend is at 20 %, which is 2. The second is halfway from there to 4, which is 3.
    // Once the second is complete, the first no longer matters and is dropped.
    EXPECT_FLOAT_EQ(heights.UpdateBlendStep(), 3);
    for (int i = 0; i < 3; ++i) EXPECT_FLOAT_EQ(heights.UpdateBlendStep(), 4);
    EXPECT_EQ(heights.BlendStatesCount(), 1);

    for (int height = 1; height <= 11; ++height) heights.AddBlendState(static_cast<float>(height), 1);
    EXPECT_EQ(heights.LastHeight(), 10); // the eleventh found no room
}

}
