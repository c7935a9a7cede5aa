/*
 * Carries a raccoon through its placements: Init resets it, draws its level and dresses the model,
 * and OnUpdate scales it and wakes it near the character. Touches, blasts and the loss of the
 * obstacle beneath it meet in OnRaccoonHit, which goes on to OnRegularHit or OnFinalHit. After the
 * final hit the model's animation events may stick the raccoon to the screen, and in the end
 * despawn it. The listeners stay for the object's whole life, so the handlers have to cope with a
 * raccoon that is pooled or already beaten.
 */
#include "run/placeables/enemies/RaccoonObstacle.h"

#include "animation/AnimationStateMachine.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/addons/AddOnController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/SkinData.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "engine/content/ContentCheck.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Window.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "engine/registry/Class.h"
#include "events/missions/SpecialEventsManager.h"
#include "kinds/GoalType.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/controller/RunnerController.h"
#include "run/effects/ParticleType.h"
#include "run/effects/VfxManager.h"
#include "run/movement/collision/CollisionController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/base/CollidableTypes.h"
#include "run/record/RunnerEvents.h"
#include "run/record/RunnerStateData.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"
#include "run/setpieces/gadgets/stages/LaserShipGadgetController.h"
#include "run/setpieces/raccoons/RaccoonAnimationController.h"
#include "run/setpieces/raccoons/RaccoonAnimationEvents.h"
#include "run/setpieces/raccoons/RaccoonCharacterController.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/track/StageData.h"
#include "screens/haptics/HapticManager.h"
#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

/// In percent. Only the speeds of the stages' ladder have one.
static float Level2ChanceAt(int speed) {
    // Speeds up to 14 give 0, 16 gives 20, 18 gives 40, and from 24 to 30 the clamp holds it at
    // 100. An odd speed such as 17, or 32, gives 0.
    const bool onLadder = speed % 2 == 0 && speed <= 30;
    return onLadder ? Clamp(static_cast<float>(speed - 14) * 10, 0.0f, 100.0f) : 0;
}

// A Default entry is kept until the wanted season turns up, which replaces it and ends the search.
// A season that is found without add-ons gives null and doesn't fall back to Default.
AddOnController* RaccoonLevelConfig::DrawAddOn(SeasonalConfigType season) const {
    const AddOnConfig* chosen = nullptr;
    for (const AddOnConfig& config : addOnConfigs) {
        if (config.seasonalConfigType == season || config.seasonalConfigType == SeasonalConfigType::Default)
            chosen = &config;
        if (config.seasonalConfigType == season) break;
    }
    if (!chosen || chosen->addOns.empty()) return nullptr;
    return chosen->addOns[static_cast<size_t>(Random::Range(0, chosen->addOns.Count()))];
}

// The model has to exist before its joint can take the colliders, before it can try on the
// costumes of every level, and before its events can be listened to.
void RaccoonObstacle::OnInstantiate() {
    const bool plain = IsLowQualityDevice() && raccoonPrefabLowQuality;
    model = &Instantiate(plain ? *raccoonPrefabLowQuality : *raccoonPrefab, &GetTransform());
    model->GetTransform().SetLocalEuler({0, 180, 0}); // figures look along the track, and it faces the character
    renderersQualityManager = model->renderersQualityManager;
    if (model->colliderJoint)
        for (const Ref<Transform>& box : colliderTransforms) box->SetParent(model->colliderJoint, false);
    // The model copies whatever it wears for the first time, which must not happen in the middle of a run.
    for (const RaccoonLevelConfig& level : levelConfigs) {
        model->EquipCostumeAndAddToList(level.costumeMaterial);
        for (const RaccoonLevelConfig::AddOnConfig& season : level.addOnConfigs)
            for (const Ref<AddOnController>& addOn : season.addOns) model->EquipAddOnAndAddToList(addOn);
        if (raccoonType == RaccoonType::Basic) model->PreloadOverdraw();
    }
    model->Preload();
    AudioTrigger::OnInstantiate(); // last, since a model is only created while its object is on

    // It listens for its whole life, since subscribing at each placement would take memory.
    RaccoonAnimationEvents& events = *model->AnimationEvents();
    events.onDespawn.Add(this, &RaccoonObstacle::OnRaccoonDespawn);
    events.onRaccoonDisappear.Add(this, &RaccoonObstacle::OnRaccoonDisappear);
    events.onScreenSlam.Add(this, &RaccoonObstacle::SetMoveWithPlayer);
    RunnerEvents::onFireProjectile.Add(this, &RaccoonObstacle::OnProjectileFired);
    RunnerEvents::onPlaceableObjectCleared.Add(this, &RaccoonObstacle::OnPlaceableCleared);
}

// The level is drawn after the reset and before the model's Init, which is told the level. Without
// a controller only the reset is done, and no updates are started here.
void RaccoonObstacle::Init(RunnerController* controller, PlaceableProxyData* data, Vector3 offset, Rotation rotation,
                           Vector3 characterPosition) {
    AudioTrigger::Init(controller, data, offset, rotation, characterPosition);
    ResetOnInit();
    if (!runnerController) return;
    StartUpdates();
    DetermineAndSetLevel();
    model->Init(true, GetTransform().Position().y, raccoonType, runnerController->runnerStateData->seasonalConfigType,
                currentLevel, QualityOfDevice());
    model->SetEnvironmentColors(runnerController->environmentShaderController->GetEnvironmentConfig().raccoonValues);
    UpdateScale(GetTransform().Position().z - characterPosition.z);
}

void RaccoonObstacle::ResetOnInit() {
    flaggedForDespawn = false;
    triggered = false;
    canHit = true;
    scaleFloat = 0;
    model->Reset();
}

void RaccoonObstacle::OnDeSpawn(PrefabPoolManager* ppm) {
    standsOn = nullptr;
    isMovingWithPlayer = false;
    // Only the raccoon that blocked the screen gives it free again; otherwise one that merely
    // passed by would lift another's block.
    if (std::exchange(blocksTheScreen, false)) runnerController->SetCanKnockRaccoonsIntoScreen(true);
    AudioTrigger::OnDeSpawn(ppm);
}

// Empty without an active block or its stage data. The level is then drawn as for speed 0, and
// OnUpdate takes the character's running speed.
std::optional<int> RaccoonObstacle::StageSpeed() const {
    const LevelBlockBehaviour* block = runnerController->activeLevelBlockBehaviour;
    if (!block || !block->stageData) return std::nullopt;
    return block->stageData->playerSpeed;
}

// The comparison is strict, so a chance of 0 never gives level 2. A level without a config throws.
// The add-ons are taken off first, since a pooled model may still wear those of its last
// placement.
void RaccoonObstacle::DetermineAndSetLevel() {
    const bool second = Random::NextDouble() * 100 < Level2ChanceAt(StageSpeed().value_or(0));
    currentLevel = second ? RaccoonLevel::Level2 : RaccoonLevel::Level1;
    const auto config = std::ranges::find(levelConfigs, currentLevel, &RaccoonLevelConfig::raccoonLevel);
    if (config == levelConfigs.end()) throw InvalidOperationError("Raccoon level config not found");
    currentHealth = config->health;
    hitWorth = config->hitWorth;
    model->UnEquipAllAddOns();
    model->EquipCostumeAndAddToList(config->costumeMaterial);
    model->EquipAddOnAndAddToList(config->DrawAddOn(runnerController->runnerStateData->seasonalConfigType));
}

// The speed and the distance are stored first, because the wake-up test and the subclasses'
// updates read them.
void RaccoonObstacle::OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) {
    const std::optional<int> stageSpeed = StageSpeed();
    currentPlayerSpeed = stageSpeed ? static_cast<float>(*stageSpeed) : characterPathKinematics->runningSpeed;
    distanceToCharacter = std::abs(GetTransform().Position().z - characterPathKinematics->worldSpacePosition.z);
    UpdateScale(distanceToCharacter);
    model->OnUpdate(deltaTime);
    // Its clip may just have despawned it, and a raccoon that was beaten from afar must not get up to look.
    if (!triggered && !flaggedForDespawn && distanceToCharacter < GetTriggerDistance(currentPlayerSpeed)) Wake();
}

// The count is kept out of Trigger, so an override can't lose it. Trigger has to set triggered, or
// the raccoon would be woken and counted again at the next update.
void RaccoonObstacle::Wake() {
    ++runnerController->runnerStateData->raccoonTypesImprCount[model->raccoonType];
    Trigger();
}

// At a distance of 50 or more it has startScale, at 25 it is halfway, and at 0 it reaches
// targetScale.
void RaccoonObstacle::UpdateScale(float distance) {
    constexpr float ScaleStartDistance = 50;
    if (scaleFloat >= 1) return;
    scaleFloat = 1 - Clamp01(distance / ScaleStartDistance);
    GetTransform().SetLocalScale(Lerp(startScale, targetScale, scaleFloat));
}

// That is 1.6 seconds of running: at a speed of 20 it makes 32 plus a random part, which is drawn
// anew at each call.
float RaccoonObstacle::GetTriggerDistance(float runningSpeed) const { return Random::Value() + 1.6f * runningSpeed; }

void RaccoonObstacle::Trigger() {
    triggered = true;
    model->PlayAlert();
}

void RaccoonObstacle::TriggerStartAction() {
    model->raccoonAnimationController->SetAnimationState(RaccoonAnimationController::AnimationState::SpawnFromSky,
                                                         raccoonType);
    model->raccoonAnimationController->animationStateMachine->CustomUpdate(0.01f);
}

// Once beaten, it gives a place 15 further along the track, which leaves room for its defeat.
Vector3 RaccoonObstacle::DeSpawnPosition() const {
    constexpr float RoomForDefeat = 15;
    return GetTransform().Position() + obstacleSize + Forward * (flaggedForDespawn ? RoomForDefeat : 0);
}

void RaccoonObstacle::OffsetWorld(Vector3 offset) {
    if (!isMovingWithPlayer) AudioTrigger::OffsetWorld(offset); // on the screen it goes with the camera
}

ParticleType RaccoonObstacle::GetDestructionType() const { return ParticleType::None; }

void RaccoonObstacle::OnCustomTriggerEnter(CollidableObject*) { OnRaccoonHit(ClearType::Hit); }

bool RaccoonObstacle::HandleCollisionWithClearType(ClearType clearType, Vector3) {
    OnRaccoonHit(clearType);
    return true;
}

// These four wear the raccoon down by one health each; any other type ends it whatever its health.
bool RaccoonObstacle::IsFinalHit(ClearType clearType) const {
    return clearType != ClearType::Hit && clearType != ClearType::Shockwave && clearType != ClearType::SuperjumpSmash &&
           clearType != ClearType::LaserShipLaser;
}

// canHit is cleared before the calls below, so a hit that one of them sets off is turned away.
// Health goes down after the branch: at 2 a kick is a regular hit and leaves 1, and the next one
// finds less than 2 and is final. For that next hit something has to set canHit again, as the
// fighter pilot's OnRegularHit does at once.
void RaccoonObstacle::OnRaccoonHit(ClearType clearType) {
    CharacterPathKinematics& character = *runnerController->characterPathKinematics;
    if (cleared || !canHit || character.crashed) return;
    canHit = false;
    if (clearType == ClearType::Hit) {
        character.SetFightAction(MainCharacterAnimationController::FightAction::Kick);
        if (currentHealth > 1 && raccoonType == RaccoonType::Cocoking)
            runnerController->OnCocoSmack();
        else
            runnerController->OnSmackVfx();
    }
    if (IsFinalHit(clearType) || currentHealth < 2)
        OnFinalHit(clearType);
    else
        OnRegularHit();
    PlayTriggerSound();
    --currentHealth;
    model->PlayHitEffect();
    model->OnUpdate(0); // he shows it in this very picture: in the next one the hero would stand in him
    if (currentHealth < 1) canHit = false;
}

// flaggedForDespawn doesn't remove the raccoon: it stops OnUpdate from waking it and lengthens
// DeSpawnPosition, until the model's onDespawn event takes it away. Listeners of onRaccoonHit find
// cleared set already, but currentHealth goes down only after they return.
void RaccoonObstacle::OnFinalHit(ClearType clearType) {
    runnerController->hapticManager->SendHapticEvent("KillBasicRaccoon");
    cleared = true;
    ReportGoal();
    ++runnerController->runnerStateData->raccoonTypesHitCount[model->raccoonType];
    runnerController->AddToRaccoonBalanceAndUpdateUI(hitWorth);
    Defeat(clearType == ClearType::Hit);
    model->TryEnableShadow(false);
    flaggedForDespawn = true;
    if (clearType == ClearType::SuperpowerHit) {
        const CharacterCustomizations& roster = *runnerController->characterManager->characterCustomizations;
        model->SpawnSuperpowerHitEffect(
            roster.GetCharacterTypeBySkinId(runnerController->characterController->skinData->id));
    }
    RunnerEvents::onRaccoonHit(clearType);
}

// TeamworkBig doesn't count as Big here; like Cocoking, it only counts for HitRaccoons.
static bool CountsForGoal(RaccoonType type, GoalType goal) {
    switch (goal) {
    case GoalType::HitRaccoons:
        return true;
    case GoalType::HitBasicRaccoons:
        return type == RaccoonType::Basic;
    case GoalType::HitBigRaccoons:
        return type == RaccoonType::Big;
    case GoalType::HitFlyingRaccons:
        return type == RaccoonType::Flyer;
    case GoalType::HitRunningRaccoons:
        return type == RaccoonType::Runner;
    case GoalType::HitScientistRaccons:
        return type == RaccoonType::MadScientist;
    default:
        return false;
    }
}

void RaccoonObstacle::ReportGoal() const {
    SpecialEventsManager& missions = *runnerController->specialEventsManager;
    const auto goal = missions.GetGoalOfThisRun();
    if (goal && CountsForGoal(model->raccoonType, goal->goalType)) missions.TryToUpdateGoal(goal->goalType, 1);
}

// Without a touch, or while the screen is taken, the draw is limited to the defeats that stay on
// the track.
void RaccoonObstacle::Defeat(bool withCollision) {
    constexpr int DefeatsOnTheTrack = 3, AllDefeats = 7; // the others fly into the screen
    const bool mayFly = withCollision && runnerController->CanKnockRaccoonsIntoScreen();
    model->PlayDefeat(Random::Range(0, mayFly ? AllDefeats : DefeatsOnTheTrack));
}

// At 1080 by 1920 the tallness is about 1.778 and there is no sideways shift; at 3 by 4 it is
// 1.333, and the shift is about 0.11 times xSide. The screen stays blocked for others until
// OnDeSpawn.
void RaccoonObstacle::SetMoveWithPlayer(float xSide) {
    constexpr float BaseDefeatAspectRatio = 1.778f;
    const float tallness = static_cast<float>(Window::Height()) / static_cast<float>(std::max(Window::Width(), 1));
    StickToScreen({(BaseDefeatAspectRatio - tallness) * 0.25f * xSide, -1.45f, 6});
    blocksTheScreen = true;
    runnerController->SetCanKnockRaccoonsIntoScreen(false);
}

/// What a raccoon that was knocked into the screen clings to.
static Transform* PlaceOnScreen(const RunnerController& run) {
    // On the laser ship the raccoon clings to the ship's own attach point instead of the camera.
    if (!run.characterPathKinematics->isLaserShiping) return &run.cameraFollowPlayer->camera->GetTransform();
    const auto* stage = run.runnerGadgetsController->GetGadgetControllerByType(GadgetType::LaserShip);
    return dynamic_cast<const LaserShipGadgetController&>(*stage).GetRaccoonAttachParent();
}

// The parent is set first, since the position is local to it. The subscription to onCleanUp is
// made once and outlasts the placement, which is why OnCleanUp asks whether the raccoon is on the
// screen.
void RaccoonObstacle::StickToScreen(Vector3 localPosition) {
    isMovingWithPlayer = true;
    GetTransform().SetParent(PlaceOnScreen(*runnerController));
    GetTransform().SetLocalPosition(localPosition);
    if (!std::exchange(listensForCleanUp, true)) runnerController->onCleanUp.Add(this, &RaccoonObstacle::OnCleanUp);
}

void RaccoonObstacle::OnCleanUp() {
    if (isMovingWithPlayer) OnRaccoonDespawn();
}

void RaccoonObstacle::OnRaccoonDisappear() {
    const bool big = model->raccoonType == RaccoonType::Big || model->raccoonType == RaccoonType::TeamworkBig;
    runnerController->vfxManager->Play(ParticleType::DisappearPuff, model->animatedJoint->Position(),
                                       big ? 2.2f : 1.0f);
}

// The clip's event and OnCleanUp both end here, and a raccoon that is already switched off must
// not be despawned again.
void RaccoonObstacle::OnRaccoonDespawn() {
    if (GetObject().ActiveSelf()) runnerController->placeables->DespawnPlaceableObject(this, true);
}

// Finds the climbable obstacle beneath the raccoon before the shot can clear it, so that
// OnPlaceableCleared knows it again. The list is emptied afterwards for the next shot.
void RaccoonObstacle::OnProjectileFired() {
    if (!runnerController || !GetObject().ActiveSelf() || cleared) return;
    for (const PlaceableList* list :
         {&runnerController->placeables->nearObstacles, &runnerController->placeables->farObstacles})
        for (const Ref<PlaceableObject>& placeable : *list) {
            const auto* collidable = dynamic_cast<const CollidableObject*>(placeable.Get());
            if (collidable && collidable->collidableType == CollidableTypes::Climb) climbables.Add(placeable);
        }
    CollidableObject* below = nullptr;
    runnerController->collisionController->FindCollidable(&climbables, GetTransform().Position(), -Up, below);
    climbables.Clear();
    standsOn = below;
}

// Null is turned away first, because it would match an empty standsOn. The raccoon takes the
// obstacle's clear type: a shockwave costs it one health, while a type that IsFinalHit accepts
// ends it.
void RaccoonObstacle::OnPlaceableCleared(PlaceableObject* placeable, ClearType clearType) {
    if (!placeable || placeable != standsOn.Get()) return;
    standsOn = nullptr;
    OnRaccoonHit(clearType);
}

// Both levels are asked for, since either can be drawn. The low quality prefab may be left out,
// because OnInstantiate then takes raccoonPrefab.
static void CheckRaccoon(Object& object, ContentCheck& check) {
    const auto& raccoon = static_cast<const RaccoonObstacle&>(object);
    if (!raccoon.raccoonPrefab) check.Mistake("it needs a raccoonPrefab");
    for (RaccoonLevel level : {RaccoonLevel::Level1, RaccoonLevel::Level2})
        if (std::ranges::count(raccoon.levelConfigs, level, &RaccoonLevelConfig::raccoonLevel) == 0)
            check.Mistake("levelConfigs has nothing for " + NameOf(level));
}

void RaccoonObstacle::Register() {
    Enumeration<RaccoonLevel>("RaccoonLevel", {{"Level1", RaccoonLevel::Level1}, {"Level2", RaccoonLevel::Level2}});
    RecordClass<RaccoonLevelConfig::AddOnConfig>("RaccoonAddOnConfig")
        .Field("seasonalConfigType", &RaccoonLevelConfig::AddOnConfig::seasonalConfigType)
        .Field("addOns", &RaccoonLevelConfig::AddOnConfig::addOns);
    RecordClass<RaccoonLevelConfig>("RaccoonLevelConfig")
        .Field("raccoonLevel", &RaccoonLevelConfig::raccoonLevel)
        .Field("hitWorth", &RaccoonLevelConfig::hitWorth)
        .Field("health", &RaccoonLevelConfig::health)
        .Field("addOnConfigs", &RaccoonLevelConfig::addOnConfigs)
        .Field("costumeMaterial", &RaccoonLevelConfig::costumeMaterial);
    Class<RaccoonObstacle, AudioTrigger>("RaccoonObstacle")
        .Field("raccoonType", &RaccoonObstacle::raccoonType)
        .Field("raccoonPrefab", &RaccoonObstacle::raccoonPrefab)
        .Field("raccoonPrefabLowQuality", &RaccoonObstacle::raccoonPrefabLowQuality)
        .Field("levelConfigs", &RaccoonObstacle::levelConfigs)
        .Field("startScale", &RaccoonObstacle::startScale)
        .Field("targetScale", &RaccoonObstacle::targetScale);
    ContentCheck::Add(typeid(RaccoonObstacle), &CheckRaccoon);
}

}
