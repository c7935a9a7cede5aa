#include "run/effects/ProjectileController.h"

#include "animation/GameTime.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "effects/projectiles/ClearingEffect.h"
#include "effects/projectiles/ProjectilesConfiguration.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "kinds/ClearType.h"
#include "run/controller/Clearing.h"
#include "run/controller/RunnerController.h"
#include "run/effects/VfxManager.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerEvents.h"

namespace Brenvik::Velmora {
namespace {

constexpr float ProjectileReach = 2;       // it clears this far around itself
constexpr float ProjectileFadesAt = 0.85f; // of its way
constexpr float MostOvershoot = 5;         // beyond the block's end, for which it speeds up

bool StartsInMiddleLane(ClearType type) {
    return type == ClearType::Shield || type == ClearType::SuperpowerBlast || type == ClearType::SaveMe;
}

}

void ProjectileController::Init(RunnerController& run, ProjectilesConfiguration& configuration) {
    if (std::exchange(inited, true)) return;
    runnerController = &run;
    projectilesConfiguration = &configuration;
    using enum ClearType;
    for (ClearType type : {Shockwave, SuperjumpSmash, SaveMe, Shield, SuperpowerBlast, LaserShipLaser, ExplosionBlast})
        if (const ClearingEffectConfig* authored = configuration.GetConfigForClearType(type)) AddCopy(type, *authored);
}

void ProjectileController::SetOrrinValuesForCharacter(std::string characterBookmark, int characterIndex) {
    orrinCharacterBookmark = std::move(characterBookmark);
    orrinCharacterIndex = characterIndex;
}

ClearingEffectConfig& ProjectileController::AddCopy(ClearType clearType, const ClearingEffectConfig& authored) {
    const std::shared_ptr<ClearingEffectConfig> copy = authored.Copy();
    copy->Init(GetTransform());
    clearingConfigPool.push_back({clearType, copy});
    return *copy;
}

template <class Kind> Kind& ProjectileController::FreeCopy(ClearType clearType) {
    for (const auto& [type, config] : clearingConfigPool)
        if (auto* copy = dynamic_cast<Kind*>(config.get()); copy && type == clearType && !copy->inProgress)
            return *copy;
    const auto* authored = dynamic_cast<const Kind*>(projectilesConfiguration->GetConfigForClearType(clearType));
    if (!authored) throw Engine::ArgumentError(ProjectilesConfiguration::NoConfigMessage);
    return static_cast<Kind&>(AddCopy(clearType, *authored));
}

void ProjectileController::FireProjectile(ClearType clearType, Engine::Vector3 startPosition, float segmentEnd,
                                          std::optional<float> distance, bool playOrrin) {
    auto& copy = FreeCopy<ProjectileConfig>(clearType);
    copy.Reset();
    copy.inProgress = true; // listeners may fire another one
    if (copy.setColor) copy.instance->TrySetEffectColor(orrinCharacterIndex);
    if (playOrrin)
        copy.instance->TryPlayEffects(&runnerController->characterController->GetTransform(), orrinCharacterBookmark);

    if (StartsInMiddleLane(clearType)) startPosition.x = 0;
    const float length = distance.value_or(copy.distance);
    copy.startPosition = copy.offset + startPosition;
    copy.endPosition = startPosition + Engine::Forward * length;
    // Only the speed changes, so that it is gone when the hero leaves the block. At the block's very end it can't.
    const float room = segmentEnd - copy.startPosition.z;
    const bool hurries =
        room > 0 && length > room && length - room <= MostOvershoot && clearType != ClearType::Shockwave;
    copy.length = hurries ? room : length;
    copy.progress = 0;
    if (clearType == ClearType::SaveMe || clearType == ClearType::SuperpowerHit || clearType == ClearType::Shield)
        RunnerEvents::onFireProjectile();
    copy.Enable(true);
    MoveProjectile(clearType, copy);
    if (!movement.Running()) movement = StartRoutine(MoveProjectiles());
}

Engine::Routine ProjectileController::MoveProjectiles() {
    while (true) {
        // What a projectile hits may fire another one, which lengthens the pool.
        for (int i = 0; i < clearingConfigPool.Count(); ++i) {
            auto* copy = dynamic_cast<ProjectileConfig*>(clearingConfigPool[i].clearingEffectConfig.get());
            if (copy && copy->inProgress && copy->lastMovedFrame != Engine::Clock::FrameCount())
                MoveProjectile(clearingConfigPool[i].clearType, *copy);
        }
        co_await Engine::NextFrame();
    }
}

void ProjectileController::MoveProjectile(ClearType clearType, ProjectileConfig& copy) {
    copy.lastMovedFrame = Engine::Clock::FrameCount();
    if (copy.progress >= 1) return EndProjectile(clearType, copy, false);

    const float height = copy.curveY->Evaluate(copy.progress);
    const float speed =
        runnerController->characterPathKinematics->runningSpeed + copy.curveZ->Evaluate(copy.progress) * copy.speed;
    const float before = copy.progress;
    copy.progress = copy.length > 0 ? copy.progress + GameTime::deltaTime / (copy.length / speed) : 1;

    // In one long step it would pass thin obstacles, even the one that a shield was just hit by.
    const float way = Engine::Distance(copy.startPosition, copy.endPosition) * (copy.progress - before);
    const int steps = std::max(1, Engine::CeilToInt(way / ProjectileReach));
    Engine::Vector3 position;
    bool stopped = false;
    for (int step = 1; step <= steps && !stopped; ++step) {
        const float progress =
            Engine::Lerp(before, copy.progress, static_cast<float>(step) / static_cast<float>(steps));
        position = Engine::Lerp(copy.startPosition, copy.endPosition, progress) + Engine::Up * height;
        copy.instance->GetTransform().SetPosition(position);
        runnerController->clearing->TryClearObstacles(ProjectileReach, clearType, stopped, position);
    }
    if (stopped) {
        if (clearType == ClearType::LaserShipLaser) PlayLaserSparks(position);
        EndProjectile(clearType, copy, true);
    } else if (copy.progress >= ProjectileFadesAt && !std::exchange(copy.fadedOut, true)) {
        copy.instance->TryPlaySequenceBookmark("End");
    }
}

void ProjectileController::EndProjectile(ClearType clearType, ProjectileConfig& copy, bool stopped) {
    const Engine::Vector3 position = copy.instance->GetTransform().Position();
    runnerController->clearing->TryClearObstacles(ProjectileReach, clearType, stopped, position, true);
    copy.Reset();
}

void ProjectileController::PlayLaserSparks(Engine::Vector3 position) {
    const CharacterSkinGroup* hero = runnerController->characterManager->GetSelectedCharacterSkinGroup();
    runnerController->vfxManager->Play(ParticleType::HitSparks, position, 1, nullptr,
                                       {"_Tex0Color1", hero ? hero->characterEffectsColor : Engine::White});
}

void ProjectileController::FireExplosion(ClearType clearType, Engine::Vector3 startPosition, float explosionRadius,
                                         float explosionSpeed) {
    auto& copy = FreeCopy<ExplosionConfig>(clearType);
    copy.Reset();
    copy.startPosition = startPosition;
    if (copy.instance) copy.instance->GetTransform().SetPosition(startPosition + copy.offset);
    copy.coroutine = StartRoutine(GrowExplosion(clearType, &copy, explosionRadius, explosionSpeed));
}

Engine::Routine ProjectileController::GrowExplosion(ClearType clearType, ExplosionConfig* copy, float radius,
                                                    float speed) {
    copy->Enable(true);
    bool stopped = false;
    for (float progress = 0; progress < 1;) {
        progress = radius > 0 ? progress + GameTime::deltaTime / (radius / speed) : 1;
        runnerController->clearing->TryClearObstacles(radius * std::min(progress, 1.0f), clearType, stopped,
                                                      copy->startPosition);
        co_await Engine::NextFrame();
    }
    co_await Engine::Until([&] { return !copy->instance || copy->instance->HasFaded(); });
    copy->Reset();
}

void ProjectileController::StopAndClearProjectiles() {
    movement.Stop();
    for (const auto& [type, copy] : clearingConfigPool) {
        copy->coroutine.Stop();
        copy->Reset();
    }
}

void ProjectileController::Offset(Engine::Vector3 offset) {
    for (const auto& [type, copy] : clearingConfigPool) copy->OffsetWorld(offset);
}

void ProjectileController::Register() { Engine::Class<ProjectileController, Component>("ProjectileController"); }

}
