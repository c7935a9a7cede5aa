#pragma once

#include "engine/objects/Object.h"
#include "engine/values/DateTime.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {

class ABTestManager;
class CharacterManager;
class ReminderManager;
class TutorialManager;
class UIManager;
class VqBigQueryTracker;
class VqCurrencyManager;
class VqEventBus;
class VqRewardingHelper;
struct TokenEventConfig;

/// A skin that the event sells whole, at a price of its own.
struct SeasonalSkinDeal {
    std::string priceCurrencyId;
    int priceAmount = 0;
};

/// Not built yet: the seasonal token event.
class SeasonalTokenEventManager : public Engine::Object {
public:
    void ApplyProperties(CharacterManager&, VqCurrencyManager&, VqRewardingHelper&, TutorialManager&,
                         VqBigQueryTracker&, ReminderManager&, UIManager&, VqEventBus&, ABTestManager&) {}
    void Init() {}
    bool UpdateGridConfig(const Engine::Json&) { return false; }
    void SetForceTokenEventScreenOpen(bool) {}
    void SetStartEventFirstTime(bool) {}
    void ResetSeasonalTokensCurrency() {}
    const TokenEventConfig* Configuration() const { return nullptr; }
    bool Enabled() const { return false; }
    bool DoubleUpEnabled() const { return false; }
    bool ForceRouletteTokenReward() const { return false; }
    void SetForceRouletteTokenReward(bool) {}
    std::string GetTokenId() const { return {}; }
    const SeasonalSkinDeal* TryGetDealForSkin([[maybe_unused]] const std::string& skinId) { return nullptr; }
    float SpawnProbability() const { return 1; }
    /// The local time of day at which tokens stop counting twice.
    std::optional<Engine::TimeSpan> DoubleUpEndTime() const { return {}; }
    std::optional<std::string> ConfigurationId() const { return {}; }
    bool ForceTokenEventScreenOpen() const { return false; }
    bool CanShowHomeButtonExclamationMark() const { return false; }
    Engine::DateTime PersonalisedEndDate() const { return {}; }
};

}
