#include "figures/Raccoon.h"

namespace Models {
namespace {

using TailPath = std::vector<Vector3>;

/// The tail follows a path of its own; its joints stand along it.
Clip Play(Figure figure, std::string name, float length, bool loops, const std::function<Pose(float)>& poses,
          const std::function<TailPath(float)>& tail, const Travel& travel = {}) {
    const auto face = figure.before;
    figure.before = [&figure, face, tail](float time, const Pose& pose, Frame& frame, std::vector<Matrix>& places) {
        face(time, pose, frame, places);
        TailPath points = EvenPath(tail(time), TailJoints);
        for (Vector3& point : points) point = TransformPoint(places[figure.root], point);
        const int first = figure.skeleton.Find("tail1");
        for (int i = 0; i < TailJoints; ++i) {
            const int joint = first + i;
            const Matrix toParent = Inverse(places[figure.skeleton.joints[joint].parent]);
            frame[joint].shift = TransformPoint(toParent, points[i]) - figure.skeleton.FromParent(joint);
            figure.Update(joint, frame, places);
            const bool last = i + 1 == TailJoints;
            const Vector3 next = last ? TailAtRest().back() - figure.skeleton.joints[joint].place
                                      : figure.skeleton.FromParent(joint + 1);
            const Vector3 way = points[i + 1] - points[i];
            figure.Aim(joint, Vector3(places[joint] * Vector4(next, 0)), way, frame, places);
            if (last) frame[joint].scale = Vector3(Length(way) / Length(next)); // a longer tail has a larger brush
        }
    };
    return figure.Play(std::move(name), length, loops, poses, travel);
}

/// The tail at rest or elsewhere, waving: each part a little later than the one before.
TailPath Waving(TailPath path, float turn, Vector3 reach) {
    for (size_t i = 1; i < path.size(); ++i) {
        const float along = float(i) / (path.size() - 1);
        path[i] += reach * (along * along * std::sin(turn - 1.7f * along));
    }
    return path;
}

Pose Standing() {
    Pose pose;
    pose.leftHand = {{0.4f, 0.4f, 0.2f}, {1, 0.1f, -0.6f}, {0, 0, 0}};
    pose.rightHand = {{-0.4f, 0.4f, 0.2f}, {-1, 0.1f, -0.6f}, {0, 0, 0}};
    pose.leftFoot = {{0.18f, 0.07f, 0.03f}, {0.2f, 0, 1}, {0, 8, 0}};
    pose.rightFoot = {{-0.18f, 0.07f, 0.03f}, {-0.2f, 0, 1}, {0, -8, 0}};
    return pose;
}

void Blink(Pose& pose, float time, float at) { pose.blink = std::max(pose.blink, 1 - std::abs(time - at) / 0.08f); }

/// Arms out: nobody passes. It sways from foot to foot.
Clip Stand(const Figure& figure) {
    constexpr float length = 1.2f;
    return Play(
        figure, "stand", length, true,
        [](float time) {
            const float turn = 2 * Pi * time / length, hop = std::abs(std::sin(turn));
            Pose pose = Standing();
            pose.hips = {0.035f * std::sin(turn), 0.035f * hop, 0};
            pose.hipsTurn = {2, 0, 5 * std::sin(turn)};
            pose.spineTurn = {0, 0, 4 * std::sin(turn - 0.4f)};
            pose.headTurn = {4 * hop, 0, -6 * std::sin(turn - 0.5f)};
            pose.leftHand = {{0.69f, 0.86f + 0.07f * std::sin(turn - 0.3f), 0.12f}, {0.5f, -1, 0}, {0, 0, 35}};
            pose.rightHand = {{-0.69f, 0.86f - 0.07f * std::sin(turn - 0.3f), 0.12f}, {-0.5f, -1, 0}, {0, 0, -35}};
            pose.leftFoot.end.y += 0.05f * std::max(0.0f, -std::sin(turn));
            pose.rightFoot.end.y += 0.05f * std::max(0.0f, std::sin(turn));
            pose.squash = 0.05f - 0.07f * hop;
            return pose;
        },
        [](float time) { return Waving(TailAtRest(), 2 * Pi * time / length, {0.16f, 0.03f, 0}); });
}

/// Fists on the hips, pleased with itself.
Clip Idle(const Figure& figure) {
    constexpr float length = 3;
    return Play(
        figure, "idle", length, true,
        [](float time) {
            const float turn = 2 * Pi * time / length;
            Pose pose = Standing();
            pose.hips = {0.02f * std::sin(turn), 0.006f * std::sin(2 * turn), 0};
            pose.hipsTurn = {0, 0, 2 * std::sin(turn)};
            pose.spineTurn = {-3 + 2 * std::sin(2 * turn), 0, -2.5f * std::sin(turn - 0.3f)};
            pose.headTurn = {-4 + 2 * std::sin(2 * turn - 0.8f), 10 * std::sin(turn - 0.6f), 5 * std::sin(turn - 1)};
            Blink(pose, time, 0.8f);
            Blink(pose, time, 2.3f);
            return pose;
        },
        [](float time) { return Waving(TailAtRest(), 2 * Pi * time / length, {0.2f, 0.05f, 0.05f}); });
}

Clip Wave(const Figure& figure) {
    constexpr float length = 1.4f;
    return Play(
        figure, "wave", length, true,
        [](float time) {
            const float turn = 2 * Pi * time / length, wag = std::sin(2 * turn);
            Pose pose = Standing();
            pose.hips = {-0.03f, 0.008f * std::sin(2 * turn), 0};
            pose.hipsTurn = {0, 0, -3 + 2 * std::sin(turn)};
            pose.spineTurn = {-2, 4, 3 * std::sin(turn)};
            pose.headTurn = {-3 + 3 * std::sin(2 * turn), 6, 8 + 4 * std::sin(turn - 0.5f)};
            pose.leftHand = {{0.6f + 0.08f * wag, 1.02f - 0.03f * std::abs(wag), 0.14f},
                             {0.8f, -1, -0.1f},
                             {0, 0, 40 - 28 * std::sin(2 * turn - 0.5f)}};
            Blink(pose, time, 0.5f);
            return pose;
        },
        [](float time) { return Waving(TailAtRest(), 2 * Pi * time / length, {0.12f, 0.03f, 0}); });
}

/// The tail goes round behind and paints what stands beside it.
Clip Paint(const Figure& figure) {
    constexpr float length = 4; // two strokes
    return Play(
        figure, "paint", length, true,
        [](float time) {
            const float turn = 2 * Pi * time / length;
            Pose pose = Standing();
            pose.hips = {0.02f * std::sin(turn), 0.006f * std::sin(2 * turn), 0};
            pose.hipsTurn = {0, 0, -3 + 1.5f * std::sin(turn)};
            pose.spineTurn = {1, 4, -3};
            pose.headTurn = {-5 + 3 * std::sin(2 * turn - 0.4f), 12 + 5 * std::sin(turn), 6 + 3 * std::sin(2 * turn)};
            pose.leftHand = {{0.58f, 0.92f + 0.02f * std::sin(2 * turn), 0.12f}, {1, -0.8f, 0}, {0, 0, 30}};
            Blink(pose, time, 1.4f);
            Blink(pose, time, 3.1f);
            return pose;
        },
        [](float time) {
            const float turn = 4 * Pi * time / length;
            const float dab = 0.07f * std::sin(turn), drag = 0.09f * std::cos(turn);
            return TailPath{{0, 0.26f, -0.24f},
                            {-0.36f, 0.34f, -0.45f},
                            {-0.62f, 0.8f, -0.45f},
                            {-0.6f, 1.4f, -0.4f},
                            {-0.24f, 1.98f + 0.02f * std::sin(turn), -0.32f},
                            {0.4f, 2.34f + 0.3f * dab, -0.1f},
                            {0.88f + 0.5f * drag, 2.26f + 0.6f * dab, 0.12f},
                            {1.06f + drag, 1.98f + dab, 0.22f}};
        });
}

/// Under the sail, which hangs at the joint `sail`.
Clip Hang(const Figure& figure) {
    constexpr float length = 1.8f;
    return Play(
        figure, "hang", length, true,
        [](float time) {
            const float turn = 2 * Pi * time / length;
            Pose pose = Standing();
            pose.tumble = {0, 0, 6 * std::sin(turn)};
            pose.fling = {0.12f * std::sin(turn), 0.03f * std::sin(2 * turn), 0};
            pose.hipsTurn = {-6 + 5 * std::sin(turn - 0.7f), 0, 6 * std::sin(turn - 0.6f)};
            pose.spineTurn = {4, 0, 0};
            pose.headTurn = {2, 8 * std::sin(turn - 1), 5 * std::sin(turn - 0.8f)};
            pose.leftHand = {{0.46f, 1.37f, 0.08f}, {1, 0, 0.2f}, {0, 0, 0}};
            pose.rightHand = {{-0.46f, 1.37f, 0.08f}, {-1, 0, 0.2f}, {0, 0, 0}};
            pose.handsPlanted = 1;
            pose.leftFoot = {
                {0.17f, 0.02f + 0.03f * std::sin(turn), 0.02f}, {0.2f, 0, 1}, {28 + 8 * std::sin(turn - 1), 6, 0}};
            pose.rightFoot = {
                {-0.17f, 0.02f - 0.03f * std::sin(turn), 0.02f}, {-0.2f, 0, 1}, {28 + 8 * std::sin(turn), -6, 0}};
            Blink(pose, time, 1.1f);
            return pose;
        },
        [](float time) {
            return Waving({{0, 0.26f, -0.24f},
                           {0.24f, 0.14f, -0.42f},
                           {0.46f, -0.08f, -0.44f},
                           {0.5f, -0.45f, -0.38f},
                           {0.37f, -0.82f, -0.3f},
                           {0.48f, -1.16f, -0.26f}},
                          2 * Pi * time / length, {0.2f, 0.04f, 0.1f});
        },
        {.wind = [](float) { return Vector3(0, 0, -4); }});
}

/// Run into by a hero: off its feet, over backwards, down on its back. The last pose is held.
Clip Crash(const Figure& figure) {
    constexpr float length = 1.1f;
    Pose hit = Standing();
    hit.squash = 0.22f;
    hit.headTurn = {20, 0, 6};
    hit.hipsTurn = {18, 0, 0};
    hit.blink = 1;
    hit.shout = 1;
    hit.leftHand = {{0.6f, 0.6f, 0.34f}, {1, 0, -0.5f}, {0, 0, 0}};
    hit.rightHand = {{-0.6f, 0.6f, 0.34f}, {-1, 0, -0.5f}, {0, 0, 0}};
    Pose fly = Standing();
    fly.fling = {0.1f, 0.75f, -0.8f};
    fly.tumble = {-130, 20, 10};
    fly.squash = -0.12f;
    fly.blink = 1;
    fly.shout = 1;
    fly.headTurn = {20, 0, 0};
    fly.leftHand = {{0.66f, 0.92f, 0.1f}, {0.5f, -1, 0}, {0, 0, 0}};
    fly.rightHand = {{-0.66f, 0.86f, 0.1f}, {-0.5f, -1, 0}, {0, 0, 0}};
    fly.leftFoot = {{0.25f, 0.02f, 0.16f}, {0.5f, 0, 1}, {-20, 14, 0}};
    fly.rightFoot = {{-0.25f, 0.04f, 0.1f}, {-0.5f, 0, 1}, {-10, -14, 0}};
    Pose over = fly;
    over.fling = {0.16f, 0.72f, -1.3f};
    over.tumble = {-290, 20, 4};
    Pose down = fly; // flat on its back
    down.fling = {0.2f, 0.07f, -1.9f};
    down.tumble = {-450, 24, 0};
    down.squash = 0.14f;
    down.headTurn = {6, 0, 8};
    Pose bounce = down;
    bounce.fling = {0.21f, 0.2f, -2.1f};
    bounce.squash = -0.04f;
    bounce.tumble = {-444, 26, 4};
    Pose rest = down;
    rest.fling = {0.22f, 0.07f, -2.25f};
    rest.squash = 0;
    rest.blink = 0.6f;
    rest.shout = 0;
    rest.headTurn = {4, 0, 14};
    rest.leftHand.end = {0.66f, 0.7f, -0.1f};
    rest.rightHand.end = {-0.66f, 0.66f, -0.1f};
    Keys keys;
    keys.At(0, hit)
        .At(0.05f, hit)
        .At(0.22f, fly)
        .At(0.42f, over)
        .At(0.62f, down)
        .At(0.78f, bounce)
        .At(0.92f, rest)
        .At(length, rest);
    return Play(figure, "crash", length, false, keys,
                [](float time) { // streams behind, then lies on the ground beside it
                    const TailPath lying{{0, 0.26f, -0.24f},    {0.3f, 0.1f, -0.26f},   {0.62f, 0.02f, -0.27f},
                                         {0.8f, 0.34f, -0.27f}, {0.74f, 0.76f, -0.27f}, {0.86f, 1.14f, -0.26f}};
                    TailPath path = TailAtRest();
                    const float down = Clamp01((time - 0.3f) / 0.32f);
                    for (size_t i = 0; i < path.size(); ++i)
                        path[i] = LerpUnclamped(path[i], lying[i], down * down * (3 - 2 * down));
                    return Waving(path, time * 9, Vector3(0.25f, 0.05f, 0) * Clamp01(1 - time));
                });
}

// ---------------------------------------------------------------- on the road

/// Hands and feet thrown wide.
Pose Sprawling() {
    Pose pose = Standing();
    pose.leftHand = {{0.68f, 0.98f, 0.1f}, {0.5f, -1, 0}, {0, 0, 35}};
    pose.rightHand = {{-0.68f, 0.98f, 0.1f}, {-0.5f, -1, 0}, {0, 0, -35}};
    pose.leftFoot = {{0.32f, 0.06f, 0.1f}, {0.5f, 0, 1}, {-20, 20, 20}};
    pose.rightFoot = {{-0.32f, 0.06f, 0.1f}, {-0.5f, 0, 1}, {-20, -20, -20}};
    pose.shout = 1;
    return pose;
}

Pose Squatting() {
    Pose pose = Standing();
    pose.squash = 0.2f;
    pose.headTurn.x = 10;
    return pose;
}

/// Star jumps.
Pose Hopping(float time) {
    const float height = std::sin(Pi * InverseLerp(0.12f, 0.58f, time));
    Pose pose = Mix(Squatting(), Sprawling(), std::sqrt(std::max(0.0f, height)));
    pose.fling.y = 0.5f * height;
    pose.squash += 0.06f * std::cos(2 * Pi * time / 0.7f) - 0.08f * height;
    return pose;
}

/// Pounds the road with both fists, and shakes with it.
Pose Hammering(float time) {
    const float blow = std::sin(2 * Pi * time / 0.2f), sway = std::sin(2 * Pi * time / 0.8f);
    Pose pose = Standing();
    pose.fling.y = 0.05f + 0.05f * blow;
    pose.hipsTurn = {16, 14 * sway, 0};
    pose.headTurn = {8 - 7 * blow, 10 * sway, 6 * sway};
    pose.leftHand = {{0.26f, 0.62f + 0.2f * blow, 0.46f}, {1, 0.2f, 0}};
    pose.rightHand = {{-0.26f, 0.62f - 0.2f * blow, 0.46f}, {-1, 0.2f, 0}};
    pose.shout = 1;
    return pose;
}

/// Winds up and lets fly: for a swipe at the air, and for a pot.
Pose Throwing(float time) {
    Pose back = Standing();
    back.hipsTurn = {-12, -30, 8};
    back.rightHand = {{-0.6f, 1.08f, -0.2f}, {-1, -0.5f, 0}};
    back.leftHand = {{0.5f, 0.72f, 0.34f}, {1, -0.5f, 0}};
    back.leftFoot.end.y = 0.2f;
    back.squash = -0.08f;
    Pose through = Standing();
    through.hipsTurn = {22, 34, -8};
    through.rightHand = {{-0.2f, 0.6f, 0.5f}, {-1, 0, 0}};
    through.leftHand = {{0.6f, 0.6f, -0.2f}, {1, 0, -0.5f}};
    through.squash = 0.1f;
    through.shout = 1;
    return Keys().At(0, Standing()).At(0.22f, back).At(0.34f, through).At(0.55f, through).At(0.9f, Standing())(time);
}

/// Holds a pot out to its side and watches the paint run. The pot tips by itself.
Pose Pouring(float time) {
    Pose proud = Standing();
    proud.hipsTurn = {0, 0, 6};
    proud.rightHand = {{-0.62f, 0.8f, 0.16f}, {0, -1, -0.6f}, {0, 0, 0}};
    Pose watching = proud;
    watching.headTurn = {14, -32, 0};
    Pose pose = Keys().At(0, proud).At(0.4f, watching).At(2.3f, watching).At(2.7f, proud).At(4, proud)(time);
    pose.hips.y += 0.015f * std::sin(2 * Pi * time);
    Blink(pose, time, 3.3f);
    return pose;
}

/// Afloat, in a ring or a pot.
Pose Bobbing(float time) {
    const float turn = 2 * Pi * time / 1.6f;
    Pose pose = Standing();
    pose.fling.y = 0.05f * std::sin(2 * turn);
    pose.tumble.z = 9 * std::sin(turn);
    pose.headTurn.z = -10 * std::sin(turn - 0.5f);
    pose.leftHand = {{0.62f, 0.62f + 0.08f * std::sin(2 * turn), 0.2f * std::cos(2 * turn)}, {0.5f, -1, 0}};
    pose.rightHand = {{-0.62f, 0.62f - 0.08f * std::sin(2 * turn), -0.2f * std::cos(2 * turn)}, {-0.5f, -1, 0}};
    return pose;
}

/// It has seen the hero.
Pose Startled(float time) {
    Pose up = Sprawling();
    up.fling.y = 0.6f;
    up.squash = -0.2f;
    Pose ready = Sprawling();
    ready.leftFoot = Standing().leftFoot;
    ready.rightFoot = Standing().rightFoot;
    return Keys().At(0, Squatting()).At(0.14f, up).At(0.22f, up).At(0.38f, Squatting()).At(0.5f, ready)(time);
}

/// Away from the hero, with a look over the shoulder. `bank` is degrees to its own right.
Pose Fleeing(float time, float bank) {
    const float turn = 2 * Pi * time / 0.3f;
    Pose pose = Standing();
    pose.tumble = {14, 180, bank};
    pose.fling.y = 0.1f * std::abs(std::sin(turn));
    pose.hipsTurn.y = 14 * std::cos(turn);
    pose.headTurn = {-10, -85, 5 * std::sin(turn)};
    const auto foot = [&](float side, float phase) {
        return Pose::Limb{{side * 0.16f, 0.13f + 0.08f * std::sin(phase), -0.2f * std::cos(phase)},
                          {side * 0.2f, 0, 1},
                          {20 + 35 * std::cos(phase), 0, 0}};
    };
    pose.leftFoot = foot(1, turn);
    pose.rightFoot = foot(-1, turn + Pi);
    pose.leftHand = {{0.6f, 0.9f + 0.12f * std::sin(turn), 0.2f}, {0.5f, -1, 0}};
    pose.rightHand = {{-0.6f, 0.9f - 0.12f * std::sin(turn), 0.2f}, {-0.5f, -1, 0}};
    pose.shout = 1;
    return pose;
}

/// Hit, and still on its feet.
Pose Staggering(float time) {
    Pose hit = Sprawling();
    hit.fling.y = 0.25f;
    hit.tumble = {-34, 0, 8};
    hit.headTurn.x = 22;
    hit.blink = 1;
    Pose shaken = Squatting();
    Pose pose = Keys().At(0, Squatting()).At(0.07f, hit).At(0.3f, shaken).At(0.7f, Standing())(time);
    pose.headTurn.y = 26 * std::sin(34 * time) * (Ease(0.25f, 0.35f, time) - Ease(0.5f, 0.7f, time));
    return pose;
}

Pose Dropping(float time) {
    Pose falling = Sprawling();
    falling.squash = -0.18f;
    Pose flat = Squatting();
    flat.squash = 0.34f;
    Pose pose = Keys().At(0.36f, falling).At(0.44f, flat).At(0.7f, Standing())(time);
    const float way = Clamp01(time / 0.4f);
    pose.fling.y = 9 * (1 - way * way);
    return pose;
}

/// Kicked off the road, ahead of the hero so that the flight is seen. It bursts above the score or beside it. `side` is
/// -1, 0 or 1.
Pose Flung(float time, float side) {
    const float way = time / 0.6f;
    Pose pose = Mix(Squatting(), Sprawling(), Ease(0.02f, 0.1f, time));
    pose.fling = {3 * side * way, (side == 0 ? 9.5f : 5.5f) * way - 2.5f * way * way, -15 * way + 3 * way * way};
    pose.tumble = side == 0 ? Vector3(-620 * way, 0, 0) : Vector3(-30 * way, 0, -560 * side * way);
    pose.blink = 1;
    return pose;
}

/// Against the glass, up in the sky where it hides no road, and off to the side. After 0.05 s the game holds its
/// origin 6 before the camera and 1.45 below.
Pose Splatted(float time, float side) {
    Pose far = Sprawling();
    far.fling = {side * 0.3f, 1.0f, -2};
    far.tumble.z = side * 200;
    far.shrink = 0.62f;
    Pose stuck = Sprawling();
    stuck.fling = {side * 0.66f, 1.98f, 1.9f};
    stuck.tumble.z = side * -16;
    stuck.squash = 0.2f;
    stuck.blink = 1;
    stuck.shrink = 0.62f;
    Pose slipping = stuck;
    slipping.fling += Vector3(side * 0.04f, -0.06f, 0);
    slipping.squash = slipping.blink = 0;
    Pose gone = slipping;
    gone.fling += Vector3(side * 1.0f, -0.1f, 0);
    gone.tumble.z = side * -50;
    return Keys().At(0, Squatting()).At(0.05f, far).At(0.2f, stuck).At(0.34f, slipping).At(0.55f, gone)(time);
}

/// The Jailer, at 1.8 times the size: skids away on its claws, rears up, and is kicked into the sky after 0.7 s.
Pose Overpowered(float time) {
    Pose clawing = Standing();
    clawing.hipsTurn.x = 48;
    clawing.headTurn.x = -10;
    clawing.leftHand = {{0.42f, 0.08f, 0.5f}, {1, 0.5f, 0}};
    clawing.rightHand = {{-0.42f, 0.08f, 0.5f}, {-1, 0.5f, 0}};
    clawing.handsPlanted = clawing.shout = 1;
    Pose pose = Keys().At(0, Sprawling()).At(0.14f, clawing).At(0.46f, clawing).At(0.66f, Sprawling())(time);
    const float skid = 1 - Clamp01(time / 0.55f), flight = std::max(0.0f, time - 0.72f);
    pose.fling = {-1.5f * flight, 5.5f * flight - 2 * flight * flight, -3.1f * (1 - skid * skid) - 9 * flight};
    pose.tumble.x = -760 * flight;
    pose.blink = flight > 0 ? 1 : 0;
    return pose;
}

Clip Wagging(const Figure& figure, const char* name, float length, bool loops,
             const std::function<Pose(float)>& poses) {
    const float wags = std::max(1.0f, std::round(length / 0.4f));
    return Play(figure, name, length, loops, poses,
                [=](float time) { return Waving(TailAtRest(), 2 * Pi * wags * time / length, {0.16f, 0.06f, 0.05f}); });
}

}

std::vector<Clip> JailerClips(const Figure& figure) {
    return {Wagging(figure, "overpowered", 1.4f, false, Overpowered)};
}

std::vector<Clip> RaccoonClips(const Figure& figure) {
    return {Stand(figure), Idle(figure), Wave(figure), Paint(figure), Hang(figure), Crash(figure)};
}

std::vector<Clip> AllRaccoonClips(const Figure& figure) {
    std::vector<Clip> clips = RaccoonClips(figure);
    const auto add = [&](const char* name, float length, bool loops, const std::function<Pose(float)>& poses) {
        clips.push_back(Wagging(figure, name, length, loops, poses));
    };
    add("hop", 0.7f, true, Hopping);
    add("hammer", 0.8f, true, Hammering);
    add("throw", 0.9f, false, Throwing);
    add("bob", 1.6f, true, Bobbing);
    add("startle", 0.5f, false, Startled);
    add("flee", 0.3f, true, [](float time) { return Fleeing(time, 0); });
    add("flee_left", 0.3f, true, [](float time) { return Fleeing(time, -24); });
    add("flee_right", 0.3f, true, [](float time) { return Fleeing(time, 24); });
    add("stagger", 0.7f, false, Staggering);
    add("drop", 0.7f, false, Dropping);
    add("flung_up", 0.6f, false, [](float time) { return Flung(time, 0); });
    add("flung_left", 0.6f, false, [](float time) { return Flung(time, 1); });
    add("flung_right", 0.6f, false, [](float time) { return Flung(time, -1); });
    add("splat_left", 0.9f, false, [](float time) { return Splatted(time, 1); });
    add("splat_right", 0.9f, false, [](float time) { return Splatted(time, -1); });
    add("pour", 4, true, Pouring);
    clips.back().events = {{0.45f, "FreezeRotation"},
                           {0.5f, "PlayPropEffectSequence", "Pour"},
                           {0.8f, "PlayPropEffect"},
                           {2.3f, "UnFreezeRotation"}};
    return clips;
}

}
