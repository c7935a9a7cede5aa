#pragma once

#include <functional>

#include "figures/Pose.h"
#include "shapes/Skeleton.h"

namespace Models {

/// What the game does with a figure while a clip plays, and the clip doesn't show.
struct Travel {
    std::function<Vector3(float time)> speed = [](float) { return Vector3(0); };
    std::function<Vector3(float time)> wind = [](float) { return Vector3(0); };
};

class Figure;
using ClipMaker = std::vector<Clip> (*)(const Figure& figure);

/// A skeleton on two legs that takes poses. Hair, cloth and tails hang on it and swing after it on their own.
class Figure {
public:
    /// Where the joints are at rest; the right side mirrors the left one.
    struct Measures {
        Vector3 hips, spine, neck, head;
        Vector3 shoulder, elbow, hand;
        Vector3 hip, knee, ankle;
    };
    Figure(const Measures& measures, Vector3 size);

    struct Arm {
        int upper, lower, end;
    };
    Skeleton skeleton;
    Vector3 size; // how much wider and taller than the measures it is
    int root, hips, spine, neck, head;
    Arm leftArm, rightArm, leftLeg, rightLeg;

    /// A joint that swings like a weight on a spring.
    struct Swinging {
        int joint = 0;
        Vector3 tip;           // from the joint, at rest
        float stiffness = 14;  // swings it would make in 2 pi seconds
        float damping = 0.35f; // 1: none
        float weight = 1;      // how much it gives way to gravity and sudden moves
        float air = 1;         // how much the air holds it back
        float furthest = 60;   // degrees from where it would rest
        float leastOut = -10;  // how near it may come to the body, along `out`
        Vector3 out{0, 0, 1};
    };
    std::vector<Swinging> swinging;                                             // parents first
    int AddSwinging(std::string name, int parent, Vector3 place, Swinging how); // fills in the joint
    float ground = 0.03f;                                                       // nothing swings below it

    /// Joints that flatten the eyes to a blink, and sink one mouth or the other into the head.
    struct Face {
        int eyes, smile, shout;
    };
    Face AddFace(Vector3 middleOfHead, Vector3 eyes);

    /// Joints beside the body that the run reads: `motion` rises with the figure, `camera` stands where the pose's shot
    /// says and looks along its -z, and `cameraAttribute` has a hundredth of the lens as its y.
    void AddRunJoints();

    /// Move what the body doesn't: a face, a tail; and after the swinging, a cloth held in the hands.
    std::function<void(float time, const Pose&, Frame&, std::vector<Matrix>&)> before;
    std::function<void(const Pose&, Frame&, std::vector<Matrix>&)> after;

    Clip Play(std::string name, float length, bool loops, const std::function<Pose(float)>& poses,
              const Travel& travel = {}) const;

    /// Turns a joint so that its child comes to lie in the direction `to`; both in the model.
    void Aim(int joint, Vector3 from, Vector3 to, Frame& frame, std::vector<Matrix>& places) const;
    void Update(int joint, const Frame& frame, std::vector<Matrix>& places) const; // after its pose has changed

private:
    void Finish(const Pose& pose, Frame& frame) const;
    void SetBody(const Pose& pose, Frame& frame, std::vector<Matrix>& places) const;
    void Reach(const Arm& arm, Vector3 target, Vector3 bend, Vector3 restBend, Frame& frame,
               std::vector<Matrix>& places) const;

    int motion = -1, camera = -1, cameraAttribute = -1;
};

}
