/*
 * Chooses which privacy and probability pages to open, from the remote configuration, the store
 * that the build is for and the maker's site. Privacy pages are opened directly, while the
 * probability addresses are returned to the caller.
 */
#include "user/services/VqGridManager.h"

#include "core/localisation/L10n.h"
#include "core/platform/AppPlugin.h"
#include "core/platform/BuildStore.h"
#include "core/util/BuildConfig.h"
#include "engine/http/Http.h"

namespace Brenvik::Velmora {

namespace {

using Engine::Http::EscapeForUrl;

bool IsDodirire() { return BuildStore::Group() == StoreGroup::Dodirire; }

// The platform and language are escaped, so that a special character in them can't break up the
// query.
std::string PrivacyQuery() {
    return "?p=" + EscapeForUrl(AppPlugin::Platform()) + "&lc=" + EscapeForUrl(L10n::Language());
}

}

void VqGridManager::OpenDefaultPrivacyPolicy() const {
    const std::string configured = JsonData()["pC"]["pPU"].AsText();
    // The order matters: the China group gets the built-in page even when an address is
    // configured, and a configured address beats the pages on the site.
    if (BuildStore::Group() == StoreGroup::China)
        AppPlugin::ShowNativeHtml("privacy_policy");
    else if (!configured.empty())
        AppPlugin::ResolveAndOpenUrl(configured);
    else if (IsDodirire())
        AppPlugin::ResolveAndOpenUrl(BuildConfig::Site() + "/privacy-policy/dodirire");
    else
        AppPlugin::ResolveAndOpenUrl(BuildConfig::Site() + "/privacy-policy" + PrivacyQuery());
}

void VqGridManager::OpenProviderPrivacyPolicy(const std::string& provider) {
    AppPlugin::ResolveAndOpenUrl(BuildConfig::Site() + "/privacy-policy/" + EscapeForUrl(provider) + PrivacyQuery());
}

// Unlike the default policy, this ignores the remote configuration; the store group alone decides.
void VqGridManager::OpenPrivoPrivacyPolicy() {
    AppPlugin::ResolveAndOpenUrl(IsDodirire() ? BuildConfig::Site() + "/child-privacy"
                                              : BuildConfig::ChildPrivacySeal());
}

std::string VqGridManager::GetLootboxProbabilitiesUrl() const { return ProbabilitiesUrl("/chances/boxes/", "lPWU"); }

std::string VqGridManager::GetRouletteProbabilitiesUrl() const { return ProbabilitiesUrl("/chances/wheel/", "rPWU"); }

// The language is appended to the page as it stands, so a configured address must end where the
// code fits: `x/` with `en` gives `x/en`. The site's own pages end in a slash for that reason.
std::string VqGridManager::ProbabilitiesUrl(const char* ownPage, const char* key) const {
    const std::string page = IsDodirire() ? BuildConfig::Site() + ownPage : JsonData()["ext"]["gE"][key].AsText();
    // A missing address stays empty; with the language appended, callers would take a bare `en`
    // for a page.
    return page.empty() ? page : page + L10n::Language();
}

}
