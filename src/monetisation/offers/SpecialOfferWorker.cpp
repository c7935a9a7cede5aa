#include "monetisation/offers/SpecialOfferWorker.h"

#include <algorithm>

#include "core/platform/AppPlugin.h"
#include "core/prefs/UserPrefs.h"
#include "core/rest/RestCallMaker.h"
#include "core/util/SimpleJsonUtils.h"
#include "engine/values/Text.h"

namespace Brenvik::Velmora {

void SpecialOfferWorker::Init() {
    usedOfferIds.clear();
    for (const Engine::Json& id : UserPrefs::GetJson(UsedOfferIdsPrefKey).Items()) usedOfferIds.push_back(id.AsText());
    lastCompletedOfferSessionId = UserPrefs::GetInt(LastCompletedOfferSessionIdPrefKey, -1);
}

bool SpecialOfferWorker::IsOfferUsed(const std::string& id) const { return std::ranges::count(usedOfferIds, id) > 0; }

void SpecialOfferWorker::AddOfferAsUsed(const std::string& id, bool write) {
    usedOfferIds.push_back(id);
    while (usedOfferIds.size() > UsedOffersHistoryLength) usedOfferIds.erase(usedOfferIds.begin());
    UserPrefs::SetJson(UsedOfferIdsPrefKey, SimpleJsonUtils::CreateJsonArray(usedOfferIds));
    if (write) UserPrefs::SaveDelayed();
}

Engine::Json SpecialOfferWorker::LoadActiveOffers() const { return UserPrefs::GetJson(ActiveOffersPrefKey); }

void SpecialOfferWorker::SaveActiveOffers(const Engine::Json& array, bool write) {
    UserPrefs::SetJson(ActiveOffersPrefKey, array);
    if (write) UserPrefs::SaveDelayed();
}

bool SpecialOfferWorker::SaveLastCompletedOfferSessionId(int sessionId, bool write) {
    if (sessionId == lastCompletedOfferSessionId) return false;
    lastCompletedOfferSessionId = sessionId;
    UserPrefs::SetInt(LastCompletedOfferSessionIdPrefKey, sessionId);
    if (write) UserPrefs::SaveDelayed();
    return true;
}

void SpecialOfferWorker::CallBackend(const std::string& url) const {
    if (!Engine::IsBlank(url)) RestCallMaker::DoGet(*mainExecutor, url, AppPlugin::UserAgentName(), BackendCallTimeout);
}

}
