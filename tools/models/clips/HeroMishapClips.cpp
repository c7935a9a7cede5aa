// How a hero stumbles, crashes and gets up again. The plain crash is in HeroClips.cpp.

#include "clips/HeroPoses.h"

namespace Models::HeroPoses {
namespace {

/// Knocked back from something on the left, and into the run again.
Pose Stumbling(float time) {
    Pose hit = Running(0.1f);
    hit.fling = {0.1f, 0.08f, 0};
    hit.hipsTurn = {4, 22, 10};
    hit.headTurn = {0, -10, -24};
    hit.leftHand = {{0.42f, 1.08f, 0.1f}, {1, -0.4f, 0}};
    hit.rightHand = {{-0.62f, 0.7f, 0}, {-0.4f, -1, -0.4f}};
    hit.squash = -0.12f;
    hit.blink = hit.shout = 1;
    Pose reel = Star();
    reel.fling = {-0.14f, 0.06f, 0};
    reel.tumble = {6, -16, 26};
    reel.headTurn = {0, 0, 14};
    reel.rightFoot = {{-0.04f, 0.08f, 0.05f}, {-0.2f, 0, 1}};
    reel.leftFoot.end = {0.42f, 0.34f, -0.1f};
    Pose caught = Running(0.6f);
    caught.tumble = {8, 6, -10};
    caught.squash = 0.1f;
    SetHands(caught, {0.6f, 0.74f, 0});
    return Keys().At(0, hit).At(0.14f, reel).At(0.32f, caught).At(0.5f, Running(1))(time);
}

/// The run of someone who sees stars: it weaves, the head rolls and the arms row.
Pose RunningDizzy(float time) {
    const float turn = Pi * time / RunLength;
    Pose pose = Running(time / RunLength);
    pose.fling.x = 0.09f * std::sin(turn);
    pose.tumble.z = -11 * std::cos(turn);
    pose.headTurn = {6 + 12 * std::sin(turn), 0, 18 * std::cos(turn - 0.6f)};
    pose.leftHand = {{0.58f, 0.78f + 0.16f * std::sin(2 * turn), 0.16f * std::cos(2 * turn)}, {0.4f, -1, -0.5f}};
    pose.rightHand = {{-0.58f, 0.78f - 0.16f * std::sin(2 * turn), -0.16f * std::cos(2 * turn)}, {-0.4f, -1, -0.5f}};
    pose.blink = 0.5f;
    return pose;
}

/// On the back, and across the road: lengthwise, the camera would see nothing but hair.
Pose Flat(float pitch, float across) {
    Pose pose = Star();
    pose.fling.y = -0.2f;
    pose.tumble = {pitch, across, 0};
    pose.headTurn = {8, std::copysign(35.0f, across), 0};
    pose.spread = 0;
    pose.blink = 1;
    return pose;
}

/// Caught by the feet: once over, and down on the back before what tripped them. The head comes down to the right, but
/// stays in the picture from the rightmost lane too.
Pose Tripping(float time) {
    Pose caught = Running(0.3f);
    caught.tumble.x = 40;
    caught.shout = 1;
    SetHands(caught, {0.46f, 1.05f, 0.25f});
    Pose over = Tucked();
    over.fling = {0, 0.85f, -0.15f};
    over.tumble = {170, 0, 8};
    Pose down = Flat(270, 50);
    down.fling.x = 0.35f;
    down.fling.z = -0.6f;
    down.squash = 0.1f;
    Pose bounce = down;
    bounce.fling.y = 0;
    bounce.squash = 0;
    SetFeet(bounce, {0.24f, 0.2f, 0.3f}, -30);
    Pose rest = down;
    rest.squash = rest.shout = 0;
    return Keys().At(0, caught).At(0.24f, over).At(0.48f, down).At(0.62f, bounce).At(0.8f, rest)(time);
}

/// Flat against a wall, a moment of nothing, and over backwards like a plank.
Pose Splatting(float time) {
    Pose stuck = Star();
    stuck.fling = {0, 0.35f, 0.05f};
    stuck.headTurn = {-8, 50, 0};
    stuck.squash = 0.14f;
    stuck.blink = 1;
    Pose slid = stuck;
    slid.fling.y = slid.squash = 0;
    SetHands(slid, {0.46f, 1.22f, 0.05f});
    Pose tilting = slid;
    tilting.tumble.x = -22;
    tilting.fling.z = -0.16f;
    tilting.spread = 0.4f;
    Pose down = Flat(-90, -58);
    down.fling.z = -0.55f;
    Pose bounce = down;
    bounce.fling.y = -0.08f;
    SetFeet(bounce, {0.26f, 0.2f, 0.3f}, -30);
    Pose rest = down;
    rest.shout = 0;
    Keys keys;
    keys.At(0, stuck).At(0.16f, stuck).At(0.42f, slid).At(0.6f, tilting);
    return keys.At(0.76f, down).At(0.86f, bounce).At(1, rest)(time);
}

/// Hit on the left: spun round, and down on the other side.
Pose SpinningOut(float time) {
    Pose hit = Stumbling(0);
    Pose spun = Star();
    spun.fling = {-0.25f, 0.45f, -0.15f};
    spun.tumble = {-20, -220, 16};
    spun.blink = 1;
    Pose down = Flat(-90, -62);
    down.fling = {-0.4f, -0.2f, -0.4f};
    down.tumble.y = -405;
    Pose bounce = down;
    bounce.fling.y = -0.05f;
    bounce.tumble.y = -418;
    Pose rest = down;
    rest.tumble.y = -422;
    rest.shout = 0;
    return Keys().At(0, hit).At(0.25f, spun).At(0.52f, down).At(0.66f, bounce).At(0.85f, rest)(time);
}

/// No ground: the legs run on for a moment, then down it goes.
Pose Plunging(float time) {
    const float falling = std::max(0.0f, time - 0.15f), flail = 26 * time;
    Pose pose = Running(time * 4);
    pose.lift = -11 * falling * falling;
    pose.tumble = {-50 * falling, 0, 30 * falling};
    pose.headTurn.x = 30 - 70 * falling;
    pose.leftHand = {{0.52f, 1.1f + 0.1f * std::sin(flail), 0.14f * std::cos(flail)}, {1, -0.5f, 0}};
    pose.rightHand = {{-0.52f, 1.1f - 0.1f * std::sin(flail), -0.14f * std::cos(flail)}, {-1, -0.5f, 0}};
    pose.shout = 1;
    return pose;
}

/// Gathers strength, bursts out of it in a star, and runs.
Pose Reviving(float time) {
    Pose gathered = Tucked();
    gathered.fling.y = 0.35f;
    gathered.squash = 0.12f;
    Pose burst = Star();
    burst.fling.y = 0.7f;
    burst.squash = -0.14f;
    Pose hanging = Star();
    hanging.fling.y = 0.55f;
    Pose down = Running(0.55f);
    down.squash = 0.16f;
    Keys keys;
    keys.At(0, Crouching()).At(0.22f, gathered).At(0.34f, burst).At(0.52f, hanging);
    return keys.At(0.72f, down).At(0.9f, Running(1))(time);
}

}

std::vector<Clip> MishapClips(const Figure& figure) {
    const Travel stopped{.speed = [](float time) { return Vector3(0, 0, time > 0 ? 0 : RunSpeed / 2); }};
    const Travel downwards{.speed = [](float time) { return Vector3(0, -20 * time, 0); }};
    const auto mirrored = [](Pose (*poses)(float)) { return [poses](float time) { return Mirrored(poses(time)); }; };
    return {figure.Play("stumble_left", 0.5f, false, Stumbling, Rushing(RunLength)),
            figure.Play("stumble_right", 0.5f, false, mirrored(Stumbling), Rushing(RunLength)),
            figure.Play("run_dizzy", 2 * RunLength, true, RunningDizzy, Rushing(RunLength)),
            figure.Play("trip", 1.2f, false, Tripping, stopped),
            figure.Play("splat", 1.3f, false, Splatting, stopped),
            figure.Play("spin_out_left", 1.2f, false, SpinningOut, stopped),
            figure.Play("spin_out_right", 1.2f, false, mirrored(SpinningOut), stopped),
            figure.Play("plunge", 1.1f, false, Plunging, downwards),
            figure.Play("revive", 0.9f, false, Reviving, Rushing(RunLength))};
}

}
