#pragma once

#include "monetisation/gates/GdprConsentPlugin.h"
#include "monetisation/gates/GdprConsentProvider.h"

namespace Brenvik {
class BigQueryTracker;
class IBigQueryEventBuilder;
}

namespace Brenvik::Velmora {

/// Which advertisers have the player's consent, and the analytics of asking for it.
class GdprConsentManager : public Engine::Object {
public:
    using Mode = GdprConsentPlugin::Mode;
    using ShowType = GdprConsentPlugin::ShowType;

    static constexpr const char* BqEventParamAuto = "auto";
    static constexpr const char* BqEventParamManual = "manual";
    static constexpr const char* BqEventParamInitial = "initial";
    static constexpr const char* BqEventParamUpdated = "updated";
    static constexpr const char* BqEventParamExpired = "expired";
    static constexpr const char* BqEventParamSettings = "settings";

    Engine::Wired<GdprConsentPlugin> gdprConsentPlugin;
    Engine::Wired<BigQueryTracker> bqTracker;

    /// Asks the phone, and keeps its reason as the current show type.
    virtual bool MustShowGdprConsent();
    /// Throws NullReferenceError if the phone hasn't been asked yet.
    virtual ShowType CurrentShowType() const;
    virtual bool IsGdprConsentRequired() const { return gdprConsentPlugin->IsGdprConsentRequired(); }

    /// A fresh list each time; empty if the phone's can't be read.
    virtual GdprConsentProviders GetGdprConsentProviders(Mode mode) const;
    virtual void SetGdprConsentProviders(const GdprConsentProviders& providers);

    // Analytics. But for the manual mode, they throw unless the last `MustShowGdprConsent` said yes.
    virtual void OnIntroShow();
    virtual void OnIntroDone(bool accepted, const GdprConsentProviders& providers);
    virtual void OnIntroToPreferences();
    virtual void OnPreferencesShow(Mode mode);
    virtual void OnPreferencesDone(Mode mode, const GdprConsentProviders& providers);

protected:
    virtual std::string JsonizeProvidersForAnalytics(const GdprConsentProviders& providers) const;

private:
    const char* ShowTypeWord() const;
    std::shared_ptr<IBigQueryEventBuilder> CreateEvent(const char* eventId, Mode mode) const;

    ShowType currentShowType = ShowType::Uninitialized;
};

}
