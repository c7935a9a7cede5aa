#include "run/placeables/obstacles/Timeline.h"

#include "engine/objects/SceneObject.h"
#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"
#include "sound/AudioEventManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void TimedTransformation::OnUpdate(float deltaTime) {
    if (currentTime < triggerTime) {
        currentTime += deltaTime;
        return;
    }
    if (!std::exchange(triggered, true)) transformation.SetStartValues();
    transformation.UpdateTransform(deltaTime);
}

void TimedTransformation::Reset() {
    triggered = false;
    currentTime = 0;
    transformation.Reset();
}

void TimelineTransformation::SetStartValues() {
    start = LocalPose::Of(*transform);
    for (TimedTransformation& timed : timedTransformations) timed.transformation.transform = transform;
}

void TimelineTransformation::OnUpdate(float deltaTime) {
    for (TimedTransformation& timed : timedTransformations) timed.OnUpdate(deltaTime);
}

void TimelineTransformation::Reset() {
    for (TimedTransformation& timed : timedTransformations) timed.Reset();
    start.ApplyTo(*transform);
}

void TimelineAction::Execute() const {
    if (auto* sound = dynamic_cast<AudioEventData*>(component.Get())) {
        if (method == Methods::Play) AudioEventManager::PlayOneShot(sound);
        return;
    }
    auto* sequence = dynamic_cast<Pentaro::Orrin::OrrinSequence*>(component.Get());
    auto* particles = dynamic_cast<Particles*>(component.Get());
    if (!sequence && !particles) return;
    if (method == Methods::Enable || method == Methods::Disable) {
        static_cast<Component&>(*component).GetObject().SetActive(method == Methods::Enable);
    } else if (sequence) {
        if (method == Methods::Play)
            sequence->Play(std::string_view(parameters), false);
        else
            sequence->Stop();
    } else if (method == Methods::Play) {
        particles->PlayAll(false);
    } else {
        particles->StopAll(false);
        particles->ClearAll(false);
    }
}

void TimelineAction::OnUpdate(float deltaTime) {
    currentTime += deltaTime;
    if (currentTime >= triggerTime && !std::exchange(executed, true)) Execute();
}

void TimelineAction::Reset() {
    currentTime = 0;
    executed = false;
}

void Timeline::Init() {
    for (TimelineTransformation& part : timelineTransformations) part.SetStartValues();
    ResetAll();
}

void Timeline::OnUpdate(float deltaTime) {
    if (!triggered) return;
    for (TimelineTransformation& part : timelineTransformations) part.OnUpdate(deltaTime);
    for (TimelineAction& action : timelineActions) action.OnUpdate(deltaTime);
}

void Timeline::ResetAll() {
    triggered = false;
    for (TimelineTransformation& part : timelineTransformations) part.Reset();
    for (TimelineAction& action : timelineActions) action.Reset();
}

void Timeline::Register() {
    using enum TimelineAction::Methods;
    Enumeration<TimelineAction::Methods>("TimelineActionMethod",
                                         {{"Play", Play}, {"Stop", Stop}, {"Enable", Enable}, {"Disable", Disable}});
    RecordClass<TimedTransformation>("TimedTransformation")
        .Field("triggerTime", &TimedTransformation::triggerTime)
        .Field("transformation", &TimedTransformation::transformation);
    RecordClass<TimelineTransformation>("TimelineTransformation")
        .Field("transform", &TimelineTransformation::transform)
        .Field("timedTransformations", &TimelineTransformation::timedTransformations);
    RecordClass<TimelineAction>("TimelineAction")
        .Field("component", &TimelineAction::component)
        .Field("parameters", &TimelineAction::parameters)
        .Field("method", &TimelineAction::method)
        .Field("triggerTime", &TimelineAction::triggerTime);
    RecordClass<Timeline>("ObstacleTimeline")
        .Field("timelineTransformations", &Timeline::timelineTransformations)
        .Field("timelineActions", &Timeline::timelineActions);
}

}
