#pragma once

#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/values/DateTime.h"
#include "engine/values/Json.h"

namespace Brenvik {
class MainExecutor;
}

namespace Brenvik::Velmora {

/// Keeps what offers store in the preferences, and calls their addresses. With `write` a save follows shortly.
class SpecialOfferWorker {
public:
    static constexpr const char* ActiveOffersPrefKey = "SpecialOffers.ActivatedSpecialOffer";
    static constexpr const char* UsedOfferIdsPrefKey = "SpecialOffers.UsedSpecialOfferIds";
    static constexpr const char* LastCompletedOfferSessionIdPrefKey = "SpecialOffers.LastCompletedOfferSessionId";
    static constexpr size_t UsedOffersHistoryLength = 25;
    static constexpr Engine::TimeSpan BackendCallTimeout{30 * Engine::TimeSpan::PerSecond};

    Engine::Wired<MainExecutor> mainExecutor;

    void Init();

    /// Whether it is among those that were activated last.
    bool IsOfferUsed(const std::string& id) const;
    void AddOfferAsUsed(const std::string& id, bool write);

    /// Their saved forms.
    Engine::Json LoadActiveOffers() const;
    void SaveActiveOffers(const Engine::Json& array, bool write);

    /// The last session in which an offer was bought; -1 for none.
    int LastCompletedOfferSessionId() const { return lastCompletedOfferSessionId; }
    /// Says whether that has changed.
    bool SaveLastCompletedOfferSessionId(int sessionId, bool write);

    // Nobody reads the answer, and a failure is ignored. A blank address isn't called.
    void MakeImpressionToBackend(const std::string& url) const { CallBackend(url); }
    void MakeClickToBackend(const std::string& url) const { CallBackend(url); }

private:
    void CallBackend(const std::string& url) const;

    std::vector<std::string> usedOfferIds; // the oldest first
    int lastCompletedOfferSessionId = -1;
};

}
