#include "partner/DMVqManager.h"

#include "core/config/ConfigDispatcher.h"
#include "core/prefs/UserPrefs.h"
#include "engine/content/Content.h"
#include "engine/time/Clock.h"
#include "partner/DMCpsDerivativeGrid.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"

namespace Brenvik::Velmora {

using namespace Engine;

static int DayOfYearNow() { return Clock::LocalNow().DayOfYear(); }

void DMVqManager::Init() {
    configDispatcher->AddGridListenerAndUpdate(this);
    engineVersion = GetEngineVersion();
    eventBus->AddListener(PartnerEvent::OpenedFromGameCenter, this, &DMVqManager::OnVivoGameCenterCallBack);
}

std::string DMVqManager::GetEngineVersion() {
    const auto file = Content::Read("app/engine_version.txt");
    return file ? std::string(file->begin(), std::ranges::find(*file, '\n')) : "";
}

void DMVqManager::UpdateGridConfig(const Json& grid) {
    DMCpsDerivativeGrid::Instance().ParseGridConfig(grid["ext"]["gE"]["CpsD"]);
    eventBus->FireEvent(PartnerEvent::GridConfigApplied);
}

DMVqManager::VivoGameCenterStatus DMVqManager::GetButtonStatus() const {
    if (!GetTodayOpenGameCenterStatus()) return VivoGameCenterStatus::NeedopenGameCenter;
    return GetTodayCanGetRewardStatus() ? VivoGameCenterStatus::GotReward : VivoGameCenterStatus::CanGetReward;
}

bool DMVqManager::GetTodayOpenGameCenterStatus() const {
    return UserPrefs::GetInt(OpenVivoGameCenterDayKey, -1) == DayOfYearNow();
}

void DMVqManager::SetTodayOpenGameCenterStatus() {
    UserPrefs::SetInt(OpenVivoGameCenterDayKey, DayOfYearNow());
    UserPrefs::SaveDelayed();
}

bool DMVqManager::GetTodayCanGetRewardStatus() const {
    return UserPrefs::GetInt(CanGetRewardKey, -1) == DayOfYearNow();
}

void DMVqManager::SetCanGetRewardStatus() {
    UserPrefs::SetInt(CanGetRewardKey, DayOfYearNow());
    UserPrefs::Save();
}

void DMVqManager::OnVivoGameCenterCallBack(Value) {
    SetTodayOpenGameCenterStatus();
    eventBus->FireEvent(PartnerEvent::GameCenterStatusChanged);
}

}
