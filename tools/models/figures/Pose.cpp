/*
 * Mixes, mirrors and interpolates poses. Mixing and interpolating treat a `Pose` as a row of
 * floats, so a new field takes part without further code, while `Mirrored` names its fields and
 * must be told of any that has a side. `Keys` collects poses with `At` and then gives the pose for
 * any time.
 */
#include "figures/Pose.h"

#include <algorithm>

namespace Models {

Pose Mix(const Pose& a, const Pose& b, float t) {
    Pose pose = a;
    for (int i = 0; i < Pose::Count; ++i) pose.Numbers()[i] = LerpUnclamped(a.Numbers()[i], b.Numbers()[i], t);
    return pose;
}

// Borrows the mixing of whole poses; all but the shot is the same on both sides.
Pose::Shot Mix(const Pose::Shot& a, const Pose::Shot& b, float t) {
    Pose from, to;
    from.shot = a;
    to.shot = b;
    return Mix(from, to, t).shot;
}

float Ease(float from, float to, float time) {
    const float t = InverseLerp(from, to, time);
    // For 2 to 4 at time 2.5, t is 0.25 and the result 0.156.
    return t * t * (3 - 2 * t);
}

Pose Mirrored(const Pose& pose) {
    Pose other = pose;
    std::swap(other.leftHand, other.rightHand);
    std::swap(other.leftFoot, other.rightFoot);
    other.fling.x = -other.fling.x;
    other.hips.x = -other.hips.x;
    // A mirror across x keeps turns about x and reverses those about y and z.
    for (Vector3* turn : {&other.tumble, &other.hipsTurn, &other.spineTurn, &other.headTurn}) {
        turn->y = -turn->y;
        turn->z = -turn->z;
    }
    for (Pose::Limb* limb : {&other.leftHand, &other.rightHand, &other.leftFoot, &other.rightFoot}) {
        limb->end.x = -limb->end.x;
        limb->bend.x = -limb->bend.x;
        limb->turn.y = -limb->turn.y;
        limb->turn.z = -limb->turn.z;
    }
    return other;
}

// Add keys in order of time, at least one before asking for a pose; nothing sorts them.
Keys& Keys::At(float time, const Pose& pose) {
    keys.push_back({time, pose});
    return *this;
}

/// The key of any number: in a loop they go on for ever, otherwise the ends repeat.
const Keys::Key& Keys::Around(int index, float& shift) const {
    const int count = static_cast<int>(keys.size());
    shift = 0;
    if (loopLength == 0) return keys[Clamp(index, 0, count - 1)];
    // With four keys, index -1 is key 3 one loop earlier and index 4 is key 0 one loop later.
    const int round = index < 0 ? -1 : index / count;
    shift = round * loopLength;
    return keys[index - round * count];
}

Pose Keys::operator()(float time) const {
    if (loopLength > 0) time = keys[0].time + Repeat(time - keys[0].time, loopLength);
    int from = 0;
    float unused;
    while (from + 1 < static_cast<int>(keys.size()) && keys[from + 1].time <= time) ++from;
    if (loopLength == 0 && (time <= keys[0].time || from + 1 == static_cast<int>(keys.size())))
        return Around(time <= keys[0].time ? 0 : from, unused).pose;

    float times[4];
    const Pose* poses[4];
    for (int i = 0; i < 4; ++i) {
        float shift;
        const Key& key = Around(from - 1 + i, shift);
        times[i] = key.time + shift;
        poses[i] = &key.pose;
    }
    const float length = times[2] - times[1], t = (time - times[1]) / length;
    Pose result;
    for (int i = 0; i < Pose::Count; ++i) {
        const float before = poses[0]->Numbers()[i], a = poses[1]->Numbers()[i], b = poses[2]->Numbers()[i],
                    after = poses[3]->Numbers()[i];
        // Slopes of 1 and 9 have the mean 5, but three times the flatter one is the limit, so 3;
        // more could overshoot.
        const auto slope = [](float steepBefore, float steepAfter) { // 0 where the way turns round
            if (steepBefore * steepAfter <= 0) return 0.0f;
            const float mean = (steepBefore + steepAfter) / 2,
                        most = 3 * std::min(std::abs(steepBefore), std::abs(steepAfter));
            return std::copysign(std::min(std::abs(mean), most), mean);
        };
        const float steep = (b - a) / length;
        // Beyond the ends the same key repeats with the same time; the slope is then 0, and
        // nothing is divided by 0.
        const float start = times[1] > times[0] ? slope((a - before) / (times[1] - times[0]), steep) : 0;
        const float end = times[3] > times[2] ? slope(steep, (after - b) / (times[3] - times[2])) : 0;
        const float t2 = t * t, t3 = t2 * t;
        // Slopes are per unit of time but t runs from 0 to 1, hence the factor `length`.
        result.Numbers()[i] =
            a * (2 * t3 - 3 * t2 + 1) + b * (3 * t2 - 2 * t3) + length * (start * (t3 - 2 * t2 + t) + end * (t3 - t2));
    }
    return result;
}

}
