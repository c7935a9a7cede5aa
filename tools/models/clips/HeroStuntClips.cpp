// What a hero does beyond running, jumping and sliding. Where the game counts on a length or a height, a comment says
// so.

#include "clips/HeroPoses.h"

namespace Models::HeroPoses {
namespace {

/// Laid over any other clip at a lane change: a bank to the left and back.
Pose Leaning(float time) {
    Pose pose = Standing();
    const float lean = Ease(0.034f, 0.11f, time) - Ease(0.14f, 0.36f, time);
    pose.tumble = {0, 8 * lean, -10 * lean};
    return pose;
}

/// A whirl with one leg out, for a raccoon in the way.
Pose Kicking(float time) {
    Pose kick = Star();
    kick.fling.y = 0.4f;
    kick.leftFoot = {{0.08f, 0.3f, -0.08f}, {0.2f, 0, 1}, {40, 0, 0}};
    kick.rightFoot = {{-0.52f, 0.5f, 0.12f}, {0, 1, 0.3f}, {0, -40, -70}};
    kick.hipsTurn.z = -20;
    Pose down = Running(0.6f);
    down.squash = 0.1f;
    Pose pose = Keys().At(0, Running(0)).At(0.06f, kick).At(0.24f, kick).At(0.34f, down).At(0.45f, Running(1))(time);
    pose.tumble.y = 360 * Ease(0, 0.32f, time);
    return pose;
}

/// Head down and one fist drawn back, for the poster ahead.
Pose Charging(float time) {
    Pose pose = Running(time / RunLength);
    const float windUp = 4 * Pi * time / RunLength;
    pose.hips.y -= 0.05f;
    pose.hipsTurn.x = 26;
    pose.spineTurn = {8, -24, 6};
    pose.leftHand = {{0.36f, 0.84f, 0.34f}, {1, -0.5f, 0}};
    pose.rightHand = {{-0.58f, 0.9f + 0.2f * std::sin(windUp), -0.05f + 0.2f * std::cos(windUp)}, {-0.4f, -1, -1}};
    pose.shout = 1;
    return pose;
}

Pose Punching(float time) {
    Pose punch = Sailing();
    punch.fling = {0, 0.45f, 0.2f};
    punch.hipsTurn = {20, 8, -10};
    punch.rightHand = {{-0.62f, 1.15f, 0.1f}, {-1, -0.5f, 0}};
    punch.leftHand = {{0.6f, 0.55f, -0.15f}, {1, 0, -1}};
    punch.squash = -0.14f;
    punch.spread = 0.4f;
    Pose through = punch;
    through.fling.y = 0.3f;
    through.squash = 0;
    Pose down = Running(0.6f);
    down.squash = 0.14f;
    return Keys().At(0, Charging(0)).At(0.07f, punch).At(0.3f, through).At(0.44f, down).At(0.6f, Running(1))(time);
}

/// The run sinks down and the arms go back, before a spring.
Pose Coiling(float time) {
    Pose pose = Running(time / RunLength);
    const float low = Ease(0, 0.45f, time);
    Pose coiled = pose;
    coiled.hips.y -= 0.1f;
    coiled.hipsTurn.x = 34;
    coiled.squash = 0.14f;
    SetHands(coiled, {0.5f, 0.6f, -0.32f}, {1, 0, 0.2f});
    return Mix(pose, coiled, low);
}

/// Up like an arrow, once over, and open to a sail.
Pose Somersaulting(float time) {
    Pose arrow = Standing();
    SetHands(arrow, {0.44f, 1.26f, 0.05f}, {1, 0, -0.3f});
    SetFeet(arrow, {0.09f, 0.02f, -0.05f}, 60);
    arrow.headTurn.x = -20;
    arrow.squash = -0.22f;
    arrow.shout = 1;
    Pose pose =
        Keys().At(0.1f, arrow).At(0.26f, Tucked()).At(0.52f, Tucked()).At(0.72f, Star()).At(0.9f, Sailing())(time);
    pose.tumble.x = 360 * Ease(0.12f, 0.72f, time);
    return pose;
}

/// Both hands on a bar 1.3 above the feet.
Pose Hanging(float swing, float sway) {
    Pose pose = Standing();
    SetHands(pose, {0.44f, 1.3f, 0.05f}, {1, 0, -0.2f});
    pose.handsPlanted = pose.shout = 1;
    pose.hips = {0.07f * sway, 0.04f, -0.12f * swing};
    pose.hipsTurn = {18 * swing, 0, 9 * sway};
    pose.headTurn = {-6, 12 * sway, 0};
    pose.leftFoot = {{0.16f + 0.16f * sway, 0.16f + 0.06f * sway, -0.34f * swing}, {0.2f, 0, 1}, {55 * swing, 6, 0}};
    pose.rightFoot = {
        {-0.16f + 0.16f * sway, 0.16f - 0.06f * sway, -0.34f * swing}, {-0.2f, 0, 1}, {55 * swing, -6, 0}};
    return pose;
}

Pose Kiting(float time) {
    const float turn = 2 * Pi * time / 1.6f;
    Pose pose = Hanging(0.9f + 0.2f * std::sin(2 * turn), std::sin(turn));
    pose.shot = {.height = 3.2f, .aim = 1.9f}; // it looks down at the road far below
    return pose;
}

/// The game holds the figure's origin at the hook, and lets go after a second.
Pose Swinging(float time) {
    const float through = Ease(0.1f, 0.9f, time);
    Pose pose = Hanging(1.2f - 2.4f * through, 0);
    pose.tumble.x = 22 - 50 * through;
    pose.fling.z = -0.3f + 0.7f * through; // the hands stay at the hook
    pose.lift = -1.3f * (Ease(0, 0.15f, time) - Ease(0.85f, 1, time));
    pose.shot = {.height = 2.6f, .aim = 1.5f};
    return pose;
}

/// Sideways on a cable, arms out.
Pose Grinding(float time) {
    const float turn = 2 * Pi * time / 0.9f, tip = std::sin(turn);
    Pose pose = Standing();
    pose.hips = {0.04f * tip, -0.11f + 0.015f * std::sin(3 * turn), 0};
    pose.hipsTurn = {14, 32, 7 * tip};
    pose.spineTurn = {0, -14, -12 * tip};
    pose.headTurn = {2, 0, 4 * tip};
    pose.leftFoot = {{0.02f, 0.1f, -0.26f}, {1, 0, 0.3f}, {0, 75, 0}};
    pose.rightFoot = {{-0.02f, 0.1f, 0.26f}, {0.3f, 0, 1}, {0, 50, 0}};
    pose.leftHand = {{0.66f, 0.84f + 0.12f * std::sin(turn - 0.8f), -0.04f}, {0.2f, -1, -0.4f}};
    pose.rightHand = {{-0.66f, 0.84f - 0.12f * std::sin(turn - 0.8f), 0.04f}, {-0.2f, -1, -0.4f}};
    pose.spread = 0.8f;
    pose.shout = 1;
    return pose;
}

Pose Rolling(float time) {
    Pose pose = Tucked();
    pose.fling.y = 0.25f;
    pose.tumble.x = 360 * time / 0.5f;
    return pose;
}

/// Out of the snowball.
Pose Bursting(float time) {
    Pose burst = Star();
    burst.fling.y = 0.8f;
    burst.squash = -0.12f;
    Pose down = Running(0.6f);
    down.squash = 0.15f;
    return Keys().At(0, Rolling(0)).At(0.1f, burst).At(0.24f, burst).At(0.42f, down).At(0.55f, Running(1))(time);
}

/// Half a second of gathering, a flight until 3.2 s, a blast, and down. The game's camera counts on 4 s.
Pose Empowered(float time) {
    Pose gathered = Tucked();
    gathered.fling.y = 0.7f;
    gathered.squash = 0.14f;
    gathered.shot = {.around = 24, .distance = 6, .height = 2.2f, .aim = 1.9f};
    Pose flying = Star();
    flying.fling.y = 0.95f;
    flying.tumble.x = 36;
    flying.headTurn.x = -26;
    SetHands(flying, {0.68f, 0.98f, 0});
    SetFeet(flying, {0.12f, 0.04f, -0.08f}, 60);
    flying.shot = {.distance = 7, .height = 3.5f, .aim = 2.7f, .lens = 58};
    Pose blast = Star();
    blast.fling.y = 1.3f;
    blast.tumble.x = -14;
    blast.squash = -0.12f;
    Pose down = Running(0.3f);
    down.squash = 0.2f;
    Keys keys;
    keys.At(0, Running(0)).At(0.2f, gathered).At(0.42f, gathered).At(0.62f, flying).At(3.1f, flying);
    keys.At(3.3f, blast).At(3.45f, blast).At(3.7f, down).At(3.85f, Running(0.65f)).At(4, Running(1));

    Pose pose = keys(time);
    const float flight = Ease(0.5f, 0.8f, time) - Ease(2.9f, 3.2f, time), weave = 2 * Pi * (time - 0.5f) / 1.35f;
    pose.fling += Vector3(0.4f * std::sin(weave), 0.14f * std::sin(2 * weave), 0) * flight;
    pose.tumble.z = -24 * std::cos(weave) * flight + 360 * Ease(1.55f, 2.15f, time);
    return pose;
}

/// The game stays on the street for 2.9 s, and counts on the clip to end this much higher.
Pose LeapingUp(float time) {
    constexpr float Rise = 8.4375f, TakeOff = 0.45f, Peak = 1.9f, End = 2.9f, Above = 2.2f;
    Pose pose = time < TakeOff ? Coiling(time) : Somersaulting((time - TakeOff) * 0.55f);
    pose = Mix(Coiling(std::min(time, TakeOff)), pose, Ease(TakeOff - 0.01f, TakeOff + 0.08f, time));
    const float rising = 1 - InverseLerp(TakeOff, Peak, time), sinking = InverseLerp(Peak, End, time);
    pose.lift = (Rise + Above) * (1 - rising * rising) - Above * sinking * sinking;
    const float followed = Rise * Ease(0.3f, 1.7f, time);
    pose.shot.height += followed;
    pose.shot.aim += Lerp(followed, pose.lift, 0.6f);
    return pose;
}

/// The game stays this high for 2.3 s, and counts on the clip to end on the street.
Pose DivingDown(float time) {
    constexpr float Drop = 8.14f, TakeOff = 0.15f, Touch = 1.87f;
    const float flight = InverseLerp(TakeOff, Touch, time);
    Pose pose = Mix(Running(time / RunLength), Somersaulting((time - TakeOff) * 0.8f), Ease(0.1f, 0.22f, time));
    pose.tumble.x = 360 * Ease(0.3f, 1.05f, time);
    if (time > Touch - 0.1f) {
        pose.tumble.x = 0;
        pose = Mix(pose, Running((time - 2.3f) / RunLength), Ease(Touch - 0.1f, Touch + 0.03f, time));
        pose.squash = 0.22f * (Ease(Touch - 0.02f, Touch + 0.04f, time) - Ease(Touch + 0.04f, Touch + 0.25f, time));
    }
    pose.lift = 9 * flight - (9 + Drop) * flight * flight;
    const float followed = -Drop * Ease(0.8f, 2.05f, time);
    pose.shot.height += followed;
    pose.shot.aim += Lerp(followed, pose.lift, 0.7f);
    return pose;
}

/// A skip with a fist in the air.
Pose CheeringOnTheRun(float time) {
    constexpr float Length = 2 * RunLength;
    Pose pose = Running(time / RunLength), glad = pose;
    glad.fling.y = 0.35f * std::abs(std::sin(2 * Pi * time / Length));
    glad.rightHand = {{-0.48f, 1.2f + 0.08f * std::sin(30 * time), 0.05f}, {-1, -0.3f, 0}};
    glad.headTurn = {-14, -20, -8};
    glad.shout = 1;
    return Mix(pose, glad, Ease(0, 0.12f, time) - Ease(Length - 0.15f, Length, time));
}

Pose LookingBack(float time) {
    constexpr float Length = 2 * RunLength;
    const float turned = Ease(0, 0.18f, time) - Ease(Length - 0.22f, Length, time);
    Pose pose = Running(time / RunLength);
    pose.spineTurn.y = Lerp(pose.spineTurn.y, 45, turned);
    pose.headTurn.y += 125 * turned;
    return pose;
}

/// Heels in the ground, and a hop round to the camera.
Pose Braking(float time) {
    Pose skid = Star();
    skid.hips = {0, -0.1f, -0.1f};
    skid.hipsTurn = {-22, 20, 0};
    skid.leftFoot = {{0.16f, 0.1f, -0.05f}, {0.4f, 0, 1}, {0, 30, 0}};
    skid.rightFoot = {{-0.12f, 0.13f, 0.3f}, {-0.1f, 1, 0.4f}, {-35, 10, 0}};
    Pose hop = Standing();
    hop.fling.y = 0.25f;
    hop.tumble.y = 100;
    const Pose turned = FacingBack(Standing());
    Pose pose = Keys().At(0, Running(0)).At(0.15f, skid).At(0.55f, skid).At(0.75f, hop).At(0.95f, turned)(time);
    pose.shot = Mix(Pose::Shot(), turned.shot, Ease(0.1f, 1, time));
    return pose;
}

}

std::vector<Clip> StuntClips(const Figure& figure) {
    const Travel rushing = Rushing(RunLength);
    const auto mirrored = [](Pose (*poses)(float)) { return [poses](float time) { return Mirrored(poses(time)); }; };
    return {figure.Play("lean_left", 0.4f, false, Leaning),
            figure.Play("lean_right", 0.4f, false, mirrored(Leaning)),
            figure.Play("kick", 0.45f, false, Kicking, rushing),
            figure.Play("charge", RunLength, true, Charging, rushing),
            figure.Play("punch", 0.6f, false, Punching, rushing),
            figure.Play("coil", 2 * RunLength, false, Coiling, rushing),
            figure.Play("somersault", 0.9f, false, Somersaulting, rushing),
            figure.Play("kite", 1.6f, true, Kiting, Rushing(0.4f)),
            figure.Play("swing", 1, false, Swinging, rushing),
            figure.Play("rope", 0.9f, true, Grinding, Rushing(0.3f)),
            figure.Play("roll", 0.5f, true, Rolling),
            figure.Play("burst", 0.55f, false, Bursting, rushing),
            figure.Play("superpower", 4, false, Empowered, rushing),
            figure.Play("rooftop_up", 2.9f, false, LeapingUp, rushing),
            figure.Play("rooftop_down", 2.3f, false, DivingDown, rushing),
            figure.Play("glide_in", 0.9f, false, GlidingIn, rushing),
            figure.Play("run_cheer", 2 * RunLength, false, CheeringOnTheRun, rushing),
            figure.Play("look_back_left", 2 * RunLength, false, LookingBack, rushing),
            figure.Play("look_back_right", 2 * RunLength, false, mirrored(LookingBack), rushing),
            figure.Play("brake", 1, false, Braking)};
}

}
