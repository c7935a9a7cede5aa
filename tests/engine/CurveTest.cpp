/*
 * Checks curves and gradients at their edges as well as between their keys. Curves are built from
 * keys or ready-made shapes, evaluated, and in one test changed in place; weighted pieces are
 * compared with a Bezier curve worked out separately. Gradients get the same treatment for colour
 * and alpha.
 */
#include "engine/maths/Curve.h"

#include "engine/base/Error.h"
#include "engine/maths/Gradient.h"

using namespace Engine;

namespace {

TEST(Curve, Shapes) {
    auto ease = Curve::EaseInOut(0, 0, 1, 1), line = Curve::Line(2, 10, 4, 0);
    for (float t : {0.0f, 0.1f, 0.25f, 0.5f, 0.9f, 1.0f}) EXPECT_FLOAT_EQ(ease->Evaluate(t), 3 * t * t - 2 * t * t * t);
    EXPECT_FLOAT_EQ(line->Evaluate(2.5f), 7.5f);
    EXPECT_EQ(line->Evaluate(-1), 10);
    EXPECT_EQ(line->Evaluate(4), 0);
    EXPECT_EQ(line->Evaluate(INFINITY), 0);
    // Time outside the keys takes the nearest end's value, and NaN counts as before the first key.
    EXPECT_EQ(line->Evaluate(NAN), 10);
    EXPECT_EQ(Curve().Evaluate(1), 0);
    EXPECT_EQ(Curve::Constant(3)->Evaluate(-5), 3);

    // An infinite tangent makes a step: the first value holds until the next key's time, where the
    // new one starts.
    Curve step({{.time = 0, .value = 1, .outTangent = INFINITY}, {.time = 1, .value = 2}});
    EXPECT_EQ(step.Evaluate(0.999f), 1);
    EXPECT_EQ(step.Evaluate(1), 2);
}

TEST(Curve, WeightsBendOnlyTheSidesTheyName) {
    using W = Curve::Weighting;
    auto at = [](Curve::Key from, Curve::Key to, float time) { return Curve({from, to}).Evaluate(time); };
    Curve::Key from{.time = 0, .value = 0, .outTangent = 2, .outWeight = 0.9f},
        to{.time = 2, .value = 1, .inTangent = 0, .inWeight = 0.9f};
    float plain = at(from, to, 0.5f);
    from.weighting = W::In;
    to.weighting = W::Out; // the sides that look away from the piece
    EXPECT_EQ(at(from, to, 0.5f), plain);
    from.weighting = to.weighting = W::Both;
    float weighted = at(from, to, 0.5f);
    EXPECT_GT(weighted, plain);
    // The point is on the Bezier curve with these four control points.
    double low = 0, high = 1;
    // Halves the range until it finds the s whose time is 0.5. The inner control times are 0.9 * 2
    // = 1.8 and 2 - 1.8 = 0.2, and time still rises with s. The values below are 2 * 1.8 = 3.6 and
    // 1.
    for (int i = 0; i < 60; ++i) {
        double s = (low + high) / 2, r = 1 - s;
        (3 * r * r * s * 1.8 + 3 * r * s * s * 0.2 + s * s * s * 2 > 0.5 ? high : low) = s;
    }
    double s = low, r = 1 - s;
    EXPECT_NEAR(weighted, 3 * r * r * s * 3.6 + 3 * r * s * s * 1 + s * s * s, 1e-5);
    from.outWeight = to.inWeight = 1.0f / 3; // the weight that all others count as
    EXPECT_NEAR(at(from, to, 0.5f), plain, 1e-6f);
    // At full weight, time stands still for a moment in the middle of the piece, where solving by
    // dividing by its slope would fail.
    from.outWeight = to.inWeight = 1;
    for (float t = 0; t < 2; t += 0.01f) EXPECT_TRUE(std::isfinite(at(from, to, t)));
}

TEST(Curve, FindsItsPieceWhateverWasAskedBefore) {
    std::vector<Curve::Key> keys;
    // Goes in backwards, so the curve has to sort its keys. The lookups then jump about: 0, 17,
    // 44, 81.
    for (int i = 99; i >= 0; --i) keys.push_back({.time = float(i), .value = float(i % 7)});
    Curve curve(keys);
    for (int i = 0, at = 0; i < 1000; ++i, at = (at * 31 + 17) % 100)
        EXPECT_EQ(curve.Evaluate(float(at)), float(at % 7));
}

TEST(Curve, KeysChangeInPlace) {
    auto shared = Curve::Line(0, 0, 1, 10);
    // This is a copy; changes reach the curve through MoveKey, which returns the key's new
    // position. Moved to time 2, it passes the key at 1 and becomes number 1.
    Curve::Key key = (*shared)[0];
    key.value = 3;
    EXPECT_EQ(shared->MoveKey(0, key), 0);
    EXPECT_EQ(shared->Evaluate(0), 3);
    key.time = 2;
    EXPECT_EQ(shared->MoveKey(0, key), 1);
    EXPECT_EQ(shared->Evaluate(5), 3);
    EXPECT_EQ(shared->AddKey({.time = 1.5f}), 1);
    shared->RemoveKey(1);
    EXPECT_EQ(shared->Length(), 2);
    EXPECT_THROW(shared->RemoveKey(2), IndexError);
}

TEST(Gradient, ColoursAndAlphasHaveKeysOfTheirOwn) {
    Colour red{1, 0, 0, 1}, blue{0, 0, 1, 1};
    Gradient gradient({{blue, 1}, {red, 0.5f}}, {{0, 0}, {1, 1}});
    // Before the first colour key the colour is plain red, while alpha is already a quarter of the
    // way.
    EXPECT_EQ(gradient.Evaluate(0.25f), (Colour{1, 0, 0, 0.25f}));
    EXPECT_EQ(gradient.Evaluate(0.75f), (Colour{0.5f, 0, 0.5f, 0.75f}));
    EXPECT_EQ(gradient.Evaluate(7), blue);
    gradient.mode = Gradient::Mode::Fixed;
    // In fixed mode a key's colour fills the stretch up to and including its own time.
    EXPECT_EQ(gradient.Evaluate(0.5f), red);
    EXPECT_EQ(gradient.Evaluate(0.51f), blue);
    EXPECT_EQ(Gradient().Evaluate(0.5f), White);
}

}
