/*
 * Times an update of 200 playing sequences with ten tracks each, beside 2,000 virtual calls that
 * set as many values directly. MakeSequence wires each track from an event, a property, a tween
 * and the lamp it drives. Every sequence is started and updated once before allocations are
 * counted.
 */
#include "Allocations.h"
#include "engine/Register.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"
#include "sequencer/Register.h"
#include "sequencer/animation/OrrinAnimationDataTweens.h"
#include "sequencer/events/OrrinPropertyEvent.h"
#include "sequencer/events/OrrinTrackGroup.h"
#include "sequencer/properties/OrrinAnimationDataProperties.h"

using namespace Engine;
using namespace Pentaro::Orrin;

namespace {

// The sequences reach `brightness` through its registered name, the direct loop through Dim.
struct Lamp : Component {
    float brightness = 0;
    virtual void Dim(float value) { brightness = value; }
};

/// One lamp for each track, and each dims for an hour.
OrrinSequence& MakeSequence(int tracks) {
    SceneObject& object = SceneObject::Create("sequence");
    // Kept inactive while its parts are added, so that it wakes only once the lists and references
    // are complete.
    object.SetActive(false);
    OrrinSequence& sequence = object.AddComponent<OrrinSequence>();
    // With steps of 0.001, it takes 3.6 million updates to reach the end, so the sequences keep
    // playing while they are timed.
    sequence.duration = 3600;
    sequence.fps = 1;
    for (int track = 0; track < tracks; ++track) {
        auto& event = object.AddComponent<OrrinPropertyEvent>();
        auto& property = object.AddComponent<OrrinAnimationDataPropertyFloat>();
        auto& tween = object.AddComponent<OrrinAnimationDataTweenFloat>();
        tween.endValueStart = 1;
        tween.easeType = EOrrinEaseType::InOutQuad;
        property.targetComponent = &object.AddComponent<Lamp>();
        // Must be the hash of the name under which PlayingSequences registers the field.
        property.targetHash = HashOf("Lamp.brightness");
        property.animationData = &tween;
        event.property = &property;
        // Tracks get the even indices 0, 2, 4 and so on. They rise with each round of the loop, so
        // `sortedEvents` is filled in order of track.
        event.trackIndex = 2 * track;
        event.lastFrame = 3600;
        sequence.sortedEvents.push_back(&event);
        sequence.sortedTrackGroups.push_back(&object.AddComponent<OrrinTrackGroup>());
    }
    object.SetActive(true);
    return sequence;
}

/// A frame of 200 playing sequences with ten tracks each.
void PlayingSequences(benchmark::State& state) {
    static bool registered = false;
    // The library may call this function several times while it looks for a number of rounds.
    // `exchange` gives back the old value, so only the first call registers.
    if (!std::exchange(registered, true)) {
        RegisterEngine();
        RegisterSequencer();
        Class<Lamp, Component>("Lamp").Field("brightness", &Lamp::brightness);
    }
    std::vector<OrrinSequence*> sequences;
    for (int i = 0; i < 200; ++i) {
        sequences.push_back(&MakeSequence(10));
        sequences.back()->Play(true, false);
        // The first update after Play goes untimed, with whatever it has to set up.
        sequences.back()->CustomUpdate(0.001);
    }
    {
        CountAllocations count(state);
        for (auto _ : state)
            for (OrrinSequence* sequence : sequences) sequence->CustomUpdate(0.001);
    }
    Scene::Clear();
}
BENCHMARK(PlayingSequences)->Unit(benchmark::kMicrosecond);

/// The same number of values, set by hand.
void VirtualCalls(benchmark::State& state) {
    // 200 sequences of ten tracks also make 2,000 values.
    std::vector<std::unique_ptr<Lamp>> lamps(2000);
    for (auto& lamp : lamps) lamp = std::make_unique<Lamp>();
    for (auto _ : state)
        for (auto& lamp : lamps) {
            // Keeps the compiler from resolving the call to Dim in advance or dropping it.
            benchmark::DoNotOptimize(lamp);
            lamp->Dim(1);
        }
}
BENCHMARK(VirtualCalls)->Unit(benchmark::kMicrosecond);

}
