#include "characters/CharacterManager.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

// Not built yet: the rest of this class waits for the animation.
class SkinPurhcaseConfigurationParser {};
CharacterManager::CharacterManager() = default;
CharacterManager::~CharacterManager() = default;
void CharacterManager::Init() {}
void CharacterManager::OnLateUpdate() {}
void CharacterManager::UpdateGridConfig(const Engine::Json&) {}

void CharacterManager::ApplyProperties(VqBigQueryTracker& tracker, AchievementManager& achievements, GridManager& grid,
                                       DefaultGridConfiguration& defaults, ConfigDispatcher& dispatcher,
                                       LiveOpsManager& liveOps, CameraFollowPlayer& camera, UserManager& user) {
    bqTracker = &tracker;
    achievementManager = &achievements;
    gridManager = &grid;
    defaultGridConfiguration = &defaults;
    configDispatcher = &dispatcher;
    liveOpsManager = &liveOps;
    cameraFollowPlayer = &camera;
    userManager = &user;
}

void CharacterManager::Register() { Engine::Class<CharacterManager, Engine::Component>("CharacterManager"); }

}
