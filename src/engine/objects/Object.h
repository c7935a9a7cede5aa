#pragma once

#include <cstdint>
#include <functional>
#include <new>
#include <string>

#include "engine/objects/Ref.h"

namespace Engine {

class Type;

/// The one base of whatever a reference, a callback list, content or a sequence can reach.
/// Derive from it first and not virtually. Objects belong to the main thread.
class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    /// Never used again in this process.
    uint32_t InstanceId() const { return id; }

    /// The registered type; for an unregistered class that of its nearest registered ancestor.
    const Type& GetType() const { return type ? *type : LookUpType(); }

    /// A number that whoever goes through all objects may write on each. It means nothing to the next one who does.
    uint32_t& Mark() { return slot->mark; }

    /// Every living object, in no particular order. `visit` makes and destroys none.
    static void ForEach(const std::function<void(Object&)>& visit);

#ifndef __SANITIZE_ADDRESS__ // which finds uses of what is gone only if memory isn't used again at once
    // Trees come and go by the hundred objects, and their memory stays for the next.
    static void* operator new(size_t size);
    static void operator delete(void* memory, size_t size);
    static void* operator new(size_t size, std::align_val_t alignment) { return ::operator new(size, alignment); }
    static void operator delete(void* memory, size_t, std::align_val_t alignment) {
        ::operator delete(memory, alignment);
    }
#endif

    virtual const std::string& Name() const;
    virtual void SetName(std::string name);

private:
    const Type& LookUpType() const;
    friend class AnyRef;
    friend class Type;
    ObjectSlot* slot;
    uint32_t id;
    mutable const Type* type = nullptr;
};

/// Throws when it isn't the main thread that asks. The first thread that makes an object is the main thread.
void AssertMainThread();
bool IsMainThread();

}
