/*
 * Builds, searches and takes down the tree of scene objects. Create first makes a loose object
 * with its transform already attached, then SceneCalls::Enter gives it its place below a parent or
 * at the root of the active scene. An object owns its components, the transform being the first.
 * The links of the tree are kept in the transforms, and deleting an object deletes everything
 * below it.
 */
#include "engine/objects/SceneObject.h"

#include "engine/objects/SceneCalls.h"
#include "engine/registry/Type.h"

namespace Engine {

SceneObject& SceneObject::Make(std::string name, std::unique_ptr<Component> transform, uint8_t steps, int order) {
    // Held by a unique_ptr until Attach has succeeded, so that a throw there frees the half-made
    // object.
    std::unique_ptr<SceneObject> object(new SceneObject);
    object->name = std::move(name);
    object->Attach(std::move(transform), steps, order);
    return *object.release();
}

SceneObject& SceneObject::Create(std::string name, Transform* parent) {
    SceneObject& object = SceneCalls::CreateLoose(std::move(name));
    SceneCalls::Enter(object, parent);
    return object;
}

SceneObject& SceneObject::Create(std::string name, Transform* parent, const Type& transformType) {
    SceneObject& object = SceneCalls::CreateLoose(std::move(name), transformType);
    SceneCalls::Enter(object, parent);
    return object;
}

SceneObject::~SceneObject() {
    if (!transform) return;
    while (!transform->children.empty()) delete &transform->children.back()->GetObject();
    // Each child deleted above took itself out of `children` through this same call, which is what
    // ends that loop.
    transform->LeaveParent();
    // From the back, so that the transform goes last and is still there in the destructors of the
    // others.
    while (!components.empty()) {
        std::unique_ptr<Component> last =
            std::move(components.back()); // out of the list before its destructor looks there
        components.pop_back();
    }
}

void SceneObject::SetActive(bool value) {
    active = value;
    SceneCalls::UpdateActivity(*this);
}

Component& SceneObject::Attach(std::unique_ptr<Component> made, uint8_t steps, int order) {
    // Refers to the component itself, not to its slot, so it stays valid when the vector grows.
    Component& component = *components.emplace_back(std::move(made));
    component.object = this;
    component.steps = steps;
    component.order = order;
    if (!transform) {
        transform = dynamic_cast<Transform*>(&component);
        if (!transform) throw ArgumentError("the first component of an object is its transform");
    }
    SceneCalls::Create(component);
    SceneCalls::Enable(component);
    return component;
}

Component& SceneObject::AddComponent(const Type& type) {
    std::unique_ptr<Component> component = SceneCalls::MakeComponent(type);
    if (dynamic_cast<Transform*>(component.get()))
        throw ArgumentError("an object's transform is chosen when it is created");
    return Attach(std::move(component), type.Steps(), type.Order());
}

Component* SceneObject::GetComponent(const Type& type) const {
    for (auto& component : components)
        if (component->GetType().Is(type)) return component.get();
    return nullptr;
}

SceneObject* SceneObject::ParentObject() const {
    Transform* parent = transform->Parent();
    return parent ? &parent->GetObject() : nullptr;
}

SceneObject* SceneObject::ChildObject(size_t index) const {
    auto& children = transform->Children();
    return index < children.size() ? &children[index]->GetObject() : nullptr;
}

// Only roots hold a scene, so the answer is at the top; a loose tree gives none.
Scene* SceneObject::GetScene() const { return transform->Root().GetObject().scene; }

SceneObject* SceneObject::Find(std::string_view nameOrPath) {
    if (nameOrPath.starts_with('/')) nameOrPath.remove_prefix(1);
    const size_t slash = nameOrPath.find('/');
    auto search = [&](auto& self, SceneObject& at) -> SceneObject* {
        // Nothing below an object that isn't live can be live, so the whole branch is skipped.
        if (!at.live) return nullptr;
        if (at.name == nameOrPath) return &at;
        for (Transform* child : at.transform->Children())
            if (SceneObject* found = self(self, child->GetObject())) return found;
        return nullptr;
    };
    for (Scene* scene : Scene::Loaded())
        for (SceneObject* root : scene->Roots()) {
            if (slash == nameOrPath.npos || root->name == nameOrPath) { // a root's own name may have a slash
                if (SceneObject* found = search(search, *root)) return found;
            } else if (root->name == nameOrPath.substr(0, slash)) {
                // For "/Canvas/Panel/Title" the root is "Canvas", and "Panel/Title" is looked up
                // below it.
                Transform* found = root->transform->Find(nameOrPath.substr(slash + 1));
                // Transform::Find gives inactive objects too, so activity has to be checked here.
                if (found && found->GetObject().live) return &found->GetObject();
            }
        }
    return nullptr;
}

}
