// A vehicle hangs at the hero's root: `fling` and `tumble` move both, `hips` only the rider.

#include "clips/HeroPoses.h"
#include "things/Gadgets.h"

namespace Models::HeroPoses::Riding {
namespace {

/// The camera of the gadget selection: the hero runs on the left, and the gadget turns on the right.
constexpr Pose::Shot ChoosingShot{.distance = 7.4f, .height = 2.6f, .aim = 1.86f};
constexpr float Sway = 1.2f; // seconds of one round of a ride

/// The rider alone.
Pose Moved(Pose pose, Vector3 by) {
    pose.hips += by;
    pose.leftFoot.end += by;
    pose.rightFoot.end += by;
    return pose;
}

float Swell(float from, float to, float time) { return std::sin(Pi * Ease(from, to, time)); }

Pose Choosing(float time) {
    Pose pose = Running(time / RunLength);
    pose.fling.x = 0.8f;
    pose.rightHand = {{-0.55f, 0.95f, 0.2f}, {-1, -0.6f, -0.3f}};
    pose.spineTurn.y = -18;
    pose.headTurn.y = -55;
    pose.shot = ChoosingShot;
    return pose;
}

Pose Banking(float time) {
    Pose pose = Standing();
    const float bank = Ease(0.034f, 0.12f, time) - Ease(0.16f, 0.44f, time);
    pose.tumble = {0, 14 * bank, -26 * bank};
    return pose;
}

/// `low` is 0 for an upright rider and 1 for one who lies into the wind.
using Seat = Pose (*)(float low);

Pose OnBike(float low) {
    Pose pose = Standing();
    pose.hips = {0, 0.24f - 0.04f * low, -0.08f - 0.08f * low};
    pose.hipsTurn.x = 20 + 22 * low;
    pose.headTurn.x = 10 * low;
    SetHands(pose, {0.36f, 1.0f, 0.28f}, {1, -0.2f, -0.4f});
    SetFeet(pose, {0.29f, 0.41f, 0.08f}, 12, {0.8f, 0.3f, 1});
    pose.handsPlanted = 1;
    return pose;
}

/// Seen only while getting in: in flight the hero is hidden.
Pose InShip(float) {
    Pose pose = Moved(Tucked(), {0, 0.28f, 0});
    pose.headTurn.x = 0;
    pose.blink = 0;
    return pose;
}

/// Always crouching: on the flood the camera is so low that an upright rider hides the lane ahead.
Pose OnBoard(float ducked) {
    const float low = 0.65f + 0.5f * ducked;
    Pose pose = Standing();
    pose.hips = {0, 0.15f - 0.24f * low, 0.12f};
    pose.hipsTurn = {10 + 40 * low, -42, 0};
    pose.spineTurn = {16 * low, 14, 0};
    pose.headTurn.x = 22 * low;
    pose.leftFoot = {{0.08f, 0.33f, 0.4f}, {0, 0.2f, 1}, {0, -25, 0}};
    pose.rightFoot = {{-0.08f, 0.32f, -0.14f}, {-1, 0.2f, 0.4f}, {0, -70, 0}};
    SetHands(pose, {0.62f, 0.82f, 0});
    return pose;
}

Pose Cruising(Seat seat, float low, float time) {
    const float turn = 2 * Pi * time / Sway;
    Pose pose = seat(low);
    pose.tumble.z = 3 * std::sin(turn);
    pose.fling.y = 0.02f + 0.02f * std::sin(2 * turn);
    pose.headTurn.z = -4 * std::sin(turn);
    return pose;
}

/// A leap out of the run; the vehicle appears below, and the hero comes down on it.
Pose Mounting(Seat seat, float time) {
    Pose landed = seat(0.8f);
    landed.squash = 0.12f;
    Pose pose = Keys()
                    .At(0, Crouching())
                    .At(0.3f, Moved(Star(), {0, 1.3f, 0}))
                    .At(0.55f, Moved(Star(), {0, 1.2f, 0}))
                    .At(0.8f, landed)
                    .At(1.1f, seat(0))(time);
    pose.shot = Mix(ChoosingShot, Pose::Shot(), Ease(0.5f, 1.2f, time));
    return pose;
}

/// The nose goes up and comes down again, with `spin` degrees of a trick in between.
Pose Leaping(Seat seat, Vector3 spin, float length, float time) {
    const float part = time / length;
    Pose pose = seat(0.5f * Swell(0, 1, part));
    pose.tumble = Vector3(-20 * std::sin(2 * Pi * part), 0, 0) + spin * Ease(0.08f, 0.85f, part);
    pose.shout = 1;
    return pose;
}

/// Thrown off backwards, and down on the seat at `ground`.
Pose ThrownOff(Seat seat, float ground, float time) {
    Pose flying = Moved(Star(), {0.1f, 1.2f, -0.7f});
    flying.hipsTurn.x = -35;
    flying.blink = 1;
    Pose down = Standing();
    down.hips.y = -0.32f;
    SetFeet(down, {0.24f, 0.1f, 0.3f}, -50, {0.2f, 1, 0.4f});
    down = Moved(down, {0.2f, ground, -1.2f});
    down.hipsTurn.x = -14;
    down.blink = 1;
    Pose dazed = down;
    dazed.headTurn = {14, 30, 16};
    Keys keys;
    keys.At(0, seat(1)).At(0.25f, flying).At(0.55f, down).At(0.68f, Moved(down, {0, 0.15f, 0}));
    return keys.At(0.82f, down).At(1.2f, dazed)(time);
}

Pose Skidding(float time) {
    const float down = Ease(0, 0.1f, time) - Ease(0.54f, 0.72f, time);
    Pose pose = OnBike(down);
    pose.tumble = Vector3(0, 38, -64) * down;
    pose.fling = Vector3(-0.2f, -0.14f, 0) * down;
    return pose;
}

Pose Diving(float time) {
    Pose pose = InShip(0);
    pose.tumble.x = 26 * std::sin(2 * Pi * time / 1.1f);
    return pose;
}

Pose Balancing(float time) {
    Pose pose = Cruising(OnBoard, 0.35f, 2 * time);
    pose.tumble.y = 55;
    pose.shout = 1;
    return pose;
}

/// Once round the pipe, up its left side.
Pose Looping(float time) {
    constexpr float Radius = 1.7f;
    const float turn = 2 * Pi * Ease(0, 0.9f, time);
    Pose pose = OnBoard(0.6f);
    pose.fling.x = Radius * std::sin(turn);
    pose.lift = Radius * (1 - std::cos(turn));
    pose.tumble.z = turn * 180 / Pi;
    pose.shout = 1;
    return pose;
}

/// A wheelie with a fist in the air.
Pose Ramming(float time) {
    const float up = Ease(0, 0.1f, time) - Ease(0.45f, 0.8f, time);
    Pose pose = OnBike(0);
    pose.tumble.x = -38 * up;
    pose.fling.y = 0.6f * up;
    pose.rightHand.end = Lerp(pose.rightHand.end, Vector3(-0.55f, 1.5f, 0.1f), up);
    pose.shout = 1;
    return pose;
}

/// The board is kicked away, and the hero lands running.
Pose Flinging(float time) {
    return Keys()
        .At(0, OnBoard(0.8f))
        .At(0.16f, Moved(Star(), {0, 0.8f, 0}))
        .At(0.3f, Moved(Sailing(), {0, 0.6f, 0}))
        .At(0.5f, Running(0))(time);
}

}
}

namespace Models {

std::vector<Clip> RidingClips(const Figure& figure) {
    using namespace HeroPoses;
    using namespace HeroPoses::Riding;
    const Travel rushing = Rushing(0.4f);
    std::vector<Clip> clips;
    const auto once = [&](const std::string& name, float length, const std::function<Pose(float)>& poses) {
        clips.push_back(figure.Play(name, length, false, poses, rushing));
    };
    const auto loop = [&](const std::string& name, float length, const std::function<Pose(float)>& poses) {
        clips.push_back(figure.Play(name, length, true, poses, Rushing(length / std::round(length / 0.4f))));
    };
    once("open_pod", 2 * RunLength,
         [](float time) { return Mix(Running(time / RunLength), Choosing(time), Ease(0.2f, 0.8f, time)); });
    loop("choose", RunLength, Choosing);
    clips.push_back(figure.Play("bank_left", 0.45f, false, Banking));
    clips.push_back(figure.Play("bank_right", 0.45f, false, [](float time) { return Mirrored(Banking(time)); }));

    struct Ride {
        std::string name;
        Seat seat;
        float jumpLength, crashHeight;
        Vector3 trick;
    };
    for (const Ride& ride :
         {Ride{"bike_", OnBike, 0.8f, 0, {0, 360, 0}}, Ride{"ship_", InShip, 1.1f, 0.4f, {0, 0, 360}},
          Ride{"board_", OnBoard, 0.8f, 0, {0, -360, 0}}}) {
        once(ride.name + "mount", 1.2f, [&](float time) { return Mounting(ride.seat, time); });
        loop(ride.name + "ride", Sway, [&](float time) { return Cruising(ride.seat, 0, time); });
        loop(ride.name + "chase", Sway / 2, [&](float time) { return Cruising(ride.seat, 0.8f, 2 * time); });
        once(ride.name + "jump", ride.jumpLength,
             [&](float time) { return Leaping(ride.seat, Zero, ride.jumpLength, time); });
        once(ride.name + "trick", ride.jumpLength,
             [&](float time) { return Leaping(ride.seat, ride.trick, ride.jumpLength, time); });
        clips.push_back(figure.Play(ride.name + "crash", 1.2f, false,
                                    [&](float time) { return ThrownOff(ride.seat, ride.crashHeight, time); }));
    }
    once("bike_duck", 0.72f, Skidding);
    once("bike_strike", 0.8f, Ramming);
    once("ship_duck", 1.1f, Diving);
    once("board_duck", 0.72f,
         [](float time) { return OnBoard(1.3f * (Ease(0, 0.1f, time) - Ease(0.54f, 0.72f, time))); });
    once("board_strike", 0.5f, Flinging);
    once("board_loop_left", 0.9f, Looping);
    once("board_loop_right", 0.9f, [](float time) {
        Pose pose = Looping(time);
        pose.fling.x *= -1;
        pose.tumble.z *= -1;
        return pose;
    });
    loop("board_grind", Sway / 2, Balancing);
    return clips;
}

}
