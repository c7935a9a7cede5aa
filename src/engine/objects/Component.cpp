#include "engine/objects/Component.h"

#include "engine/base/Log.h"
#include "engine/objects/DelayedCalls.h"
#include "engine/objects/Routines.h"
#include "engine/objects/SceneCalls.h"

namespace Engine {

Component::~Component() {
    if (running) SceneCalls::Leave(*this);
}

SceneObject& Component::GetObject() const {
    if (!object) ThrowEmptyReference("component without an object");
    return *object;
}

Transform& Component::GetTransform() const { return GetObject().GetTransform(); }
const std::string& Component::Name() const { return GetObject().Name(); }
void Component::SetName(std::string name) { GetObject().SetName(std::move(name)); }
bool Component::CompareTag(const std::string& tag) const { return GetObject().tag == tag; }

void Component::SetEnabled(bool value) {
    enabled = value;
    if (!object) return;
    if (value)
        SceneCalls::Enable(*this);
    else
        SceneCalls::Disable(*this);
}

bool Component::ActiveAndEnabled() const { return enabled && object && object->live; }

RoutineHandle Component::StartRoutine(Routine routine) {
    if (!GetObject().live) {
        Log::Error(DescribeCallback("a routine was started in an inactive object, so it doesn't run", this));
        return {};
    }
    return Routines::Start(*this, std::move(routine));
}

void Component::StopRoutines() { Routines::StopAll(*this); }

void Component::CallLater(std::string operation, float seconds) {
    DelayedCalls::Add(*this, std::move(operation), seconds);
}

void Component::CallRepeatedly(std::string operation, float seconds, float interval) {
    DelayedCalls::Add(*this, std::move(operation), seconds, interval);
}

}
