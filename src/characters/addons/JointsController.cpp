/*
 * Connects meshes to a figure's joints by comparing names. Both attach methods rely on Find and
 * throw when it returns null.
 */
#include "characters/addons/JointsController.h"

#include "engine/base/Error.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/objects/Transform.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

Transform* JointsController::Find(std::string_view name) const {
    // Walks from the back, so with the joints Hip, Hand, Hand the name Hand gives the third. Empty
    // entries are skipped.
    for (auto joint = joints.rbegin(); joint != joints.rend(); ++joint)
        if (*joint && (*joint)->Name() == name) return *joint;
    return nullptr;
}

void JointsController::AttachSkinnedMeshToJoints(SkinnedRenderer& skinnedMeshRenderer) const {
    const auto jointFor = [this](const Transform& bone) {
        Transform* joint = Find(bone.Name());
        if (!joint) throw Error("Bone " + bone.Name() + " not found!");
        return joint;
    };
    // Collected apart from the renderer, so a throw halfway leaves its bones whole. The order must
    // match the old list, because skin weights refer to bones by index.
    List<Ref<Transform>> targetBones;
    for (const auto& bone : skinnedMeshRenderer.bones) targetBones.push_back(jointFor(*bone));
    skinnedMeshRenderer.rootBone = jointFor(*skinnedMeshRenderer.rootBone);
    skinnedMeshRenderer.bones = std::move(targetBones);
}

void JointsController::AttachRegularMeshToJoint(Renderer& meshRenderer) const {
    Transform& mesh = meshRenderer.GetTransform();
    const std::string name = mesh.Parent() ? mesh.Parent()->Name() : "";
    Transform* joint = Find(name);
    if (!joint) throw Error("Parent joint: " + name + " not found!");
    // The new parent has the same name as the old one, so attaching the mesh again finds the same
    // joint.
    mesh.SetParent(joint, false);
}

void JointsController::Register() {
    RecordClass<JointsController>("JointsController").Field("joints", &JointsController::joints);
}

}
