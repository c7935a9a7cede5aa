#pragma once

#include <memory>

#include "economy/rewards/RewardData.h"
#include "engine/values/DateTime.h"
#include "events/tokens/meshes/TokenEventMeshesConfigurationData.h"

namespace Brenvik {
class CachedImage;
class CachedMesh;
}

namespace Brenvik::Velmora::SeasonalTokenEvent {

enum class TokenDealType : int { Currency, Free, Video };

/// Something that the event sells.
struct Deal {
    TokenDealType type = TokenDealType::Currency;
    std::shared_ptr<CachedImage> icon; // may be null
    std::string title;                 // may be empty
    bool exclamationMark = false;      // it gets a badge while the player can pay for it
    std::string priceCurrencyId;
    int priceAmount = 0;
    Rewarding::RewardData rewardData;

    /// The first currency of the reward, or else its first skin, or else an empty text.
    std::string TriggerId() const;
    bool GivesSeasonalTokens() const;
};

/// One seasonal token event as the remote configuration describes it. Its times are those of the wall clock, in every
/// time zone. Only its downloads change after it is parsed.
struct Config {
    std::string id, tokenId;
    Engine::DateTime startTime, endTime; // the end is no longer part of it
    std::string endTimeMillis;           // as it was written, for analytics

    std::optional<Engine::TimeSpan> doubleUpStartTime, doubleUpEndTime; // times of day

    float spawnProbability = 0;
    int perUserDuration = 0; // days from the moment at which a player first meets it
    std::string notificationEventStart, notificationEventEnding, notificationDoubleUp;

    std::shared_ptr<CachedImage> tokenTexture, headerTexture, backgroundTexture;
    std::shared_ptr<CachedImage> backgroundPatternTexture; // may be null
    std::optional<ColorPairData> viggnetAndDotsColor, bottomGradientAndDotsColor, eventFinishedColor, dealTextColor,
        moreTextColor, doubleUpTitleTextColor, doubleUpDescriptionTextColor, doubleUpMultiplierIconColor;
    std::optional<Engine::Colour> headerColor, rouletteRewardGrayScaleColor, rouletteRewardTextOutlineColor;

    Engine::List<std::shared_ptr<Deal>> deals, skinDeals;
    Engine::Vector2 spriteOffset{0}; // of the token in a price, in parts of its size

    std::shared_ptr<CachedMesh> placeableMesh, rewardBoxMesh;
    TokenEventMeshesConfigurationData meshesConfigurationData;

    bool CanEnableTokenEvent(Engine::DateTime now) const;
    /// Whether all its pictures and meshes are downloaded.
    bool CreativesReady() const;
    bool DealCreativesReady() const;
    bool HasDoubleUp() const { return doubleUpStartTime && doubleUpEndTime; }
    /// Whether a run that starts now counts its tokens twice. A window across midnight never opens.
    bool DoubleUpEnabled() const;
};

/// The reminder of an event that has yet to begin.
struct CachedTokenEventStartNotification {
    std::string id, message;
    Engine::DateTime startDate, endDate;
};

}
