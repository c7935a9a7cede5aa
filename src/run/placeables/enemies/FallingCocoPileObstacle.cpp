/*
 * Keeps a pile hidden on the track until an event tells of a king with its index at or beyond it,
 * and then shows the pile or takes it out of the run. The listeners are added once, in
 * OnInstantiate, so events also reach a pooled pile; BelongsTo turns them away, since fall is set
 * by ApplyPlaceableProxyData and emptied by OnDeSpawn. OnUpdate switches on the marker and the
 * fall by the distance to the character.
 */
#include "run/placeables/enemies/FallingCocoPileObstacle.h"

#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/enemies/RaccoonLevel.h"
#include "run/record/RunnerEvents.h"
#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void FallingCocoPileObstacle::OnInstantiate() {
    targetGO = &Instantiate(*targetPrefab, &GetTransform());
    sparksGO = &Instantiate(*sparksPrefab, &GetTransform());
    CollidableObject::OnInstantiate();
    RunnerEvents::onCocokingSpawned.Add(this, &FallingCocoPileObstacle::OnCoconutKingSpawn);
    RunnerEvents::onCocokingDestroyed.Add(this, &FallingCocoPileObstacle::OnCocokingDestroyed);
}

// A pooled pile may have fallen already, so its parts are switched off again and initialized is
// cleared, which lets a king of this placement claim it.
void FallingCocoPileObstacle::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    fall = &DataAs<FallingCocoPileData>(data);
    CollidableObject::ApplyPlaceableProxyData(data, offset);
    initialized = false;
    targetGO->SetActive(false);
    sparksGO->SetActive(false);
    animator->SetActive(false);
    GetObject().SetActive(false);
    StartUpdates();
}

void FallingCocoPileObstacle::OnDeSpawn(PrefabPoolManager* ppm) {
    fall = nullptr;
    CollidableObject::OnDeSpawn(ppm);
}

const Type& FallingCocoPileObstacle::CorrespondingType() const { return *FindType(typeid(FallingCocoPileData)); }

// The pointers are tested first, because a pooled pile has no fall to read. A pile at z 120
// belongs to a king of its index at 150, but not to one at 100.
bool FallingCocoPileObstacle::BelongsTo(float kingZ, int kingIndex) const {
    return runnerController && fall && fall->cocokingIndex == kingIndex && kingZ >= GetTransform().Position().z;
}

// The first king that fits decides for good. At Level1 only a principal pile stays; at a higher
// level the others stay too.
void FallingCocoPileObstacle::OnCoconutKingSpawn(int kingLevel, float kingZ, int kingIndex) {
    if (initialized || !BelongsTo(kingZ, kingIndex)) return;
    initialized = true;
    if (fall->isPrincipal || kingLevel != static_cast<int>(RaccoonLevel::Level1))
        GetObject().SetActive(true);
    else
        runnerController->placeables->DespawnPlaceableObject(this, true);
}

void FallingCocoPileObstacle::OnCocokingDestroyed(float kingZ, int kingIndex) {
    // The king may fall to an effect that is walking the run's lists.
    if (BelongsTo(kingZ, kingIndex)) DespawnAtTheEndOfFrame(this);
}

// With a vfxActivationDistance of 60 and a fallingActivationDistance of 40, the marker shows first
// and the fall begins 20 later. Nothing is switched off here when the character moves away.
void FallingCocoPileObstacle::OnUpdate(float, CharacterPathKinematics* characterPathKinematics) {
    const float distance = std::abs(GetTransform().Position().z - characterPathKinematics->worldSpacePosition.z);
    if (distance < fall->fallingActivationDistance) animator->SetActive(true);
    if (distance < fall->vfxActivationDistance) targetGO->SetActive(true);
}

// Before its fall begins, a pile on the ground can't be cleared by the blasts that ask here.
bool FallingCocoPileObstacle::IsAlreadyClearable() const {
    return animator->ActiveSelf() || GetTransform().Position().y > 0;
}

void FallingCocoPileObstacle::PlaySparksVFX() {
    if (QualityOfDevice() == Quality::High) sparksGO->SetActive(true);
}

void FallingCocoPileObstacle::Register() {
    using Self = FallingCocoPileObstacle;
    Class<FallingCocoPileData, PlaceableProxyData>("FallingCocoPileData")
        .Field("isPrincipal", &FallingCocoPileData::isPrincipal)
        .Field("cocokingIndex", &FallingCocoPileData::cocokingIndex)
        .Field("vfxActivationDistance", &FallingCocoPileData::vfxActivationDistance)
        .Field("fallingActivationDistance", &FallingCocoPileData::fallingActivationDistance);
    Class<Self, CollidableObject>("FallingCocoPileObstacle")
        .Field("targetPrefab", &Self::targetPrefab)
        .Field("sparksPrefab", &Self::sparksPrefab)
        .Field("animator", &Self::animator);
    // OnInstantiate and OnUpdate use these three without testing them.
    ContentCheck::Add(typeid(Self), [](Object& object, ContentCheck& check) {
        const auto& pile = static_cast<const Self&>(object);
        if (!pile.targetPrefab || !pile.sparksPrefab || !pile.animator)
            check.Mistake("it needs a targetPrefab, a sparksPrefab and an animator");
    });
}

}
