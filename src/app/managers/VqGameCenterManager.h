/*
 * Wraps the base class's achievement calls with tracker events, sent only while the player is
 * signed in; the base call runs either way.
 */
#pragma once

#include "core/services/GameCenterManager.h"
#include "user/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

/// Also tells analytics about achievements.
class VqGameCenterManager : public GameCenterManager {
public:
    Engine::Wired<VqBigQueryTracker> bqTracker;

    void OpenAchievements() override {
        if (IsSignedIn()) bqTracker->AddGameFeaturesAchievementsView();
        GameCenterManager::OpenAchievements();
    }
    using GameCenterManager::UnlockAchievement;
    void UnlockAchievement(int id, const std::string& achievementName) {
        // Picks the base's one-argument overload, which would be hidden without the using line.
        UnlockAchievement(id);
        if (IsSignedIn()) bqTracker->AddGameFeaturesAchievementsWon(achievementName);
    }
};

}
