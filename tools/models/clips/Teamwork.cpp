// Both figures have their origin where the Jailer stood, which the game keeps just ahead of the hero from the hit on.
// The times of the events are in content/teamwork/.

#include "clips/Teamwork.h"

#include "clips/HeroPoses.h"
#include "figures/Hero.h"
#include "figures/Raccoon.h"

namespace Models {
namespace {

/// Where the friend stands captive, and where and when the kick lands.
constexpr Vector3 CaptivePlace(0.5f, 0, -1);
constexpr float KickAhead = 5.5f, KickTime = 0.7f;

/// Moves a finished clip along a way, with the joint that effects hang at. Cloth and hair feel nothing of it.
Clip Carried(Clip clip, const Figure& figure, const std::function<Vector3(float)>& way) {
    for (size_t i = 0; i < clip.frames.size(); ++i)
        for (const char* joint : {"root", "motion"})
            clip.frames[i][figure.skeleton.Find(joint)].shift += way(static_cast<float>(i) / Clip::Rate);
    return clip;
}

/// Arms at the sides, facing the hero.
Pose Bound(float time, float length, float hop) {
    const float turn = 2 * Pi * time / length;
    Pose pose = HeroPoses::Standing();
    HeroPoses::SetHands(pose, {0.3f, 0.42f, 0.02f});
    pose.tumble.y = 180;
    pose.fling.y = hop * std::abs(std::sin(turn));
    pose.squash = hop * 0.3f * std::cos(2 * turn);
    pose.headTurn = {-4, 24 * std::sin(turn), 8 * std::sin(turn)};
    pose.shout = hop > 0.1f ? 1 : 0;
    return pose;
}

/// A somersault after the Jailer, a kick, a dash down the road, and off on the wind.
Pose Freed(float time) {
    using namespace HeroPoses;
    Pose kick = Star();
    kick.tumble = {-28, 30, -14};
    kick.leftFoot = {{0.1f, 0.34f, -0.1f}, {0.2f, 0, 1}, {40, 0, 0}};
    kick.rightFoot = {{-0.16f, 0.5f, 0.46f}, {0, 1, 0.3f}, {-60, 0, 0}};
    Pose pose = Keys()
                    .At(0, Star())
                    .At(0.2f, Tucked())
                    .At(0.48f, Tucked())
                    .At(KickTime - 0.06f, kick)
                    .At(0.86f, kick)
                    .At(1.05f, Crouching())(time);
    Pose dash = Running(time / RunLength * 1.5f);
    dash.hipsTurn.x = 30;
    dash.shout = 1;
    pose = Mix(Mix(pose, dash, Ease(1.05f, 1.2f, time)), Sailing(), Ease(2.2f, 2.4f, time));
    pose.tumble.y += 180 * (1 - Ease(0, 0.25f, time));
    pose.tumble.x += 360 * Ease(0.12f, 0.6f, time);
    pose.tumble.z += -25 * Ease(2.3f, 2.7f, time);
    pose.shrink = Ease(2.8f, 3, time);
    return pose;
}

Vector3 FreedWay(float time) {
    const float flight = std::max(0.0f, time - 2.2f);
    const float leap = 2.3f * std::sin(Pi * Clamp01(time / 1.05f));
    return CaptivePlace * (1 - Ease(0, 0.5f, time)) +
           Vector3(5 * flight * flight, leap + 9 * flight,
                   (KickAhead - 0.9f) * Ease(0.05f, KickTime, time) + 13 * Ease(0.9f, 2.6f, time));
}

std::vector<Clip> FriendClips(const Figure& figure) {
    const auto captive = [&](const char* name, float length, float hop) {
        return Carried(figure.Play(name, length, true, [=](float time) { return Bound(time, length, hop); }), figure,
                       [](float) { return CaptivePlace; });
    };
    return {captive("bound", 1.6f, 0.03f), captive("calling", 0.7f, 0.35f),
            Carried(figure.Play("freed", 3, false, Freed, HeroPoses::Rushing(1)), figure, FreedWay)};
}

}

std::vector<Model> TeamworkClips() {
    std::vector<Model> models;
    for (const HeroLook& look : Heroes()) models.push_back(MakeHero(look, FriendClips));
    models.push_back(MakeRaccoon(false, JailerClips));
    for (Model& model : models) {
        model.name = "clips/teamwork/" + model.name;
        model.parts.clear();
    }
    return models;
}

}
