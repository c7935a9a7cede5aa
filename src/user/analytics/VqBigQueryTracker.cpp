#include "user/analytics/VqBigQueryTracker.h"

#include "core/analytics/DummyBigQueryEventBuilder.h"
#include "core/prefs/UserPrefs.h"
#include "core/session/AppSession.h"
#include "core/session/AppTiming.h"
#include "core/util/Assert.h"
#include "engine/maths/Maths.h"
#include "engine/time/Clock.h"
#include "screens/states/BaseGameState.h"
#include "user/LocalUser.h"
#include "user/analytics/TrackedFacts.h"
#include "user/progress/BuilderStateLogic.h"
#include "user/services/VqGameCenterManager.h"

namespace Brenvik::Velmora {

namespace {

double SecondsSince(double start) { return Engine::Clock::RealSinceStart() - start; }

}

void VqBigQueryTracker::Init() {
    totalSessionTime = UserPrefs::GetLong(TotalTimePref);
    totalRuningTime = UserPrefs::GetLong(TotalRunningTimePref);
    sessionStartTime = Engine::Clock::RealSinceStart();
}

std::shared_ptr<IBigQueryEventBuilder> VqBigQueryTracker::CreateBuilder(const std::string& groupId,
                                                                        const std::string& eventId, bool forceActive) {
    Assert::HasText(groupId, "groupId");
    Assert::HasText(eventId, "eventId");
    if (!forceActive && !IsGroupActive(groupId)) return DummyBigQueryEventBuilder::Instance();
    auto builder = std::make_shared<VqBigQueryEventBuilder>(*this, bqCustomAddEventHandler);
    builder->SetGroupId(groupId).SetEventId(eventId);
    return builder;
}

std::string VqBigQueryTracker::GetWorldId(int worldIndex) const {
    return worldIds[worldIndex >= 0 && worldIndex < worldIds.Count() ? worldIndex : 0];
}

std::string VqBigQueryTracker::GetWorld() const { return GetWorldId(builderProgress->CurrentWorldIndex()); }

// Sessions

void VqBigQueryTracker::OnAppPause() {
    statePauseTime = Engine::Clock::RealSinceStart();
    if (const int64_t seconds = Engine::ToInt64(SecondsSince(sessionStartTime)); seconds >= 1) {
        totalSessionTime = Engine::SaturatedSum(totalSessionTime, seconds);
        UserPrefs::SetLong(TotalTimePref, totalSessionTime);
    }
    sessionStartTime = *statePauseTime; // quitting pauses twice
    SaveRunningTime();
}

void VqBigQueryTracker::OnAppResume() {
    sessionStartTime = Engine::Clock::RealSinceStart();
    CountPause();
    statePauseTime.reset();
    StartRunningTime();
}

/// A pause goes on when the screen changes in it, as a run's does: what is left of it counts for the next one.
void VqBigQueryTracker::CountPause() {
    if (!statePauseTime) return;
    statePauseDuration += SecondsSince(*statePauseTime);
    statePauseTime = Engine::Clock::RealSinceStart();
}

void VqBigQueryTracker::SaveRunningTime() {
    if (!sessionRunningStartTime) return;
    totalRuningTime = Engine::SaturatedSum(totalRuningTime, Engine::ToInt64(SecondsSince(*sessionRunningStartTime)));
    UserPrefs::SetLong(TotalRunningTimePref, totalRuningTime);
    sessionRunningStartTime.reset();
}

void VqBigQueryTracker::StartRunningTime() {
    if (isOnRunnerScreen) sessionRunningStartTime = Engine::Clock::RealSinceStart();
}

void VqBigQueryTracker::AddUserInfoCumulativeCounts(const LocalUser& localUser, const AppSession& appSession) {
    using Engine::Json;
    Json data = Json::Object();
    const auto currencies = currencyManager->GetVqCurrencyState();
    for (const std::string_view id : VqCurrencyManager::BackendCurrencies) {
        if (id == VqCurrencyManager::DMSkinPartCurrencyId) continue;
        const VqCurrencyAccount& account = currencies->GetVqAccount(id);
        data.Set(id, Json::Object({{"balance", account.Balance()},
                                   {"earned", account.CumulativeCredit()},
                                   {"spent", account.CumulativeDebit()}}));
    }
    if (gameCenterManager->IsSignedIn()) data.Set("logins", Json::Array({"Gplay"}));
    data.Set("totalSessionTime", totalSessionTime);
    data.Set("totalAmountSpent", purchasingManager->TotalAmountSpent());
    data.Set("totalRunningTime", totalRuningTime);
    const AppTiming& timing = *appSession.appTiming;
    data.Set("daysSinceInstall", (timing.UtcNow() - timing.FirstStartTime().ToUtc()).Days());
    CreateBuilder("user-info", "cumulative-counts", Forced)
        ->SetP3(localUser.multiplier)
        .SetP4(localUser.highScore)
        .SetCustomData(data.ToText())
        .Add();
}

// Screens

void VqBigQueryTracker::StartScreenChange(const BaseGameState* newState) {
    CountPause();
    stateLoadingStartTime = Engine::Clock::RealSinceStart();
    SaveRunningTime();
    isOnRunnerScreen = newState && newState->GameState() == GameStates::Runner;
    StartRunningTime();
}

VqBigQueryTracker::ScreenDurationData VqBigQueryTracker::GetScreenDurationData() {
    return {.duration = Engine::ToInt64((SecondsSince(stateStartTime) - statePauseDuration) * 1000),
            .frameCount = Engine::Clock::FrameCount() - stateStartFrameCount,
            .loadingTime = Engine::ToInt64(SecondsSince(stateLoadingStartTime) * 1000)};
}

void VqBigQueryTracker::TryAddScreenEnterEvent(const std::string& previousScreen, const std::string& currentScreen,
                                               const std::string& lastAction) {
    const ScreenDurationData last = GetScreenDurationData();
    AddScreenEnterEvent(previousScreen, currentScreen, lastAction, last.duration, last.frameCount, last.loadingTime);
}

void VqBigQueryTracker::AddScreenEnterEvent(const std::string& previousScreen, const std::string& currentScreen,
                                            const std::string& lastAction, int64_t duration, int64_t frameCount,
                                            std::optional<int64_t> loadingTime) {
    const auto event = CreateBuilder("screen", "screen-enter");
    event->SetP1(previousScreen).SetP2(currentScreen);
    if (previousScreen != StartUpScreenId) {
        CountPause();
        event->SetElapsedTime(duration).SetP3(frameCount).SetP5(lastAction);
        if (loadingTime) event->SetP4(*loadingTime);
    }
    event->Add();
    stateStartTime = Engine::Clock::RealSinceStart();
    statePauseDuration = 0;
    stateStartFrameCount = Engine::Clock::FrameCount();
}

}
