#pragma once

#include <string>
#include <vector>

#include "shapes/Shape.h"
#include "shapes/Skeleton.h"

namespace Models {

/// What one file holds.
struct Model {
    struct Part {
        std::string name;
        Shape shape;    // with weights it bends with the skeleton
        int joint = -1; // without weights it may hang at a joint
    };
    std::string name;
    Skeleton skeleton{};
    std::vector<Part> parts{};
    std::vector<Clip> clips{};
};

/// A thing of one piece.
Model RigidModel(std::string name, Shape shape);

/// Writes a binary glTF 2.0 file and returns its size.
size_t WriteModel(const Model& model, const std::string& path);

}
