/*
 * Declares the bridge between GameCenterManager and the Android activity, with requests going out
 * through the public methods and events coming in through the private ones.
 */
#pragma once

#include "engine/objects/Component.h"

namespace Brenvik {

// Manager and plugin point at each other, so each header only declares the other's class.
class GameCenterManager;

/// The phone's game services. Leaderboards go by number here, and by id elsewhere.
class GameCenterPlugin : public Engine::Component {
public:
    static constexpr const char* ActivityGetter = "getGameCenter";
    // GameCenterManager puts this text into its log-in and log-out events.
    static constexpr const char* GamingPlatformName = "GPlay";
    Engine::Wired<GameCenterManager> gameCenterManager;

    bool IsAvailable();
    bool IsSignedIn();
    bool IsSignInAvailable();
    void SignIn();
    void SignOut();
    std::string PlayerId();

    void OpenAchievements();
    void UnlockAchievement(int id);
    void IncrementAchievement(int id, int steps, float percent);
    void SubmitGameScore(int num, const std::string& id, int64_t score);
    void StartOpeningLeaderboard(int num, const std::string& id);

    static void Register();

private:
    void OnSignIn(const std::string&);
    void OnSignOut(const std::string&);
    void OnHiScoreUpdate(const std::string& json);
};

}
