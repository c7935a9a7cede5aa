#pragma once

#include <optional>

#include "engine/objects/Callbacks.h"
#include "engine/objects/Object.h"

namespace Brenvik {

class GameCenterPlugin;
class IAgeGate;
class TrackingManager;

/// Signing in to the phone's game services, and achievements.
class GameCenterManager : public Engine::Object {
public:
    static constexpr const char* UserTrackingDidLogInPref = "GameCenterManager.Tracking.DidLogIn";
    static constexpr const char* UserTrackingDidLogOutPref = "GameCenterManager.Tracking.DidLogOut";

    Engine::Wired<GameCenterPlugin> gameCenterPlugin;
    Engine::Wired<IAgeGate> ageGateManager;
    Engine::Wired<TrackingManager> trackingManager;

    Engine::CallbackList<const std::string&> onHighScoreUpdate; // takes a JSON text
    Engine::CallbackList<bool> onGameCenterSignIn;

    virtual bool Available();
    virtual bool IsSignedIn();
    /// Analytics hear of each change of direction once, also across runs of the app.
    virtual void SetIsSignedIn(bool value);
    /// Only behind the age gate. The state changes when the phone says so.
    virtual void SignIn();
    virtual void SignOut();
    virtual std::string PlayerId();
    virtual std::string LegacyPlayerId() { return {}; } // this platform has none
    virtual void HighScoreUpdated(const std::string& jsonString);
    virtual void OpenAchievements();
    virtual void UnlockAchievement(int id);

private:
    std::optional<bool> available, signedIn;
};

}
