#pragma once

#include <vector>

#include "engine/maths/Maths.h"

namespace Models {

using namespace Engine;

/// How a figure on two legs holds itself. Places are in the model, in the measures of a figure of ordinary size.
/// Turns are in degrees: x bows forwards, y turns to its left, z tips to its right. Nothing but floats, so that poses
/// mix.
struct Pose {
    struct Limb {
        Vector3 end;     // where the hand's middle or the ankle is
        Vector3 bend;    // the way the elbow or knee points
        Vector3 turn{0}; // of a foot in the model, of a hand against its arm
    };
    /// Where the game's camera stands while it follows a clip. As it is here, it is that of the run.
    struct Shot {
        float around = 0; // degrees from behind the figure, over its left side
        float distance = 8.6f, height = 3.95f;
        float aim = 3.09f; // the height above the figure's origin that it looks at
        float lens = 48;   // vertical degrees
    };
    Vector3 fling{0}, tumble{0}; // the whole figure moved, and turned about its hips
    Vector3 hips{0};             // moved from their rest
    Vector3 hipsTurn{0}, spineTurn{0};
    Vector3 headTurn{0}; // in the model: a head stays level while the body bends
    Limb leftHand, rightHand, leftFoot, rightFoot;
    float handsPlanted = 0; // 0: the body carries the hands along, 1: they stay where they are in the model
    float squash = 0;       // above 0 the whole figure is flatter and wider, below 0 longer
    float blink = 0;        // 1: eyes shut
    float shout = 0;        // above a half the mouth is open
    float spread = 0;       // 1: the poncho is a sail from hand to hand
    float shrink = 0;       // 1: the figure is gone
    float lift = 0; // units that it is raised whatever its size, together with the ground that its cloth rests on
    Shot shot;

    static constexpr int Count = 66;
    float* Numbers() { return &fling.x; }
    const float* Numbers() const { return &fling.x; }
};
static_assert(sizeof(Pose) == Pose::Count * sizeof(float));

Pose Mix(const Pose& a, const Pose& b, float t);
Pose::Shot Mix(const Pose::Shot& a, const Pose::Shot& b, float t);
/// 0 until `from`, 1 from `to` on, and smooth between them.
float Ease(float from, float to, float time);
/// The same pose with left and right exchanged.
Pose Mirrored(const Pose& pose);

/// Poses at given times with a smooth way between them: it eases where it turns round and never overshoots.
class Keys {
public:
    explicit Keys(float loopLength = 0) : loopLength(loopLength) {} // 0: no loop
    Keys& At(float time, const Pose& pose);
    Pose operator()(float time) const;

private:
    struct Key {
        float time;
        Pose pose;
    };
    std::vector<Key> keys;
    float loopLength;
    const Key& Around(int index, float& shift) const;
};

}
