#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"
#include "engine/objects/Transform.h"

namespace Engine {

class Scene;
class Type;

/// A node of the scene: name, tag, layer, active flag, a transform and ordered components.
class SceneObject final : public Object {
public:
    /// Made from code: active, at the end of its parent's children, or a root of the active scene.
    static SceneObject& Create(std::string name, Transform* parent = nullptr);
    /// The same with another kind of transform (rectangles of the interface).
    static SceneObject& Create(std::string name, Transform* parent, const Type& transformType);
    ~SceneObject() override;

    const std::string& Name() const override { return name; }
    void SetName(std::string value) override { name = std::move(value); }
    std::string tag;
    int layer = 0;

    Transform& GetTransform() const { return *transform; }

    bool ActiveSelf() const { return active; }
    bool ActiveInTree() const { return live; }
    /// Creates, enables or disables, inside this call, every component below whose state changes.
    void SetActive(bool value);

    template <class T> T& AddComponent() {
        static_assert(!std::is_base_of_v<Transform, T>, "an object's transform is chosen when it is created");
        return static_cast<T&>(Attach(std::make_unique<T>(), StepsOf<T>(), OrderOf<T>()));
    }
    Component& AddComponent(const Type& type);

    /// In order; the transform is the first.
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }
    template <class T> T* GetComponent() const {
        for (auto& component : components)
            if (auto* found = dynamic_cast<T*>(component.get())) return found;
        return nullptr;
    }
    Component* GetComponent(const Type& type) const; // derived types match
    /// The object itself first, then below in tree order. Active ones only means: seen from this object.
    template <class T> T* GetComponentInChildren(bool inactiveToo = false) const;
    template <class T> T* GetComponentInParent() const; // this object first, then upwards
    /// Itself and all below, in tree order.
    template <class T> std::vector<T*> GetComponentsInChildren(bool inactiveToo = true) const;
    template <class T> std::vector<T*> GetComponents() const;

    /// A stored template, or below one: no part of a scene, nothing in it runs.
    bool IsTemplate() const { return !GetScene(); }
    Scene* GetScene() const;

    /// First match in the loaded scenes, by name or by a path from the root; only active ones.
    static SceneObject* Find(std::string_view nameOrPath);

private:
    friend class Scene;
    friend class Component;
    friend class SceneCalls;
    friend class Transform;
    SceneObject() = default;
    SceneObject* ParentObject() const;
    SceneObject* ChildObject(size_t index) const; // none behind the last
    static SceneObject& Make(std::string name, std::unique_ptr<Component> transform, uint8_t steps, int order);
    Component& Attach(std::unique_ptr<Component> component, uint8_t steps, int order);

    std::string name;
    bool active = true;
    bool live = false;   // in a scene, and active in the tree
    bool ending = false; // its last callbacks run
    Transform* transform = nullptr;
    Scene* scene = nullptr; // of roots
    std::vector<std::unique_ptr<Component>> components;
};

/// A set of roots that is loaded and unloaded together. One is the active one: new roots go there.
/// Objects that outlive scene loads stand in one of their own, which is always the first.
class Scene : public Object {
public:
    const std::string& Name() const override { return name; }
    int BuildIndex() const { return buildIndex; }
    const std::vector<SceneObject*>& Roots() const { return roots; }

    static Scene& Active();
    static const std::vector<Scene*>& Loaded();
    /// Without `additive` all other scenes go, but for objects that outlive them.
    static Scene& Load(std::string name, bool additive = false);
    /// It goes with the objects that are destroyed in this frame.
    static void Unload(std::string_view name);
    /// The root of this object survives scene loads from now on.
    static void Keep(SceneObject& object);

    struct LoadedNotice {
        Scene* scene;
        bool additive;
    };
    static CallbackList<const LoadedNotice&>& OnLoaded();

    /// Ends everything: for the end of the program and between tests.
    static void Clear();

private:
    friend class SceneCalls;
    friend class Transform;
    std::string name;
    int buildIndex = 0;
    std::vector<SceneObject*> roots;
};

/// Whether the copy keeps the local or the world pose of the original under its new parent.
enum class Keep { LocalPlace, WorldPlace };

/// Copies a whole tree. References inside it point into the copy, references to others stay. The copy has its
/// template's name. `WhenCreated` (parents first) and then `WhenEnabled` run inside the call, if the copy is active.
SceneObject& Instantiate(const SceneObject& original, Transform* parent = nullptr, Keep keep = Keep::LocalPlace);
SceneObject& Instantiate(const SceneObject& original, Vector3 position, Rotation rotation, Transform* parent = nullptr);
/// Copies a data asset or any other registered object; the caller destroys it.
Object& InstantiateObject(const Object& original);

/// Gives back the same component of the copy.
template <class T, class... P>
    requires std::is_base_of_v<Component, T>
T& Instantiate(const T& original, P... place) {
    auto& from = original.GetObject();
    size_t index = 0;
    while (from.Components()[index].get() != static_cast<const Component*>(&original)) ++index;
    return static_cast<T&>(*Instantiate(from, place...).Components()[index]);
}

/// Takes effect after the late callbacks of the frame and before drawing: until then the object stays whole.
/// Takes a scene object, one component, or a data asset. None is allowed.
void Destroy(Object* object);
void Destroy(Object* object, float afterSeconds);
void DestroyNow(Object* object);

template <class T> T* SceneObject::GetComponentInChildren(bool inactiveToo) const {
    if (!inactiveToo && !active) return nullptr;
    if (T* found = GetComponent<T>()) return found;
    for (size_t i = 0; const SceneObject* child = ChildObject(i); ++i)
        if (T* found = child->GetComponentInChildren<T>(inactiveToo)) return found;
    return nullptr;
}
template <class T> T* SceneObject::GetComponentInParent() const {
    for (const SceneObject* at = this; at; at = at->ParentObject())
        if (T* found = at->GetComponent<T>()) return found;
    return nullptr;
}
template <class T> std::vector<T*> SceneObject::GetComponents() const {
    std::vector<T*> found;
    for (auto& component : components)
        if (auto* match = dynamic_cast<T*>(component.get())) found.push_back(match);
    return found;
}
template <class T> std::vector<T*> SceneObject::GetComponentsInChildren(bool inactiveToo) const {
    std::vector<T*> found;
    auto visit = [&](auto& self, const SceneObject& at) -> void {
        if (!inactiveToo && !at.active) return;
        for (auto& component : at.components)
            if (auto* match = dynamic_cast<T*>(component.get())) found.push_back(match);
        for (size_t i = 0; const SceneObject* child = at.ChildObject(i); ++i) self(self, *child);
    };
    visit(visit, *this);
    return found;
}
template <class T> T* Component::GetComponent() const { return GetObject().GetComponent<T>(); }
template <class T> T* Component::GetComponentInChildren() const { return GetObject().GetComponentInChildren<T>(); }
template <class T> T* Component::GetComponentInParent() const { return GetObject().GetComponentInParent<T>(); }

}
