/*
 * Drives an obstacle's timelines from placement to despawn. Applying the proxy data picks one
 * preset, initialises it and the idle timeline, but triggers the idle one alone; the updates then
 * advance both, and the preset waits for `TriggerStartAction`. The `preset` pointer also serves as
 * the switch for the whole animation: while it is null, triggering does nothing and despawning has
 * no timeline to reset. Registration adds a content check over the same timelines.
 */
#include "run/placeables/obstacles/AnimatedObstacle.h"

#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void AnimatedObstacle::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    CollidableObject::ApplyPlaceableProxyData(data, offset);
    if (const auto* own = dynamic_cast<const AnimatedObstacleData*>(data)) animationPreset = own->animationPreset;
    // With three timelines the presets 0 to 2 are accepted; -1 or 3 returns here, before updates
    // start, so the idle timeline doesn't run either.
    if (!runnerController || animationPreset < 0 || animationPreset >= timelines.Count()) return;
    StartUpdates();
    // Points into `timelines` itself, so the list has to stay as it is until `OnDeSpawn` clears
    // the pointer.
    preset = &timelines[animationPreset];
    preset->Init();
    idleTimeLine.Init();
    idleTimeLine.OnTrigger();
}

void AnimatedObstacle::OnDeSpawn(PrefabPoolManager* ppm) {
    CollidableObject::OnDeSpawn(ppm);
    if (!preset) return;
    // Clears the pointer and resets the timeline it held in one step, so a later trigger finds no
    // preset until the next placement picks one.
    std::exchange(preset, nullptr)->ResetAll();
    idleTimeLine.ResetAll();
}

const Type& AnimatedObstacle::CorrespondingType() const { return *FindType(typeid(AnimatedObstacleData)); }

void AnimatedObstacle::OnUpdate(float deltaTime, CharacterPathKinematics*) {
    idleTimeLine.OnUpdate(deltaTime);
    if (preset) preset->OnUpdate(deltaTime);
}

void AnimatedObstacle::TriggerStartAction() {
    if (preset) preset->OnTrigger();
}

bool AnimatedObstacle::DoesSupportLargeCrashMode(CharacterPathKinematics* pathKinematics) const {
    return canSlamIntoCamWhenCrashing && !pathKinematics->isOnGround;
}

static void CheckObstacleTimeline(const Timeline& timeline, ContentCheck& check) {
    for (const TimelineTransformation& part : timeline.timelineTransformations)
        if (!part.transform) check.Mistake("each of the timelineTransformations needs a transform");
    for (const TimelineAction& action : timeline.timelineActions) {
        // The cast gives null for other kinds of component, so bookmarks are checked just for
        // `Play` on an `OrrinSequence`.
        const auto* sequence = dynamic_cast<const Pentaro::Orrin::OrrinSequence*>(action.component.Get());
        if (sequence && action.method == TimelineAction::Methods::Play && !sequence->BookmarkExists(action.parameters))
            check.Mistake("an action plays the bookmark \"" + action.parameters + "\", which its sequence lacks");
    }
}

void AnimatedObstacle::Register() {
    Class<AnimatedObstacleData, PlaceableProxyData>("AnimatedObstacleData")
        .Field("animationPreset", &AnimatedObstacleData::animationPreset);
    Class<AnimatedObstacle, CollidableObject>("AnimatedObstacle")
        .Field("timelines", &AnimatedObstacle::timelines)
        .Field("idleTimeLine", &AnimatedObstacle::idleTimeLine)
        .Field("animationPreset", &AnimatedObstacle::animationPreset)
        .Field("canSlamIntoCamWhenCrashing", &AnimatedObstacle::canSlamIntoCamWhenCrashing);
    ContentCheck::Add(typeid(AnimatedObstacle), [](Object& object, ContentCheck& check) {
        const auto& obstacle = static_cast<const AnimatedObstacle&>(object);
        CheckObstacleTimeline(obstacle.idleTimeLine, check);
        // Checks each preset, not just the default one, because the proxy data can choose another.
        for (const Timeline& timeline : obstacle.timelines) CheckObstacleTimeline(timeline, check);
    });
}

}
