/*
 * Tells the type registry by which names the properties and methods of components, transforms and
 * scene objects are reached, each class together with its base.
 */
#include "engine/objects/Register.h"

#include "engine/registry/Class.h"

namespace Engine {

// Registered names and methods differ: "rotation" goes through LocalEuler and "quaternion" through
// LocalRotation, while "worldPosition" goes through plain Position. Renaming a method therefore
// leaves the name that data uses as it is.
void RegisterObjects() {
    // SetEnabled is registered twice, as the setter behind "enabled" and as a call of its own.
    Class<Component, Object>("Component")
        .Property("enabled", &Component::Enabled, &Component::SetEnabled, 8220030709309699819u)
        .Call("SetEnabled", &Component::SetEnabled)
        .Call("CompareTag", &Component::CompareTag, 12740719571113227080u);

    // Sequences reach every form of a place; content writes the local one.
    Class<Transform, Component>("Transform")
        .Property("position", &Transform::LocalPosition, &Transform::SetLocalPosition, 17890732708694817339u)
        .Property("rotation", &Transform::LocalEuler, &Transform::SetLocalEuler, 3183042420318596258u)
        .Property("scale", &Transform::LocalScale, &Transform::SetLocalScale, 7952355373492489340u)
        .Property("quaternion", &Transform::LocalRotation, &Transform::SetLocalRotation, 5592812961462385035u)
        .LiveOnly()
        .Property("worldPosition", &Transform::Position, &Transform::SetPosition, 3971334896386457419u)
        .LiveOnly()
        .Property("worldRotation", &Transform::Euler, &Transform::SetEuler, 14147186446704196843u)
        .LiveOnly()
        .Property("worldQuaternion", &Transform::WorldRotation, &Transform::SetWorldRotation, 12718366747023489845u)
        .LiveOnly();

    Class<SceneObject, Object>("SceneObject").Call("SetActive", &SceneObject::SetActive, 2660175540469451554u);
}

}
