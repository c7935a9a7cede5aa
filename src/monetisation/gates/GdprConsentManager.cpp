/*
 * Reads and writes the advertisers' consents through the phone's plugin, and reports the dialogue
 * to analytics. In the main mode MustShowGdprConsent comes first: it stores the reason for asking,
 * which CreateEvent later puts into the events. Reporting and storing are separate, so OnIntroDone
 * and OnPreferencesDone don't save the player's choices; that takes a call of
 * SetGdprConsentProviders.
 */
#include "monetisation/gates/GdprConsentManager.h"

#include "core/analytics/BigQueryTracker.h"
#include "core/platform/AppPlugin.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {

using namespace Engine;

bool GdprConsentManager::MustShowGdprConsent() {
    currentShowType = gdprConsentPlugin->MustShowGdprConsent();
    return currentShowType != ShowType::DontShow;
}

GdprConsentManager::ShowType GdprConsentManager::CurrentShowType() const {
    if (currentShowType == ShowType::Uninitialized)
        throw NullReferenceError("MustShowGdprConsent must be called before obtaining the current show type.");
    return currentShowType;
}

GdprConsentProviders GdprConsentManager::GetGdprConsentProviders(Mode mode) const {
    GdprConsentProviders providers;
    for (const Json& item : Json::TryParse(gdprConsentPlugin->GetGdprConsentProviders(mode)).Items())
        providers.push_back(std::make_shared<GdprConsentProvider>(GdprConsentProvider::FromJson(item)));
    return providers;
}

// The whole list goes out as one JSON text, refused advertisers included, each with its flag.
void GdprConsentManager::SetGdprConsentProviders(const GdprConsentProviders& providers) {
    Json list = Json::Array();
    for (const auto& provider : providers) list.Add(provider->ToJson());
    gdprConsentPlugin->SetGdprConsentProviders(list.ToText());
}

void GdprConsentManager::OnIntroShow() { CreateEvent("consent-question", Mode::Main)->AddAndSend(); }

void GdprConsentManager::OnIntroDone(bool accepted, const GdprConsentProviders& providers) {
    // The builder is held by a temporary pointer that lives until the semicolon, so the chained
    // calls work on a live object.
    CreateEvent("consent-decision", Mode::Main)
        ->SetP5(accepted ? "accept" : "decline")
        .SetCustomData(JsonizeProvidersForAnalytics(providers))
        .AddAndSend();
}

void GdprConsentManager::OnIntroToPreferences() {
    CreateEvent("consent-decision", Mode::Main)->SetP5("preferences").AddAndSend();
}

void GdprConsentManager::OnPreferencesShow(Mode mode) { CreateEvent("preferences-question", mode)->AddAndSend(); }

void GdprConsentManager::OnPreferencesDone(Mode mode, const GdprConsentProviders& providers) {
    CreateEvent("preferences-decision", mode)->SetCustomData(JsonizeProvidersForAnalytics(providers)).AddAndSend();
}

std::string GdprConsentManager::JsonizeProvidersForAnalytics(const GdprConsentProviders& providers) const {
    Json accepted = Json::Array();
    Json refused = Json::Array();
    // An accepted a and a refused b give AuthorizedAdProv [a] and ForbiddenAdProv [b]; the ids go
    // in, but not the names. An empty list still writes both keys, with empty arrays.
    for (const auto& provider : providers) (provider->isAccepted ? accepted : refused).Add(provider->id);
    return Json::Object({{"AuthorizedAdProv", accepted},
                         {"ForbiddenAdProv", refused},
                         {"advertisingId", AppPlugin::AdvertisingId()}})
        .ToText();
}

const char* GdprConsentManager::ShowTypeWord() const {
    switch (CurrentShowType()) {
    case ShowType::ShowInitially:
        return BqEventParamInitial;
    case ShowType::ShowUpdated:
        return BqEventParamUpdated;
    case ShowType::ShowExpired:
        return BqEventParamExpired;
    // DontShow ends up here as well: without a reason to ask there is no word for the event. For
    // Uninitialized, CurrentShowType has thrown before.
    default:
        throw ArgumentOutOfRangeError("Unknown showType: " + std::to_string(static_cast<int>(currentShowType)));
    }
}

std::shared_ptr<IBigQueryEventBuilder> GdprConsentManager::CreateEvent(const char* eventId, Mode mode) const {
    auto event = bqTracker->CreateBuilder("data-protection", eventId, true);
    // The manual mode doesn't touch the show type, so the settings can report without
    // MustShowGdprConsent having run.
    if (mode == Mode::Manual)
        event->SetP1(BqEventParamManual).SetP2(BqEventParamSettings);
    else
        event->SetP1(BqEventParamAuto).SetP2(ShowTypeWord());
    return event;
}

}
