#pragma once

#include "engine/values/DateTime.h"
#include "events/common/ColorPairData.h"
#include "events/score/ScoreEventMilestoneData.h"

namespace Brenvik {
class CachedMesh;
}

namespace Brenvik::Velmora {

enum class BattlePassActivationCurrencyType : int { IAP, SC };
enum class BattlePassActivationCurrencyId : int { coins, gems, tokens, IAP_ID };

/// What the pass costs: a product of the store, or an amount of a currency.
struct BattlePassActivationPriceConfig {
    BattlePassActivationCurrencyType currencyType = BattlePassActivationCurrencyType::IAP;
    BattlePassActivationCurrencyId currencyId = BattlePassActivationCurrencyId::IAP_ID;
    int amount = 0;
    std::string iapID; // of the product, or else "coins", "gems" or "tokens"
};

struct EventOperationConfiguration {
    Engine::DateTime startTime, endTime; // by the wall clock, in every time zone; the end is no longer part of it
    int perUserDuration = 0;
    std::string notificationEventEnd, notificationEventStart;
    BattlePassActivationPriceConfig battlePassActivationPriceConfig;

    bool IsEventActiveForDateTime(Engine::DateTime time) const { return startTime <= time && time < endTime; }
};

struct EventSkinningConfiguration {
    std::shared_ptr<CachedMesh> placeableMesh;
    Engine::Vector3 homeScenePositionOffset{0};
    std::shared_ptr<CachedImage> headerTexture, backgroundTexture, backgroundPatternTexture;
    Engine::Colour headerColor{0};
    std::optional<ColorPairData> homeSceneFlareColorPair, freeRewardColorPair, premiumRewardColorPair;

    bool AreCreativesReady() const;
};

struct EventContentConfiguration {
    Engine::List<std::shared_ptr<ScoreEventMilestoneData>> milestones; // by index, without gaps

    int MilestonesAmount() const { return static_cast<int>(milestones.size()); }
    /// Takes the index, which counts from 1. Throws if there is no such milestone.
    ScoreEventMilestoneData& Milestone(int index) const { return *milestones[static_cast<size_t>(index - 1)]; }
    bool AreCreativesReady() const;
};

/// One score event as the remote configuration describes it.
struct ScoreEventConfigurationData {
    std::string id;
    EventOperationConfiguration operationConfiguration;
    EventSkinningConfiguration skinningConfiguration;
    EventContentConfiguration contentConfiguration;

    /// Whether all its pictures and its mesh are downloaded.
    bool AreCreativesReady() const {
        return skinningConfiguration.AreCreativesReady() && contentConfiguration.AreCreativesReady();
    }
};

}
