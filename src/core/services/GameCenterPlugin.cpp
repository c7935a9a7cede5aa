/*
 * Carries calls between the game and the phone's game services, both ways. Outgoing methods go
 * through GameCenterCall, which sends a method name and arguments to AndroidPluginManager.
 * Incoming calls arrive under the names bound in Register and go on to GameCenterManager, which
 * remembers the sign-in state; nothing of it is kept here.
 */
#include "core/services/GameCenterPlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "core/services/GameCenterManager.h"
#include "engine/registry/Class.h"

namespace Brenvik {

namespace {

// T is the type of the answer, void unless named. The getter is filled in here, so that callers
// give only the method and its arguments.
template <class T = void>
T GameCenterCall(std::string_view method,
                 const AndroidPluginManager::Arguments& arguments = AndroidPluginManager::EmptyArray) {
    return AndroidPluginManager::Instance().CallAnActivityRef<T>(GameCenterPlugin::ActivityGetter, method, arguments);
}

}

bool GameCenterPlugin::IsAvailable() { return GameCenterCall<bool>("isAvailable"); }
bool GameCenterPlugin::IsSignedIn() { return GameCenterCall<bool>("isSignedIn"); }
bool GameCenterPlugin::IsSignInAvailable() { return GameCenterCall<bool>("isGameCenterAppInstalled"); }
void GameCenterPlugin::SignIn() { GameCenterCall("signIn"); }
void GameCenterPlugin::SignOut() { GameCenterCall("signOut"); }
std::string GameCenterPlugin::PlayerId() { return GameCenterCall<std::string>("getPlayerId"); }

void GameCenterPlugin::OpenAchievements() { GameCenterCall("openAchievements"); }
void GameCenterPlugin::UnlockAchievement(int id) { GameCenterCall("unlockAchievement", {id}); }
// The numbers are passed on as given; nothing is added up on this side.
void GameCenterPlugin::IncrementAchievement(int id, int steps, float percent) {
    GameCenterCall("setAchievementSteps", {id, steps, percent});
}
// The id is left unnamed because only number and score are sent.
void GameCenterPlugin::SubmitGameScore(int num, const std::string&, int64_t score) {
    GameCenterCall("submitGameScore", {num, score});
}
void GameCenterPlugin::StartOpeningLeaderboard(int num, const std::string&) {
    GameCenterCall("openLeaderboard", {num});
}

// The text that comes along is ignored: which method was called already tells the new state.
void GameCenterPlugin::OnSignIn(const std::string&) { gameCenterManager->SetIsSignedIn(true); }
void GameCenterPlugin::OnSignOut(const std::string&) { gameCenterManager->SetIsSignedIn(false); }
void GameCenterPlugin::OnHiScoreUpdate(const std::string& json) { gameCenterManager->HighScoreUpdated(json); }

void GameCenterPlugin::Register() {
    // Callers use these quoted names, so a renamed C++ method must keep its text here.
    Engine::Class<GameCenterPlugin, Engine::Component>("GameCenterPlugin")
        .Call("_OnSignIn", &GameCenterPlugin::OnSignIn)
        .Call("_OnSignOut", &GameCenterPlugin::OnSignOut)
        .Call("_OnHiScoreUpdate", &GameCenterPlugin::OnHiScoreUpdate);
}

}
