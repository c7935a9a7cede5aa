/*
 * Carries messages from the phone's side to scene objects and keeps the current side and device
 * facts. Send only queues under the mutex, from whatever thread; HandOverNativeMessages empties
 * the queue once per frame and delivers by object name. Set must have been called first, since it
 * hooks the delivery into the frame and Current throws without a side.
 */
#include "engine/device/Device.h"

#include <malloc.h>

#include <mutex>

#include "engine/base/Log.h"
#include "engine/frame/Frame.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Registry.h"

namespace Engine {

namespace {

struct NativeMessage {
    std::string object, method, text;
};

std::shared_ptr<NativeSide> currentNativeSide;

std::mutex nativeMessagesMutex;
std::vector<NativeMessage> nativeMessages;

void DeliverNativeMessage(const NativeMessage& message) {
    SceneObject* object = SceneObject::Find(message.object);
    if (!object) return Log::Warning("no object \"" + message.object + "\" for the phone's message " + message.method);

    // A handler may destroy its neighbours.
    std::vector<Ref<Component>> components;
    for (auto& component : object->Components()) components.emplace_back(component.get());

    const Value text = message.text;
    bool heard = false;
    for (auto& component : components) {
        if (!component) continue;
        bool whole = Guarded(message.object + "." + message.method, [&] {
            // The call stands before "|| heard", so that a component is called even when an
            // earlier one has heard the message.
            heard = Registry::CallByName(*component, message.method, {&text, 1}).has_value() || heard;
        });
        // A handler that failed was still there, so the message counts as heard.
        heard = heard || !whole;
    }
    if (!heard) Log::Warning("nobody on \"" + message.object + "\" takes the phone's message " + message.method);
}

void HandOverNativeMessages() {
    // The copied pointer keeps the side alive if EachFrame sets another one.
    if (auto side = currentNativeSide) side->EachFrame();
    std::vector<NativeMessage> messages;
    {
        std::lock_guard lock(nativeMessagesMutex);
        // Swapping lets handlers run without the lock; what they send waits for the next frame.
        messages.swap(nativeMessages);
    }
    for (auto& message : messages) DeliverNativeMessage(message);
}

DeviceFacts::Facts currentFacts;

}

NativeSide& NativeSide::Current() {
    if (!currentNativeSide) throw InvalidOperationError("no phone is set");
    return *currentNativeSide;
}

void NativeSide::Set(std::shared_ptr<NativeSide> side) {
    static const bool inFrame = [] {
        Frame::OnCollect().Add(&HandOverNativeMessages);
        return true;
    }();
    (void)inFrame;
    currentNativeSide = std::move(side);
    std::lock_guard lock(nativeMessagesMutex);
    nativeMessages.clear();
}

void NativeSide::Send(std::string object, std::string method, std::string text) {
    std::lock_guard lock(nativeMessagesMutex);
    nativeMessages.push_back({std::move(object), std::move(method), std::move(text)});
}

namespace DeviceFacts {

const Facts& Get() { return currentFacts; }
void Set(Facts facts) { currentFacts = std::move(facts); }

Memory MemoryInUse() {
    // arena leaves out blocks that were mapped singly, so hblkhd is added to both sums.
    auto heap = mallinfo2();
    auto bytes = [](size_t value) { return static_cast<int64_t>(value); };
    return {.reserved = bytes(heap.arena + heap.hblkhd),
            .allocated = bytes(heap.uordblks + heap.hblkhd),
            .unused = bytes(heap.fordblks)};
}

}

}
