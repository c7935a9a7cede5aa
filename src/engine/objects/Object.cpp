/*
 * Gives each object a slot and an id when it is made and takes the slot back when it is destroyed.
 * A reference holds the slot and the generation it saw; the destructor raises the generation, so
 * older references read as none even when the slot serves another object. Memory of small objects
 * goes through free lists by size. Neither the slots nor these lists have a lock, so objects must
 * be made and destroyed on the main thread.
 */
#include "engine/objects/Object.h"

#include <deque>

#include "engine/objects/List.h"
#include "engine/registry/Type.h"

namespace Engine {
namespace {

thread_local char thisThread; // its address tells threads apart, faster than asking for their ids

struct Slots {
    std::deque<ObjectSlot> all; // slots never move
    std::vector<ObjectSlot*> free;
    uint32_t lastId = 0;
    // Set by whichever thread calls TheSlots() first, be it through IsMainThread().
    const char* mainThread = &thisThread;
};

Slots& TheSlots() {
    static Slots* slots = new Slots; // objects with static storage die after every other static
    return *slots;
}

}

bool IsMainThread() { return &thisThread == TheSlots().mainThread; }

void AssertMainThread() {
    if (!IsMainThread()) throw AssertionError("objects belong to the main thread");
}

void ThrowEmptyReference(const char* what) { throw NullReferenceError(std::string("an empty ") + what + " was used"); }

void ThrowIndex(size_t index, size_t count) {
    throw IndexError("index " + std::to_string(static_cast<int64_t>(index)) + " in a list of " + std::to_string(count));
}

#ifndef __SANITIZE_ADDRESS__

struct FreeMemory {
    FreeMemory* next;
};
constexpr size_t MemoryStep = 16;
static FreeMemory* freeMemory[64]; // by size in steps; larger objects are few

// Sizes round up to steps of 16 bytes: 40 gives (40 + 15) / 16 = 3 steps, so 48 bytes are
// allocated, which can later serve an object of 33 to 48 bytes. From 64 steps on the lists are
// passed by.
void* Object::operator new(size_t size) {
    AssertMainThread();
    const size_t steps = (size + MemoryStep - 1) / MemoryStep;
    FreeMemory* memory = steps < std::size(freeMemory) ? freeMemory[steps] : nullptr;
    if (!memory) return ::operator new(steps * MemoryStep);
    freeMemory[steps] = memory->next;
    return memory;
}

void Object::operator delete(void* memory, size_t size) {
    const size_t steps = (size + MemoryStep - 1) / MemoryStep;
    if (steps >= std::size(freeMemory)) return ::operator delete(memory);
    freeMemory[steps] = new (memory) FreeMemory{freeMemory[steps]};
}

#endif

Object::Object() {
    AssertMainThread();
    Slots& slots = TheSlots();
    if (slots.free.empty()) {
        slot = &slots.all.emplace_back();
    } else {
        slot = slots.free.back();
        slots.free.pop_back();
    }
    slot->object = this;
    id = ++slots.lastId;
}

// Derived destructors have run by now; while they ran, references still found the object.
Object::~Object() {
    slot->object = nullptr;
    ++slot->generation;
    TheSlots().free.push_back(slot);
}

const Type& Object::LookUpType() const {
    type = &Type::Of(*this);
    return *type;
}

void Object::ForEach(const std::function<void(Object&)>& visit) {
    // A new object could grow the deque and invalidate this loop's iterators. Slots without an
    // object wait for reuse.
    for (ObjectSlot& slot : TheSlots().all)
        if (slot.object) visit(*slot.object);
}

const std::string& Object::Name() const {
    static const std::string none;
    return none;
}

void Object::SetName(std::string) {}

AnyRef::AnyRef(const Object* target) {
    if (!target) return;
    slot = target->slot;
    generation = slot->generation;
}

void AnyRef::MarkCopy(const Object& original, Object* copy) { original.slot->copy = copy; }

}
