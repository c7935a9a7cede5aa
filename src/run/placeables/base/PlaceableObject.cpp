#include "run/placeables/base/PlaceableObject.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "kinds/ClearType.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/controller/RunnerController.h"
#include "run/effects/VfxManager.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/data/PlaceableProxyData.h"
#include "run/placeables/obstacles/MovingObstacle.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void PlaceableObject::OnInstantiate() {
    PoolPrefabBase::OnInstantiate();
    authoredScale = GetTransform().LocalScale();
    // Whatever takes memory at its first use takes it now, and not in the middle of a run.
    SetupRenderers();
    renderersQualityManager.SetShadowHeight(true);
    for (ClipPlayer* player : GetObject().GetComponentsInChildren<ClipPlayer>())
        for (const auto& state : player->States()) player->Bind(*state);
    for (auto* sequence : GetObject().GetComponentsInChildren<Pentaro::Orrin::OrrinSequence>()) {
        sequence->Play(true, false, Pentaro::Orrin::OrrinSequencePlayFlags::kPlayIfDisabled);
        sequence->Stop();
    }
}

void PlaceableObject::OnSpawn(PrefabPoolManager* ppm) {
    cleared = false;
    isTriggerEntered = false;
    delayedDespawnTime = 0;
    GetTransform().SetLocalScale(authoredScale);
    PoolPrefabBase::OnSpawn(ppm);
    renderersQualityManager.AdjustForQuality();
}

void PlaceableObject::Init(RunnerController* controller, PlaceableProxyData* data, Vector3 offset, Rotation, Vector3) {
    if (!runnerController) runnerController = controller;
    ApplyPlaceableProxyData(data, offset);
    parentPlaceable = nullptr;
}

void PlaceableObject::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    GetTransform().SetLocalPosition(data->position + offset);
    GetTransform().SetLocalEuler({0, data->rotationY, 0});
    SetRenderFlipX(data->renderFlipX);
}

void PlaceableObject::OnPlaced() { cleared = false; }

void PlaceableObject::OnDeSpawn(PrefabPoolManager* ppm) {
    StopUpdates();
    PoolPrefabBase::OnDeSpawn(ppm);
    if (cleared) PlayDestroyVFX();
}

const Type& PlaceableObject::CorrespondingType() const { return *FindType(typeid(PlaceableProxyData)); }

void PlaceableObject::ThrowWrongData() const {
    throw InvalidCastError(Name() + " has to be placed by " + CorrespondingType().GetName());
}

void PlaceableObject::StartUpdates() {
    if (updating || !runnerController) return;
    runnerController->placeables->AddPlaceableToUpdate(this);
    updating = true;
}

void PlaceableObject::StopUpdates() {
    if (std::exchange(updating, false) && runnerController)
        runnerController->placeables->RemovePlaceableFromUpdate(this);
}

void PlaceableObject::DespawnAtTheEndOfFrame(PlaceableObject* placeable) const {
    if (runnerController)
        runnerController->placeables->RemovePlaceableObjectFromTheWorldAndDespawnAtTheEndOfFrame(placeable);
}

void PlaceableObject::OffsetWorld(Vector3 offset) { GetTransform().SetPosition(GetTransform().Position() + offset); }

bool PlaceableObject::DoesSupportLargeCrashMode(CharacterPathKinematics*) const {
    const auto* group = dynamic_cast<const MovingObstacle*>(parentPlaceable.Get());
    return group && group->AllowsLargeCrash();
}

bool PlaceableObject::CanDespawnOnClearType(ClearType type) const { return type != ClearType::LaserShipLaser; }

bool PlaceableObject::HandleCollisionWithClearType(ClearType clearType, Vector3 clearPosition) {
    cleared = CanDespawnOnClearType(clearType);
    SetClearingHitPosition(clearPosition);
    return true;
}

void PlaceableObject::SetClearingHitPosition(Vector3 clearPosition) {
    const Vector3 least(-obstacleSize.x / 2, 0, 0);
    const Vector3 local = glm::clamp(GetTransform().PointToLocal(clearPosition), least, least + obstacleSize);
    clearingHitPosition = GetTransform().PointToWorld(local);
}

ParticleType PlaceableObject::GetDestructionType() const { return ParticleType::Destruction; }

void PlaceableObject::PlayDestroyVFX() const {
    const ParticleType type = GetDestructionType();
    if (!runnerController || type == ParticleType::None) return;
    runnerController->vfxManager->Play(type, VfxPosition(), obstacleSize.y > 2 ? 2.0f : 1.0f);
}

Vector3 PlaceableObject::NearPoolMovePosition() const {
    return GetTransform().Position() + ClosestLocalZPoint() - Forward * 2.0f;
}

Vector3 PlaceableObject::ClosestLocalZPoint() const {
    const Transform& transform = GetTransform();
    if (closestPointRotation == transform.LocalRotation()) return closestLocalZPoint;
    const Vector3 side = transform.LocalEuler().y < 180 ? transform.GetRight() : -transform.GetRight();
    closestLocalZPoint = side * (obstacleSize.x * 0.5f);
    if (transform.GetForward().z <= 0) closestLocalZPoint += transform.GetForward() * obstacleSize.z;
    closestPointRotation = transform.LocalRotation();
    return closestLocalZPoint;
}

Vector3 PlaceableObject::DeSpawnPosition() const { return GetTransform().Position() + obstacleSize; }

Vector3 PlaceableObject::VfxPosition() const {
    if (!cleared) return GetTransform().Position();
    // Ahead of the hit, or the character would be past the burst before it is seen.
    return clearingHitPosition + Forward * (3.5f + 0.05f * runnerController->characterPathKinematics->runningSpeed);
}

Vector3 PlaceableObject::ClearPosition() const { return GetTransform().Position(); }

Vector3 PlaceableObject::CenterPosition() const {
    return GetTransform().Position() + GetTransform().GetForward() * (obstacleSize.z * 0.5f);
}

void PlaceableObject::SetupRenderers() { SetupRenderers(mainMeshRenderers); }

void PlaceableObject::SetupRenderers(const List<Ref<MeshRenderer>>& renderers) {
    for (const Ref<MeshRenderer>& renderer : renderers) EnableFlipped(*renderer, false);
}

void PlaceableObject::SetRenderFlipX(bool enable) {
    renderFlipX = enable;
    for (const Ref<MeshRenderer>& renderer : mainMeshRenderers) EnableFlipped(*renderer, enable);
}

void PlaceableObject::EnableFlipped(MeshRenderer& renderer, bool enable) {
    static const ValueId FlipX(FlipXKeyword), Cull(CullKeyword);
    for (const Ref<Material>& material : renderer.OwnMaterials()) {
        material->values.SetFloat(FlipX, enable ? -1.0f : 1.0f);
        material->values.SetFloat(Cull, enable ? 1.0f : 2.0f);
    }
}

void PlaceableObject::Register() {
    Class<PlaceableObject, PoolPrefabBase>("PlaceableObject")
        .Field("renderersQualityManager", &PlaceableObject::renderersQualityManager)
        .Field("mainMeshRenderers", &PlaceableObject::mainMeshRenderers)
        .Field("obstacleSize", &PlaceableObject::obstacleSize);
}

}
