// The heroes in a boss fight: against the tub, in its cage, and set free.

#include "clips/HeroPoses.h"
#include "engine/values/Format.h"
#include "figures/Boss.h"

namespace Models {
namespace {

using namespace HeroPoses;

/// Where the hero waits in a stage, where a blow takes him, and where the camera stands.
struct Station {
    Vector3 place, blow, eye;
};
constexpr Station Stations[]{
    {{0.95f, 1.75f, 1.4f}, {1.45f, 2.3f, 2.3f}, {0.55f, 5.75f, -6.3f}},
    {{-0.95f, 1.85f, 1.4f}, {-1.45f, 2.6f, 2.3f}, {-0.55f, 5.75f, -6.3f}},
    {{0.95f, 2.55f, 1.2f}, {0.55f, 3.65f, 2}, {0.15f, 6, -5.4f}},
    {{-1.05f, 0, 1.5f}, {-0.6f, 0.35f, 2}, {-0.15f, 4.7f, -7.6f}},
};
constexpr int CageStage = 3;
constexpr Vector3 WideEye{0, 5.2f, -9.5f};

/// The transformation plays so high that no road shows. content/boss/scene.json has its background there.
constexpr float SkyHeight = 14, SwapTime = 1.3f;

/// A hero and the camera at one moment.
struct Act {
    Pose pose = Standing();
    Vector3 place{0};
    Vector3 eye = WideEye;
    Vector3 crystal{0};
    float crystalSize = 1;
};

Pose Hovering(float time) {
    const float turn = 2 * Pi * time / (2 * RunLength);
    Pose pose = Sailing();
    pose.fling.y = 0.06f * std::sin(turn);
    pose.tumble = {10, 0, 5 * std::cos(turn)};
    pose.headTurn = {-14, 0, 0};
    return pose;
}

Act Waiting(int stage, float time) {
    const Station& station = Stations[stage];
    Act act{stage == CageStage ? Running(time / RunLength) : Hovering(time), station.place, station.eye};
    act.pose.tumble.y = station.blow.x > station.place.x ? 22 : -22;
    return act;
}

Pose Punch() {
    Pose pose = Sailing();
    pose.spread = 0.3f;
    pose.tumble.x = 24;
    pose.spineTurn.y = -35;
    pose.leftHand = {{0.42f, 1.25f, 0.42f}, {1, -0.5f, 0}};
    pose.rightHand = {{-0.55f, 0.55f, -0.2f}, {-1, 0, -1}};
    pose.squash = -0.16f;
    return pose;
}

Pose Kick() {
    Pose pose = Star();
    pose.tumble = {-40, -30, 18};
    pose.headTurn.x = 24;
    pose.leftFoot = {{0.1f, 0.3f, -0.05f}, {0.2f, 0, 1}, {40, 0, 0}};
    pose.rightFoot = {{-0.3f, 0.5f, 0.5f}, {0, 1, 0.3f}, {-70, 0, 0}};
    return pose;
}

Act Striking(int stage, float time) {
    const Pose blows[]{Punch(), Kick(), Mirrored(Punch()), Mirrored(Kick())};
    const float out = Ease(-0.02f, 0.04f, time) - Ease(0.08f, HitLength, time);
    Act act = Waiting(stage, 0);
    act.pose = Mix(act.pose, blows[stage], out);
    act.place = LerpUnclamped(act.place, Stations[stage].blow, out);
    act.eye += Vector3(0.03f * std::sin(90 * time), 0, 0.16f) * out;
    return act;
}

/// A somersault from one place to the next, over `way` from 0 to 1.
Act Vaulting(const Act& from, const Act& to, float way, float height) {
    const float tucked = Ease(0, 0.25f, way) - Ease(0.6f, 0.9f, way), along = Ease(0, 1, way);
    Act act{Mix(Mix(from.pose, to.pose, along), Tucked(), tucked), LerpUnclamped(from.place, to.place, along),
            LerpUnclamped(from.eye, to.eye, along)};
    act.place.y += height * std::sin(Pi * way);
    act.pose.tumble.x += 360 * Ease(0.1f, 0.85f, way);
    return act;
}

Act Leaping(int stage, float time) {
    constexpr float TakeOff = 0.55f;
    Act running{Running(time / RunLength), {0, 0, time - TakeOff}};
    running.pose = Mix(running.pose, Crouching(), Ease(TakeOff - 0.2f, TakeOff, time));
    return Vaulting(running, Waiting(stage, time - LeapLength), InverseLerp(TakeOff, LeapLength, time), 1);
}

Act MovingOn(int stage, float time) {
    Act act = Vaulting(Waiting(stage - 1, 0), Waiting(stage, time - NextStageLength), time / NextStageLength, 0.7f);
    act.eye.z -= 1.2f * std::sin(Pi * time / NextStageLength);
    return act;
}

/// Swatted off, and down onto the road.
Act Thrown(float time) {
    Pose flung = Star();
    flung.blink = 1;
    Pose down = Crouching();
    down.squash = 0.25f;
    Act act{Keys().At(0.6f, flung).At(0.8f, down).At(1.1f, Running(0)).At(1.6f, Running(0.5f))(time)};
    act.pose.tumble.x = -360 * Ease(0.1f, 0.7f, time);
    act.place = Way(time, {{0, {0, 2, 1.3f}}, {0.35f, {0, 2.6f, 0.6f}}, {0.78f, {0, 0, 0.3f}}});
    return act;
}

Pose Cheering(float time) {
    Pose pose = Standing();
    pose.fling.y = 0.2f * std::abs(std::sin(2 * Pi * time / 0.8f));
    pose.shout = 1;
    pose.headTurn = {-10, 0, 8 * std::sin(2 * Pi * time / 0.8f)};
    SetHands(pose, {0.5f, 1.15f + 0.08f * std::sin(4 * Pi * time / 0.8f), 0.08f});
    return pose;
}

/// He holds the crystal up, and it floats to the cage.
Act Offering(float time) {
    Act act = Waiting(CageStage, time);
    const float raised = Ease(0, 0.4f, time);
    act.pose.leftHand.end = LerpUnclamped(act.pose.leftHand.end, Vector3(0.55f, 1.25f, 0.2f), raised);
    act.pose.tumble.y = 22 + 25 * raised;
    act.pose.shout = 1;
    act.eye = Way(time, {{0, act.eye}, {1.2f, {-0.3f, 3, -4.6f}}, {CageOpenLength, {-0.2f, 2.6f, -3.2f}}});
    act.crystal = Way(time, {{0, {-0.7f, 0.8f, 1.5f}},
                             {0.5f, {-0.5f, 1.9f, 1.3f}},
                             {1.1f, {-0.45f, 2.05f, 1.4f}},
                             {2.2f, {0, 0.85f, 2.3f}}});
    return act;
}

/// The blow that sends the tub off, and a fist in the air.
Act Triumphing(float time) {
    Act act = Striking(2, std::min(time, 0.06f));
    Pose glad = Hovering(time);
    glad.rightHand = {{-0.5f, 1.25f + 0.08f * std::sin(2 * Pi * time / RunLength), 0.05f}, {-1, -0.3f, 0}};
    glad.spread = 0.5f;
    glad.tumble.y = 170;
    act.pose = Mix(act.pose, glad, Ease(0.3f, 0.8f, time));
    act.place = Way(time, {{0.2f, act.place}, {0.9f, {0, 3.2f, 1}}});
    return act;
}

/// The crystal circles in; at the swap the poncho opens.
Act Transforming(float time) {
    Pose wondering = Standing();
    wondering.headTurn.x = -12;
    SetHands(wondering, {0.55f, 0.75f, 0.15f});
    SetFeet(wondering, {0.12f, 0.06f, 0}, 30);
    Pose burst = Star();
    burst.squash = -0.14f;
    Pose proud = Sailing();
    proud.headTurn = {-6, 0, 6};
    Act act{Keys()
                .At(0.5f, wondering)
                .At(0.9f, Tucked())
                .At(SwapTime - 0.05f, Tucked())
                .At(SwapTime + 0.12f, burst)
                .At(2, Star())
                .At(2.5f, proud)(time)};
    act.pose.tumble.y = 180 + 720 * Ease(0.45f, SwapTime + 0.1f, time) + 10 * Ease(2, 2.5f, time);
    act.pose.lift = SkyHeight;
    act.place.y = 0.3f * Ease(0, SwapTime, time) + 0.05f * std::sin(4 * time);
    act.eye =
        Vector3(0, SkyHeight + 1.85f, 0) +
        Way(time,
            {{0, {0, 0, -7}}, {SwapTime, {0, 0, -5.4f}}, {SwapTime + 0.25f, {0, 0, -6.8f}}, {3.6f, {0, 0, -5.6f}}});
    const float out = 1.1f * (1 - Ease(0.4f, SwapTime, time));
    act.crystal = {out * std::sin(10 * time), SkyHeight + 0.9f + 0.5f * out, -out * std::cos(10 * time)};
    act.crystalSize = 1 - Ease(SwapTime - 0.15f, SwapTime, time);
    return act;
}

/// One hand on the door, the other waving for help.
Pose Caged(float time) {
    const float turn = 2 * Pi * time / 1.6f;
    Pose pose = Standing();
    pose.hips.x = 0.03f * std::sin(turn);
    pose.headTurn = {-8, 14 * std::sin(turn), 5 * std::cos(turn)};
    pose.leftHand = {{0.3f, 0.68f, 0.36f}, {1, -0.5f, 0}};
    pose.rightHand = {{-0.52f - 0.08f * std::sin(3 * turn), 1.1f, 0.12f}, {-1, -0.6f, 0}};
    pose.shout = std::sin(turn) > 0;
    pose.blink = std::max(0.0f, 1 - std::abs(time - 1.2f) / 0.07f);
    return pose;
}

/// The camera never turns, because the landscape behind it is a still picture.
Clip Play(const Figure& figure, std::string name, float length, bool loops, const std::function<Act(float)>& acts,
          const Travel& travel) {
    const auto poses = [&](float time) {
        Act act = acts(time);
        act.pose.fling += act.place / figure.size;
        return act.pose;
    };
    Clip clip = figure.Play(std::move(name), length, loops, poses, travel);
    const int camera = figure.skeleton.Find("camera"), motion = figure.skeleton.Find("motion");
    for (size_t i = 0; i < clip.frames.size(); ++i) {
        const Act act = acts(i / Clip::Rate);
        clip.frames[i][camera].shift = act.eye - figure.skeleton.joints[camera].place;
        clip.frames[i][motion].shift = act.crystal;
        clip.frames[i][motion].scale = Vector3(act.crystalSize);
    }
    return clip;
}

}

std::vector<Clip> HeroFightClips(const Figure& figure) {
    const Travel rushing = Rushing(RunLength);
    std::vector<Clip> clips{Play(figure, "thrown", 1.6f, false, Thrown, rushing),
                            Play(figure, "offer", CageOpenLength, false, Offering, rushing),
                            Play(figure, "triumph", 2 * RunLength, false, Triumphing, rushing),
                            Play(
                                figure, "triumph_on", 2 * RunLength, true,
                                [](float time) { return Triumphing(2 * RunLength + time); }, rushing),
                            Play(figure, "transform", 3.6f, false, Transforming, Travel()),
                            figure.Play("caged", 1.6f, true, Caged),
                            figure.Play("caged_cheer", 0.8f, true, Cheering)};
    for (int stage = 0; stage < 4; ++stage) {
        const auto add = [&](const char* move, float length, bool loops, Act (*acts)(int, float)) {
            const auto ofStage = [=](float time) { return acts(stage, time); };
            clips.push_back(Play(figure, Format("{0}_{1}", FightStages[stage], move), length, loops, ofStage, rushing));
        };
        add("leap", LeapLength, false, Leaping);
        add("idle", 2 * RunLength, true, Waiting);
        add("hit", HitLength, false, Striking);
        if (stage > 0) add("next", NextStageLength, false, MovingOn);
    }
    return clips;
}

}
