/*
 * Places scenery and, for props that rise, moves them up and scales them as the character
 * approaches. Init records the resting height and the character's z, OnPlaced sets the first pose
 * from them, and OnUpdate then repeats the same step against the character's current z until the
 * rise is over. Road material and mirroring depend on the current world, which may be absent.
 */
#include "run/placeables/track/Prop.h"

#include "engine/drawing/MeshRenderer.h"
#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/streaming/WorldStreamingController.h"
#include "run/track/WorldData.h"
#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

static const WorldData* CurrentWorldOf(const RunnerController* run) {
    return run && run->worldStreamingController ? run->worldStreamingController->CurrentWorldData() : nullptr;
}

void Prop::OnSpawn(PrefabPoolManager* ppm) {
    PlaceableObject::OnSpawn(ppm);
    for (const Ref<MeshRenderer>& shadow : shadows) shadow->SetShown(!IsLowQualityDevice());
}

void Prop::Init(RunnerController* controller, PlaceableProxyData* data, Vector3 offset, Rotation rotation,
                Vector3 characterPosition) {
    PlaceableObject::Init(controller, data, offset, rotation, characterPosition);
    characterZAtPlacement = characterPosition.z;
    // Must be read before SetPropTransition lowers y, since this is the height at which the rise
    // ends.
    originalHeight = GetTransform().LocalPosition().y;
    if (Rises()) StartUpdates();
    const WorldData* world = CurrentWorldOf(runnerController);
    if (roadRenderer && world) roadRenderer->SetSharedMaterial(world->roadSideMaterial);
}

void Prop::OnPlaced() {
    PlaceableObject::OnPlaced();
    // SetPropTransition returns early at 1, so a prop placed again would skip its rise without
    // this reset.
    transitionFloat = 0;
    SetPropTransition(characterZAtPlacement);
}

void Prop::OnUpdate(float, CharacterPathKinematics* characterPathKinematics) {
    // The step that reaches 1 still returns true, so updates stop one call later.
    if (!SetPropTransition(characterPathKinematics->worldSpacePosition.z)) StopUpdates();
}

bool Prop::Rises() const {
    constexpr float MinTallBuildingHeight = 15, MaxTallBuildingHeight = 30;
    // Both bounds are exclusive: at exactly 15 or 30 only onPlacedTransition makes it rise.
    const bool tall = obstacleSize.y > MinTallBuildingHeight && obstacleSize.y < MaxTallBuildingHeight;
    return runnerController && (onPlacedTransition || tall);
}

bool Prop::SetPropTransition(float characterZ) {
    constexpr float StartingHeight = -4.5f, StartTransitionDepth = 120, FinalTransitionDepth = 50;
    if (!Rises() || transitionFloat >= 1) return false;
    Vector3 position = GetTransform().LocalPosition();
    // 0 at 170 or more ahead of the character, 1 at 50 or less. At 110 it is 1 - 60 / 120 = 0.5: a
    // resting height of 0 gives y = -2.25, and the default scales give 0.8.
    transitionFloat = 1 - Clamp01((position.z - characterZ - FinalTransitionDepth) / StartTransitionDepth);
    position.y = Lerp(StartingHeight, originalHeight, transitionFloat);
    GetTransform().SetLocalPosition(position);
    GetTransform().SetLocalScale(Lerp(startScale, targetScale, transitionFloat));
    return true;
}

void Prop::SetupRenderers() {
    PlaceableObject::SetupRenderers();
    PlaceableObject::SetupRenderers(shadows);
}

void Prop::SetRenderFlipX(bool enable) {
    const WorldData* world = CurrentWorldOf(runnerController);
    PlaceableObject::SetRenderFlipX(enable && !(world && world->world == Worlds::World2));
    // Shadows follow renderFlipX and not enable, because World2 overrules a request to flip.
    for (const Ref<MeshRenderer>& shadow : shadows) EnableFlipped(*shadow, renderFlipX);
}

void Prop::Register() {
    Enumeration<RoadTypes>("RoadTypes",
                           {{"Default", RoadTypes::Default}, {"Park", RoadTypes::Park}, {"None", RoadTypes::None}});
    Class<Prop, PlaceableObject>("Prop")
        .Field("shadows", &Prop::shadows)
        .Field("roadRenderer", &Prop::roadRenderer)
        .Field("roadType", &Prop::roadType)
        .Field("toggleRoadTypeAt", &Prop::toggleRoadTypeAt)
        .Field("onPlacedTransition", &Prop::onPlacedTransition)
        .Field("startScale", &Prop::startScale)
        .Field("targetScale", &Prop::targetScale);
}

}
