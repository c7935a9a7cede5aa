#include "Hero.h"

namespace Models {
namespace {

/// At ease, arms a little away from the body.
Pose Standing() {
    Pose pose;
    pose.leftHand = {{0.41f, 0.5f, 0.03f}, {1, 0, -0.3f}, {0, 0, 0}};
    pose.rightHand = {{-0.41f, 0.5f, 0.03f}, {-1, 0, -0.3f}, {0, 0, 0}};
    pose.leftFoot = {{0.135f, 0.1f, -0.01f}, {0.2f, 0, 1}, {0, 9, 0}};
    pose.rightFoot = {{-0.135f, 0.1f, -0.01f}, {-0.2f, 0, 1}, {0, -9, 0}};
    return pose;
}

// The run goes over the ground at this speed; the game plays it faster or slower as it needs.
constexpr float RunSpeed = 12, RunLength = 26 / Clip::Rate;

Clip Idle(const Figure& figure) {
    constexpr float length = 4;
    const auto poses = [](float time) {
        const float turn = 2 * Pi * time / length, breath = std::sin(2 * turn);
        Pose pose = Standing();
        pose.hips = {0.022f * std::sin(turn), -0.012f + 0.008f * breath, 0};
        pose.hipsTurn = {0, 0, 2.5f * std::sin(turn)};
        pose.spineTurn = {1.5f * breath, 2 * std::sin(turn + 0.6f), -4 * std::sin(turn - 0.3f)};
        pose.headTurn = {-2 + 1.6f * std::sin(2 * turn - 0.7f), 9 * std::sin(turn - 0.5f), 3 * std::sin(turn - 0.9f)};
        for (Pose::Limb* hand : {&pose.leftHand, &pose.rightHand}) {
            hand->end.y += 0.012f * std::sin(2 * turn - 0.8f);
            hand->end.x *= 1 + 0.02f * std::sin(2 * turn - 0.5f);
        }
        for (float blinkAt : {0.9f, 2.7f, 2.95f}) pose.blink = std::max(pose.blink, 1 - std::abs(time - blinkAt) / 0.07f);
        return pose;
    };
    return figure.Play("idle", length, true, poses, {.wind = [](float time) { return Vector3(0.6f * std::sin(2 * Pi * time / length), 0, -0.5f); }});
}

/// One foot's way through a run: `phase` 0 is the moment it touches the ground in front.
Pose::Limb RunningFoot(float phase, float side) {
    constexpr float reach = 0.25f, ground = 2 * reach / (RunSpeed * RunLength); // the ground's share of the time
    struct Step { float phase, y, z, pitch; };
    constexpr Step steps[]{{0, 0.1f, reach, -14},           {ground * 0.5f, 0.1f, 0, 0}, {ground, 0.13f, -reach, 38},
                           {0.24f, 0.3f, -0.42f, 82},       {0.40f, 0.42f, -0.3f, 78},   {0.56f, 0.36f, 0.02f, 40},
                           {0.72f, 0.32f, 0.26f, 0},        {0.88f, 0.23f, 0.36f, -22}};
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
        return Pose::Limb{{side * (0.40f - 0.09f * swing), 0.6f + 0.13f * swing + 0.05f * swing * swing, 0.03f + 0.27f * swing},
                          {side * 0.9f, -0.25f, -1}, {0, 0, 0}};
    };
    pose.leftHand = hand(1, std::cos(turn - 0.15f));   // with the right foot
    pose.rightHand = hand(-1, -std::cos(turn - 0.15f));
    return pose;
}

Clip Run(const Figure& figure) {
    return figure.Play("run", RunLength, true, [](float time) { return Running(time / RunLength); },
                       {.wind = [](float time) {
                           const float turn = 2 * Pi * time / RunLength;
                           return Vector3(1.5f * std::sin(turn), 6 * std::cos(2 * turn), -RunSpeed * 3 - 4 * std::sin(2 * turn));
                       }});
}

}

std::vector<Clip> HeroClips(const Figure& figure) {
    return {Idle(figure), Run(figure)};
}

}
