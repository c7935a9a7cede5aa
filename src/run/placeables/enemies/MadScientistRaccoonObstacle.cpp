/*
 * Runs a raccoon that warns, throws once and recoils, together with the projectile that is placed
 * beside it. The data object spawns the raccoon first, then the projectile from the raccoon's own
 * proxy, and links the two. From then on OnUpdate steps through the states Idling, Warning and
 * PushingBack by the distance to the character, and a final hit leads to Defeated from whichever
 * state it is in. ResetOnInit has to bring back Idling before a pooled raccoon can throw again.
 */
#include "run/placeables/enemies/MadScientistRaccoonObstacle.h"

#include "core/logging/KvLog.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/data/PlaceableData.h"
#include "run/placeables/enemies/CollidableProjectile.h"
#include "run/placeables/pools/PrefabPoolManager.h"
#include "run/setpieces/raccoons/RaccoonAnimationController.h"
#include "run/setpieces/raccoons/RaccoonCharacterController.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

PlaceableObject* MadScientistRaccoonObstacleData::SpawnPlaceableObject(RunnerController* runnerController,
                                                                       PrefabPoolManager* ppm, Vector3 offsetPosition,
                                                                       Vector3 characterPosition, Worlds world) {
    // The raccoon has to be placed first, because its ApplyPlaceableProxyData gives the
    // projectile's proxy its position. If something else or nothing was placed, that is returned
    // as it is.
    PlaceableObject* placed =
        PlaceableProxyData::SpawnPlaceableObject(runnerController, ppm, offsetPosition, characterPosition, world);
    auto* raccoon = dynamic_cast<MadScientistRaccoonObstacle*>(placed);
    if (!raccoon) return placed;
    PlaceableProxyData& data = raccoon->GetProjectileData();
    const auto* prefab = dynamic_cast<const CollidableProjectile*>(data.GetPrefabForWorld(world));
    if (!prefab || !ppm->IsInPool(prefab->hashId)) {
        KvLog::ErrorT(MadScientistRaccoonObstacle::Tag, "Can't spawn projectile for {0} because it's null",
                      raccoon->Name());
        return raccoon;
    }
    PlaceableObject* projectile = data.Place(*prefab, runnerController, ppm, offsetPosition, characterPosition);
    AddToRun(*projectile, runnerController, false);
    // The static cast holds because the prefab was found to be a CollidableProjectile above.
    raccoon->SetProjectile(static_cast<CollidableProjectile&>(*projectile));
    return raccoon;
}

void MadScientistRaccoonObstacle::OnInstantiate() {
    projectileProxy = std::make_unique<PlaceableProxyData>();
    projectileProxy->placeableData = projectileData;
    warningObject = &Instantiate(*warningPrefab, &GetTransform());
    // The marker is centred on its own origin, so it is moved half its length towards the
    // character. With a scale of 30 along z its centre lies at -15, and it reaches from the
    // raccoon to -30.
    warningObject->GetTransform().SetLocalPosition(Forward * (warningPrefab->GetTransform().LocalScale().z * -0.5f));
    RaccoonObstacle::OnInstantiate();
}

void MadScientistRaccoonObstacle::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    RaccoonObstacle::ApplyPlaceableProxyData(data, offset);
    projectileProxy->position = data->position;
}

const Type& MadScientistRaccoonObstacle::CorrespondingType() const {
    return *FindType(typeid(MadScientistRaccoonObstacleData));
}

// The link to the last placement's projectile is dropped, since that one goes back to the pool on
// its own and may serve another raccoon.
void MadScientistRaccoonObstacle::ResetOnInit() {
    RaccoonObstacle::ResetOnInit();
    activeState = MadScientistRaccoonState::Idling;
    projectile = nullptr;
    projectileVFX->SetActive(false);
    EnableTargets(false, true);
}

void MadScientistRaccoonObstacle::SetProjectile(CollidableProjectile& value) {
    projectile = &value;
    value.thrower = this;
}

// The distance is fixed, unlike that of the base class. It serves both as the base class's wake-up
// distance and as the distance of the throw.
float MadScientistRaccoonObstacle::GetTriggerDistance(float) const {
    return ByLevel(level1TriggerDistance, level2TriggerDistance);
}

void MadScientistRaccoonObstacle::OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) {
    constexpr float PushbackSpeed = 40;
    // This comes first, since it works out the distanceToCharacter and currentPlayerSpeed that the
    // states read.
    RaccoonObstacle::OnUpdate(deltaTime, characterPathKinematics);
    switch (activeState) {
    case MadScientistRaccoonState::Idling:
        if (distanceToCharacter > ByLevel(level1WarningTriggerDistance, level2WarningTriggerDistance)) break;
        activeState = MadScientistRaccoonState::Warning;
        // The base update may have woken it already when the character is very near, and a second
        // Wake would count it twice.
        if (!triggered) Wake();
        EnableTargets(true, false);
        break;
    case MadScientistRaccoonState::Warning:
        // One state is handled per update, so even a raccoon that starts within throwing distance
        // warns for one update before it throws.
        if (distanceToCharacter <= GetTriggerDistance(currentPlayerSpeed)) Fire();
        break;
    case MadScientistRaccoonState::PushingBack:
        // The character's own speed is added, so the recoil outruns it by 40 a second at any pace.
        // At a speed of 20 and 0.05 seconds the step is 3.
        pushback.Advance(GetTransform(), (characterPathKinematics->runningSpeed + PushbackSpeed) * deltaTime);
        break;
    case MadScientistRaccoonState::Defeated:
        break;
    }
}

void MadScientistRaccoonObstacle::Fire() {
    constexpr float PushbackDistance = 10;
    EnableTargets(false, false);
    activeState = MadScientistRaccoonState::PushingBack;
    pushback.Start(GetTransform(), Forward * PushbackDistance);
    // A blast may have cleared it while it waited, and by now it may be another raccoon's.
    if (projectile && projectile->thrower.Get() == this)
        projectile->Fire(-GetTransform().GetForward(), distanceToCharacter,
                         ByLevel(level1ProjectileSpeed, level2ProjectileSpeed));
    model->raccoonAnimationController->SetAnimationState(RaccoonAnimationController::AnimationState::AlertAction);
    projectileVFX->SetActive(true);
}

void MadScientistRaccoonObstacle::EnableTargets(bool enable, bool instant) {
    warningObject->Play(enable ? StartBookmark : EndBookmark, instant);
}

// In Defeated neither the throw nor the recoil goes on, so a raccoon beaten during its warning
// never throws. The marker vanishes at once instead of playing its end.
void MadScientistRaccoonObstacle::OnFinalHit(ClearType clearType) {
    RaccoonObstacle::OnFinalHit(clearType);
    activeState = MadScientistRaccoonState::Defeated;
    EnableTargets(false, true);
}

// A recoil under way has to shift with the world too, or it would go on from the old place.
void MadScientistRaccoonObstacle::OffsetWorld(Vector3 offset) {
    RaccoonObstacle::OffsetWorld(offset);
    pushback.OffsetWorld(offset);
}

// The recoil and the clips move the figure, so its joint is the better place. DeSpawnPosition uses
// it as well, without the extra room that the base class adds.
Vector3 MadScientistRaccoonObstacle::ClearPosition() const {
    return model ? model->colliderJoint->Position() : GetTransform().Position();
}

void MadScientistRaccoonObstacle::Register() {
    using Self = MadScientistRaccoonObstacle;
    Class<MadScientistRaccoonObstacleData, PlaceableProxyData>("MadScientistRaccoonObstacleData");
    Class<Self, RaccoonObstacle>("MadScientistRaccoonObstacle")
        .Field("level1WarningTriggerDistance", &Self::level1WarningTriggerDistance)
        .Field("level2WarningTriggerDistance", &Self::level2WarningTriggerDistance)
        .Field("level1TriggerDistance", &Self::level1TriggerDistance)
        .Field("level2TriggerDistance", &Self::level2TriggerDistance)
        .Field("level1ProjectileSpeed", &Self::level1ProjectileSpeed)
        .Field("level2ProjectileSpeed", &Self::level2ProjectileSpeed)
        .Field("warningPrefab", &Self::warningPrefab)
        .Uses({StartBookmark, EndBookmark})
        .Field("projectileData", &Self::projectileData)
        .Field("projectileVFX", &Self::projectileVFX);
    // OnInstantiate, ResetOnInit and the projectile's placement rely on these.
    ContentCheck::Add(typeid(Self), [](Object& object, ContentCheck& check) {
        const auto& raccoon = static_cast<const Self&>(object);
        if (!raccoon.warningPrefab || !raccoon.projectileData || !raccoon.projectileVFX)
            check.Mistake("it needs a warningPrefab, projectileData and a projectileVFX");
    });
}

}
