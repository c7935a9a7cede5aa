/*
 * Moves a skinned mesh onto another skeleton by matching bone names, and mixes in extra bones that
 * sit below this object. BindTo gathers the new skeleton, replaces the bones, then works on a copy
 * of the mesh, where BindVertices adds weights by distance. Bones, bind poses and the indices in
 * the weights must stay in the same order throughout.
 */
#include "characters/Bind.h"

#include "engine/base/Error.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

static constexpr float LeastBoneWeight = 0.00001f;
static constexpr int BonesOfAVertex = 4;

void Bind::VertexBoneInfo::FromBoneWeight(const BoneWeights& boneWeight) {
    // The first bone is taken even at weight zero. The loop stops at the first negligible weight,
    // so it relies on the heaviest coming first.
    weights = {{boneWeight.bone[0], boneWeight.weight[0]}};
    for (size_t i = 1; i < BonesOfAVertex && boneWeight.weight[i] > LeastBoneWeight; ++i)
        AddWeight(boneWeight.bone[i], boneWeight.weight[i], BonesOfAVertex);
}

void Bind::VertexBoneInfo::AddWeight(int index, float weight, int maxWeights) {
    if (!(weight > LeastBoneWeight)) return;
    // Keeps the list sorted from heavy to light: adding 0.4 to 0.6 and 0.3 gives 0.6, 0.4, 0.3.
    // Beyond the maximum the lightest drops out.
    const auto lighter = std::ranges::find_if(weights, [weight](const Weight& other) { return other.weight < weight; });
    weights.insert(lighter, {index, weight});
    if (std::ssize(weights) > maxWeights) weights.pop_back();
}

void Bind::VertexBoneInfo::Normalize() {
    float sum = 0;
    for (const Weight& entry : weights) sum += entry.weight;
    if (sum > 0) Scale(1 / sum);
}

void Bind::VertexBoneInfo::Scale(float scale) {
    for (Weight& entry : weights) entry.weight *= scale;
}

void Bind::VertexBoneInfo::ToBoneWeight(BoneWeights& boneWeight) const {
    boneWeight.weight.fill(0);
    for (size_t i = 0; i < std::min<size_t>(weights.size(), BonesOfAVertex); ++i) {
        boneWeight.bone[i] = static_cast<uint8_t>(weights[i].index);
        boneWeight.weight[i] = weights[i].weight;
    }
    // A vertex that no bone holds follows the bone in its first slot entirely.
    if (!(boneWeight.weight[0] > 0)) boneWeight.weight[0] = 1;
}

std::string_view Bind::FixBoneName(std::string_view name) {
    // Cuts at the last colon, so "a:b:Hips" becomes "Hips".
    const size_t colon = name.rfind(':');
    return colon == std::string_view::npos ? name : name.substr(colon + 1);
}

void Bind::FillHierarchy(Transform& from, Hierarchy& transforms) {
    // The first transform with a name wins; a later one is skipped along with everything below it.
    if (!transforms.try_emplace(from.Name(), &from).second) return;
    for (Transform* child : from.Children()) FillHierarchy(*child, transforms);
}

Transform* Bind::FindBone(std::string_view name, const Hierarchy& transforms) {
    const auto found = transforms.find(name);
    return found == transforms.end() ? nullptr : found->second;
}

void Bind::BindVertices(std::span<const Vector3> vertices, std::span<BoneWeights> boneWeights,
                        std::span<const Matrix> toBind, int bindPosesIndex, float power, float pull, int maxWeights) {
    VertexBoneInfo info;
    for (size_t vertex = 0; vertex < boneWeights.size(); ++vertex) {
        info.FromBoneWeight(boneWeights[vertex]);
        for (size_t bone = 0; bone < toBind.size(); ++bone) {
            const float distance = Length(TransformPoint(toBind[bone], vertices[vertex]));
            // With pull 3 and power 1, a distance of 0.1 gives 0.7. Next to an existing weight of
            // 1 that normalizes to about 0.59 and 0.41. From a third onwards a positive power
            // gives zero or less, which AddWeight drops.
            if (distance < 1)
                info.AddWeight(bindPosesIndex + static_cast<int>(bone), 1 - std::pow(distance * pull, power),
                               maxWeights);
        }
        info.Normalize();
        info.ToBoneWeight(boneWeights[vertex]);
    }
}

void Bind::BindTo(Transform& newRoot) {
    const Ref<SkinnedRenderer> renderer = GetComponent<SkinnedRenderer>();
    Hierarchy transforms;
    FillHierarchy(newRoot, transforms);
    renderer->rootBone = FindBone(FixBoneName(renderer->rootBone->Name()), transforms);

    List<Ref<Transform>> bones;
    for (const auto& bone : renderer->bones) {
        Transform* found = FindBone(FixBoneName(bone->Name()), transforms);
        // One missing bone ends the binding before the mesh and the bone list are replaced.
        if (!found) return;
        bones.push_back(found);
    }

    std::unique_ptr<Mesh> mesh = renderer->mesh->Copy();
    // Added bones are numbered from here: with 20 bind poses the first gets index 20.
    const int ownBones = static_cast<int>(mesh->bindPoses.size());
    const Matrix& meshToWorld = GetTransform().LocalToWorld();
    std::vector<Matrix> toBind;
    for (BindTransform* added : GetObject().GetComponentsInChildren<BindTransform>(false)) {
        Transform& bone = added->GetTransform();
        bones.push_back(&bone);
        mesh->bindPoses.push_back(bone.WorldToLocal() * meshToWorld);
        // Scale counts only for reach, not for the bind pose: at scale 2, a vertex 0.4 away
        // measures 0.2.
        toBind.push_back(glm::inverse(bone.LocalToWorld() * Place(Zero, NoRotation, added->scale)) * meshToWorld);
    }
    // Weights store a bone index in one byte, so 255 is the highest that fits.
    if (bones.Count() > 256) throw InvalidOperationError(Name() + " would have more than 256 bones");
    BindVertices(mesh->positions, mesh->weights, toBind, ownBones, strength, 3, BonesOfAVertex);
    mesh->Changed();
    renderer->bones = std::move(bones);
    // The renderer switches over before boundMesh lets go of the mesh from an earlier binding.
    renderer->mesh = mesh.get();
    boundMesh = std::move(mesh);

    // A joint below this object would end up as its own ancestor if the children moved under it.
    if (!parentJoint || parentJoint->IsChildOf(GetTransform())) return;
    while (GetTransform().ChildCount() > 0) GetTransform().Child(0).SetParent(parentJoint);
}

// BindTo reads parentJoint and strength, while the skeleton reaches it as an argument.
void Bind::Register() {
    Class<BindTransform, Component>("BindTransform")
        .Field("scale", &BindTransform::scale)
        .Field("fallOffCurve", &BindTransform::fallOffCurve);
    Class<Bind, Component>("Bind")
        .Field("root", &Bind::root)
        .Field("parentJoint", &Bind::parentJoint)
        .Field("strength", &Bind::strength);
}

}
