/*
 * Decides on each update whether to ask for an advert, using two stopwatches, two lists of
 * time-outs and a stored flag. Until the first advert is due, `OnUpdate` looks at sessions and
 * time in the app; after that it waits for `nextAdPrepareTime`. A request blocks further ones
 * until `SetAdReady` ends it, and false there sets the time for the next. `ShowAd` moves the show
 * deadline on. `Init` has to run first, as it starts the watches and loads the stored state.
 */
#include "monetisation/ads/AdConfigurationManager.h"

#include "core/config/GridManager.h"
#include "core/prefs/UserPrefs.h"
#include "core/session/AppSession.h"
#include "monetisation/ads/AdManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Reads into a separate list, so that a rejected one leaves the old time-outs as they were. As an
// empty list never gets through, `size() - 1` further down cannot wrap around.
static void ReadAdTimeouts(const Json& list, std::vector<int>& timeouts) {
    std::vector<int> read;
    for (const Json& item : list.Items()) read.push_back(item.AsInt());
    if (!read.empty() && std::ranges::min(read) >= 0) timeouts = std::move(read);
}

void AdConfigurationManager::Init() {
    initStopWatch.Start();
    resumeStopWatch.Start();
    canStartPreparingAd = UserPrefs::GetBool(CanStartShowingAdsKey());
    ticksSpentInAppInPreviousLiveStates = UserPrefs::GetLong(TicksSpentInAppKey());
    // The configuration goes in before `ResetTimeouts`; otherwise the first deadlines would come
    // from the default lists.
    if (gridManager->Ready()) UpdateGridData(gridManager->JsonData());
    ResetTimeouts();
    eventBus->AddListener(CommonEvent::GridChanged, this, &AdConfigurationManager::OnGridChange);
    eventBus->AddListener(CommonEvent::NewSession, this, &AdConfigurationManager::OnNewSession);
}

void AdConfigurationManager::OnGridChange(Value) { UpdateGridData(gridManager->JsonData()); }

void AdConfigurationManager::OnUpdate() {
    if (!adManager->AdsEnabled() || adShown) return;
    if (canStartPreparingAd ? TimeFromAppStart() < nextAdPrepareTime : !IsFirstAdDue()) return;
    PrepareAd();
    // Keeps the next updates from asking again. Only `SetAdReady(false)` or `ResetTimeouts` brings
    // back a deadline that can be reached.
    nextAdPrepareTime = std::numeric_limits<float>::max();
    canStartPreparingAd = true;
}

// Either condition is enough. With the defaults, 200 stored seconds plus 100 since the last resume
// make 300, so an advert is due whatever the session.
bool AdConfigurationManager::IsFirstAdDue() const {
    const double secondsInApp = TimeSpan{ticksSpentInAppInPreviousLiveStates}.TotalSeconds() + TimeFromAppResume();
    return appSession->SessionId() >= firstAdPrepareSkippedSessions || secondsInApp >= firstAdPrepareTimeout;
}

void AdConfigurationManager::OnAppPause() {
    if (!initStopWatch.Running()) return; // before `Init` there is nothing to store but zeros
    ticksSpentInAppInPreviousLiveStates =
        (TimeSpan{ticksSpentInAppInPreviousLiveStates} + resumeStopWatch.Elapsed()).ticks;
    initStopWatch.Stop();
    // Its time has just been added to the stored ticks and would be counted twice if it ran on.
    // The other watch is only stopped, so the deadlines stay valid after a pause.
    resumeStopWatch.Reset();
    UserPrefs::SetBool(CanStartShowingAdsKey(), canStartPreparingAd);
    UserPrefs::SetLong(TicksSpentInAppKey(), ticksSpentInAppInPreviousLiveStates);
    UserPrefs::SaveDelayed();
}

void AdConfigurationManager::OnAppResume() {
    initStopWatch.Start();
    resumeStopWatch.Start();
}

float AdConfigurationManager::TimeFromAppStart() const {
    return static_cast<float>(initStopWatch.ElapsedMilliseconds()) / 1000;
}

float AdConfigurationManager::TimeFromAppResume() const {
    return static_cast<float>(resumeStopWatch.ElapsedMilliseconds()) / 1000;
}

bool AdConfigurationManager::AdReady() const { return adManager->AdsEnabled() && adReadyInternal; }

void AdConfigurationManager::SetAdReady(bool value) {
    adReadyInternal = value;
    adPreloading = false;
    if (!value) AdvanceAdPreloadTimeout();
}

bool AdConfigurationManager::PrepareAd() {
    if (adPreloading || AdReady()) return false;
    adPreloading = true;
    return true;
}

void AdConfigurationManager::ShowAd() {
    AdvanceAdTimeout();
    adShown = true;
}

void AdConfigurationManager::UpdateAdShowTimeouts(const Json& timeouts) { ReadAdTimeouts(timeouts, adShowTimeouts); }

void AdConfigurationManager::UpdateAdPreloadTimeouts(const Json& timeouts) {
    ReadAdTimeouts(timeouts, adPrepareTimeouts);
}

void AdConfigurationManager::UpdateFirstAdPrepareConditions(const Json& timeout, const Json& skippedSessions) {
    const bool areGiven = timeout.Exists() && skippedSessions.Exists();
    firstAdPrepareTimeout = areGiven ? timeout.AsInt() : DefaultFirstAdPrepareTimeout;
    firstAdPrepareSkippedSessions = areGiven ? skippedSessions.AsInt() : DefaultFirstAdPrepareSkippedSessions;
}

void AdConfigurationManager::ResetTimeouts() {
    adShowTimeoutIndex = 0;
    adPrepareTimeoutIndex = 0;
    nextAdShowTime = CalculateShowTimeout();
    nextAdPrepareTime = CalcualtePreloadTimeout();
}

void AdConfigurationManager::AdvanceAdTimeout() {
    // Stays on the last item: with 20 and 120 the index goes 0, 1, 1, so each later wait is 120.
    // It also brings the index back into range after a shorter list has come in.
    adShowTimeoutIndex = std::min(adShowTimeoutIndex + 1, adShowTimeouts.size() - 1);
    nextAdShowTime = CalculateShowTimeout();
}

void AdConfigurationManager::AdvanceAdPreloadTimeout() {
    adPrepareTimeoutIndex = std::min(adPrepareTimeoutIndex + 1, adPrepareTimeouts.size() - 1);
    nextAdPrepareTime = CalcualtePreloadTimeout();
}

float AdConfigurationManager::CalculateShowTimeout() const {
    return TimeFromAppStart() + static_cast<float>(adShowTimeouts[adShowTimeoutIndex]);
}

float AdConfigurationManager::CalcualtePreloadTimeout() const {
    return TimeFromAppStart() + static_cast<float>(adPrepareTimeouts[adPrepareTimeoutIndex]);
}

}
