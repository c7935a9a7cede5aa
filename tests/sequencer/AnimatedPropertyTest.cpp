#include "sequencer/SequencerTest.h"
#include "sequencer/animation/OrrinAnimationDataTweens.h"
#include "sequencer/properties/OrrinParticleSystemProperties.h"

namespace Pentaro::Orrin {
namespace {

using namespace Engine;

/// A lamp with brightness 5 gets a value in each of three updates.
struct ModeCase {
    const char* name;
    const char* entry;
    std::array<float, 3> expected;
};
class AnimationModes : public SequencerTest, public testing::WithParamInterface<ModeCase> {};

TEST_P(AnimationModes, CombineWithTheTargetsValue) {
    Lamp& lamp = MakeLamp(std::string(R"({"tracks": [{"entries": [{"from": 0, "to": 1, "set": "brightness", )") +
                          GetParam().entry + "}]}]}");
    SequenceOf(lamp).Play(true, false);
    for (float expected : GetParam().expected) {
        SequenceOf(lamp).CustomUpdate(0);
        EXPECT_FLOAT_EQ(lamp.brightness, expected);
    }
}

INSTANTIATE_TEST_SUITE_P(
    , AnimationModes,
    testing::Values(ModeCase{"Set", R"("value": 2)", {2, 2, 2}},
                    ModeCase{"Add", R"("value": 2, "propertyType": "Add")", {7, 7, 7}},
                    ModeCase{"RelativeAdd", R"("value": 2, "propertyType": "RelativeAdd")", {7, 9, 11}},
                    ModeCase{"Multiply", R"("value": 2, "propertyType": "Multiply")", {10, 10, 10}},
                    ModeCase{"RelativeMultiply", R"("value": 2, "propertyType": "RelativeMultiply")", {10, 20, 40}},
                    ModeCase{"MultiplierBeforeOffset", R"("value": 3, "multiplier": 2, "offset": 1)", {7, 7, 7}}),
    [](auto& info) { return info.param.name; });

TEST_F(SequencerTest, ComponentsThatAreNotAnimatedStayTheTargets) {
    Lamp& lamp = MakeLamp(R"({"tracks": [{"entries": [
        {"at": 0, "set": "colour", "value": [1, 1, 1, 1], "only": "rgb"},
        {"at": 0, "set": "frame", "value": [10, 0, 20, 5], "only": "ywh"},
        {"at": 0, "set": "turn", "value": [0, 0, 0, 1], "only": "xyz"},
        {"at": 0, "set": "size", "value": [7, 8, 9], "only": "z"}]}]})");
    SequenceOf(lamp).Play(true, false);
    SequenceOf(lamp).CustomUpdate(0);
    EXPECT_EQ(lamp.colour, (Colour{1, 1, 1, 0.4f}));
    EXPECT_EQ(lamp.frame, (Rect{4, 0, 26, 5})); // the near edge is the target's, the far one the animation's
    EXPECT_EQ(lamp.turn, Rotation(0.5f, 0, 0, 0));
    EXPECT_EQ(lamp.size, Vector3(1, 2, 9));
}

TEST_F(SequencerTest, ActorsAreAnimatedFromTheirOwnValues) {
    Lamp& lamp = MakeLamp(R"({"parameters": {"Lamps": "ActorList"}, "tracks": [{"actors": "Lamps", "entries": [
        {"from": 0, "to": 1, "tween": "brightness", "end": 0}, {"at": 0.5, "call": "Reset"}]}]})");
    OrrinSequence& sequence = SequenceOf(lamp);
    ActorList actors;
    for (float brightness : {10.0f, 20.0f, 30.0f}) {
        actors.push_back(&SceneObject::Create("actor"));
        actors.back()->AddComponent<Lamp>().brightness = brightness;
    }
    auto brightness = [&](size_t i) { return actors[i]->GetComponent<Lamp>()->brightness; };
    sequence.SetActorListParameter("Lamps", actors);
    sequence.Play(true, false);
    GoTo(sequence, 0.5);
    EXPECT_FLOAT_EQ(brightness(0), 5);
    EXPECT_FLOAT_EQ(brightness(1), 10);
    EXPECT_EQ(actors[2]->GetComponent<Lamp>()->told, "Reset");
    EXPECT_EQ(lamp.told, "");

    DestroyNow(actors[1]);
    GoTo(sequence, 0.9);
    EXPECT_NEAR(brightness(2), 3, 1e-4);
    sequence.ClearActorListParameter("Lamps");
    sequence.Play(true, false);
    GoTo(sequence, 0.5);
    EXPECT_FLOAT_EQ(lamp.brightness, 5); // there is no way back to the authored target
}

TEST_F(SequencerTest, WhatLooksAlongItsWayLooksThereToTheEnd) {
    SceneObject& train = SceneObject::Create("train");
    train.GetTransform().SetPosition({100, 0, 0});
    train.GetTransform().SetWorldRotation(FromEuler(0, 90, 0));
    Lamp& lamp = MakeLamp(R"({"tracks": [{"entries": [{"from": 0, "to": 1, "tween": "position", "end": [7, 0, 0],
        "ease": "OutQuint", "rotateWithTangent": true}]}]})");
    lamp.GetTransform().SetParent(&train.GetTransform(), false);
    SequenceOf(lamp).Play(true, false);
    for (double time : {0.1, 0.5, 0.98, 0.99, 1.0, 1.1}) {
        GoTo(SequenceOf(lamp), time);
        EXPECT_NEAR(Distance(lamp.GetTransform().GetForward(), -Forward), 0, 1e-3) << time;
    }
}

TEST_F(SequencerTest, AnObjectLendsItsOwnValue) {
    Lamp& lamp = MakeLamp(R"({"parameters": {"Other": "Object"}, "tracks": [{"entries": [
        {"from": 0, "to": 1, "set": "brightness", "value": {"parameter": "Other"}}]}]})");
    Lamp& other = SceneObject::Create("other").AddComponent<Lamp>();
    SequenceOf(lamp).SetObjectParameter("Other", &other);
    SequenceOf(lamp).Play(true, false);
    for (float brightness : {8.0f, 9.0f}) { // as it is now
        other.brightness = brightness;
        SequenceOf(lamp).CustomUpdate(0.1);
        EXPECT_EQ(lamp.brightness, brightness);
    }
}

TEST_F(SequencerTest, EachValueCanBeToldToACall) {
    Lamp& lamp = MakeLamp(R"({"tracks": [{"entries": [
        {"at": 0, "set": "brightness", "value": 1, "tell": "Dim"},
        {"at": 0.5, "set": "brightness", "value": 2, "tell": "Dim", "executeFunctionOnly": true}]}]})");
    SequenceOf(lamp).Play(true, false);
    GoTo(SequenceOf(lamp), 1);
    EXPECT_EQ(lamp.told, "Dim 1 Dim 2");
    EXPECT_EQ(lamp.brightness, 1);
}

TEST_F(SequencerTest, ParticleSystemsAreAnimated) {
    Particles& dust = SceneObject::Create("dust").AddComponent<Particles>();
    OrrinSequence sequence;
    OrrinAnimationDataTweenFloat tween;
    tween.startValueType = EOrrinValueType::Current;
    tween.endValueStart = 3;
    OrrinParticleSystemMainPropertySimulationSpeed speed;
    speed.animationData = &tween;
    speed.targetComponent = &dust;
    ASSERT_TRUE(speed.IsValid());
    speed.Initialize(sequence);
    speed.OnEnter();
    speed.EvaluateAtTime(1, 2);
    EXPECT_EQ(dust.simulationSpeed, 2);

    DestroyNow(&dust.GetObject()); // which is no reason to stop
    speed.EvaluateAtTime(2, 2);
    EXPECT_EQ(speed.GetValue(nullptr), 0);
}

}
}
