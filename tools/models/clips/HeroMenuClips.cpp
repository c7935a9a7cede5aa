// What a hero does at home and on the screens around a run, seen from the front.

#include "clips/HeroPoses.h"

namespace Models::HeroPoses {
namespace {

/// Out of standing into a gesture and back.
Pose Gesture(const Pose& pose, float time, float length) {
    return Mix(Standing(), pose, Ease(0, 0.3f, time) - Ease(length - 0.35f, length, time));
}

Pose Waving(float time) {
    const float wag = std::sin(15 * time);
    Pose pose = Standing();
    pose.hips.x = 0.04f;
    pose.spineTurn.z = -7;
    pose.headTurn = {-4, -6, -10 + 2 * wag};
    pose.rightHand = {{-0.56f + 0.08f * wag, 1.12f, 0.12f}, {-0.8f, -1, 0}, {0, 0, 25 * wag}};
    pose.shout = 1;
    return Gesture(pose, time, 1.8f);
}

/// On tiptoe, a hand over the eyes.
Pose Scouting(float time) {
    const float sweep = 38 - 76 * Ease(0.8f, 1.6f, time);
    Pose pose = Standing();
    pose.hips.y = 0.04f;
    pose.hipsTurn = {8, 0.3f * sweep, 0};
    pose.spineTurn.y = 0.5f * sweep;
    pose.headTurn = {-6, sweep, 0};
    pose.rightHand = {{-0.38f, 1.32f, 0.22f}, {-1, -0.3f, 0}};
    pose.leftHand = {{0.36f, 0.52f, -0.12f}, {1, 0, -0.5f}};
    SetFeet(pose, {0.13f, 0.15f, -0.01f}, 22);
    return Gesture(pose, time, 2.4f);
}

Pose Stretching(float time) {
    const float side = std::sin(2 * Pi * InverseLerp(0.3f, 1.9f, time));
    Pose pose = Standing();
    pose.hips = {0.05f * side, 0.02f, 0};
    pose.spineTurn = {-8, 0, 18 * side};
    pose.headTurn = {-14, 0, 22 * side};
    SetHands(pose, {0.46f, 1.24f, 0}, {1, 0, -0.3f});
    pose.squash = -0.07f;
    pose.blink = pose.shout = 1;
    return Gesture(pose, time, 2.2f);
}

Pose Cheering(float time) {
    Pose up = Star();
    up.fling.y = 0.45f;
    up.squash = -0.1f;
    Pose down = Crouching();
    down.shout = 1;
    Pose proud = Standing();
    proud.rightHand = {{-0.5f, 1.2f, 0.1f}, {-1, -0.4f, 0}};
    proud.leftHand = {{0.32f, 0.52f, 0.08f}, {1, 0, -0.3f}};
    proud.headTurn = {-8, 0, -9};
    proud.shout = 1;
    Keys keys;
    keys.At(0, Standing()).At(0.16f, Crouching()).At(0.38f, up).At(0.6f, down);
    return keys.At(0.8f, proud).At(1.15f, proud).At(1.5f, Standing())(time);
}

/// Once round in the air, to show an outfit.
Pose Twirling(float time) {
    Pose up = Sailing();
    up.fling.y = 0.3f;
    Pose shown = Standing();
    SetHands(shown, {0.64f, 0.72f, 0.12f});
    shown.headTurn = {-5, 0, 10};
    shown.spread = 0.7f;
    shown.shout = 1;
    Keys keys;
    keys.At(0, Standing()).At(0.12f, Crouching()).At(0.36f, up).At(0.62f, shown).At(0.85f, shown).At(1.1f, Standing());
    Pose pose = keys(time);
    pose.tumble.y = 360 * Ease(0.12f, 0.62f, time);
    return pose;
}

/// Out of nothing, with a turn.
Pose Appearing(float time) {
    Pose speck = Tucked();
    speck.fling.y = 0.7f;
    speck.shrink = 0.99f;
    Pose there = Star();
    there.fling.y = 0.45f;
    there.shrink = -0.08f;
    Pose pose = Keys().At(0, speck).At(0.22f, there).At(0.42f, Crouching()).At(0.7f, Standing())(time);
    pose.tumble.y = -360 + 360 * Ease(-0.1f, 0.3f, time);
    return pose;
}

Pose Vanishing(float time) { return Appearing(0.7f - time * 1.4f); }

/// Drops onto the edge that `sit` sits on.
Pose SittingDown(float time) {
    Pose above = Star();
    above.fling.y = 1.1f;
    above.squash = -0.12f;
    Pose seated = Sitting(0);
    Pose bump = seated;
    bump.squash = 0.2f;
    bump.blink = 1;
    bump.headTurn.x = 16;
    SetFeet(bump, {0.18f, 0.14f, 0.36f}, -40, {0.2f, 1, 0.4f});
    Pose rebound = seated;
    rebound.squash = -0.06f;
    Pose pose = Keys().At(0, above).At(0.2f, bump).At(0.38f, rebound).At(0.7f, seated)(time);
    const float falling = Clamp01(time / 0.2f);
    pose.fling.y = 1.1f * (1 - falling * falling);
    return pose;
}

/// Up on tiptoe after the cage that flies by on his left.
Pose Reaching(float time) {
    Pose pose = Standing();
    pose.hips = {0.05f, 0.05f, 0.04f};
    pose.hipsTurn = {4, 18, 6};
    pose.spineTurn = {-6, 10, 10};
    pose.headTurn = {-20, 30, 8};
    pose.leftHand = {{0.52f, 1.42f + 0.03f * std::sin(14 * time), 0.22f}, {1, -0.5f, 0}, {0, 0, 0}};
    pose.rightHand = {{-0.5f, 0.66f, -0.12f}, {-1, 0, -0.4f}, {0, 0, 0}};
    SetFeet(pose, {0.13f, 0.16f, -0.01f}, 26);
    pose.shout = 1;
    pose.squash = -0.05f;
    return Gesture(pose, time, 2.5f);
}

/// The camera comes from far away and round the hero, who looks about and then greets it.
Pose Welcoming(float time) {
    constexpr Pose::Shot Far{.around = 60, .distance = 30, .height = 9, .aim = 2, .lens = 44};
    Pose pose = time < 1.5f ? Standing() : Reaching(time - 1.5f);
    pose.shot = Mix(Far, Portrait, Ease(-0.5f, 3.4f, time));
    return pose;
}

/// The run begins in this moment of the leap.
constexpr float Arrival = 1.65f;

/// Off the deck and away under the poncho, round and towards the sun. It arrives as the run begins, so that nobody sees
/// the cut between them.
Pose Leaping(float time) {
    constexpr float TakeOff = 0.22f;
    Pose up = Star();
    up.squash = -0.16f;
    const Pose there = GlidingIn(0);
    Keys keys;
    keys.At(0, Standing()).At(0.2f, Crouching()).At(0.36f, up).At(0.7f, Sailing()).At(Arrival, there);
    Pose pose = keys(time);
    const float flight = Clamp01((time - TakeOff) / (Arrival - TakeOff));
    pose.lift = there.lift * flight * (2 - flight);
    const float rest = Ease(Arrival - 0.45f, Arrival - 0.08f, time); // he hangs in the air for a moment
    const float sway = std::sin(6 * (time - Arrival)) * Ease(0.7f, 1.2f, time) * (1 - rest);
    pose.fling.x = -0.3f * sway;
    pose.tumble = {0, 180 * Ease(0.4f, 0.9f, time), -16 * sway};
    pose.shot = there.shot;
    pose.shot.around = 180;
    pose.shot = Mix(Portrait, pose.shot, Ease(0.1f, 1.2f, time));
    pose.shot.aim += 1.1f * std::sin(Pi * flight) * (1 - rest); // keeps white hair off the white sun
    return pose;
}

}

std::vector<Clip> MenuClips(const Figure& figure) {
    const auto portrait = [&](const char* name, float length, Pose (*poses)(float)) {
        return figure.Play(name, length, false, [poses](float time) {
            Pose pose = poses(time);
            pose.shot = Portrait;
            return pose;
        });
    };
    const Travel takingOff{.wind = [](float time) {
        const Vector3 ofTheRun = Rushing(1).wind(0) * Vector3(1, 1, -1); // he has turned round
        return ofTheRun * (0.4f * Ease(0.4f, 0.9f, time) + 0.6f * Ease(1, 1.4f, time));
    }};
    return {portrait("wave", 1.8f, Waving),
            portrait("scout", 2.4f, Scouting),
            portrait("stretch", 2.2f, Stretching),
            portrait("cheer", 1.5f, Cheering),
            portrait("twirl", 1.1f, Twirling),
            portrait("appear", 0.7f, Appearing),
            portrait("vanish", 0.5f, Vanishing),
            figure.Play("wave_back", 1.8f, true, [](float time) { return FacingBack(Waving(time)); }),
            figure.Play("cheer_back", 1.5f, true, [](float time) { return FacingBack(Cheering(time)); }),
            figure.Play("sit_down", 0.7f, false, SittingDown),
            figure.Play("welcome", 4.2f, false, Welcoming),
            figure.Play("leap", Arrival + 0.05f, false, Leaping, takingOff)};
}

}
