/*
 * Turns poses into the frames of a clip. Play asks for a pose at small steps of time; SetBody sets
 * the trunk and has Reach bend the limbs to their hands and feet, and then simulated weights turn
 * the swinging joints. A frame holds changes from rest within the parent, and `places` the
 * matrices that follow from them in the figure's space. The two are passed along together, so a
 * joint must be updated after its parent and before its place is read. Finish comes last, with
 * what the weights must not feel.
 */
#include "figures/Figure.h"

#include <algorithm>

namespace Models {

// Squash and stretch leave axes of unequal length, which a quaternion can't be made from, so the
// scale is taken out first.
static Rotation TurnOf(const Matrix& place) {
    glm::mat3 axes(place);
    for (int i = 0; i < 3; ++i) axes[i] = Normalised(axes[i]);
    return glm::quat_cast(axes);
}

Figure::Figure(const Measures& m, Vector3 size) : size(size) {
    // Parents are added before their children, and `size` scales the places here.
    const auto add = [&](std::string name, int parent, Vector3 place) {
        return skeleton.Add(std::move(name), parent, place * size);
    };
    root = add("root", -1, Vector3(0));
    hips = add("hips", root, m.hips);
    spine = add("spine", hips, m.spine);
    neck = add("neck", spine, m.neck);
    head = add("head", neck, m.head);
    const auto limb = [&](const char* kind, const char* end, const char* side, int parent, Vector3 a, Vector3 b,
                          Vector3 c) {
        Arm limb;
        limb.upper = add(std::string("upper") + kind + side, parent, a);
        limb.lower = add(std::string("lower") + kind + side, limb.upper, b);
        limb.end = add(end + std::string(side), limb.lower, c);
        return limb;
    };
    // The measures are those of the left side; this mirrors them for the right.
    const Vector3 other(-1, 1, 1);
    leftArm = limb("Arm", "hand", "Left", spine, m.shoulder, m.elbow, m.hand);
    rightArm = limb("Arm", "hand", "Right", spine, m.shoulder * other, m.elbow * other, m.hand * other);
    leftLeg = limb("Leg", "foot", "Left", hips, m.hip, m.knee, m.ankle);
    rightLeg = limb("Leg", "foot", "Right", hips, m.hip * other, m.knee * other, m.ankle * other);
}

// Unlike the body's places, this one isn't scaled by `size`. Play goes through the list in order,
// so a joint that hangs on another swinging one has to be added after it.
int Figure::AddSwinging(std::string name, int parent, Vector3 place, Swinging how) {
    how.joint = skeleton.Add(std::move(name), parent, place);
    swinging.push_back(how);
    return how.joint;
}

// Both mouths have their joint in the middle of the head, so the one at 0.72 of its size is hidden
// inside. A shout above 0.5 swaps them, and at rest the smile shows. A full blink leaves 0.12 of
// the eyes' height. This takes the `before` hook, replacing what was set there.
Figure::Face Figure::AddFace(Vector3 middleOfHead, Vector3 eyes) {
    constexpr float Sunk = 0.72f;
    const Face face{skeleton.Add("eyes", head, eyes), skeleton.Add("mouthSmile", head, middleOfHead),
                    skeleton.Add("mouthShout", head, middleOfHead)};
    skeleton.joints[face.shout].scale = Vector3(Sunk);
    before = [face](float, const Pose& pose, Frame& frame, std::vector<Matrix>&) {
        frame[face.eyes].scale.y = 1 - 0.88f * pose.blink;
        frame[face.smile].scale = Vector3(pose.shout > 0.5f ? Sunk : 1);
        frame[face.shout].scale = Vector3(pose.shout > 0.5f ? 1 : Sunk);
    };
    return face;
}

// At 0 degrees the eye is behind the figure, at -z; at 90 it is at +x.
static Vector3 EyeOf(const Pose::Shot& shot) {
    const float around = shot.around * ToRadians;
    return {shot.distance * std::sin(around), shot.height, -shot.distance * std::cos(around)};
}

// The direction runs from the point aimed at back to the eye, against the view.
static Rotation TurnOf(const Pose::Shot& shot) { return LookRotation(EyeOf(shot) - Vector3(0, shot.aim, 0)); }

void Figure::AddRunJoints() {
    // An interrupted cross-fade lets the rest pose show through for a moment, so that is the run's shot too.
    const Pose::Shot usual;
    // These joints have no parent, so the body's tumbling doesn't move them.
    motion = skeleton.Add("motion", -1, Vector3(0));
    camera = skeleton.Add("camera", -1, EyeOf(usual));
    skeleton.joints[camera].turn = TurnOf(usual);
    // The lens travels as a height, divided by 100; Finish writes it in the same way.
    cameraAttribute = skeleton.Add("cameraAttribute", -1, {0, usual.lens / 100, 0});
}

/// What hair and cloth don't feel.
void Figure::Finish(const Pose& pose, Frame& frame) const {
    // Shrinking would pull the body to the root's origin. Shifting by middle * shrink makes up for
    // it: the hips lose that much of their distance and get it back, so the figure vanishes into
    // its own middle. The scale must still be the one from before shrinking here.
    const Vector3 middle = Rotate(frame[root].turn, skeleton.joints[hips].place * frame[root].scale);
    frame[root].shift += middle * pose.shrink + Vector3(0, pose.lift, 0);
    frame[root].scale *= 1 - pose.shrink;
    if (motion < 0) return;

    // A fling below the ground counts as none here, so `motion` follows jumps but not dips.
    frame[motion].shift.y = pose.lift + std::max(0.0f, pose.fling.y * size.y);
    // A shift counts from the place at rest, so that is taken away again, for the lens too.
    frame[camera].shift = EyeOf(pose.shot) - skeleton.joints[camera].place;
    frame[camera].turn = TurnOf(pose.shot);
    frame[cameraAttribute].shift.y = pose.shot.lens / 100 - skeleton.joints[cameraAttribute].place.y;
}

void Figure::Update(int joint, const Frame& frame, std::vector<Matrix>& places) const {
    const int parent = skeleton.joints[joint].parent;
    places[joint] = skeleton.PlaceOf(joint, frame[joint], parent < 0 ? Matrix(1) : places[parent]);
}

// `from` and `to` are directions in the figure's space. The turn between them is brought into the
// parent's space and put on top of the joint's present turn. The joint must have a parent.
void Figure::Aim(int joint, Vector3 from, Vector3 to, Frame& frame, std::vector<Matrix>& places) const {
    const Rotation parent = TurnOf(places[skeleton.joints[joint].parent]);
    frame[joint].turn = Normalised(Inverse(parent) * FromTo(from, to) * parent * frame[joint].turn);
    Update(joint, frame, places);
}

/// The turn that brings the direction and the bend of a limb at rest to those it has now.
static Rotation TurnLimb(Vector3 restAlong, Vector3 restBend, Vector3 along, Vector3 bend) {
    // Three axes at right angles fix the twist as well as the direction, which FromTo alone would
    // leave open. The transpose undoes the axes at rest. A limb and its bend must not be parallel.
    const auto axes = [](Vector3 along, Vector3 bend) {
        along = Normalised(along);
        const Vector3 side = Normalised(Cross(along, bend));
        return glm::mat3(along, side, Cross(along, side));
    };
    return glm::quat_cast(axes(along, bend) * glm::transpose(axes(restAlong, restBend)));
}

// Bends a limb of two bones so that its end meets the target, with the middle joint pushed out
// towards `bend`. The target and `bend` are in the figure's space, and the parent of the upper
// joint must be up to date.
void Figure::Reach(const Arm& arm, Vector3 target, Vector3 bend, Vector3 restBend, Frame& frame,
                   std::vector<Matrix>& places) const {
    const auto& joints = skeleton.joints;
    const Vector3 restUpper = joints[arm.lower].place - joints[arm.upper].place;
    const Vector3 restLower = joints[arm.end].place - joints[arm.lower].place;
    Update(arm.upper, frame, places);
    const Vector3 start(places[arm.upper][3]);
    float upper = Length(restUpper), lower = Length(restLower);
    // Keeps the division by `reach` below away from zero.
    const float distance = std::max(Distance(start, target), 0.05f);
    // Short limbs stretch a little rather than miss the ground.
    const float stretch = Clamp(distance / (0.995f * (upper + lower)), 1.0f, 1.45f);
    upper *= stretch;
    lower *= stretch;
    const float reach = std::min(distance, 0.999f * (upper + lower));
    const Vector3 along = Normalised(target - start);
    // The law of cosines: with bones of 0.3 and 0.4 and a reach of 0.5 the middle joint lies 0.18
    // along the line and 0.24 beside it.
    const float forward = (upper * upper - lower * lower + reach * reach) / (2 * reach);
    // When the target is too close for the two lengths to form a triangle, the root would be of a
    // negative number.
    const float sideways = std::sqrt(std::max(0.0f, upper * upper - forward * forward));
    const Vector3 side = Normalised(bend - along * Dot(bend, along));
    const Vector3 middle = start + along * forward + side * sideways, end = start + along * reach;

    const auto turn = [&](int joint, Vector3 rest, Vector3 now) {
        const Rotation parent = TurnOf(places[joints[joint].parent]);
        frame[joint].turn = Normalised(Inverse(parent) * TurnLimb(rest, restBend, now, side));
        Update(joint, frame, places);
    };
    turn(arm.upper, restUpper, middle - start);
    // Moving the next joint out lengthens the bone. A scale would be passed on to the hand or
    // foot.
    frame[arm.lower].shift = restUpper * (stretch - 1);
    Update(arm.lower, frame, places);
    turn(arm.lower, restLower, end - middle);
    frame[arm.end].shift = restLower * (stretch - 1);
    Update(arm.end, frame, places);
}

void Figure::SetBody(const Pose& pose, Frame& frame, std::vector<Matrix>& places) const {
    // Roughly keeps the volume: a squash of 0.2 makes the figure 0.8 high and 1.1 wide.
    frame[root].scale = Vector3(1 + pose.squash * 0.5f, 1 - pose.squash, 1 + pose.squash * 0.5f);
    frame[root].turn = FromEuler(pose.tumble);
    const Vector3 middle = skeleton.joints[hips].place * frame[root].scale;
    // Makes the tumble turn about the hips instead of the ground between the feet.
    frame[root].shift = pose.fling * size + middle - Rotate(frame[root].turn, middle);
    frame[hips].shift = pose.hips * size;
    frame[hips].turn = FromEuler(pose.hipsTurn);
    frame[spine].turn = FromEuler(pose.spineTurn);
    for (int joint : {root, hips, spine}) Update(joint, frame, places);
    // The head's turn counts from the root, so bending the spine doesn't move the gaze. The neck
    // goes 0.4 of the way from the spine's turn and the head makes up the rest.
    const Rotation body = TurnOf(places[spine]), look = frame[root].turn * FromEuler(pose.headTurn);
    frame[neck].turn = Inverse(body) * Slerp(body, look, 0.4f);
    Update(neck, frame, places);
    frame[head].turn = Inverse(TurnOf(places[neck])) * look;
    Update(head, frame, places);

    const Vector3 spineAtRest = skeleton.joints[spine].place;
    for (auto [arm, limb] : {std::pair(&leftArm, &pose.leftHand), std::pair(&rightArm, &pose.rightHand)}) {
        // Hands are given as places on the figure at rest. Carried ones follow the spine, planted
        // ones the root, so that they stay put while the trunk bends.
        const Vector3 carried = TransformPoint(places[spine], limb->end * size - spineAtRest);
        const Vector3 planted = TransformPoint(places[root], limb->end * size);
        Reach(*arm, LerpUnclamped(carried, planted, pose.handsPlanted), Rotate(body, limb->bend), {0.3f, 0, -1}, frame,
              places);
        frame[arm->end].turn = FromEuler(limb->turn);
        Update(arm->end, frame, places);
    }
    for (auto [leg, limb] : {std::pair(&leftLeg, &pose.leftFoot), std::pair(&rightLeg, &pose.rightFoot)}) {
        Reach(*leg, TransformPoint(places[root], limb->end * size), Rotate(frame[root].turn, limb->bend), {0, 0, 1},
              frame, places);
        // Undoing the lower leg's turn leaves the foot's turn relative to the root, so the sole
        // stays level however the leg bends.
        frame[leg->end].turn = Inverse(TurnOf(places[leg->lower])) * frame[root].turn * FromEuler(limb->turn);
        Update(leg->end, frame, places);
    }
}

Clip Figure::Play(std::string name, float length, bool loops, const std::function<Pose(float)>& poses,
                  const Travel& travel) const {
    constexpr int Substeps = 6;
    constexpr float Step = 1 / (Clip::Rate * Substeps), Gravity = 14;
    struct Weight {
        Vector3 place, speed{0}, lastGoal;
    };
    std::vector<Weight> weights(swinging.size());
    const int frames = RoundToInt(length * Clip::Rate);
    // A loop has to wrap exactly at a frame.
    length = frames / Clip::Rate;
    // A loop of 0.7 s runs for 6 rounds, one of 3 s for 2. It must be at least one frame long, as
    // the length divides here.
    const int rounds =
        loops ? std::max(2, static_cast<int>(std::ceil(4 / length))) : 1; // until it swings the same each time
    Clip clip{std::move(name), {}, loops};

    // Before a clip that doesn't loop the figure holds its first pose for a second.
    const int first = loops ? 0 : -static_cast<int>(Clip::Rate);
    bool started = false;
    for (int number = first; number <= rounds * frames; ++number) {
        for (int sub = 0; sub < Substeps; ++sub) {
            // The last substep falls exactly on the frame's time, number / Rate. Times before the
            // start become 0 in a clip that plays once and wrap to the end in a loop.
            const float total = (number * Substeps - Substeps + 1 + sub) * Step,
                        time = loops ? Repeat(total, length) : std::max(total, 0.0f);
            const Pose pose = poses(time);
            Frame frame = skeleton.Rest();
            std::vector<Matrix> places(frame.size(), Matrix(1));
            SetBody(pose, frame, places);
            if (before) before(time, pose, frame, places);
            // The figure's speed down the road isn't in its frames, so the weights get its inertia
            // as a push: when it speeds up towards +z, they are pushed towards -z.
            const Vector3 speed = travel.speed(time),
                          push = (travel.speed(loops ? Repeat(time - Step, length) : std::max(0.0f, time - Step)) -
                                  speed) /
                                 Step;
            for (size_t i = 0; i < swinging.size(); ++i) {
                const Swinging& how = swinging[i];
                Weight& weight = weights[i];
                Update(how.joint, frame, places);
                const Vector3 pivot(places[how.joint][3]), goal = TransformPoint(places[how.joint], how.tip);
                const Rotation parent = TurnOf(places[skeleton.joints[how.joint].parent]);
                // Starting at the goal spares the first frames a jerk.
                if (!started) weight.place = weight.lastGoal = goal;
                const Vector3 goalSpeed = (goal - weight.lastGoal) / Step;
                weight.lastGoal = goal;
                // A damped spring: a damping of 1 brings the weight back as fast as it can go
                // without swinging past.
                Vector3 force = (goal - weight.place) * how.stiffness * how.stiffness +
                                (goalSpeed - weight.speed) * (2 * how.damping * how.stiffness);
                // The rest shape already hangs as gravity has it, so just the difference counts.
                // Upside down that is twice the gravity, 28 downwards.
                force +=
                    (Vector3(0, -Gravity, 0) - Rotate(parent, Vector3(0, -Gravity, 0))) * how.weight; // none at rest
                force += push * how.weight;
                force += (travel.wind(time) - speed - weight.speed) * how.air;
                // The speed is changed before the place, which keeps the spring steady at this
                // step.
                weight.speed += force * Step;
                weight.place += weight.speed * Step;

                // Keeps hair and cloth out of the body: a weight less than `leastOut` from the
                // pivot along `out` is moved there and loses its inward speed.
                const Vector3 out = Rotate(parent, how.out);
                const float lacking = how.leastOut - Dot(weight.place - pivot, out);
                if (lacking > 0) {
                    weight.place += out * lacking;
                    weight.speed -= out * std::min(0.0f, Dot(weight.speed, out));
                }
                if (weight.place.y < ground) {
                    weight.place.y = ground;
                    weight.speed.y = std::max(0.0f, weight.speed.y);
                }
                Vector3 along = Normalised(weight.place - pivot);
                // Keeps the swing within a cone round the goal: with a limit of 30 degrees and a
                // swing of 40, 0.75 of the turn is left.
                if (const float away = Angle(goal - pivot, along); away > how.furthest)
                    along = Rotate(Slerp(NoRotation, FromTo(goal - pivot, along), how.furthest / away),
                                   Normalised(goal - pivot));
                // The length is restored after the limits, so it is exact, while ground and body
                // may be crossed a little.
                weight.place = pivot + along * Distance(goal, pivot);
                weight.speed -= along * Dot(weight.speed, along);
                Aim(how.joint, goal - pivot, along, frame, places);
            }
            started = true;
            // Frames are kept from the last round, at their last substep. `after` and Finish run
            // for those and can't reach the weights.
            if (sub + 1 < Substeps || number < (rounds - 1) * frames) continue;
            if (after) after(pose, frame, places);
            Finish(pose, frame);
            clip.frames.push_back(frame);
        }
    }
    // The swing may still differ slightly after the last round, so the loop is closed by force.
    if (loops) clip.frames.back() = clip.frames.front();
    return clip;
}

}
