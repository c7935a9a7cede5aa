/*
 * Keeps joints by index and turns poses into matrices. Places are stored in the model's space, and
 * FromParent derives the offset that PlaceOf needs.
 */
#include "shapes/Skeleton.h"

#include "engine/base/Error.h"

namespace Models {

int Skeleton::Add(std::string name, int parent, Vector3 place) {
    joints.push_back({std::move(name), parent, place});
    return static_cast<int>(joints.size() - 1);
}

int Skeleton::Find(std::string_view name) const {
    for (size_t i = 0; i < joints.size(); ++i)
        if (joints[i].name == name) return static_cast<int>(i);
    throw KeyNotFoundError("no joint " + std::string(name));
}

Vector3 Skeleton::FromParent(int joint) const {
    const int parent = joints[joint].parent;
    return joints[joint].place - (parent < 0 ? Vector3(0) : joints[parent].place);
}

Frame Skeleton::Rest() const {
    Frame frame(joints.size());
    for (size_t i = 0; i < joints.size(); ++i) {
        frame[i].scale = joints[i].scale;
        frame[i].turn = joints[i].turn;
    }
    return frame;
}

// The shift adds to the rest offset, while turn and scale replace the joint's own, which is why
// Rest has to fill in those two.
Matrix Skeleton::PlaceOf(int joint, const JointPose& pose, const Matrix& parent) const {
    return parent * Place(FromParent(joint) + pose.shift, pose.turn, pose.scale);
}

}
