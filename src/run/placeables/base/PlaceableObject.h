#pragma once

#include "engine/objects/List.h"
#include "run/placeables/base/RenderersQualityManager.h"
#include "run/placeables/pools/PoolPrefabBase.h"

namespace Engine {
class MeshRenderer;
}

namespace Brenvik::Velmora {

class CharacterPathKinematics;
class CollidableObject;
class KvBoxCollider;
class PlaceableProxyData;
class RunnerController;
enum class ClearType : int;
enum class ParticleType : int;

/// The base of everything that stands on the track. See docs/placeables.md.
///
/// One placement goes `OnSpawn`, `Init`, `OnPlaced`, the hooks of frames and contacts, `Deinit`, `OnDeSpawn`. The
/// object is used again afterwards, so a class resets whatever it changes on the way.
class PlaceableObject : public PoolPrefabBase {
public:
    static constexpr const char* CullKeyword = "_Cull";
    static constexpr const char* FlipXKeyword = "_FlipX";

    // Authored.
    RenderersQualityManager renderersQualityManager;
    /// These can be mirrored. Each has a material of its own for that, and so takes a draw call of its own.
    Engine::List<Engine::Ref<Engine::MeshRenderer>> mainMeshRenderers;
    /// The footprint: x is the width around the origin, y the height above it, z the depth from it forward.
    Engine::Vector3 obstacleSize{0};

    // Of this placement.
    Engine::Ref<RunnerController> runnerController;
    /// The obstacle group that owns it, or none.
    Engine::Ref<PlaceableObject> parentPlaceable;
    bool renderFlipX = false;
    /// A clearing effect has hit it and will remove it.
    bool cleared = false;
    Engine::Vector3 clearingHitPosition{0};
    /// The seconds until a delayed despawn, which the run counts down.
    float delayedDespawnTime = 0;
    /// The character overlaps its trigger.
    bool isTriggerEntered = false;

    // Its life.
    void OnInstantiate() override;
    void OnSpawn(PrefabPoolManager* ppm) override;
    /// Places it as `data` says, moved by `offset`. Outside a run there is no controller.
    virtual void Init(RunnerController* controller, PlaceableProxyData* data, Engine::Vector3 offset,
                      Engine::Rotation rotation, Engine::Vector3 characterPosition);
    virtual void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset);
    virtual void OnPlaced();
    virtual void Deinit() {}
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    /// The class of placement data that this kind needs. The checker refuses any other.
    virtual const Engine::Type& CorrespondingType() const;

    // Frames. Only those that registered for them are called.
    virtual void OnUpdate(float /*deltaTime*/, CharacterPathKinematics* /*characterPathKinematics*/) {}
    virtual void OnPhysicsUpdate(Engine::Vector3 /*playerPosition*/, float /*playerSpeed*/, float /*deltaTime*/) {}
    virtual void OnDoubleCoins(bool /*start*/) {}
    virtual bool UpdateOnCrash() const { return true; }
    /// The world is shifted back to the origin.
    virtual void OffsetWorld(Engine::Vector3 offset);

    // Contacts with the character.
    virtual void OnCustomColliderEnter(KvBoxCollider* /*col*/) {}
    virtual void OnCustomColliderExit(KvBoxCollider* /*col*/) {}
    virtual void OnCustomTriggerEnter(CollidableObject* /*col*/) { isTriggerEntered = true; }
    virtual void OnCustomTriggerStay(CollidableObject* /*col*/) {}
    virtual void OnCustomTriggerExit(CollidableObject* /*col*/) { isTriggerEntered = false; }
    virtual bool DoesSupportLargeCrashMode(CharacterPathKinematics* pathKinematics) const;

    // Clearing.
    virtual bool CanDespawnOnClearType(ClearType type) const;
    virtual bool CanDelayDespawn() const { return true; }
    /// Says whether it took the hit, which ends an effect that stops at its first one.
    virtual bool HandleCollisionWithClearType(ClearType clearType, Engine::Vector3 clearPosition);
    virtual ParticleType GetDestructionType() const;
    void PlayDestroyVFX() const;

    // Places in the world.
    /// It joins the near list, whose members collide, when the character comes close to this point.
    virtual Engine::Vector3 NearPoolMovePosition() const;
    /// It is despawned when this point has fallen behind the character.
    virtual Engine::Vector3 DeSpawnPosition() const;
    virtual Engine::Vector3 VfxPosition() const;
    virtual Engine::Vector3 ClearPosition() const;
    Engine::Vector3 CenterPosition() const;

    bool IsChild() const { return static_cast<bool>(parentPlaceable); }
    void SetParent(PlaceableObject* placeableObject) { parentPlaceable = placeableObject; }

    // Its look.
    virtual void SetupRenderers();
    virtual void SetRenderFlipX(bool enable);
    void TryEnableShadows(bool enable) { renderersQualityManager.EnableShadows(enable); }
    void TryEnableLongShadows(bool enable) {
        renderersQualityManager.EnableShadowsOfType(enable, RendererType::LongShadow);
    }

    static void Register();

protected:
    /// Asks the run for `OnUpdate` until `StopUpdates` or the despawn. Asking twice, or outside a run, does nothing.
    void StartUpdates();
    void StopUpdates();
    /// The run takes it out of the world when its update is over.
    void DespawnAtTheEndOfFrame(PlaceableObject* placeable) const;

    /// The placement data as the class that this kind needs. Throws InvalidCastError if it is another.
    template <class Data> Data& DataAs(PlaceableProxyData* data) const {
        auto* own = dynamic_cast<Data*>(data);
        if (!own) ThrowWrongData();
        return *own;
    }

    void SetClearingHitPosition(Engine::Vector3 clearPosition);
    static void SetupRenderers(const Engine::List<Engine::Ref<Engine::MeshRenderer>>& renderers);
    static void EnableFlipped(Engine::MeshRenderer& renderer, bool enable);

private:
    [[noreturn]] void ThrowWrongData() const;
    /// The way from the origin to the corner of the footprint that the character reaches first.
    Engine::Vector3 ClosestLocalZPoint() const;

    bool updating = false;
    Engine::Vector3 authoredScale{1};
    mutable Engine::Vector3 closestLocalZPoint{0};
    mutable std::optional<Engine::Rotation> closestPointRotation; // for which that point holds
};

}
