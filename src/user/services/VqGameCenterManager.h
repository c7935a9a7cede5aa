/*
 * Wraps the achievement calls of the base class and adds analytics events for signed-in players;
 * the base call is made whether or not the player is signed in.
 */
#pragma once

#include "core/services/GameCenterManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

class UserManager;

/// Also tells analytics about achievements.
class VqGameCenterManager : public GameCenterManager {
public:
    Engine::Wired<UserManager> userManager; // nobody asks it yet
    Engine::Wired<VqBigQueryTracker> bqTracker;

    void OpenAchievements() override {
        if (IsSignedIn()) bqTracker->AddGameFeaturesAchievementsView();
        GameCenterManager::OpenAchievements();
    }
    using GameCenterManager::UnlockAchievement;
    // The inner call has one argument and so reaches the base overload, which this declaration
    // would hide without the `using` above.
    void UnlockAchievement(int id, const std::string& achievementName) {
        UnlockAchievement(id);
        if (IsSignedIn()) bqTracker->AddGameFeaturesAchievementsWon(achievementName);
    }
};

}
