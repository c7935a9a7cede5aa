#include "clips/HeroPoses.h"

namespace Models::HeroPoses {

/// At ease, arms a little away from the body.
Pose Standing() {
    Pose pose;
    pose.leftHand = {{0.455f, 0.475f, 0.03f}, {1, 0, -0.3f}, {0, 0, 0}};
    pose.rightHand = {{-0.455f, 0.475f, 0.03f}, {-1, 0, -0.3f}, {0, 0, 0}};
    pose.leftFoot = {{0.135f, 0.1f, -0.01f}, {0.2f, 0, 1}, {0, 9, 0}};
    pose.rightFoot = {{-0.135f, 0.1f, -0.01f}, {-0.2f, 0, 1}, {0, -9, 0}};
    return pose;
}

/// One foot's way through a run: `phase` 0 is the moment it touches the ground in front.
static Pose::Limb RunningFoot(float phase, float side) {
    constexpr float reach = 0.25f, ground = 2 * reach / (RunSpeed * RunLength); // the ground's share of the time
    struct Step {
        float phase, y, z, pitch;
    };
    constexpr Step steps[]{{0, 0.127f, reach, -14},   {ground * 0.5f, 0.1f, 0, 0}, {ground, 0.205f, -reach, 38},
                           {0.24f, 0.3f, -0.42f, 82}, {0.40f, 0.42f, -0.3f, 78},   {0.56f, 0.36f, 0.02f, 40},
                           {0.72f, 0.32f, 0.26f, 0},  {0.88f, 0.23f, 0.36f, -22}};
    Keys keys(1);
    for (const Step& step : steps) {
        Pose pose;
        pose.leftFoot = {{side * 0.1f, step.y, step.z}, {side * 0.12f, 0.1f, 1}, {step.pitch, side * 4, 0}};
        keys.At(step.phase, pose);
    }
    return keys(Repeat(phase, 1)).leftFoot;
}

Pose Running(float phase) {
    const float turn = 2 * Pi * phase;
    Pose pose = Standing();
    pose.rightFoot = RunningFoot(phase, -1);
    pose.leftFoot = RunningFoot(phase + 0.5f, 1);
    const float bounce = std::cos(2 * turn - 0.9f); // lowest just after a foot has landed
    pose.hips = {0, 0.02f - 0.045f * bounce, 0.02f};
    pose.hipsTurn = {12, 14 * std::cos(turn), 4 * std::sin(turn)};
    pose.spineTurn = {6 + 3 * bounce, -26 * std::cos(turn - 0.2f), -4 * std::sin(turn)};
    pose.headTurn = {4 - 3 * std::cos(2 * turn - 1.8f), -5 * std::cos(turn - 0.5f), 3 * std::sin(turn - 0.4f)};
    const auto hand = [&](float side, float swing) { // 1: in front of the chest, -1: behind the hip
        return Pose::Limb{
            {side * (0.40f - 0.09f * swing), 0.6f + 0.13f * swing + 0.05f * swing * swing, 0.03f + 0.27f * swing},
            {side * 0.9f, -0.25f, -1},
            {0, 0, 0}};
    };
    pose.leftHand = hand(1, std::cos(turn - 0.15f)); // with the right foot
    pose.rightHand = hand(-1, -std::cos(turn - 0.15f));
    return pose;
}

Pose Sailing() {
    Pose pose = Standing();
    pose.hips = {0, 0.02f, 0};
    pose.hipsTurn = {14, -6, 7};
    pose.spineTurn = {-6, 4, -3};
    pose.headTurn = {2, 14, 4};
    pose.leftHand = {{0.665f, 0.93f, -0.03f}, {0.2f, -1, -0.4f}, {0, 0, 0}};
    pose.rightHand = {{-0.655f, 0.99f, -0.03f}, {-0.2f, -1, -0.4f}, {0, 0, 0}};
    pose.leftFoot = {{0.15f, 0.36f, -0.3f}, {0.2f, -0.3f, 1}, {62, 4, 0}};
    pose.rightFoot = {{-0.15f, 0.13f, 0.12f}, {-0.15f, 0.2f, 1}, {8, -5, 0}};
    pose.spread = 1;
    pose.shout = 1;
    return pose;
}

Pose GlidingIn(float time) {
    const float left = 1 - time / 0.9f, sway = std::sin(9 * time) * left;
    Pose pose = Sailing();
    pose.lift = 5.5f * left * (0.45f + 0.55f * left);
    pose.fling.x = 0.35f * sway;
    pose.tumble.z = -18 * sway;
    pose.leftFoot.end = LerpUnclamped(Vector3(0.14f, 0.13f, -0.08f), pose.leftFoot.end, left);
    pose.leftFoot.turn.x = 24 + 38 * left;
    pose.shot.aim += 1.2f * left * left;
    return pose;
}

Pose Sitting(float time) {
    const float turn = 2 * Pi * time / SitLength;
    Pose pose = Standing();
    pose.hips = {0, -0.345f, -0.02f};
    pose.hipsTurn = {-4, 0, 1.5f * std::sin(turn)};
    pose.spineTurn = {3 + 1.5f * std::sin(2 * turn), 3 * std::sin(turn), -3 * std::sin(turn - 0.2f)};
    pose.headTurn = {-3 + 3 * std::sin(2 * turn - 0.6f), 5 - 6 * std::sin(turn - 0.4f), -5 + 4 * std::sin(turn - 0.8f)};
    const auto foot = [&](float side, float swing) {
        return Pose::Limb{{side * 0.155f, -0.15f + 0.03f * swing * swing, 0.25f + 0.07f * swing},
                          {side * 0.15f, 0.6f, 1},
                          {6 - 24 * swing, side * 8, 0}};
    };
    pose.leftFoot = foot(1, std::sin(2 * turn));
    pose.rightFoot = foot(-1, -std::sin(2 * turn - 0.5f));
    pose.leftHand = {{0.43f, 0.085f, 0.04f}, {1, 0, -0.5f}, {0, 0, 0}};
    pose.rightHand = {{-0.43f, 0.085f, 0.04f}, {-1, 0, -0.5f}, {0, 0, 0}};
    pose.handsPlanted = 1;
    pose.shout = 1;
    for (float blinkAt : {0.6f, 2.2f}) pose.blink = std::max(pose.blink, 1 - std::abs(time - blinkAt) / 0.07f);
    return pose;
}

Pose Crouching() {
    Pose pose = Standing();
    pose.hips = {0, -0.13f, -0.06f};
    pose.hipsTurn.x = 24;
    pose.headTurn.x = 8;
    pose.squash = 0.12f;
    SetHands(pose, {0.48f, 0.56f, -0.24f}, {1, 0, 0});
    return pose;
}

Pose Tucked() {
    Pose pose = Standing();
    pose.hipsTurn.x = 16;
    pose.spineTurn.x = 22;
    pose.headTurn.x = 42;
    pose.blink = 1;
    SetHands(pose, {0.3f, 0.55f, 0.24f}, {1, 0, -0.3f});
    SetFeet(pose, {0.13f, 0.33f, 0.04f}, 50, {0.2f, 0.6f, 1});
    return pose;
}

Pose Star() {
    Pose pose = Standing();
    pose.headTurn.x = -8;
    pose.spread = pose.shout = 1;
    SetHands(pose, {0.62f, 1.1f, 0});
    SetFeet(pose, {0.36f, 0.14f, 0}, 20, {0.6f, 0, 1});
    return pose;
}

Pose FacingBack(Pose pose) {
    pose.tumble.y += 180;
    pose.shot = {.distance = 7, .height = 2.3f, .aim = 1.7f};
    return pose;
}

void SetHands(Pose& pose, Vector3 left, Vector3 bend) {
    const Vector3 other(-1, 1, 1);
    pose.leftHand = {left, bend};
    pose.rightHand = {left * other, bend * other};
}

void SetFeet(Pose& pose, Vector3 left, float pitch, Vector3 bend) {
    const Vector3 other(-1, 1, 1);
    pose.leftFoot = {left, bend, {pitch, 8, 0}};
    pose.rightFoot = {left * other, bend * other, {pitch, -8, 0}};
}

Travel Rushing(float length) {
    return {.wind = [length](float time) {
        const float turn = 2 * Pi * time / length;
        return Vector3(9 * std::sin(turn), 6 * std::cos(2 * turn), -RunSpeed * 3 - 4 * std::sin(2 * turn));
    }};
}

}
