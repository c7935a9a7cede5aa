#pragma once

#include <string_view>

#include "engine/objects/List.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Renderer;
class SkinnedRenderer;
class Transform;
}

namespace Brenvik::Velmora {

/// The joints of a figure that add-ons can attach to, by name. Of two joints with one name the later counts.
class JointsController {
public:
    Engine::List<Engine::Ref<Engine::Transform>> joints;

    /// Lets the mesh bend with the joints that are named like its bones. Throws, and changes nothing, if one is
    /// missing.
    void AttachSkinnedMeshToJoints(Engine::SkinnedRenderer& skinnedMeshRenderer) const;
    /// Moves the mesh under the joint that is named like its parent. Throws if there is none.
    void AttachRegularMeshToJoint(Engine::Renderer& meshRenderer) const;

    static void Register();

private:
    Engine::Transform* Find(std::string_view name) const;
};

}
