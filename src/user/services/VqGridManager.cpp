#include "user/services/VqGridManager.h"

#include "core/localisation/L10n.h"
#include "core/platform/AppPlugin.h"
#include "core/platform/BuildStore.h"
#include "core/util/BuildConfig.h"
#include "engine/http/Http.h"
#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

namespace {

using Engine::Http::EscapeForUrl;

bool IsDodirire() { return BuildStore::Group() == StoreGroup::Dodirire; }

std::string PrivacyQuery() {
    return "?p=" + EscapeForUrl(AppPlugin::Platform()) + "&lc=" + EscapeForUrl(L10n::Language());
}

}

void VqGridManager::OpenDefaultPrivacyPolicy(BaseGameState& from) const {
    const std::string configured = JsonData()["pC"]["pPU"].AsText();
    if (BuildStore::Group() == StoreGroup::China)
        from.OpenUrl("privacy_policy", false);
    else if (!configured.empty())
        from.OpenUrl(configured, false);
    else if (IsDodirire())
        from.OpenUrl(BuildConfig::Site() + "/privacy-policy/dodirire", false);
    else
        from.OpenUrl(BuildConfig::Site() + "/privacy-policy" + PrivacyQuery(), false);
}

void VqGridManager::OpenProviderPrivacyPolicy(BaseGameState& from, const std::string& provider) {
    from.OpenUrl(BuildConfig::Site() + "/privacy-policy/" + EscapeForUrl(provider) + PrivacyQuery(), false);
}

void VqGridManager::OpenPrivoPrivacyPolicy(BaseGameState& from) {
    from.OpenUrl(IsDodirire() ? BuildConfig::Site() + "/child-privacy" : BuildConfig::ChildPrivacySeal(), false);
}

std::string VqGridManager::GetLootboxProbabilitiesUrl() const { return ProbabilitiesUrl("/chances/boxes/", "lPWU"); }

std::string VqGridManager::GetRouletteProbabilitiesUrl() const { return ProbabilitiesUrl("/chances/wheel/", "rPWU"); }

std::string VqGridManager::ProbabilitiesUrl(const char* ownPage, const char* key) const {
    const std::string page = IsDodirire() ? BuildConfig::Site() + ownPage : JsonData()["ext"]["gE"][key].AsText();
    return page.empty() ? page : page + L10n::Language();
}

}
