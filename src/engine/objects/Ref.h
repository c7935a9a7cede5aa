#pragma once

#include <cstdint>
#include <functional>
#include <type_traits>

#include "engine/base/Error.h"

namespace Engine {

class Object;

/// The slot of one object. Slots are used again, generations never.
struct ObjectSlot {
    Object* object = nullptr;
    Object* copy = nullptr; // while a tree is copied: the copy of its object
    uint32_t generation = 0;
    uint32_t mark = 0; // see Object::Mark
};

[[noreturn]] void ThrowEmptyReference(const char* what);

/// What all references have in common, so that the registry can copy and rewire any of them.
class AnyRef {
public:
    AnyRef() = default;
    explicit AnyRef(const Object* target);

    Object* Target() const { return slot && slot->generation == generation ? slot->object : nullptr; }

    /// Two references to destroyed objects, or to none, are equal, as both read as none.
    friend bool operator==(const AnyRef& a, const AnyRef& b) { return a.Target() == b.Target(); }

    /// True if both were made for the same object, even when that is gone.
    bool SamePlace(const AnyRef& other) const { return slot == other.slot && generation == other.generation; }

    // For copying: references to what is copied too point into the copy.
    static void MarkCopy(const Object& original, Object* copy);
    void TurnToCopy() {
        if (Target() && slot->copy) *this = AnyRef(slot->copy);
    }

protected:
    ObjectSlot* slot = nullptr;
    uint32_t generation = 0;
};

/// A reference that outlives the call: it reads as none once its object is destroyed, and using it then throws.
/// `T` may be incomplete here. It has to derive from Object first and not virtually.
template <class T> class Ref : public AnyRef {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(const T* target) : AnyRef(reinterpret_cast<const Object*>(target)) {}
    template <class U>
        requires(!std::is_same_v<T, U> && std::is_convertible_v<U*, T*>)
    Ref(const Ref<U>& other) : AnyRef(other) {}

    T* Get() const { return reinterpret_cast<T*>(Target()); }
    explicit operator bool() const { return Target() != nullptr; }
    operator T*() const { return Get(); }
    T& operator*() const { return *Checked(); }
    T* operator->() const { return Checked(); }

private:
    T* Checked() const {
        T* target = Get();
        if (!target) ThrowEmptyReference("reference");
        return target;
    }
};

/// A collaborator that is wired once and lives longer than its user; using it before that throws.
template <class T> class Wired {
public:
    Wired() = default;
    Wired(T* target) : target(target) {}

    T* Get() const { return target; }
    explicit operator bool() const { return target != nullptr; }
    operator T*() const { return target; }
    T& operator*() const { return *Checked(); }
    T* operator->() const { return Checked(); }

private:
    T* Checked() const {
        if (!target) ThrowEmptyReference("collaborator");
        return target;
    }
    T* target = nullptr;
};

}
