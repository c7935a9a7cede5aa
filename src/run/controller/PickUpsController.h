#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class CharacterInstance;
class CharacterPathKinematics;
class EffectController;
class MagnetEffectController;
class ParticleSystemEffect;
class RunnerController;
class RunnerStateData;
enum class BoostType : int;

/// Applies what the player collects, and counts the timed boosts down on the run's clock. Durations are seconds; a
/// boost ends in the first frame that finds its time below 0.
class PickUpsController : public Engine::Component {
public:
    // Content.
    float scoreMultiplierDuration = 10;
    float defaultMagnetDuration = 10;
    float defaultMagnetRange = 10;
    float magnetFadeTimer = 3; // the fade begins so long before the end
    float shieldDuration = 10;
    float shieldFadeTimer = 3;
    float doubleCoinsDuration = 10;
    Engine::Ref<CharacterPathKinematics> characterPathKinematics;
    Engine::Ref<RunnerController> runnerController;

    bool scoreMultiplierOn = false; // it is only shown: the score's multiplier is fixed for the run
    bool scoreMultiplierUIOn = false;
    float scoreMultiplierCurrentDurationLeft = 0;
    bool magnetInProgress = false;
    bool magnetFadeTriggered = false;
    float magnetCurrentDurationLeft = 0;
    bool shieldInProgress = false;
    bool shieldFadeTriggered = false;
    float shieldDurationLeft = 0;
    bool doubleCoinsOn = false;
    float doubleCoinsCurrentDurationLeft = 0;
    bool powerInProgress = false;
    float powerDurationLeft = 0;
    float currentPowerSpawnChance = PowerSpawnChanceStep; // percent
    bool boostsPaused = false;
    bool dbgPickUpUi = false;
    bool dbgSpecialEventUi = false;

    void StartRun(const RunnerStateData& runnerStateData);
    /// Throws InvalidOperationError without a character.
    void SetActiveCharacter(CharacterInstance* character);
    void EndRun();
    void OnUpdate(float deltaTime);

    /// What is collected during a crash is ignored.
    void PickupBoost(BoostType boost);
    void CoinCollected();
    void TokenCollected();

    float MagnetRange() const { return defaultMagnetRange; }
    void StartMagnet(bool isPickup);
    /// Uses up a shield to clear the way, if one is up, and returns true: the character survives.
    bool CheckShieldCrash();
    void OnShieldEnd(bool immediate);
    void OnMagnetEnd(bool immediate);
    void OnDoubleCoinsEnd(bool immediate);
    void OnPowerEnd(bool immediate);
    void OnMagnetFade() { magnetFadeTriggered = true; }
    void OnShieldFade() { shieldFadeTriggered = true; }

    /// No boost runs down while they are paused. `visible` keeps the magnet's and the shield's effects on.
    void PauseBoosts(bool pause, bool visible);
    /// Coins always count twice while they do, but nothing needs to tell so where there are none to collect.
    void ShowDoubleCoins(bool show);
    /// Lowers the shield but keeps its time, or raises it again. It shows only while the boosts aren't paused.
    void PauseShield(bool pause);

    /// True after three random objects in a row that were no superpower pick-up: the fourth has to be one.
    bool ShouldSpawnSuperpowerPickup() const { return currentPowerSpawnChance >= 100; }
    void SuperpowerPickupSpawned(bool spawned);

    void ShieldDebugToggle();
    void VacuumDebugToggle();
    void DoubleCoinsDebugToggle();
    void ShowPickupsUi() { dbgPickUpUi = true; }

    static void Register();

private:
    static constexpr float PowerSpawnChanceStep = 25;
    static constexpr float PowerDuration = 2;

    void SetControllers();
    void Reset();
    void OnGoldCollect(int amount, bool multiplierOn, bool coinBox);
    void OnTokenSeasonalCollect();
    void StartShield();
    void StartDoubleCoins();
    void StartScoreMultiplier();
    void StartPower();
    void TellDoubleCoins(bool on);
    void UpdateShield(float deltaTime);
    void UpdateMagnet(float deltaTime);

    int64_t frameOfResumption = -1;
    Engine::Ref<CharacterInstance> activeCharacter;
    // The effects on the active character's model.
    Engine::Ref<MagnetEffectController> magnet;
    Engine::Ref<EffectController> shield;
    Engine::Ref<EffectController> doubleCoins;
    Engine::Ref<EffectController> power;
    Engine::Ref<ParticleSystemEffect> coinPickup;
    Engine::Ref<ParticleSystemEffect> tokenPickup;
};

}
