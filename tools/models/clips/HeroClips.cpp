#include <set>

#include "clips/HeroPoses.h"
#include "figures/Hero.h"

namespace Models {

using namespace HeroPoses;

namespace {

Clip Idle(const Figure& figure) {
    constexpr float length = 4;
    const auto poses = [](float time) {
        const float turn = 2 * Pi * time / length, breath = std::sin(2 * turn);
        Pose pose = Standing();
        pose.shot = Portrait;
        pose.hips = {0.022f * std::sin(turn), -0.012f + 0.008f * breath, 0};
        pose.hipsTurn = {0, 0, 2.5f * std::sin(turn)};
        pose.spineTurn = {1.5f * breath, 2 * std::sin(turn + 0.6f), -4 * std::sin(turn - 0.3f)};
        pose.headTurn = {-2 + 1.6f * std::sin(2 * turn - 0.7f), 9 * std::sin(turn - 0.5f), 3 * std::sin(turn - 0.9f)};
        for (Pose::Limb* hand : {&pose.leftHand, &pose.rightHand}) {
            hand->end.y += 0.012f * std::sin(2 * turn - 0.8f);
            hand->end.x *= 1 + 0.02f * std::sin(2 * turn - 0.5f);
        }
        for (float blinkAt : {0.9f, 2.7f, 2.95f})
            pose.blink = std::max(pose.blink, 1 - std::abs(time - blinkAt) / 0.07f);
        return pose;
    };
    return figure.Play("idle", length, true, poses,
                       {.wind = [](float time) { return Vector3(0.6f * std::sin(2 * Pi * time / length), 0, -0.5f); }});
}

Clip Run(const Figure& figure) {
    const auto poses = [](float time) { return Running(time / RunLength); };
    return figure.Play("run", RunLength, true, poses, Rushing(RunLength));
}

// ---------------------------------------------------------------- in the air

Clip Jump(const Figure& figure) {
    constexpr float length = 0.8f;
    const auto lifted = [](float t) { return 7.5f * t - 9.375f * t * t; };
    Pose crouch = Crouching();
    crouch.fling.y = -lifted(0.05f);
    crouch.hips = {0, -0.2f, -0.05f};
    crouch.hipsTurn = {26, 0, 0};
    crouch.headTurn = {16, 0, 0};
    crouch.leftHand = {{0.5f, 0.62f, -0.22f}, {1, 0, -0.3f}, {0, 0, 0}};
    crouch.rightHand = {{-0.5f, 0.62f, -0.22f}, {-1, 0, -0.3f}, {0, 0, 0}};
    crouch.squash = 0.26f;
    Pose stretch = Standing();
    stretch.hips = {0, 0.07f, 0.03f};
    stretch.hipsTurn = {6, 0, 3};
    stretch.headTurn = {-14, 0, 0};
    stretch.leftHand = {{0.44f, 1.12f, 0.04f}, {0.6f, -0.4f, -1}, {0, 0, 0}};
    stretch.rightHand = {{-0.44f, 1.14f, 0.04f}, {-0.6f, -0.4f, -1}, {0, 0, 0}};
    stretch.leftFoot = {{0.11f, 0.03f, -0.1f}, {0.1f, 0, 1}, {52, 0, 0}};
    stretch.rightFoot = {{-0.11f, 0.0f, -0.16f}, {-0.1f, 0, 1}, {60, 0, 0}};
    stretch.squash = -0.16f;
    Pose reach = Sailing(); // the arms are out, the cloth still hangs behind
    reach.leftHand.end = {0.66f, 1.08f, 0.0f};
    reach.rightHand.end = {-0.66f, 1.1f, 0.0f};
    reach.leftFoot = {{0.13f, 0.14f, -0.16f}, {0.1f, 0, 1}, {40, 0, 0}};
    reach.rightFoot = {{-0.13f, 0.2f, 0.04f}, {-0.1f, 0, 1}, {20, 0, 0}};
    reach.squash = -0.06f;
    reach.spread = 0.0f;
    Pose billow = Sailing();
    billow.leftHand.end = {0.68f, 1.02f, 0.0f};
    billow.rightHand.end = {-0.68f, 1.04f, 0.0f};
    billow.leftFoot = {{0.16f, 0.34f, 0.12f}, {0.3f, 0.3f, 1}, {24, 6, 0}};
    billow.rightFoot = {{-0.16f, 0.36f, 0.1f}, {-0.3f, 0.3f, 1}, {28, -6, 0}};
    Pose top = Sailing(); // knees forward
    top.hips = {0, 0.06f, -0.02f};
    top.hipsTurn = {2, 0, -3};
    top.spineTurn = {8, 0, 0};
    top.leftHand.end = {0.7f, 0.96f, -0.02f};
    top.rightHand.end = {-0.7f, 0.94f, -0.02f};
    top.leftFoot = {{0.2f, 0.42f, 0.16f}, {0.5f, 0.6f, 1}, {20, 10, 0}};
    top.rightFoot = {{-0.2f, 0.4f, 0.2f}, {-0.5f, 0.6f, 1}, {16, -10, 0}};
    Pose down = Sailing();
    down.hipsTurn = {6, 0, -3};
    down.headTurn = {18, -3, -1};
    down.leftHand.end = {0.56f, 1.22f, -0.04f};
    down.rightHand.end = {-0.57f, 1.2f, -0.04f};
    down.leftFoot = {{0.15f, 0.1f, 0.02f}, {0.1f, 0, 1}, {8, 4, 0}};
    down.rightFoot = {{-0.15f, 0.06f, 0.14f}, {-0.1f, 0, 1}, {-8, -4, 0}};
    down.squash = -0.05f;
    Keys keys;
    keys.At(0, crouch)
        .At(0.05f, crouch)
        .At(0.12f, stretch)
        .At(0.2f, reach)
        .At(0.28f, billow)
        .At(0.42f, top)
        .At(0.62f, down)
        .At(length, down);
    return figure.Play(
        "jump", length, false, keys,
        {.speed = [](float time) { return Vector3(0, time > 0 ? 7.5f - 18.75f * time : 0, RunSpeed); },
         .wind = [](float time) { return Vector3(3 * std::sin(time * 26), 5 * std::sin(time * 31), -2 * RunSpeed); }});
}

/// For long ways down: the sail flutters, the legs pedal.
Clip Fall(const Figure& figure) {
    constexpr float length = 0.6f;
    return figure.Play(
        "fall", length, true,
        [](float time) {
            const float turn = 2 * Pi * time / length;
            Pose pose = Sailing();
            pose.hipsTurn = {8, 0, 5 * std::sin(turn)};
            pose.headTurn = {14, 0, 3 * std::sin(turn - 0.6f)};
            pose.leftHand.end = {0.62f, 1.09f + 0.05f * std::sin(turn + 0.5f), -0.04f};
            pose.rightHand.end = {-0.62f, 1.09f + 0.05f * std::sin(turn + 3), -0.04f};
            pose.leftFoot = {{0.15f, 0.2f + 0.07f * std::cos(turn), 0.17f * std::sin(turn)},
                             {0.1f, 0, 1},
                             {20 - 26 * std::sin(turn), 4, 0}};
            pose.rightFoot = {{-0.15f, 0.2f - 0.07f * std::cos(turn), -0.17f * std::sin(turn)},
                              {-0.1f, 0, 1},
                              {20 + 26 * std::sin(turn), -4, 0}};
            return pose;
        },
        {.speed = [](float) { return Vector3(0, -4, RunSpeed); },
         .wind = [](float time) { return Vector3(0, 5 * std::sin(4 * Pi * time / length), -2 * RunSpeed); }});
}

/// Down on the ground and straight on into the run.
Clip Land(const Figure& figure) {
    return figure.Play("land", RunLength, false,
                       [](float time) {
                           Pose pose = Running(time / RunLength);
                           const float soft = time < 0.06f
                                                  ? std::sin(time / 0.06f * Pi / 2)
                                                  : std::exp(-(time - 0.06f) * 14) * std::cos((time - 0.06f) * 22);
                           pose.squash = 0.17f * soft;
                           pose.hips.y -= 0.08f * soft;
                           pose.headTurn.x += 16 * soft;
                           for (Pose::Limb* hand : {&pose.leftHand, &pose.rightHand})
                               hand->end += Vector3(std::copysign(0.14f, hand->end.x), 0.22f, 0) * std::exp(-time * 14);
                           pose.spread = Clamp01(1 - time * 12);
                           return pose;
                       },
                       {.speed = [](float time) { return Vector3(0, time > 0 ? 0 : -7.5f, RunSpeed); },
                        .wind = [](float) { return Vector3(0, 0, -2 * RunSpeed); }});
}

// ---------------------------------------------------------------- sideways and below

/// A hop to the left, out of the run and into it again.
Clip LaneLeft(const Figure& figure, bool mirrored) {
    Pose lean = Running(0.12f); // pushes off with the right foot, the body goes first
    lean.hips = {0.06f, 0.0f, 0.02f};
    lean.hipsTurn = {12, 10, -20};
    lean.spineTurn = {4, 6, -8};
    lean.headTurn = {2, 12, -8};
    lean.rightFoot = {{-0.36f, 0.12f, -0.1f}, {-0.5f, 0, 1}, {24, -10, -18}};
    lean.leftFoot = {{0.2f, 0.3f, 0.12f}, {0.4f, 0, 1}, {10, 14, 0}};
    lean.leftHand = {{0.5f, 0.62f, 0.2f}, {0.8f, -0.4f, -1}, {0, 0, 0}};
    lean.rightHand = {{-0.56f, 0.86f, -0.08f}, {-0.4f, -0.6f, -1}, {0, 0, 0}};
    lean.spread = 0.3f;
    Pose fly = lean;
    fly.hips = {0.02f, 0.1f, 0.02f};
    fly.hipsTurn = {10, 4, -12};
    fly.headTurn = {0, 6, 2};
    fly.rightFoot = {{-0.24f, 0.3f, -0.2f}, {-0.3f, 0, 1}, {46, -6, -8}};
    fly.leftFoot = {{0.2f, 0.2f, 0.2f}, {0.3f, 0, 1}, {-10, 8, 0}};
    fly.leftHand.end = {0.58f, 0.8f, 0.08f};
    fly.rightHand.end = {-0.6f, 0.88f, 0.0f};
    Pose land = Running(0.55f); // on the left foot, the body catches up
    land.hips = {-0.03f, -0.05f, 0.02f};
    land.hipsTurn = {13, -6, 9};
    land.spineTurn = {6, 6, 4};
    land.headTurn = {6, -4, 5};
    land.squash = 0.07f;
    land.leftFoot = {{0.16f, 0.1f, 0.02f}, {0.2f, 0, 1}, {0, 6, 0}};
    Keys keys;
    keys.At(0, Running(0)).At(0.075f, lean).At(0.17f, fly).At(0.28f, land).At(RunLength, Running(1));
    const float side = mirrored ? -1.0f : 1.0f;
    return figure.Play(mirrored ? "lane_right" : "lane_left", RunLength, false,
                       [&](float time) { return mirrored ? Mirrored(keys(time)) : keys(time); },
                       {.speed =
                            [side](float time) {
                                return Vector3(time < 0.2f ? side * 6 * std::sin(time / 0.2f * Pi) : 0, 0, RunSpeed);
                            },
                        .wind = [](float) { return Vector3(0, 0, -2 * RunSpeed); }});
}

/// Head first under a barrier, on the belly: seen from behind, sail and soles show the whole figure. From 0.12 to 0.46
/// s no head is higher than 1.12.
Clip Slide(const Figure& figure) {
    constexpr float length = 0.72f;
    Pose low = Standing();
    low.hips = {0, -0.3f, -0.3f};
    low.hipsTurn = {74, 0, 5};
    low.spineTurn = {-13, 0, 5};
    low.headTurn = {60, 6, 8};
    low.leftFoot = {{0.17f, 0.24f, -0.6f}, {0.1f, -1, 0}, {150, 10, 0}};
    low.rightFoot = {{-0.17f, 0.15f, -0.64f}, {-0.1f, -1, 0}, {165, -10, 0}};
    low.leftHand = {{0.53f, 0.62f, -0.14f}, {0.3f, 0.4f, -1}, {0, 0, 0}};
    low.rightHand = {{-0.53f, 0.58f, -0.1f}, {-0.3f, 0.4f, -1}, {0, 0, 0}};
    low.spread = 1;
    low.shout = 1;
    Pose drop = Mix(Running(0.1f), low, 0.6f);
    drop.hips.y = -0.1f;
    Pose further = low;
    further.hipsTurn.z = -5;
    further.spineTurn.z = -5;
    further.headTurn = {59, -6, -6};
    further.leftFoot.end.y = 0.15f;
    further.rightFoot.end.y = 0.26f;
    further.leftHand.end.y -= 0.06f;
    further.rightHand.end.y += 0.06f;
    Pose up = Running(0.62f);
    up.hips = {0, -0.1f, 0};
    up.hipsTurn = {34, 0, 0};
    up.squash = 0.06f;
    up.headTurn = {14, 0, 0};
    Keys keys;
    keys.At(0, Running(0)).At(0.06f, drop).At(0.12f, low).At(0.46f, further).At(0.6f, up).At(length, Running(1));
    return figure.Play(
        "slide", length, false, keys,
        {.speed = [](float) { return Vector3(0, 0, RunSpeed); },
         .wind = [](float time) { return Vector3(2 * std::sin(time * 30), 4 * std::sin(time * 37), -2 * RunSpeed); }});
}

// ---------------------------------------------------------------- the end, and the poster

/// Against the wall, back from it, down on the seat; the last pose is held.
Clip Crash(const Figure& figure) {
    constexpr float length = 1.5f;
    Pose hit = Standing(); // flat against what is there
    hit.hips = {0, 0.06f, 0.08f};
    hit.hipsTurn = {-8, 0, 0};
    hit.spineTurn = {-10, 0, 0};
    hit.headTurn = {-24, 0, 10};
    hit.leftHand = {{0.56f, 0.98f, 0.2f}, {0.4f, -1, 0}, {0, 0, 0}};
    hit.rightHand = {{-0.58f, 0.88f, 0.2f}, {-0.4f, -1, 0}, {0, 0, 0}};
    hit.leftFoot = {{0.26f, 0.2f, 0.14f}, {0.8f, 0, 1}, {-30, 20, 0}};
    hit.rightFoot = {{-0.28f, 0.14f, 0.12f}, {-0.8f, 0, 1}, {-34, -20, 0}};
    hit.squash = -0.12f;
    hit.blink = 1;
    hit.shout = 1;
    Pose back = Standing(); // thrown back, arms and legs lag behind
    back.hips = {0, 0.06f, -0.3f};
    back.hipsTurn = {-34, 4, -4};
    back.spineTurn = {16, 0, 0};
    back.headTurn = {12, 0, -8};
    back.leftHand = {{0.5f, 0.8f, 0.36f}, {1, 0, -0.4f}, {0, 0, 0}};
    back.rightHand = {{-0.5f, 0.86f, 0.34f}, {-1, 0, -0.4f}, {0, 0, 0}};
    back.leftFoot = {{0.17f, 0.42f, 0.1f}, {0.3f, 1, 0.6f}, {-40, 6, 0}};
    back.rightFoot = {{-0.17f, 0.34f, 0.12f}, {-0.3f, 1, 0.6f}, {-34, -6, 0}};
    back.blink = 1;
    back.shout = 1;
    Pose seat = Standing(); // lands on the seat, the legs fly up
    seat.hips = {0, -0.35f, -0.62f};
    seat.hipsTurn = {-30, 0, 3};
    seat.spineTurn = {18, 0, 0};
    seat.headTurn = {24, 0, 4};
    seat.leftHand = {{0.54f, 0.5f, -0.12f}, {0.6f, 0, -1}, {0, 0, 0}};
    seat.rightHand = {{-0.54f, 0.5f, -0.12f}, {-0.6f, 0, -1}, {0, 0, 0}};
    seat.leftFoot = {{0.22f, 0.4f, -0.22f}, {0.4f, 0.6f, 1}, {-46, 10, 0}};
    seat.rightFoot = {{-0.22f, 0.36f, -0.2f}, {-0.4f, 0.6f, 1}, {-42, -10, 0}};
    seat.squash = 0.16f;
    seat.blink = 1;
    seat.shout = 1;
    Pose dizzy = seat;
    dizzy.hipsTurn = {-16, 0, 0};
    dizzy.spineTurn = {12, 0, 5};
    dizzy.headTurn = {6, 10, 16};
    dizzy.leftFoot = {{0.2f, 0.11f, -0.24f}, {0.4f, 1, 0.6f}, {-24, 12, 0}};
    dizzy.rightFoot = {{-0.2f, 0.11f, -0.2f}, {-0.4f, 1, 0.6f}, {-26, -14, 0}};
    dizzy.leftHand.end = {0.5f, 0.46f, 0.04f};
    dizzy.rightHand.end = {-0.5f, 0.46f, 0.04f};
    dizzy.squash = 0;
    dizzy.blink = 0.55f;
    dizzy.shout = 0;
    Pose other = dizzy;
    other.spineTurn = {14, 0, -5};
    other.headTurn = {10, -10, -14};
    other.blink = 0.2f;
    Pose rest = dizzy;
    rest.spineTurn = {12, 0, 2};
    rest.headTurn = {4, 2, 6};
    rest.blink = 0;
    Keys keys;
    keys.At(0, hit).At(0.07f, hit).At(0.26f, back).At(0.46f, seat).At(0.72f, dizzy).At(1.08f, other).At(length, rest);
    return figure.Play("crash", length, false, keys,
                       {.speed = [](float time) { return Vector3(0, 0, time > 0 ? 0 : RunSpeed * 0.5f); }});
}

/// For the poster, and game over.
Clip Sit(const Figure& figure) {
    const auto wind = [](float time) { return Vector3(1 + std::sin(2 * Pi * time / SitLength), 0, 0); };
    return figure.Play("sit", SitLength, true, Sitting, {.wind = wind});
}

}

std::vector<Clip> HeroClips(const Figure& figure) {
    return {Idle(figure), Run(figure),  LaneLeft(figure, false), LaneLeft(figure, true), Jump(figure),
            Fall(figure), Land(figure), Slide(figure),           Crash(figure),          Sit(figure)};
}

std::vector<Clip> AllHeroClips(const Figure& figure) {
    std::vector<Clip> all;
    for (const auto make : {HeroClips, MishapClips, StuntClips, MenuClips})
        for (Clip& clip : make(figure)) all.push_back(std::move(clip));
    return all;
}

std::vector<Clip> IslandClips(const Figure& figure) {
    static const std::set<std::string_view> needed{"idle",   "wave",   "cheer", "twirl",
                                                   "appear", "vanish", "scout", "stretch"};
    std::vector<Clip> clips = AllHeroClips(figure);
    std::erase_if(clips, [](const Clip& clip) { return !needed.contains(clip.name); });
    return clips;
}

}
