#include "animation/clips/AnimationClipEvent.h"

#include "core/util/InvokeUtils.h"
#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "engine/registry/FieldReader.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

const Member* FindEventCall(std::string_view method, size_t arguments, const Receivers& receivers) {
    for (const Component* receiver : receivers)
        if (const Member* call = receiver ? receiver->GetType().FindCall(method, arguments) : nullptr) return call;
    if (!receivers.empty()) return nullptr;
    for (const Type* type : Registry::All())
        if (const Member* call = type->FindCall(method, arguments)) return call;
    return nullptr;
}

Value ReadEventArgument(const Json& json, const ValueType& type, FieldReader& reader) {
    std::vector<std::max_align_t> room(type.size / sizeof(std::max_align_t) + 1);
    type.construct(room.data());
    const std::unique_ptr<void, void (*)(void*)> value(room.data(), type.destroy);
    reader.Read(json, type, value.get());
    return ToValue(type, value.get());
}

AnimationEvent ReadEvent(const Json& json, bool timed, const Receivers& receivers, FieldReader& reader) {
    AnimationEvent event;
    int next = 0;
    if (timed) reader.Read(json[next++], event.time);
    reader.Read(json[next++], event.method);
    const auto count = static_cast<size_t>(std::max(0, json.Count() - next));
    const Member* call = FindEventCall(event.method, count, receivers);
    if (!call || !call->boxedCall) {
        reader.Mistake("nobody has a call " + QuoteJson(event.method) + " with " + std::to_string(count) +
                       " arguments");
        return event;
    }
    reader.NoteCall(*call);
    for (const ValueType* type : call->signature->arguments)
        event.parameterObjects.push_back(ReadEventArgument(json[next++], *type, reader));
    return event;
}

}

void AnimationEvent::Invoke(const Receivers& receivers) const {
    // A handler may rebuild the list.
    for (size_t i = 0; i < receivers.size(); ++i)
        if (Component* receiver = receivers[i]) InvokeUtils::Invoke(*receiver, method, parameterObjects);
}

void InvokeEvents(const AnimationEvents& events, const Receivers& receivers) {
    for (const AnimationEvent& event : events) event.Invoke(receivers);
}

void InvokeEventsBetween(const AnimationEvents& events, float start, float end, float minTime,
                         const Receivers& receivers) {
    if (std::abs(end - start) <= 0.0000001f) return;
    for (const AnimationEvent& event : events) {
        const float time = std::max(event.time, minTime);
        if (start <= time && time < end) event.Invoke(receivers);
    }
}

AnimationEvents ReadEvents(const Json& json, bool timed, const Receivers& receivers, FieldReader& reader) {
    if (timed && json[0].IsNumber()) return {ReadEvent(json, timed, receivers, reader)};
    AnimationEvents events;
    for (int i = 0; i < json.Count(); ++i) {
        FieldReader::Place here(reader, i);
        events.push_back(ReadEvent(json[i], timed, receivers, reader));
    }
    return events;
}

void AnimationClipEvent::UpdateEvents(float startTime, float endTime, float minTime, const Receivers& receivers) const {
    InvokeEventsBetween(events, startTime, endTime, minTime, receivers);
}

void AnimationClipEvent::Register() {
    RecordClass<AnimationEvent>("AnimationEvent")
        .Field("time", &AnimationEvent::time)
        .Field("method", &AnimationEvent::method)
        .Field("parameterObjects", &AnimationEvent::parameterObjects);
    Class<AnimationClipEvent, Asset>("AnimationClipEvent")
        .Field("events", &AnimationClipEvent::events)
        .Field("enterEvents", &AnimationClipEvent::enterEvents)
        .Field("exitEvents", &AnimationClipEvent::exitEvents);
    Content::AddJsonReader(typeid(AnimationClipEvent), [](const Json& json, Object& object, FieldReader& reader) {
        auto& asset = static_cast<AnimationClipEvent&>(object);
        const Json rest = json.Copy();
        const auto take = [&](const char* member, bool timed) {
            FieldReader::Place here(reader, member);
            Json(rest).Remove(member);
            return ReadEvents(json[member], timed, Receivers(), reader);
        };
        asset.events = take("at", true);
        asset.enterEvents = take("enter", false);
        asset.exitEvents = take("exit", false);
        reader.ReadFields(rest, asset.GetType(), &asset);
    });
}

}
