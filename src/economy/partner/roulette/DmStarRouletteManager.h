#pragma once

#include <optional>
#include <vector>

#include "core/config/ConfigListeners.h"
#include "economy/partner/roulette/PointData.h"
#include "engine/objects/Object.h"
#include "engine/values/DateTime.h"
#include "user/analytics/TrackedFacts.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class CharacterManager;
class VqBigQueryTracker;
class VqCurrencyManager;
struct RewardItem;

/// A time in which the star roulette runs, by the local clock. Both ends belong to it.
struct StarDate {
    Engine::DateTime startTime, endTime;
};

/// The rules and the counts of the star roulette. Every spin adds a point, some points give a reward or a star, the
/// last point gives a special reward, and the last star a skin. The counts outlast sessions and events.
class DmStarRouletteManager : public Engine::Object, public UpdateGridConfigListener, public WheelNames {
public:
    static constexpr const char* Tag = "DMRouletteManager";
    static constexpr const char* CurrectPointCountKey = "CurrectPointCountKey";
    static constexpr const char* CurrectStarCountKey = "CurrectStarKey";
    static constexpr const char* AnalyticSource = "dm-star-roulette";

    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<VqCurrencyManager> currencyManager;

    void Init();
    /// A configuration with a mistake switches the roulette off. One without its three keys changes nothing.
    void UpdateGridConfig(const Engine::Json& grid) override;

    /// Whether it runs now, in place of the ordinary wheel.
    bool Enable() const;
    /// The text of the time that `Enable` found last; empty once that is over.
    std::string GetLeftTime() const;
    std::string GetRandomRewardType(const std::string& stateName) const override;

    int MaxNumberOfPoint() const { return maxNumberOfPoint; }
    int MaxNumberOfStar() const { return maxNumberOfStar; }
    int CurrectPointCount() const { return currectPointCount; }
    int CurrectStarCount() const { return currectStarCount; }
    /// Both keep the count within its bar, and save it.
    void UpdatePoint(int count, bool withAnalytics);
    void UpdateStar(int count, bool withAnalytics);

    // These answer nothing where there is no such reward.
    std::optional<PointData> GetPointReward(int pointNumber) const;
    std::optional<PointData> GetNextPointReward() const;
    const std::optional<PointData>& SuperPointReward() const { return superPointReward; }
    /// The special reward, while the points are full.
    std::optional<PointData> CanGetMaxPointReward() const;
    /// While the stars are full it draws a skin, and credits tokens for as much of it as the player has already. The
    /// caller gives the skin, and empties the stars.
    std::vector<RewardItem> CanGetMaxStarReward();

private:
    bool ParseDates(const Engine::Json& dates);
    bool ParseRewards(const Engine::Json& rewards);
    bool ParseSkins(const std::string& ids);
    std::string DrawSkin() const;

    int maxNumberOfStar = 0;
    int maxNumberOfPoint = 0;
    std::optional<PointData> superPointReward;
    std::vector<PointData> pointRewards;
    std::vector<StarDate> starDateConfig;
    std::vector<std::string> canUnlockSkinList;
    mutable std::optional<StarDate> currectStarDate;
    int currectPointCount = 0;
    int currectStarCount = 0;
};

}
