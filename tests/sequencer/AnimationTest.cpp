#include "engine/drawing/Camera.h"
#include "engine/objects/SceneObject.h"
#include "engine/particles/Particles.h"
#include "sequencer/OrrinSequence.h"
#include "sequencer/animation/OrrinAnimationDataCurves.h"
#include "sequencer/animation/OrrinAnimationDataTweenVector3TransformPosition.h"
#include "sequencer/animation/OrrinInterpolation.h"
#include "sequencer/animation/OrrinInterpolatorOverseer.h"
#include "sequencer/properties/OrrinAnimationDataProperties.h"

using namespace Engine;
using namespace Pentaro::Orrin;

namespace {

TEST(Eases, AtTimesOfTheirWay) {
    using Ease = EOrrinEaseType;
    struct {
        Ease ease;
        double quarter, half, threeQuarters;
    } cases[] = {
        {Ease::Linear, 0.25, 0.5, 0.75},
        {Ease::InSine, 0.0761204674887133, 0.2928932188134524, 0.6173165676349102},
        {Ease::OutSine, 0.3826834323650898, 0.7071067811865475, 0.9238795325112867},
        {Ease::InOutSine, 0.1464466248674, 0.500000021855695, 0.8535534214},
        {Ease::InQuad, 0.0625, 0.25, 0.5625},
        {Ease::OutQuad, 0.4375, 0.75, 0.9375},
        {Ease::InOutQuad, 0.125, 0.5, 0.875},
        {Ease::InCubic, 0.015625, 0.125, 0.421875},
        {Ease::OutCubic, 0.578125, 0.875, 0.984375},
        {Ease::InOutCubic, 0.0625, 0.5, 0.9375},
        {Ease::InQuart, 0.00390625, 0.0625, 0.31640625},
        {Ease::OutQuart, 0.68359375, 0.9375, 0.99609375},
        {Ease::InOutQuart, 0.03125, 0.5, 0.96875},
        {Ease::InQuint, 0.0009765625, 0.03125, 0.2373046875},
        {Ease::OutQuint, 0.7626953125, 0.96875, 0.9990234375},
        {Ease::InOutQuint, 0.015625, 0.5, 0.984375},
        {Ease::InExpo, 0.005524271728019903, 0.03125, 0.1767766952966369},
        {Ease::OutExpo, 0.8232233047033631, 0.96875, 0.9944757282719801},
        {Ease::InOutExpo, 0.015625, 0.5, 0.984375},
        {Ease::InCirc, 0.031754163448145745, 0.1339745962155614, 0.3385621722338523},
        {Ease::OutCirc, 0.6614378277661477, 0.8660254037844386, 0.9682458365518543},
        {Ease::InOutCirc, 0.0669872981077807, 0.5, 0.9330127018922193},
        {Ease::InBack, -0.03125, 0, 0.28125},
        {Ease::OutBack, 0.71875, 1, 1.03125},
        {Ease::InOutBack, -0.0328125, 0.5, 1.0328125},
        {Ease::InBounce, 0.02734375, 0.234375, 0.52734375},
        {Ease::OutBounce, 0.47265625, 0.765625, 0.97265625},
        {Ease::InOutBounce, 0.1171875, 0.5, 0.8828125},
        {Ease::Hard, 0, 0, 0},
        {Ease(40), 0.4375, 0.75, 0.9375}, // without a name
    };
    for (auto& [ease, quarter, half, threeQuarters] : cases) {
        SCOPED_TRACE(static_cast<int>(ease));
        EXPECT_NEAR(OrrinEaseUtility::Evaluate(ease, 0, 2), 0, 1e-12);
        EXPECT_NEAR(OrrinEaseUtility::Evaluate(ease, 0.5, 2), quarter, 1e-7);
        EXPECT_NEAR(OrrinEaseUtility::Evaluate(ease, 1, 2), half, 1e-7);
        EXPECT_NEAR(OrrinEaseUtility::Evaluate(ease, 1.5, 2), threeQuarters, 1e-7);
        EXPECT_NEAR(OrrinEaseUtility::Evaluate(ease, 2, 2), 1, 1e-12);
    }
}

TEST(Eases, ElasticWavesLastSeconds) {
    using Ease = EOrrinEaseType;
    EXPECT_DOUBLE_EQ(OrrinEaseUtility::Evaluate(Ease::OutElastic, 0.1, 1), 0.5954915028125263);
    EXPECT_DOUBLE_EQ(OrrinEaseUtility::Evaluate(Ease::OutElastic, 0.2, 2), 0.8454915028125263);
    EXPECT_DOUBLE_EQ(OrrinEaseUtility::Evaluate(Ease::OutElastic, 0.2, 2, 1, 0), 1.25); // a period of its own
    // Backwards it is the same wave.
    EXPECT_NEAR(OrrinEaseUtility::Evaluate(Ease::InElastic, 1.8, 2), 1 - 0.8454915028125263, 1e-12);
    for (Ease ease : {Ease::InElastic, Ease::OutElastic, Ease::InOutElastic}) {
        EXPECT_EQ(OrrinEaseUtility::Evaluate(ease, 0, 3), 0);
        EXPECT_EQ(OrrinEaseUtility::Evaluate(ease, 3, 3), 1);
    }
}

TEST(Repeats, MapTimeOntoTheWholeWay) {
    struct {
        int count;
        bool mirror;
        double duration;
        std::vector<std::pair<double, double>> times;
    } cases[] = {
        {2, true, 2, {{0, 0}, {0.5, 1}, {1, 2}, {1.5, 1}, {2, 0}}},
        {3, false, 3, {{0, 0}, {1, 3}, {1.5, 1.5}, {3, 3}}},
        {1, true, 2, {{0, 2}, {0.5, 1.5}, {2, 2}}},
        {1, true, 1, {{0.25, 0.75}, {1, 0}}},
        {0, true, 2, {{0, 0}, {1, 0}, {2, 0}}},
        {1, false, 2, {{0.5, 0.5}, {3, 3}}},
    };
    for (auto& [count, mirror, duration, times] : cases)
        for (auto [time, expected] : times)
            EXPECT_DOUBLE_EQ(GetCurrentTime(time, duration, count, mirror), expected)
                << count << mirror << " at " << time;
}

template <class T> OrrinValueInterpolatorBase<T>& Rules() { return *OrrinInterpolatorOverseer::GetInterpolator<T>(); }

TEST(Interpolators, PlainValues) {
    EXPECT_FALSE(Rules<bool>().Interpolate(false, true, 0.4999));
    EXPECT_TRUE(Rules<bool>().Interpolate(false, true, 0.5));
    EXPECT_TRUE(Rules<bool>().Add(false, true));
    EXPECT_FALSE(Rules<bool>().Multiply(false, true));

    constexpr int most = std::numeric_limits<int>::max(), least = std::numeric_limits<int>::min();
    EXPECT_EQ(Rules<int>().Interpolate(0, 3, 0.5), 1);
    EXPECT_EQ(Rules<int>().Interpolate(0, -3, 0.5), -1);
    EXPECT_EQ(Rules<int>().MultiplyScalar(5, 0.5), 2);
    EXPECT_EQ(Rules<int>().Add(most, 1), least);
    EXPECT_EQ(Rules<int>().Multiply(most, 2), -2);
    EXPECT_EQ(Rules<int>().Random(5, 5), 5);
    EXPECT_THROW(Rules<int>().Random(6, 5), ArgumentOutOfRangeError);

    EXPECT_EQ(Rules<float>().Interpolate(2, 4, 1.5), 5);
    EXPECT_EQ(Rules<double>().MultiplyScalar(3, 0.5), 1.5);
    EXPECT_EQ(Rules<Vector3>().Interpolate({0, 2, 4}, {2, 2, 0}, 0.5), Vector3(1, 2, 2));
    EXPECT_EQ(Rules<Rect>().Multiply({1, 2, 3, 4}, {2, 2, 2, 2}), (Rect{2, 4, 6, 8}));
    EXPECT_EQ(Rules<Colour>().Add({0.5f, 1, 0, 1}, {1, 1, 1, 1}), (Colour{1.5f, 2, 1, 2})); // nothing clamps
    for (int i = 0; i < 20; ++i) {
        Vector2 drawn = Rules<Vector2>().Random({1, 5}, {2, 5});
        EXPECT_TRUE(drawn.x >= 1 && drawn.x <= 2 && drawn.y == 5);
    }
    EXPECT_THROW(OrrinInterpolatorOverseer::GetInterpolator<std::string>(), KeyNotFoundError);
}

TEST(Interpolators, Rotations) {
    auto& rules = Rules<Rotation>();
    EXPECT_NEAR(ToEuler(rules.Interpolate(NoRotation, FromEuler(0, 60, 0), 1.5)).y, 90, 0.001); // on beyond the end
    EXPECT_NEAR(ToEuler(rules.Add(FromEuler(0, 30, 0), FromEuler(0, 40, 0))).y, 70, 0.001);
    EXPECT_NEAR(ToEuler(rules.Multiply(FromEuler(0, 30, 0), FromEuler(0, 2, 0))).y, 60, 0.001);
    EXPECT_NEAR(ToEuler(rules.MultiplyScalar(FromEuler(0, 30, 0), 0.5)).y, 15, 0.001);
    for (int i = 0; i < 20; ++i) { // not across 0
        float drawn = ToEuler(rules.Random(FromEuler(0, 350, 0), FromEuler(0, 10, 0))).y;
        EXPECT_TRUE(drawn > 9.99f && drawn < 350.01f) << drawn;
    }
}

TEST(Interpolators, GradientsMeetKeyByKey) {
    auto make = [](float red, float time, size_t alphas = 2) {
        std::vector<Gradient::AlphaKey> keys(alphas, {1, 1});
        return std::make_shared<Gradient>(std::vector<Gradient::ColourKey>{{{red, 0, 0, 1}, time}}, keys);
    };
    auto& rules = Rules<GradientValue>();
    auto between = rules.Interpolate(make(0, 0.25f), make(1, 0.75f), 0.5);
    EXPECT_EQ(between->ColourKeys()[0], (Gradient::ColourKey{{0.5f, 0, 0, 1}, 0.25f}));
    EXPECT_THROW(rules.Add(make(0, 0), make(0, 0, 3)), ArgumentError);
    EXPECT_THROW(rules.Add(make(0, 0), nullptr), NullReferenceError);

    using Mode = ParticleColour::Mode;
    auto& ranges = Rules<ParticleColour>();
    ParticleColour two, random;
    two.mode = Mode::TwoColours;
    random.mode = Mode::RandomColour;
    EXPECT_EQ(ranges.MultiplyScalar(two, 0.5).colourTo, (Colour{0.5f, 0.5f, 0.5f, 0.5f}));
    EXPECT_THROW(ranges.Add(two, random), ArgumentError);
    EXPECT_THROW(ranges.MultiplyScalar(random, 1), ArgumentError);
}

TEST(Interpolators, PicturesStay) {
    Sprite a, b;
    EXPECT_EQ(Rules<SpriteValue>().Interpolate(&a, &b, 1).Get(), &a);
    Sprite* drawn = Rules<SpriteValue>().Random(&a, &b);
    EXPECT_TRUE(drawn == &a || drawn == &b);
}

TEST(Curves, SampleOneCurveForEachNumber) {
    auto line = [](float from, float to) { return Curve::Line(0, from, 1, to); };
    OrrinAnimationDataCurveBool flag;
    flag.curves = {line(0, 2)};
    EXPECT_FALSE(flag.EvaluateAtTime(0.49, 1));
    EXPECT_TRUE(flag.EvaluateAtTime(0.5, 1));
    OrrinAnimationDataCurveInt whole;
    whole.curves = {line(0, -5.4f)};
    EXPECT_EQ(whole.EvaluateAtTime(1, 2), -2); // towards zero

    OrrinAnimationDataCurveVector2 pair;
    pair.curves = {line(0, 10), line(0, 20)};
    EXPECT_EQ(pair.EvaluateAtTime(1, 2), Vector2(5, 10));
    pair.TrySyncStartingValues({4, 4}); // only when it starts from the target's value
    EXPECT_EQ(pair.EvaluateAtTime(0, 2), Vector2(0, 0));
    pair.valueType = EOrrinValueType::Current;
    pair.TrySyncStartingValues({4, 6});
    EXPECT_EQ(pair.EvaluateAtTime(0, 2), Vector2(4, 6));
    EXPECT_EQ(pair.EvaluateAtTime(2, 2), Vector2(10, 20));
    pair.uniformCurves = true;
    EXPECT_EQ(pair.EvaluateAtTime(2, 2), Vector2(10, 10));
    pair.curves.clear();
    EXPECT_THROW(pair.EvaluateAtTime(0, 2), IndexError);
}

/// Data as its event uses it: the target has this value on entry.
template <class T, class D, class P> void Enter(D& data, P&& property, OrrinSequence& sequence, T current) {
    data.Initialize(sequence, property);
    data.TrySyncStartingValues(current);
    data.OnEnter();
}

TEST(Tweens, ChooseTheirEnds) {
    OrrinSequence sequence;
    OrrinAnimationDataPropertyFloat property;
    OrrinAnimationDataTweenFloat tween;
    tween.startValueType = EOrrinValueType::Current;
    tween.endValueStart = 10;
    Enter(tween, property, sequence, 4.0f);
    EXPECT_EQ(tween.EvaluateAtTime(1, 2), 7);
    tween.repeatCount = 2;
    tween.mirror = true;
    EXPECT_EQ(tween.EvaluateAtTime(1, 2), 10);
    EXPECT_EQ(tween.EvaluateAtTime(2, 2), 4);
    tween.mirror = false;
    tween.repeatCount = 7; // a seventh of it goes into it a little more than seven times
    EXPECT_EQ(tween.EvaluateAtTime(1.0 / 30, 1.0 / 30), 10);
    tween.repeatCount = 1;

    sequence.parameters.resize(1);
    tween.endParameterIndex = 0;
    Enter(tween, property, sequence, 0.0f);
    sequence.SetFloatParameter(0, 20);
    EXPECT_EQ(tween.EvaluateAtTime(1, 2), 10);
    sequence.SetFloatParameter(0, 40); // steers it on its way
    EXPECT_EQ(tween.EvaluateAtTime(1, 2), 20);

    OrrinAnimationDataTweenFloat remapped;
    remapped.endValueStart = 1;
    remapped.remap = true;
    remapped.remapStart = 10;
    remapped.remapEnd = 20;
    Enter(remapped, property, sequence, 0.0f);
    EXPECT_EQ(remapped.EvaluateAtTime(1, 2), 15);

    OrrinAnimationDataTweenFloat drawn;
    drawn.startValueStart = 1;
    drawn.startValueEnd = 2;
    drawn.startValueType = EOrrinValueType::Range;
    Enter(drawn, property, sequence, 0.0f);
    const float start = drawn.EvaluateAtTime(0, 2);
    EXPECT_TRUE(start >= 1 && start <= 2);
    EXPECT_EQ(drawn.EvaluateAtTime(0, 2), start); // until the next entry
}

TEST(Tweens, PositionsFollowACurveAndLookAlongIt) {
    OrrinSequence sequence;
    OrrinAnimationDataTweenVector3TransformPosition tween;
    tween.endValueStart = {2, 0, 0};
    tween.startTangentStart = tween.endTangentStart = {0, 1, 0};
    tween.useBezierCurve = tween.rotateWithTangent = true;
    Enter(tween, OrrinAnimationDataPropertyVector3(), sequence, Vector3(0));
    EXPECT_EQ(tween.EvaluateAtTime(1, 2), Vector3(1, 0.75f, 0));
    Transform& target = SceneObject::Create("coin").GetTransform();
    tween.PostprocessFinalValue({0, 0, 0}, &target);
    EXPECT_NEAR(Distance(target.GetForward(), Right), 0, 1e-5);
    DestroyNow(&target.GetObject());
}

TEST(Tweens, PositionsGoFromOneCameraToAnother) {
    OrrinSequence sequence;
    SceneObject &here = SceneObject::Create("world"), &there = SceneObject::Create("interface");
    there.GetTransform().SetPosition({100, 0, 0});
    OrrinAnimationDataTweenVector3TransformPosition tween;
    tween.startCamera = &here.AddComponent<Camera>();
    tween.endCamera = &there.AddComponent<Camera>();
    tween.startValueStart = {1, 0, 5};
    tween.endValueStart = {101, 0, 5};
    Enter(tween, OrrinAnimationDataPropertyVector3(), sequence, Vector3(0));
    // Ten in front of the camera that takes the point over, where the other one shows it.
    EXPECT_NEAR(Distance(tween.EvaluateAtTime(1, 1), {2, 0, 10}), 0, 1e-3);
    tween.fromPointCasting = true;
    EXPECT_NEAR(Distance(tween.EvaluateAtTime(0, 1), {102, 0, 10}), 0, 1e-3);
    DestroyNow(&there);
    EXPECT_EQ(tween.EvaluateAtTime(0, 1), Vector3(1, 0, 5));
    DestroyNow(&here);
}

TEST(Bezier, PointIsClampedAndTangentIsNot) {
    const Vector3 p0(0), p1(0, 1, 0), p2(2, 1, 0), p3(2, 0, 0);
    EXPECT_EQ(OrrinInterpolation::BezierCubicCurve(p0, p1, p2, p3, 0.5f), Vector3(1, 0.75f, 0));
    EXPECT_EQ(OrrinInterpolation::BezierCubicCurve(p0, p1, p2, p3, 1.5f), p3);
    EXPECT_EQ(OrrinInterpolation::BezierCubicTangent(p0, p1, p2, p3, 0), 3.0f * (p1 - p0));
    EXPECT_EQ(OrrinInterpolation::BezierCubicTangent(p0, p1, p2, p3, 1), 3.0f * (p3 - p2));
    EXPECT_NE(OrrinInterpolation::BezierCubicTangent(p0, p1, p2, p3, 1.5f), 3.0f * (p3 - p2));
}

}
