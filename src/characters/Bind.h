#pragma once

#include <map>
#include <span>

#include "engine/drawing/Mesh.h"
#include "engine/maths/Curve.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Below a `Bind`, marks an object that becomes a bone of its own and takes the vertices near it along.
class BindTransform : public Engine::Component {
public:
    Engine::Vector3 scale{1}; // half the axes of an ellipsoid; its inner third pulls
    std::shared_ptr<Engine::Curve> fallOffCurve = Engine::Curve::Line(0, 0, 1, 1);
};

/// Fits a skinned mesh that was made on a skeleton of its own, a piece of clothing say, to another skeleton by the
/// names of the bones. It does so when it starts, on a copy of the mesh.
class Bind : public Engine::Component {
public:
    using Hierarchy = std::map<std::string, Engine::Transform*, std::less<>>;

    /// The bones of one vertex, the heaviest first.
    class VertexBoneInfo {
    public:
        void FromBoneWeight(const Engine::BoneWeights& boneWeight);
        /// Drops the lightest when there are more than `maxWeights`.
        void AddWeight(int index, float weight, int maxWeights);
        void Normalize();
        void Scale(float scale);
        void ToBoneWeight(Engine::BoneWeights& boneWeight) const;

    private:
        struct Weight {
            int index;
            float weight;
        };
        std::vector<Weight> weights;
    };

    Engine::Ref<Engine::Transform> root;
    Engine::Ref<Engine::Transform> parentJoint; // optional: takes over this object's children
    float strength = 1;                         // the exponent with which added bones lose their pull

    void WhenStarted() override { BindTo(*root); }

    /// If a bone is missing under `newRoot`, only the root bone changes.
    void BindTo(Engine::Transform& newRoot);

    /// The name without a prefix such as "Rig:".
    static std::string_view FixBoneName(std::string_view name);
    /// Of two objects with one name the first counts, and what is below the second is left out.
    static void FillHierarchy(Engine::Transform& from, Hierarchy& transforms);
    static Engine::Transform* FindBone(std::string_view name, const Hierarchy& transforms);
    /// Lets added bones pull at the vertices. Each matrix takes the mesh into one bone's unit sphere; the bones'
    /// numbers begin at `bindPosesIndex`.
    static void BindVertices(std::span<const Engine::Vector3> vertices, std::span<Engine::BoneWeights> boneWeights,
                             std::span<const Engine::Matrix> toBind, int bindPosesIndex, float power, float pull,
                             int maxWeights);

    static void Register();

private:
    std::unique_ptr<Engine::Mesh> boundMesh;
};

}
