/*
 * Checks the modifiers that move a chain of transforms after a clip has posed it. Each test hangs
 * components on the inactive body, sets their fields and calls Run, which switches the body on and
 * steps through frames of a fixed 0.1 s. Some expected values follow from that step, so the clock
 * is part of the sums.
 */
#include "animation/modifiers/IK3Point.h"
#include "animation/modifiers/IKChain.h"
#include "app/Register.h"
#include "engine/frame/Frame.h"
#include "engine/time/Clock.h"

using namespace Engine;
using namespace Brenvik::Velmora;

namespace {

/// An arm along x: a shoulder at the origin, an elbow at 1 and a hand at 2.
class ModifiersTest : public testing::Test {
protected:
    ModifiersTest() {
        RegisterGame();
        Clock::UseFixedSteps(0.1, DateTime(2026, 1, 1));
        body = &SceneObject::Create("body");
        body->SetActive(false);
        shoulder = &SceneObject::Create("shoulder", &body->GetTransform()).GetTransform();
        elbow = &SceneObject::Create("elbow", shoulder).GetTransform();
        hand = &SceneObject::Create("hand", elbow).GetTransform();
        target = &SceneObject::Create("target").GetTransform();
        elbow->SetLocalPosition({1, 0, 0});
        hand->SetLocalPosition({1, 0, 0});
    }
    // The clock is shared by the whole program, so later tests get real time back.
    ~ModifiersTest() override {
        Scene::Clear();
        Clock::UseRealTime();
    }

    /// Frames in which a clip holds the arm straight.
    void Run(int frames) {
        body->SetActive(true);
        for (int i = 0; i < frames; ++i) {
            shoulder->SetLocalRotation(NoRotation);
            elbow->SetLocalRotation(NoRotation);
            Frame::Run();
        }
    }
    // Degrees between the x axis and the direction from the shoulder, at the origin, to the hand.
    float Raised() const { return Angle(hand->Position(), Vector3(1, 0, 0)); }
    IKChain& Chain(float swingLimit) {
        auto& chain = body->AddComponent<IKChain>();
        for (Transform* joint : {shoulder, elbow}) {
            chain.joints.emplace_back().transform = joint;
            chain.joints.back().swingLimit = swingLimit;
        }
        chain.transformEffector = hand;
        chain.transformTarget = target;
        return chain;
    }

    SceneObject* body;
    Transform *shoulder, *elbow, *hand, *target;
};

TEST_F(ModifiersTest, AnOrderRunsItsModifiersOnceEvenWhenTheyAreDisabled) {
    auto& offset = hand->GetObject().AddComponent<TransformOffset>();
    offset.offsetPosition = {0, 1, 0};
    auto& order = body->AddComponent<AnimationModifierOrder>();
    order.animationModifiers = {&offset};
    Run(1);
    offset.SetEnabled(false);
    Run(1);
    order.RemoveAnimationModifier(offset);
    Run(1);
    // One from the first frame, one from the second although disabled, none once removed; running
    // twice in the first frame would give 3.
    EXPECT_EQ(hand->LocalPosition().y, 2);
}

TEST_F(ModifiersTest, AJointFollowsWithinItsLimitsAndReturnsWithoutATarget) {
    auto& ik = body->AddComponent<IK3Point>();
    ik.transformA.transform = ik.transformB.transform = shoulder;
    ik.transformEffector.transform = hand;
    ik.transformTarget = target;
    ik.blendInSpeed = ik.blendOutSpeed = 100;
    target->SetPosition({9, 9, 0});
    Run(30);
    EXPECT_NEAR(Raised(), 45, 0.3f);
    // The angle alone doesn't tell up from down.
    EXPECT_GT(hand->Position().y, 0);
    for (const Vector2 limit : {Vector2(-30, 30), Vector2(20, 20)}) {
        ik.transformA.limit = limit;
        Run(30);
        EXPECT_NEAR(Raised(), limit.y, 0.3f);
        EXPECT_TRUE(ik.limitReachedA);
    }
    ik.transformTarget = nullptr;
    Run(1);
    // One step of 0.1 s at a speed of 100 takes back 10 of the 20 degrees.
    EXPECT_NEAR(Raised(), 10, 0.3f);
}

TEST_F(ModifiersTest, AChainReachesItsTargetAtItsSpeed) {
    Chain(170);
    target->SetPosition({0.2f, 1.2f, 0.5f});
    Run(1);
    // A tenth of a second at 360 degrees a second is 36 degrees.
    EXPECT_LE(Angle(shoulder->LocalRotation(), NoRotation), 36.1f);
    Run(6);
    EXPECT_LT(Distance(hand->Position(), target->Position()), 0.02f);
}

TEST_F(ModifiersTest, AChainKeepsToItsLimitsAndLocks) {
    IKChain& chain = Chain(20);
    // With an elbow that can't swing the arm stays straight, and with x and y locked the shoulder
    // turns about z alone. So the hand stops at 20 degrees in the xy plane, though the target lies
    // off it.
    chain.joints[1].swingLimit = 0;
    chain.joints[0].lockX = chain.joints[0].lockY = true;
    target->SetPosition({0, 3, 3});
    Run(5);
    EXPECT_NEAR(Raised(), 20, 0.1f);
    EXPECT_NEAR(hand->Position().z, 0, 1e-3f);
}

}
