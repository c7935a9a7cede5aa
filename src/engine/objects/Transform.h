#pragma once

#include <string_view>
#include <vector>

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"

namespace Engine {

class Scene;

/// Where an object stands and whose child it is. Left-handed: x right, y up, z forward; Euler angles in degrees.
/// Moving a parent costs nothing below it: world values are worked out when they are read.
class Transform : public Component {
public:
    ~Transform() override;

    Vector3 LocalPosition() const;
    void SetLocalPosition(Vector3 value);
    Rotation LocalRotation() const { return localRotation; }
    void SetLocalRotation(const Rotation& value);
    Vector3 LocalEuler() const;
    void SetLocalEuler(Vector3 degrees);
    Vector3 LocalScale() const { return localScale; }
    void SetLocalScale(Vector3 value);

    Vector3 Position() const;
    void SetPosition(Vector3 value);
    Rotation WorldRotation() const;
    void SetWorldRotation(Rotation value);
    Vector3 Euler() const;
    void SetEuler(Vector3 degrees);
    /// Exact while no rotated object stands below an unevenly scaled one.
    Vector3 WorldScale() const;

    Vector3 GetRight() const;
    Vector3 GetUp() const;
    Vector3 GetForward() const;

    const Matrix& LocalToWorld() const;
    Matrix WorldToLocal() const;

    // A point takes position, rotation and scale; a vector rotation and scale; a direction rotation only.
    Vector3 PointToWorld(Vector3 local) const;
    Vector3 PointToLocal(Vector3 world) const;
    Vector3 VectorToWorld(Vector3 local) const;
    Vector3 VectorToLocal(Vector3 world) const;
    Vector3 DirectionToWorld(Vector3 local) const;
    Vector3 DirectionToLocal(Vector3 world) const;

    void LookAt(Vector3 worldPoint, Vector3 up = Engine::Up);
    void Turn(Vector3 eulerDegrees); // in its own space

    // The tree. The scene's roots have no parent.
    Transform* Parent() const { return parent; }
    void SetParent(Transform* newParent, bool keepWorldPlace = true);
    Transform& Root();
    int ChildCount() const { return static_cast<int>(children.size()); }
    Transform& Child(int index) const;
    const std::vector<Transform*>& Children() const { return children; }
    void ReserveChildren(int count) { children.reserve(static_cast<size_t>(count)); }
    bool IsChildOf(const Transform& other) const; // itself counts

    int SiblingIndex() const;
    void SetSiblingIndex(int index); // a negative one means first
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling();

    /// "Panel/Title" below this one, inactive ones too; none when there is no such path.
    Transform* Find(std::string_view path) const;
    /// The first one of that name anywhere below, depth first, this one included.
    Transform* FindDeep(std::string_view name) const;

    /// Grows when this transform or one above it has changed since the last read.
    uint64_t WorldVersion() const;

protected:
    /// Rectangles place themselves by anchors before their local values are read.
    virtual void BeforeRead() const {}
    /// A local position was written: rectangles turn it into an anchored one.
    virtual void WhenPlaced() {}
    virtual void WhenParentChanged() {}
    virtual void WhenChildrenChanged() {} // one came or went, or they have another order
    void MarkChanged() const {
        changed = true;
        LookAgain();
    }
    /// Whoever reads a place next works it out anew. To be called after any write that one may follow from.
    static void LookAgain() { ++writes; }

    mutable Vector3 localPosition{0, 0, 0};
    Rotation localRotation{1, 0, 0, 0};
    Vector3 localScale{1, 1, 1};

private:
    friend class SceneObject;
    friend class SceneCalls;
    friend class Scene;
    void Refresh() const;
    void WorkOut() const;
    void CopyPlace(const Transform& other);
    void Join(Transform* newParent, Scene* scene);        // a root has a scene, or none when it is loose
    void JoinInPlace(Transform* newParent, Scene* scene); // the world pose stays
    void LeaveParent();

    Transform* parent = nullptr;
    std::vector<Transform*> children;
    mutable Matrix world{1.0f};
    mutable Rotation worldRotation{1, 0, 0, 0};
    mutable uint64_t version = 1, parentVersion = 0;
    mutable uint8_t mirrored = 0; // axes with a negative scale, from the root to here
    mutable bool changed = true, hasWorldRotation = false;

    // While nothing anywhere is written, as in drawing, what was worked out once needs no second look at its parents.
    static inline uint64_t writes = 1;
    mutable uint64_t writesSeen = 0;
};

}
