/*
 * Checks the maths functions against values worked out by hand and the random numbers against
 * their own repeats. Much of it concerns input that has no good answer, such as NaN, empty ranges,
 * vectors without a direction or rotations of the wrong length, for which a fixed harmless result
 * is expected. Rotations made with fixed seeds cover what single examples would miss.
 */
#include "engine/maths/Maths.h"

#include "engine/maths/Random.h"

using namespace Engine;

namespace {

Rotation AnyRotation(RandomSource& random) {
    return FromEuler(random.Range(-90.0f, 90.0f), random.Range(0.0f, 360.0f), random.Range(0.0f, 360.0f));
}

#define EXPECT_SAME(a, b) EXPECT_LT(Distance(a, b), 1e-5f)

TEST(Maths, Numbers) {
    EXPECT_EQ(Clamp01(NAN), 0);
    // Equal ends would divide by zero, so the result is fixed at 0.
    EXPECT_EQ(InverseLerp(2, 2, 5), 0);
    EXPECT_EQ(InverseLerp(10, 20, 25), 1);
    EXPECT_EQ(Repeat(-1, 3), 2);
    EXPECT_EQ(Repeat(1, 0), 0);
    // A full trip there and back is 4 long: 5 is 1 into the second trip, and 7 is 3 into it, on
    // the way back at 1.
    EXPECT_EQ(PingPong(5, 2), 1);
    EXPECT_EQ(PingPong(7, 2), 1);
    EXPECT_EQ(PingPong(1, 0), 0);
    EXPECT_EQ(DeltaAngle(350, 10), 20);
    EXPECT_EQ(DeltaAngle(10, 350), -20);
    EXPECT_EQ(MoveTowards(5, 1, 1.5f), 3.5f);
    EXPECT_EQ(MoveTowards(5, 1, 9), 1);

    // Halves go to the even neighbour, so 2.5 and 3.5 round to 2 and 4.
    EXPECT_EQ(RoundToInt(2.5f), 2);
    EXPECT_EQ(RoundToInt(3.5f), 4);
    EXPECT_EQ(RoundToInt(-2.5), -2);
    EXPECT_EQ(FloorToInt(-0.5f), -1);
    EXPECT_EQ(ToInt(-2.7), -2);
    EXPECT_EQ(ToInt(1e10), INT32_MAX);
    EXPECT_EQ(ToInt(-INFINITY), INT32_MIN);
    EXPECT_EQ(ToInt(NAN), 0);
    EXPECT_EQ(ToInt64(1e30), INT64_MAX);
    EXPECT_EQ(ToInt64(-1e30), INT64_MIN);
    // The fraction is cut and the rest taken modulo 2^32: 4294967297 leaves 1, and 2^31 wraps to
    // INT32_MIN. A double as large as 1e300 is a multiple of 2^32 and leaves 0.
    EXPECT_EQ(WrapToInt(4294967297.5), 1);
    EXPECT_EQ(WrapToInt(2147483648.0), INT32_MIN);
    EXPECT_EQ(WrapToInt(-1e300), 0);
}

TEST(Maths, Vectors) {
    EXPECT_EQ(Normalised(Vector3(0.00001f, 0, 0)), Zero);
    EXPECT_EQ(Normalised(Vector3(0, 3, 4)), Vector3(0, 0.6f, 0.8f));
    EXPECT_TRUE(Same(Vector3(1, 0, 0), Vector3(1, 0.000009f, 0)));
    EXPECT_FALSE(Same(Vector3(1, 0, 0), Vector3(1, 0.000011f, 0)));
    EXPECT_SAME(Turn(Vector2(1, 0), 90), Vector2(0, 1));
    EXPECT_FLOAT_EQ(Angle(Vector3(1, 0, 0), Vector3(-2, 0, 0)), 180);

    // The speed is carried from call to call, so it must live outside the loop. At most 5 units a
    // second allow about 0.083 a frame, and 200 frames are enough for the 10 units without ever
    // stepping back.
    Vector3 place(0), speed(0);
    for (int i = 0; i < 200; ++i) {
        Vector3 before = place;
        place = SmoothDamp(place, Vector3(10, 0, 0), speed, 0.1f, 5, 1 / 60.0f);
        EXPECT_LE(place.x - before.x, 5 / 60.0f + 1e-5f);
        EXPECT_GE(place.x, before.x);
    }
    EXPECT_SAME(place, Vector3(10, 0, 0));
    EXPECT_EQ(SmoothDamp(place, Zero, speed, 0.1f, 5, 0), place);
}

TEST(Maths, EulerAnglesTurnLeftHandedInTheOrderYXZ) {
    EXPECT_SAME(Rotate(FromEuler(0, 90, 0), Forward), Right);
    EXPECT_SAME(Rotate(FromEuler(90, 0, 0), Forward), -Up);
    EXPECT_SAME(Rotate(FromEuler(0, 0, 90), Right), Up);
    // The rightmost rotation acts first, so a vector is turned about z, then x, then y.
    Rotation all = AngleAxis(20, Up) * AngleAxis(30, Right) * AngleAxis(40, Forward);
    EXPECT_LT(Angle(all, FromEuler(30, 20, 40)), 1e-4f);

    // The angles must come back as they were written, 350 and not -10. At x of 90 or 270 the y and
    // z turns share one axis, and the whole turn is given to y.
    const Vector3 angles[] = {{0, 0, 0},   {30, 0, 0},    {350, 0, 0},   {0, 359.99f, 0}, {12.34f, 200, 300.5f},
                              {90, 30, 0}, {270, 123, 0}, {0, 0.01f, 0}, {89, 10, 20}};
    for (Vector3 set : angles) EXPECT_EQ(ToEuler(FromEuler(set)), set) << set.x << ' ' << set.y << ' ' << set.z;
}

TEST(Maths, EulerAnglesWrittenBackChangeNothing) {
    RandomSource random(3);
    for (int i = 0; i < 5000; ++i) {
        Rotation start = AnyRotation(random) * AnyRotation(random), now = start;
        // Reading and writing the angles each frame must not let small errors add up to a drift.
        for (int frame = 0; frame < 20; ++frame) now = FromEuler(ToEuler(now));
        EXPECT_LT(Angle(start, now), 1e-4f);
    }
}

TEST(Maths, BrokenRotationsMakeNoNaN) {
    // The scalar part comes first, so doubled is a half turn about z at twice the proper length.
    // It must flip Right below without stretching it.
    const Rotation none(0, 0, 0, 0), doubled(0, 0, 0, 2), thirdTurn = FromEuler(0, 120, 0);
    for (const Rotation& broken : {none, doubled, Rotation(NAN, 0, 0, 0)}) {
        for (const Rotation& result :
             {Slerp(broken, thirdTurn, 0.5f), Slerp(thirdTurn, broken, 0.5f), Lerp(broken, broken, 0.5f),
              Inverse(broken), RotateTowards(broken, thirdTurn, 5), FromEuler(ToEuler(broken))})
            EXPECT_NEAR(glm::length(result), 1, 1e-5f);
        EXPECT_FALSE(std::isnan(Angle(broken, thirdTurn)));
        EXPECT_FALSE(std::isnan(Place(Zero, broken, One)[0][0]));
    }
    EXPECT_EQ(Rotate(none, Right), Right);
    EXPECT_SAME(Rotate(doubled, Right), -Right);
    EXPECT_EQ(LookRotation(Zero), NoRotation);
    EXPECT_EQ(AngleAxis(90, Zero), NoRotation);
    EXPECT_EQ(FromTo(Zero, Up), NoRotation);
}

TEST(Maths, RotationsBetweenOthers) {
    Rotation start = FromEuler(0, 10, 0), end = FromEuler(0, 100, 0);
    // The way from 10 to 100 is 90, so 1.5 of it ends at 145; Slerp stops at 100.
    EXPECT_NEAR(ToEuler(SlerpUnclamped(start, end, 1.5f)).y, 145, 1e-3f);
    EXPECT_NEAR(ToEuler(Slerp(start, end, 1.5f)).y, 100, 1e-3f);
    EXPECT_NEAR(ToEuler(Slerp(FromEuler(0, 350, 0), -start, 0.5f)).y, 0, 1e-3f); // the short way
    EXPECT_NEAR(ToEuler(RotateTowards(start, end, 30)).y, 40, 1e-3f);
    EXPECT_NEAR(ToEuler(RotateTowards(start, end, 300)).y, 100, 1e-3f);
    EXPECT_NEAR(Angle(start, end), 90, 1e-4f);

    RandomSource random(5);
    for (int i = 0; i < 500; ++i) {
        // Every fifth pair is exactly opposite, where no single axis of turning follows from the
        // two directions.
        Vector3 from = Rotate(AnyRotation(random), Forward), to = i % 5 ? Rotate(AnyRotation(random), Forward) : -from;
        EXPECT_LT(Distance(Rotate(FromTo(from, to), from), to), 2e-3f);
        EXPECT_SAME(Rotate(LookRotation(to), Forward), to);
        EXPECT_GE(Rotate(LookRotation(to), Up).y, -1e-5f);
    }
    EXPECT_SAME(Rotate(LookRotation(Up), Forward), Up);
}

TEST(Maths, MatricesAndBoxes) {
    Matrix place = Place({1, 2, 3}, FromEuler(0, 90, 0), {2, 2, 2});
    // Forward is scaled to length 2, turned to point right and moved by (1, 2, 3). TransformVector
    // leaves out the move.
    EXPECT_SAME(TransformPoint(place, Forward), Vector3(3, 2, 3));
    EXPECT_SAME(TransformVector(place, Forward), Vector3(2, 0, 0));
    EXPECT_SAME(TransformPoint(Inverse(place), Vector3(3, 2, 3)), Forward);
    // A scale of 0 cannot be undone, and the result is a matrix of zeros.
    EXPECT_EQ(Inverse(Place(Zero, NoRotation, {1, 0, 1})), Matrix(0.0f));
    Matrix lens = Perspective(90, 1, 1, 100);
    EXPECT_SAME(TransformPoint(lens, {0, 10, 10}), Vector3(0, 1, TransformPoint(lens, {0, 0, 10}).z));
    EXPECT_NEAR(TransformPoint(lens, {0, 0, 1}).z, -1, 1e-5f);
    // A half height of 5 at aspect 2 gives a half width of 10, so x of 10 lies on the edge.
    EXPECT_NEAR(TransformPoint(Orthographic(5, 2, 1, 11), {10, -5, 11}).x, 1, 1e-5f);

    Bounds box{{1, 1, 1}, {1, 1, 1}};
    box.Include({4, 1, 1});
    EXPECT_EQ(box.Size(), Vector3(4, 2, 2));
    EXPECT_TRUE(box.Contains({4, 2, 2}));
    // The extents (2, 1, 1) double to (4, 2, 2), and the quarter turn about y swaps x and z.
    EXPECT_SAME(box.Transformed(place).extents, Vector3(2, 2, 4));
}

TEST(Maths, ColourTexts) {
    const std::pair<const char*, const char*> cases[] = {
        {"#fff", "FFFFFFFF"}, {"#1234", "11223344"}, {"#0a0B0c", "0A0B0CFF"}, {"#01020304", "01020304"}};
    for (auto& [text, expected] : cases) EXPECT_EQ(ColourToText(ColourFromText(text).value()), expected);
    for (const char* text : {"", "#", "fff", "#ff", "#fffff", "#fffffff", "#fffffffff", "#ggg", "#ff ff ff"})
        EXPECT_FALSE(ColourFromText(text)) << text;
    // Parts are clamped, NaN counts as 0, and 127.5 rounds up to 80 in hex. Mixing Colour32 values
    // below cuts 127.5 to 127 instead.
    EXPECT_EQ(ColourToText({2, -1, NAN, 0.5f}), "FF000080");
    EXPECT_EQ(Lerp(Colour32{0, 255, 10, 0}, Colour32{255, 0, 20, 0}, 0.5f), (Colour32{127, 127, 15, 0}));
}

TEST(Random, RowsRepeatAndReachTheirEnds) {
    RandomSource a(42), b(42), c(43);
    uint32_t first = a.Next();
    EXPECT_EQ(first, b.Next());
    EXPECT_NE(first, c.Next());
    std::set<int> seen;
    for (int i = 0; i < 200; ++i) seen.insert(a.Range(-2, 2));
    EXPECT_EQ(seen, (std::set{-2, -1, 0, 1}));
    EXPECT_EQ(a.Range(5, 5), 5);
    // The width of this range does not fit an int.
    int wide = a.Range(INT32_MIN, INT32_MAX);
    EXPECT_LT(wide, INT32_MAX);

    auto rowOfJob = [](uint64_t job) {
        Random::OwnStream stream(job);
        return std::pair(Random::Range(0, 1 << 30), Random::Range(0, 1 << 30));
    };
    Random::Seed(9);
    // The jobs run before the shared number is drawn here and after it below, so equal results
    // show that neither row disturbs the other.
    auto first9 = rowOfJob(1), second9 = rowOfJob(2);
    int shared = Random::Range(0, 1 << 30);
    Random::Seed(9);
    EXPECT_EQ(Random::Range(0, 1 << 30), shared); // jobs took nothing from it
    EXPECT_EQ(rowOfJob(2), second9);
    EXPECT_NE(first9, second9);
}

}
