#include "engine/objects/Object.h"

#include <deque>
#include <thread>

#include "engine/objects/List.h"
#include "engine/registry/Type.h"

namespace Engine {
namespace {

struct Slots {
    std::deque<ObjectSlot> all; // places never move
    std::vector<ObjectSlot*> free;
    uint32_t lastId = 0;
    std::thread::id mainThread = std::this_thread::get_id();
};

Slots& TheSlots() {
    static Slots* slots = new Slots; // objects with static storage die after every other static
    return *slots;
}

}

bool IsMainThread() { return std::this_thread::get_id() == TheSlots().mainThread; }

void AssertMainThread() {
    if (!IsMainThread()) throw AssertionError("objects belong to the main thread");
}

void ThrowEmptyReference(const char* what) {
    throw NullReferenceError(std::string("an empty ") + what + " was used");
}

void ThrowIndex(size_t index, size_t count) {
    throw IndexError("index " + std::to_string(static_cast<int64_t>(index)) + " in a list of " + std::to_string(count));
}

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

Object::~Object() {
    slot->object = nullptr;
    ++slot->generation;
    TheSlots().free.push_back(slot);
}

const Type& Object::GetType() const {
    if (!type) type = &Type::Of(*this);
    return *type;
}

void Object::ForEach(const std::function<void(Object&)>& visit) {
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
