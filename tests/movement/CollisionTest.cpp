#include "TrackTest.h"
#include "run/movement/collision/KvBoxcast.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

/// Writes down what the collision controller tells it.
struct Sensor : CollidableObject {
    std::string heard;
    std::function<void()> onEnter;

    ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::Trigger; }
    void OnCustomTriggerEnter(CollidableObject*) override {
        heard += "enter ";
        if (auto action = onEnter) action();
    }
    void OnCustomTriggerStay(CollidableObject*) override { heard += "stay "; }
    void OnCustomTriggerExit(CollidableObject*) override { heard += "exit "; }
    void OnCustomColliderEnter(KvBoxCollider*) override { heard += "box-in "; }
    void OnCustomColliderExit(KvBoxCollider*) override { heard += "box-out "; }
};

class CollisionTest : public TrackTest {
protected:
    struct Outcome {
        CollideType type;
        Vector3 position;
        Vector3 offset{0};
        bool onGround = false;
        bool onRamp = false;
    };
    Outcome Move(Vector3 from, Vector3 to, const OnCollideDelegate& onCollide = {}) {
        Outcome outcome{CollideType::None, to};
        Vector3 lastSafe;
        outcome.type = collision->Collide(near, Zero, outcome.position, lastSafe, from, from, outcome.onGround,
                                          outcome.offset, onCollide, outcome.onRamp);
        return outcome;
    }
    void Touch(Vector3 position) { collision->CollideTriggers(&near, position, position); }

    PlaceableList near{100};
};

TEST_F(CollisionTest, AQuestionAboutOtherThingsLeavesTheStepItsOwn) {
    Place(near, {{-1, 0, -1}, {1, 1, 1}});
    Move({0, 2, 0}, {0, 1.5f, 0});
    const PlaceableList others{10};
    CollidableObject* found = nullptr;
    EXPECT_FALSE(collision->FindCollidable(&others, {0, 5, 0}, -Up, found));
    Vector3 ground{0, 3, 0};
    EXPECT_TRUE(collision->FindGroundPosition(ground));
}

TEST_F(CollisionTest, WhatHasMovedOrTurnedSinceIsFoundWhereItIs) {
    Transform& plank = Place(near, {{-3, 0, 20}, {3, 1, 21}}).GetTransform();
    EXPECT_EQ(Move(Zero, Forward).type, CollideType::None);
    plank.SetPosition({0, 0.5f, 1});
    Vector3 ground{2, 3, 1};
    EXPECT_TRUE(collision->FindGroundPosition(ground));

    plank.SetPosition({0, 0.5f, 3.5f});
    plank.SetLocalEuler({0, 90, 0});
    EXPECT_EQ(Move(Zero, Forward).type, CollideType::Front);
}

TEST_F(CollisionTest, TellsWhatStoppedTheBoxAndWhere) {
    using enum CollideType;
    const Box farAway{{-1, 0, 9}, {1, 2, 10}};
    const Box wall{{-2, 0, 0.5f}, {2, 2, 1}};
    const Box rightWall{{0.6f, 0, -5}, {2, 2, 5}};
    const Box wallInRightLane{{0.65f, 0, 0.5f}, {1.85f, 2, 1}};
    const struct {
        const char* name;
        Box box;
        Vector3 from;
        Vector3 to;
        CollideType type;
        Vector3 reached;
        bool onGround;
    } cases[] = {
        {"free", farAway, Zero, {0.1f, 0, 0.5f}, None, {0.1f, 0, 0.5f}, true},
        {"into the street", farAway, {0, 0.1f, 0}, {0, -0.2f, 0.5f}, None, {0, 0, 0.5f}, true},
        {"rising", farAway, Zero, {0, 0.1f, 0.5f}, None, {0, 0.1f, 0.5f}, false},
        {"onto a crate", {{-1, 0, -1}, {1, 1, 2}}, {0, 1.1f, 0}, {0, 0.9f, 0.5f}, None, {0, 1.02f, 0.5f}, true},
        {"low step", {{-1, 0, 0.5f}, {1, 0.37f, 3}}, Zero, {0, 0, 0.5f}, ClipFront, {0, 0.39f, 0.5f}, true},
        {"high step", {{-1, 0, 0.5f}, {1, 0.41f, 3}}, Zero, {0, 0, 0.5f}, Front, {0, 0, 0.18f}, true},
        {"wall", wall, Zero, {0, 0, 0.5f}, Front, {0, 0, 0.18f}, true},
        {"wall in one long step", wall, Zero, {0, 0, 5}, Front, {0, 0, 0.18f}, true},
        {"side", rightWall, Zero, {0.5f, 0, 0.2f}, Side, {0.28f, 0.4f, 0.2f}, false},
        {"kerb", {{0.6f, 0, -5}, {2, 0.3f, 5}}, Zero, {0.5f, 0, 0.2f}, ClipSideStep, {0.5f, 0.32f, 0.2f}, true},
        {"corner", wallInRightLane, {0.5f, 0, 0}, {0.3f, 0, 0.5f}, ClipSideLeft, {0, 0, 0.5f}, true},
        {"ceiling", {{-1, 1.6f, -1}, {1, 2, 1}}, Zero, {0, 0.5f, 0.2f}, ClipUp, {0, 0.18f, 0.2f}, false},
        {"overlap at the start", {{-1, 0, -1}, {1, 2, 1}}, Zero, {0, 0, 0.5f}, Front, Zero, true},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.name);
        near.Clear();
        CollidableObject& obstacle = Place(near, expected.box);
        const Outcome outcome = Move(expected.from, expected.to);
        EXPECT_EQ(outcome.type, expected.type);
        for (int axis = 0; axis < 3; ++axis) EXPECT_NEAR(outcome.position[axis], expected.reached[axis], 0.005f);
        EXPECT_EQ(outcome.onGround, expected.onGround);
        if (expected.type != None) EXPECT_EQ(collision->lastCollidableObjectHit.Get(), &obstacle);
    }
}

TEST_F(CollisionTest, ARampIsClimbedWithoutAHit) {
    Place(near, {{-1, -0.05f, 0}, {1, 0.05f, 8}, CollidableTypes::Ramp, -20});
    Outcome outcome{CollideType::None, {0, 0, 3}};
    for (int step = 0; step < 15; ++step) {
        outcome = Move(outcome.position, outcome.position + Vector3(0, -0.003f, 0.2f));
        ASSERT_EQ(outcome.type, CollideType::None);
        ASSERT_TRUE(outcome.onGround);
    }
    EXPECT_TRUE(outcome.onRamp);
    EXPECT_NEAR(outcome.position.z, 6, 0.01f);
    EXPECT_NEAR(outcome.position.y, 2.3f * std::tan(20 * ToRadians) + 0.07f, 0.02f);
}

TEST_F(CollisionTest, TheCallerMayLetTheBoxThrough) {
    Place(near, {{-2, 0, 0.5f}, {2, 2, 1}});
    const Outcome outcome = Move(Zero, {0, 0, 2}, [](auto&&...) { return false; });
    EXPECT_EQ(outcome.type, CollideType::None);
    EXPECT_FLOAT_EQ(outcome.position.z, 2);
}

TEST_F(CollisionTest, ABoxTurnedByHalfATurnStillCarries) {
    const Rotation turn = FromEuler(0, 180, 0) * Rotation(1, 0, 4e-8f, 0);
    const OrientedBox floor{Zero, {Rotate(turn, Right), Up, Rotate(turn, Forward)}, One};
    const OrientedBox falling{.position = {0, 2.01f, 0}, .extents = One};
    EXPECT_TRUE(KvBoxcast::OBBOBBCollide(floor, falling, {0, -0.02f, 0}));
}

TEST_F(CollisionTest, TriggersHearOfEachTouchOnce) {
    auto& sensor = Place<Sensor>(near, {{-1, 0, 1}, {1, 1, 2}});
    for (float z : {0.0f, 1.0f, 1.5f, 3.0f, 4.0f}) Touch({0, 0, z});
    EXPECT_EQ(sensor.heard, "enter box-in stay exit box-out ");

    sensor.heard.clear();
    EXPECT_EQ(Move({0, 0, 1}, {0, 0, 1.2f}).type, CollideType::None);
    collision->ClearTriggers();
    collision->ClearTriggers();
    EXPECT_EQ(sensor.heard, "enter box-in exit box-out ");
}

TEST_F(CollisionTest, ATriggerMayDestroyItselfAndOthersAndAskQuestions) {
    const Box here{{-1, 0, -1}, {1, 1, 1}};
    auto& first = Place<Sensor>(near, here);
    auto& second = Place<Sensor>(near, here);
    auto& third = Place<Sensor>(near, here);
    first.onEnter = [&] {
        DestroyNow(&second.GetObject());
        DestroyNow(&first.GetObject());
    };
    third.onEnter = [&] {
        Vector3 ground = Up;
        collision->FindGroundPosition(ground, PlaceableList(1));
    };
    Touch(Zero);
    Touch({0, 0, 5});
    EXPECT_EQ(third.heard, "enter box-in exit box-out ");
}

TEST_F(CollisionTest, TheFieldGrowsAndForgetsWhatIsNoLongerPooled) {
    PlaceableList all{600};
    for (int i = 0; i < CollisionController::ColiderCapacity; ++i) Place(all, {Zero, One});
    Place(near, {{-2, 0, 0.5f}, {2, 2, 1}});
    EXPECT_EQ(Move(Zero, Forward).type, CollideType::Front);

    collision->poolManager->Clear();
    collision->RefreshStaticColliderField();
    EXPECT_EQ(Move(Zero, Forward).type, CollideType::None);
}

TEST_F(CollisionTest, FindsGroundAndFreeLanes) {
    PlaceableList far{10};
    CollidableObject& crate = Place(near, {{-0.5f, 0, -1}, {0.5f, 1, 1}});
    Vector3 position{0, 5, 0};
    EXPECT_FALSE(collision->FindSafePositionOnRoofTop(position, near));
    EXPECT_TRUE(collision->FindGroundPosition(position, near));
    EXPECT_NEAR(position.y, 1, 0.001f);

    Touch(Zero);
    CollidableObject* found = nullptr;
    Vector3 normal;
    EXPECT_TRUE(collision->RaycastCollidableObjects({0.2f, 3, 0.5f}, -Up, 100, position, found));
    EXPECT_EQ(found, &crate);
    EXPECT_LT(Distance(position, {0.2f, 1, 0.5f}), 0.005f);
    EXPECT_TRUE(collision->RaycastAllObstacles(near, {0, 0.5f, -4}, Forward, 10, position, normal));
    EXPECT_LT(Distance(normal, -Forward), 0.001f);
    EXPECT_FALSE(collision->RaycastAllObstacles(near, {0, 0.5f, 0}, Forward, 10, position, normal)) << "from inside";

    auto roof = [](float x) { return Box{{x - 0.5f, 0, 5}, {x + 0.5f, 8, 9}, CollidableTypes::Rooftop}; };
    Place(near, roof(0));
    Place(far, roof(1.25f));
    position = Zero;
    EXPECT_EQ(collision->FindLaneWithoutRooftop(position, 1, near, far), nullptr);
    EXPECT_EQ(position, Vector3(-1.25f, 0, 0));
    CollidableObject& last = Place(far, roof(-1.25f));
    EXPECT_EQ(collision->FindLaneWithoutRooftop(position, 1, near, far), &last);
}

}
}
