/*
 * Stores each object's local place and works out its world matrix, rotation and scale when they
 * are read. A write marks the transform as changed and raises the shared counter `writes`. The
 * next read goes up through the parents in Refresh and WorkOut, and recomputes those whose own
 * values or whose parent's version have changed. Join and LeaveParent keep `parent`, the sibling
 * lists and the scene's roots in agreement, and SetParent updates the activity after them.
 * Mirroring by negative scales is tracked in a bit mask, because a rotation can't express it.
 */
#include "engine/objects/Transform.h"

#include "engine/maths/Maths.h"
#include "engine/objects/List.h"
#include "engine/objects/SceneCalls.h"

namespace Engine {
namespace {

// One bit for each axis: a scale of (-1, 2, -3) gives 1 | 4 = 5. Zero counts as not mirrored.
uint8_t MirroredAxes(Vector3 scale) {
    return static_cast<uint8_t>((scale.x < 0 ? 1 : 0) | (scale.y < 0 ? 2 : 0) | (scale.z < 0 ? 4 : 0));
}

/// What a rotation looks like below objects with negative scales. Doing it twice changes nothing.
Rotation Mirror(Rotation rotation, uint8_t axes) {
    const bool x = axes & 1, y = axes & 2, z = axes & 4;
    // A component changes sign when exactly one of the two other axes is mirrored. With x alone
    // mirrored, y and z flip; with all three mirrored, nothing does.
    if (y != z) rotation.x = -rotation.x;
    if (x != z) rotation.y = -rotation.y;
    if (x != y) rotation.z = -rotation.z;
    return rotation;
}

/// Divides by a scale; an axis without extent gives 0.
Vector3 Unscale(Vector3 value, Vector3 scale) {
    return {scale.x != 0 ? value.x / scale.x : 0, scale.y != 0 ? value.y / scale.y : 0,
            scale.z != 0 ? value.z / scale.z : 0};
}

// Most often the last one leaves: trees are taken down from the end.
template <class T> void TakeOut(std::vector<T*>& siblings, T* item) {
    auto found = std::find(siblings.rbegin(), siblings.rend(), item);
    // The base of a reverse iterator lies one element behind it, hence the step before converting.
    if (found != siblings.rend()) siblings.erase(std::next(found).base());
}

// The item must be in the list, which also keeps the upper bound of the clamp at 0 or more. The
// others keep their order: moving b to index 3 in a, b, c, d gives a, c, d, b.
template <class T> void PutAt(std::vector<T*>& siblings, T* item, int index) {
    auto from = std::find(siblings.begin(), siblings.end(), item);
    auto to = siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
}

}

Transform::~Transform() = default;

// Local values

Vector3 Transform::LocalPosition() const {
    BeforeRead();
    return localPosition;
}

void Transform::SetLocalPosition(Vector3 value) {
    // Brings the stored position up to date first, or the comparison would be with an old value.
    BeforeRead();
    if (value == localPosition) return;
    localPosition = value;
    MarkChanged();
    WhenPlaced();
}

void Transform::SetLocalRotation(const Rotation& value) {
    // One that has length 1 stays as it is to the last bit.
    const bool isUnit = std::abs(glm::dot(value, value) - 1) < 1e-6f;
    // Left untouched, a rotation that is read and written back equals the stored one and marks
    // nothing as changed.
    const Rotation unit = isUnit ? value : Normalised(value);
    if (unit == localRotation) return;
    localRotation = unit;
    MarkChanged();
}

Vector3 Transform::LocalEuler() const { return ToEuler(localRotation); }
void Transform::SetLocalEuler(Vector3 degrees) { SetLocalRotation(FromEuler(degrees)); }

void Transform::SetLocalScale(Vector3 value) {
    if (value == localScale) return;
    localScale = value;
    MarkChanged();
}

// World values

void Transform::Refresh() const {
    if (writesSeen == writes) return;
    const uint64_t before = writes; // layout may write on the way
    WorkOut();
    // If WorkOut raised the counter from 7 to 8, 7 is stored here, so the next read looks again
    // and doesn't miss that write.
    writesSeen = before;
}

void Transform::WorkOut() const {
    BeforeRead();
    if (parent) parent->Refresh();
    // Versions only tell changes of the same parent apart, since two parents can have equal ones.
    // A new parent is noticed because Join calls MarkChanged.
    const uint64_t above = parent ? parent->version : 0;
    if (!changed && above == parentVersion) return;
    changed = false;
    parentVersion = above;
    ++version;
    const glm::mat3 turn = glm::mat3_cast(localRotation); // its length is 1 already, so `Place` would do too much
    world = Matrix(Vector4(turn[0] * localScale.x, 0), Vector4(turn[1] * localScale.y, 0),
                   Vector4(turn[2] * localScale.z, 0), Vector4(localPosition, 1));
    mirrored = MirroredAxes(localScale);
    hasWorldRotation = false;
    if (!parent) return;
    world = parent->world * world;
    // Two mirrorings of the same axis cancel out: 1 ^ 1 = 0.
    mirrored ^= parent->mirrored;
}

uint64_t Transform::WorldVersion() const {
    Refresh();
    return version;
}

const Matrix& Transform::LocalToWorld() const {
    Refresh();
    return world;
}

Matrix Transform::WorldToLocal() const {
    // Built from where the unit axes and the origin land, because a matrix with a scale of 0 has
    // no inverse.
    Matrix inverse(1);
    for (int i = 0; i < 3; ++i) inverse[i] = Vector4(VectorToLocal(Vector3(Matrix(1)[i])), 0);
    inverse[3] = Vector4(PointToLocal(Zero), 1);
    return inverse;
}

Vector3 Transform::Position() const { return LocalToWorld()[3]; }
void Transform::SetPosition(Vector3 value) { SetLocalPosition(parent ? parent->PointToLocal(value) : value); }

Rotation Transform::WorldRotation() const {
    Refresh();
    if (!hasWorldRotation) {
        hasWorldRotation = true;
        // The parent's mirroring lies between the two rotations. Moving it past the local one
        // flips that rotation's components, which is what Mirror does.
        worldRotation = parent ? parent->WorldRotation() * Mirror(localRotation, parent->mirrored) : localRotation;
    }
    return worldRotation;
}

void Transform::SetWorldRotation(Rotation value) {
    if (!parent) return SetLocalRotation(value);
    // Solves the product in WorldRotation for the local part: the parent's rotation is taken off,
    // then the mirroring is undone by repeating it.
    SetLocalRotation(Mirror(Inverse(parent->WorldRotation()) * Normalised(value), parent->mirrored));
}

Vector3 Transform::Euler() const { return ToEuler(WorldRotation()); }
void Transform::SetEuler(Vector3 degrees) { SetWorldRotation(FromEuler(degrees)); }

Vector3 Transform::WorldScale() const {
    Refresh();
    // Measured along the object's own axes, not as lengths, so the sign survives: an unrotated
    // root with x scale -2 gives -2.
    return {Dot(GetRight(), Vector3(world[0])), Dot(GetUp(), Vector3(world[1])), Dot(GetForward(), Vector3(world[2]))};
}

Vector3 Transform::GetRight() const { return DirectionToWorld(Right); }
Vector3 Transform::GetUp() const { return DirectionToWorld(Up); }
Vector3 Transform::GetForward() const { return DirectionToWorld(Forward); }

// Mappings. Those to local space go down step by step, so that an object without extent gives 0 and no NaN.

Vector3 Transform::PointToWorld(Vector3 local) const { return LocalToWorld() * Vector4(local, 1); }
Vector3 Transform::VectorToWorld(Vector3 local) const { return LocalToWorld() * Vector4(local, 0); }
Vector3 Transform::DirectionToWorld(Vector3 local) const { return Rotate(WorldRotation(), local); }

Vector3 Transform::PointToLocal(Vector3 point) const {
    // The parents go first, from the root down. With a parent at x 10 and scale 2 and this one at
    // x 1, world x 16 becomes (16 - 10) / 2 = 3, then 3 - 1 = 2.
    if (parent) point = parent->PointToLocal(point);
    return Unscale(Rotate(Inverse(localRotation), point - LocalPosition()), localScale);
}

Vector3 Transform::VectorToLocal(Vector3 vector) const {
    if (parent) vector = parent->VectorToLocal(vector);
    return Unscale(Rotate(Inverse(localRotation), vector), localScale);
}

Vector3 Transform::DirectionToLocal(Vector3 direction) const { return Rotate(Inverse(WorldRotation()), direction); }

void Transform::LookAt(Vector3 worldPoint, Vector3 up) {
    Vector3 direction = worldPoint - Position();
    if (direction != Zero) SetWorldRotation(LookRotation(direction, up));
}

// Multiplied on the right to turn about its own axes; normalising keeps rounding errors from
// adding up over many turns.
void Transform::Turn(Vector3 eulerDegrees) { SetLocalRotation(Normalised(localRotation * FromEuler(eulerDegrees))); }

// The tree

void Transform::SetParent(Transform* newParent, bool keepWorldPlace) {
    if (newParent == parent) return;
    if (newParent && newParent->IsChildOf(*this))
        throw InvalidOperationError(Name() + " can't go below itself: " + newParent->Name());
    // Has to be read before Join, which cuts the way to the old root. A loose tree gives none and
    // so stays loose.
    Scene* scene = newParent ? nullptr : GetObject().GetScene();
    if (keepWorldPlace)
        JoinInPlace(newParent, scene);
    else
        Join(newParent, scene);
    // Comes last, so that callbacks find the object in its final place.
    SceneCalls::UpdateActivity(GetObject());
}

void Transform::Join(Transform* newParent, Scene* scene) {
    LeaveParent();
    parent = newParent;
    if (parent) parent->children.push_back(this);
    GetObject().scene = scene;
    if (scene) scene->roots.push_back(&GetObject());
    MarkChanged();
    WhenParentChanged();
    if (parent) parent->WhenChildrenChanged();
}

void Transform::JoinInPlace(Transform* newParent, Scene* scene) {
    const Matrix place = LocalToWorld();
    const Rotation rotation = WorldRotation();
    Join(newParent, scene);
    SetPosition(place[3]);
    SetWorldRotation(rotation);
    for (int i = 0; i < 3; ++i) {
        // The old world axis as the new parent sees it: length 6 below an unrotated parent of
        // scale 2 gives 3. Only the part along the own axis is kept, as a scale can't hold a skew.
        Vector3 axis = parent ? parent->VectorToLocal(place[i]) : Vector3(place[i]);
        // Below a parent without extent no scale gives the old size: the own one stays.
        if (axis != Zero || Vector3(place[i]) == Zero) localScale[i] = Rotate(Inverse(localRotation), axis)[i];
    }
    MarkChanged();
}

void Transform::LeaveParent() {
    if (parent) {
        TakeOut(parent->children, this);
        parent->WhenChildrenChanged();
    } else if (Scene* scene = GetObject().scene) {
        TakeOut(scene->roots, &GetObject());
    }
    parent = nullptr;
    GetObject().scene = nullptr;
}

void Transform::CopyPlace(const Transform& other) {
    localPosition = other.localPosition;
    localRotation = other.localRotation;
    localScale = other.localScale;
    MarkChanged();
}

Transform& Transform::Root() {
    Transform* at = this;
    while (at->parent) at = at->parent;
    return *at;
}

Transform& Transform::Child(int index) const {
    if (index < 0 || index >= ChildCount()) ThrowIndex(static_cast<size_t>(index), children.size());
    return *children[static_cast<size_t>(index)];
}

bool Transform::IsChildOf(const Transform& other) const {
    for (const Transform* at = this; at; at = at->parent)
        if (at == &other) return true;
    return false;
}

int Transform::SiblingIndex() const {
    auto index = [](auto& siblings, auto* item) {
        return static_cast<int>(std::find(siblings.begin(), siblings.end(), item) - siblings.begin());
    };
    if (parent) return index(parent->children, this);
    Scene* scene = GetObject().scene;
    // A loose root has no siblings and counts as the first.
    return scene ? index(scene->roots, &GetObject()) : 0;
}

void Transform::SetSiblingIndex(int index) {
    if (parent) {
        PutAt(parent->children, this, index);
        parent->WhenChildrenChanged();
    } else if (Scene* scene = GetObject().scene) {
        PutAt(scene->roots, &GetObject(), index);
    }
}

void Transform::SetAsLastSibling() { SetSiblingIndex(std::numeric_limits<int>::max()); }

Transform* Transform::Find(std::string_view path) const {
    const size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    // Several children may share a name: if the first "Panel" has no "Title" below it, the next
    // "Panel" is tried.
    for (Transform* child : children) {
        if (child->Name() != name) continue;
        if (slash == path.npos) return child;
        if (Transform* found = child->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

Transform* Transform::FindDeep(std::string_view name) const {
    if (Name() == name) return const_cast<Transform*>(this);
    for (Transform* child : children)
        if (Transform* found = child->FindDeep(name)) return found;
    return nullptr;
}

}
