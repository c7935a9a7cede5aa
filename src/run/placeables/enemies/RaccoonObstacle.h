#pragma once

#include "kinds/RaccoonType.h"
#include "run/controller/PlaceableList.h"
#include "run/placeables/base/AudioTrigger.h"
#include "run/placeables/enemies/RaccoonLevel.h"

namespace Engine {
class Material;
}

namespace Brenvik::Velmora {

class AddOnController;
class RaccoonCharacterController;

/// What a raccoon of one level takes, gives and wears.
struct RaccoonLevelConfig {
    struct AddOnConfig {
        SeasonalConfigType seasonalConfigType = SeasonalConfigType::Default;
        /// One of them is drawn.
        Engine::List<Engine::Ref<AddOnController>> addOns;
    };

    RaccoonLevel raccoonLevel = RaccoonLevel::Level1;
    /// The raccoons that the run counts for its defeat.
    int hitWorth = 1;
    int health = 1;
    Engine::List<AddOnConfig> addOnConfigs;
    Engine::Ref<Engine::Material> costumeMaterial;

    /// An add-on of the season, else of the default season, else none.
    AddOnController* DrawAddOn(SeasonalConfigType season) const;
};

/// A raccoon on the track, and the base of all their kinds. It wakes when the character comes near, takes hits, and
/// goes when the clip of its defeat says so. Each pooled copy owns one model for its whole life.
class RaccoonObstacle : public AudioTrigger {
public:
    RaccoonType raccoonType = RaccoonType::Basic;
    Engine::Ref<RaccoonCharacterController> raccoonPrefab;
    /// For slow devices. It may be none.
    Engine::Ref<RaccoonCharacterController> raccoonPrefabLowQuality;
    /// One for each level. Placing throws if the level that was drawn has none.
    Engine::List<RaccoonLevelConfig> levelConfigs;
    /// It is larger from afar, to be seen in time, and shrinks over the last 50 units.
    Engine::Vector3 startScale{1.75f};
    Engine::Vector3 targetScale{1};

    RaccoonCharacterController* GetRaccoonCharacterController() const { return model; }
    RaccoonLevel CurrentLevel() const { return currentLevel; }
    /// Does nothing to a defeated raccoon, to one that hasn't recovered from its last hit, or during a crash.
    virtual void OnRaccoonHit(ClearType clearType);
    void OnRaccoonDisappear();
    /// Despawns it at once.
    void OnRaccoonDespawn();

    void OnInstantiate() override;
    void Init(RunnerController* controller, PlaceableProxyData* data, Engine::Vector3 offset, Engine::Rotation rotation,
              Engine::Vector3 characterPosition) override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void OnCustomTriggerEnter(CollidableObject* col) override;
    void TriggerStartAction() override;
    void OffsetWorld(Engine::Vector3 offset) override;
    Engine::Vector3 DeSpawnPosition() const override;

    bool HandleCollisionWithClearType(ClearType clearType, Engine::Vector3 clearPosition) override;
    ParticleType GetDestructionType() const override;
    bool CanDespawnOnClearType(ClearType) const override { return false; }
    bool CanClearWithShockwave() const override { return true; }
    bool CanClearWithSaveMe() const override { return true; }
    bool CanClearWithSuperpowerHit() const override { return true; }
    bool CanClearWithSuperpowerBlast() const override { return true; }
    bool CanClearWithShield() const override { return true; }
    bool CanClearWithRaccoonSmash() const override { return true; }
    bool CanClearWithRaccoonPushback() const override { return true; }
    bool CanClearWithClearLaneBlast() const override { return true; }
    bool CanClearWithExplosionBlast() const override { return true; }
    bool CanClearWithMadScientistProjectile() const override { return false; }

    static void Register();

protected:
    virtual void ResetOnInit();
    /// Draws the level from the stage's speed, and dresses the model for it.
    void DetermineAndSetLevel();
    /// It wakes when the character is nearer than this.
    virtual float GetTriggerDistance(float runningSpeed) const;
    /// Counts it as seen, and triggers it.
    void Wake();
    virtual void Trigger();
    /// Whether such a hit defeats it whatever its health.
    virtual bool IsFinalHit(ClearType clearType) const;
    /// A hit that leaves it standing. A kind that takes another sets `canHit` again.
    virtual void OnRegularHit() {}
    virtual void OnFinalHit(ClearType clearType);
    virtual void Defeat(bool withCollision);
    /// Sticks it to the screen, on the side that its clip names.
    virtual void SetMoveWithPlayer(float xSide);
    void StickToScreen(Engine::Vector3 localPosition);
    template <class T> T ByLevel(T first, T second) const {
        return currentLevel == RaccoonLevel::Level1 ? first : second;
    }

    Engine::Ref<RaccoonCharacterController> model;
    RaccoonLevel currentLevel = RaccoonLevel::Level1;
    int currentHealth = 1;
    int hitWorth = 1;
    float distanceToCharacter = 0; // along the track, at the last update
    float currentPlayerSpeed = 0;  // the stage's, if it has one
    bool canHit = true;
    bool triggered = false;
    bool flaggedForDespawn = false;
    bool isMovingWithPlayer = false;

private:
    std::optional<int> StageSpeed() const;
    void UpdateScale(float distance);
    void ReportGoal() const;
    void OnProjectileFired();
    void OnPlaceableCleared(PlaceableObject* placeable, ClearType clearType);
    void OnCleanUp();

    float scaleFloat = 0;         // 0 to 1
    bool blocksTheScreen = false; // no other raccoon may fly there
    bool listensForCleanUp = false;
    Engine::Ref<PlaceableObject> standsOn; // it falls when this is cleared
    PlaceableList climbables{64};          // only while it looks for that
};

}
