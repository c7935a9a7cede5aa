#pragma once

#include <string>
#include <vector>

#include "engine/maths/Maths.h"

namespace Models {

using namespace Engine;

/// How a joint stands against its rest: moved and turned in its parent's space.
struct JointPose {
    Vector3 shift{0};
    Rotation turn = NoRotation;
    Vector3 scale{1};
};
using Frame = std::vector<JointPose>; // one for each joint

struct Clip {
    std::string name;
    std::vector<Frame> frames; // the last one stands at the clip's end; in a loop it equals the first
    bool loops = false;
    struct Event {
        float time;
        std::string call;   // of a component beside the clip's player
        std::string with{}; // its argument, if it takes one
    };
    std::vector<Event> events{};

    static constexpr float Rate = 60;
    float Length() const { return (frames.size() - 1) / Rate; }
};

/// Joints in a tree, parents first. At rest none that bends a mesh is turned.
class Skeleton {
public:
    struct Joint {
        std::string name;
        int parent;       // -1: none
        Vector3 place;    // in the model
        Vector3 scale{1}; // what it has without a clip
        Rotation turn = NoRotation;
    };
    std::vector<Joint> joints;

    int Add(std::string name, int parent, Vector3 place);
    int Find(std::string_view name) const; // throws when there is none
    Vector3 FromParent(int joint) const;
    Frame Rest() const;
    Matrix PlaceOf(int joint, const JointPose& pose, const Matrix& parent) const;
};

}
