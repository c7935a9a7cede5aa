/*
 * Runs the boosts that a character picks up. PickupBoost counts a pickup and passes it on: coins
 * and tokens go straight to the balances and mission goals, while lasting boosts set a flag and a
 * time left. OnUpdate counts those times down and calls the matching end, which clears the state
 * and switches the effect off. The effects belong to the active character's model, so a character
 * must be set before any boost is started, updated or reset.
 */
#include "run/controller/PickUpsController.h"

#include "characters/CharacterInstance.h"
#include "characters/VqCharacterController.h"
#include "effects/vfx/EffectController.h"
#include "effects/vfx/ParticleSystemEffect.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "events/missions/SpecialEventsManager.h"
#include "kinds/BoostType.h"
#include "run/controller/Clearing.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/base/PlaceableObject.h"
#include "run/record/RunnerEvents.h"
#include "run/record/RunnerStateData.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr int CoinsInABox = 10;

/// Returns false, and changes nothing, when the time has already run out.
bool CountDown(float& timeLeft, float deltaTime) {
    // The check comes before the subtraction, so a boost ends one call after its time is used up.
    // With 0.01 left and a frame of 0.02 this returns true and leaves -0.01; the next call returns
    // false. Exactly 0 still counts as running.
    if (timeLeft < 0) return false;
    timeLeft -= deltaTime;
    return true;
}

void StartGlow(EffectController& effect) {
    effect.SetShaderColors();
    effect.SetShaderParameters();
}

bool IsRunningGoal(SpecialEventsManager& missions, GoalType goalType) {
    // The manager may have no running goal, in which case the answer is false for every type.
    const auto goal = missions.GetCurrentRunningGoal();
    return goal && goal->goalType == goalType;
}

}

// The character comes first, because Reset switches off effects that are fetched from its model.
void PickUpsController::StartRun(const RunnerStateData& runnerStateData) {
    SetActiveCharacter(runnerStateData.activeCharacter);
    Reset();
}

void PickUpsController::SetActiveCharacter(CharacterInstance* character) {
    activeCharacter = character;
    // Stops here on null, before SetControllers would dereference the character.
    if (!character) throw InvalidOperationError("ActiveCharacter is null");
    SetControllers();
}

// Caches the effects of the current model, so it has to run again whenever the character changes.
// Flags and times left are not touched.
void PickUpsController::SetControllers() {
    const VqCharacterController& model = *activeCharacter->characterController;
    magnet = model.magnet;
    shield = model.shield;
    power = model.power;
    coinPickup = model.coinPickup;
    tokenPickup = model.tokenPickup;
    doubleCoins = model.doubleCoin;
}

void PickUpsController::EndRun() {
    Reset();
    activeCharacter = nullptr;
}

// Ends every lasting boost at once, whether it is running or not, so it needs the cached effects
// to be set.
void PickUpsController::Reset() {
    OnMagnetEnd(true);
    OnShieldEnd(true);
    OnDoubleCoinsEnd(true);
    OnPowerEnd(true);
    // The score multiplier has no effect and no end method, so its state is cleared by hand.
    scoreMultiplierCurrentDurationLeft = 0;
    scoreMultiplierOn = false;
    scoreMultiplierUIOn = false;
    // Needed because OnDoubleCoinsEnd, unlike the ends of magnet, shield and power, leaves its
    // time as it is.
    doubleCoinsCurrentDurationLeft = 0;
    currentPowerSpawnChance = PowerSpawnChanceStep;
}

void PickUpsController::OnUpdate(float deltaTime) {
    // A crash holds all the timers, the power's included; the time left is kept, not lost.
    if (characterPathKinematics->crashed) return;
    if (powerInProgress) { // its burst tells of the pickup: it is no boost that waits
        power->UpdateShaderAnimation(deltaTime);
        if (!CountDown(powerDurationLeft, deltaTime)) OnPowerEnd(false);
    }
    if (boostsPaused) return;
    if (shieldInProgress) UpdateShield(deltaTime);
    if (magnetInProgress) UpdateMagnet(deltaTime);
    if (doubleCoinsOn) {
        doubleCoins->UpdateShaderAnimation(deltaTime);
        if (!CountDown(doubleCoinsCurrentDurationLeft, deltaTime)) OnDoubleCoinsEnd(false);
    }
    if (scoreMultiplierOn && !CountDown(scoreMultiplierCurrentDurationLeft, deltaTime)) {
        scoreMultiplierOn = false;
        scoreMultiplierUIOn = false;
    }
}

// OnShieldFade is called on every frame below shieldFadeTimer, not just the first. The effect is
// updated even on the frame that ends the shield, and then gets 0, since OnShieldEnd has cleared
// the time. One frame earlier it can get a value just below zero.
void PickUpsController::UpdateShield(float deltaTime) {
    if (!CountDown(shieldDurationLeft, deltaTime))
        OnShieldEnd(false);
    else if (shieldDurationLeft < shieldFadeTimer)
        OnShieldFade();
    shield->OnUpdate(deltaTime, shieldDurationLeft);
}

void PickUpsController::UpdateMagnet(float deltaTime) {
    if (!CountDown(magnetCurrentDurationLeft, deltaTime))
        OnMagnetEnd(false);
    else if (magnetCurrentDurationLeft < magnetFadeTimer)
        OnMagnetFade();
    magnet->OnUpdate(deltaTime, magnetCurrentDurationLeft);
}

// During a crash a pickup is dropped entirely: no count, no boost and no event.
void PickUpsController::PickupBoost(BoostType boost) {
    if (characterPathKinematics->crashed) return;
    ++runnerController->runnerStateData->powerupsPickupCount[boost];
    switch (boost) {
    case BoostType::Coin:
        OnGoldCollect(1, true, false);
        break;
    case BoostType::CoinBox:
        OnGoldCollect(CoinsInABox, false, true);
        break;
    case BoostType::SeasonalToken:
        OnTokenSeasonalCollect();
        break;
    case BoostType::Shield:
        StartShield();
        break;
    case BoostType::Magnet:
        StartMagnet(true);
        break;
    case BoostType::DoubleCoins:
        StartDoubleCoins();
        break;
    case BoostType::ScoreMultiplier:
        StartScoreMultiplier();
        break;
    case BoostType::Power:
        StartPower();
        break;
    case BoostType::SuperJump:
    case BoostType::BountyBox:
        break; // their placeables do the rest
    }
    // Sent after the switch, so listeners find the boost already started and the balances updated.
    RunnerEvents::onPickupCollected(boost);
}

// Only callers that pass multiplierOn get the doubling: a single coin becomes 2 while double coins
// run, but a box stays at 10.
void PickUpsController::OnGoldCollect(int amount, bool multiplierOn, bool coinBox) {
    if (multiplierOn && doubleCoinsOn) amount *= 2;
    runnerController->AddToCoinBalanceAndUpdateUI(amount);

    SpecialEventsManager& missions = *runnerController->specialEventsManager;
    if (!missions.isPlayerInSpecialEventRunner) return;
    // A running coin goal takes the whole amount, doubling included. A box is offered as one box
    // only when that goal is not the running one, so it never counts for both.
    if (IsRunningGoal(missions, GoalType::CollectCoins))
        missions.TryToUpdateGoal(GoalType::CollectCoins, amount);
    else if (coinBox)
        missions.TryToUpdateGoal(GoalType::CollectCoinBoxes, 1);
}

// Doubling here depends on the event flag in the record, not on the double coins boost, and the
// doubled amount also counts towards the goal.
void PickUpsController::OnTokenSeasonalCollect() {
    const int amount = runnerController->runnerStateData->isDoubleUpEventActive ? 2 : 1;
    runnerController->AddToSeasonalTokensBalanceAndUpdateUI(amount);
    SpecialEventsManager& missions = *runnerController->specialEventsManager;
    if (IsRunningGoal(missions, GoalType::CollectTokens)) missions.TryToUpdateGoal(GoalType::CollectTokens, amount);
    TokenCollected();
}

// OnGoldCollect does not play this effect, whereas a token's is played as part of collecting it.
void PickUpsController::CoinCollected() { coinPickup->Play(); }

void PickUpsController::TokenCollected() { tokenPickup->Play(); }

// A second shield sets the time back to its full length and does not add to what is left. Clearing
// the fade flag lets the renewed shield fade again at its own end.
void PickUpsController::StartShield() {
    shieldInProgress = true;
    shieldFadeTriggered = false;
    shieldDurationLeft = shieldDuration;
    shield->SetShaderColors();
    shield->StartEffect(false);
}

void PickUpsController::StartMagnet(bool isPickup) {
    magnetInProgress = true;
    magnetFadeTriggered = false;
    magnetCurrentDurationLeft = defaultMagnetDuration;
    StartGlow(*magnet);
    // The second argument is false for a new magnet and true when PauseBoosts brings a running one
    // back.
    magnet->StartEffect(isPickup, false);
    runnerController->specialEventsManager->TryToUpdateGoal(GoalType::PickupMagnets, 1);
}

void PickUpsController::StartDoubleCoins() {
    doubleCoinsOn = true;
    doubleCoinsCurrentDurationLeft = doubleCoinsDuration;
    StartGlow(*doubleCoins);
    doubleCoins->StartEffect(false);
    TellDoubleCoins(true);
}

void PickUpsController::StartScoreMultiplier() {
    scoreMultiplierOn = true;
    scoreMultiplierUIOn = true;
    scoreMultiplierCurrentDurationLeft = scoreMultiplierDuration;
}

// Marks the power as running before the interlude begins. Its burst is updated ahead of the
// boostsPaused check in OnUpdate, so a pause of the boosts does not stop it.
void PickUpsController::StartPower() {
    powerInProgress = true;
    powerDurationLeft = PowerDuration;
    StartGlow(*power);
    power->StartEffect(false);
    runnerController->interludes->superpower.Begin();
    runnerController->specialEventsManager->TryToUpdateGoal(GoalType::PickupSuperPowers, 1);
}

// Reaches the placeables that are in the update list at this moment. Reset also comes through here
// with false when no double coins were running, so OnDoubleCoins must accept being told the same
// thing again.
void PickUpsController::TellDoubleCoins(bool on) {
    WalkFromTheBack(runnerController->placeables->placeablesForUpdate,
                    [on](PlaceableObject& placeable) { placeable.OnDoubleCoins(on); });
}

// Returns true if the shield took the crash, which uses it up. A shield held by PauseShield does
// not count, since its flag is off.
bool PickUpsController::CheckShieldCrash() {
    if (!shieldInProgress) return false;
    runnerController->clearing->ClearObstaclesWithShield();
    OnShieldEnd(false);
    return true;
}

void PickUpsController::OnShieldEnd(bool immediate) {
    shieldInProgress = false;
    // The zero matters: PauseShield(false) takes any time left as a shield to bring back.
    shieldDurationLeft = 0;
    shield->DisableEffect(immediate);
}

void PickUpsController::OnMagnetEnd(bool immediate) {
    magnetInProgress = false;
    magnetCurrentDurationLeft = 0;
    magnet->DisableEffect(immediate);
}

void PickUpsController::OnDoubleCoinsEnd(bool immediate) {
    TellDoubleCoins(false);
    doubleCoinsOn = false;
    doubleCoins->DisableEffect(immediate);
}

void PickUpsController::OnPowerEnd(bool immediate) {
    powerInProgress = false;
    powerDurationLeft = 0;
    power->DisableEffect(immediate);
}

// Stops the timers and, unless visible, hides the magnet and shield too. Repeating the current
// state does nothing. Double coins keep their look here; ShowDoubleCoins handles that.
void PickUpsController::PauseBoosts(bool pause, bool visible) {
    if (pause == boostsPaused) return;
    boostsPaused = pause;
    if (!pause) {
        frameOfResumption = Clock::FrameCount();
        if (magnetInProgress) magnet->StartEffect(true, true);
        if (shieldInProgress) shield->StartEffect(true);
    } else if (!visible) {
        // They would flash up if one interlude has just ended for another.
        const bool haveNotShown = frameOfResumption == Clock::FrameCount();
        // If boosts resumed in frame 900 and are paused again in frame 900, the effects go at once
        // instead of fading.
        magnet->DisableEffect(haveNotShown);
        shield->DisableEffect(haveNotShown);
    }
}

// Changes only the look; the flag, and with it the doubling, stays on.
void PickUpsController::ShowDoubleCoins(bool show) {
    if (!doubleCoinsOn) return;
    if (show)
        doubleCoins->StartEffect(true);
    else
        doubleCoins->DisableEffect(false);
}

void PickUpsController::PauseShield(bool pause) {
    if (pause) {
        // The exchange clears the flag and tells whether a shield was on. The time left stays as
        // it is and stands still, because OnUpdate skips a shield whose flag is off.
        if (!std::exchange(shieldInProgress, false) || boostsPaused) return;
        shield->DisableEffect(false);
    } else if (shieldDurationLeft > 0) {
        shieldInProgress = true;
        if (!boostsPaused) shield->StartEffect(true); // else it shows when the boosts go on
    }
}

// Each miss adds one step and a spawn goes back to one: after a reset, two misses give three
// steps. Nothing here caps the sum.
void PickUpsController::SuperpowerPickupSpawned(bool spawned) {
    currentPowerSpawnChance = spawned ? PowerSpawnChanceStep : currentPowerSpawnChance + PowerSpawnChanceStep;
}

// Despite the name, a second call does not switch the boost off but restarts its time. Going
// through PickupBoost, it is also counted and announced like a real pickup.
void PickUpsController::ShieldDebugToggle() { PickupBoost(BoostType::Shield); }

void PickUpsController::VacuumDebugToggle() { PickupBoost(BoostType::Magnet); }

void PickUpsController::DoubleCoinsDebugToggle() { PickupBoost(BoostType::DoubleCoins); }

void PickUpsController::Register() {
    using Self = PickUpsController;
    // The effects are not listed, since SetControllers takes them from the character.
    Class<Self, Component>("PickUpsController")
        .Field("scoreMultiplierDuration", &Self::scoreMultiplierDuration)
        .Field("defaultMagnetDuration", &Self::defaultMagnetDuration)
        .Field("defaultMagnetRange", &Self::defaultMagnetRange)
        .Field("magnetFadeTimer", &Self::magnetFadeTimer)
        .Field("shieldDuration", &Self::shieldDuration)
        .Field("shieldFadeTimer", &Self::shieldFadeTimer)
        .Field("doubleCoinsDuration", &Self::doubleCoinsDuration)
        .Field("characterPathKinematics", &Self::characterPathKinematics)
        .Field("runnerController", &Self::runnerController);
}

}
