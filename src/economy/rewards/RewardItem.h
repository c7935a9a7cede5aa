#pragma once

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "screens/RewardType.h"

namespace Brenvik::Velmora {

enum class GadgetType : int;
enum class SkinPartType : int;
class CharacterManager;

/// One reward: of a box, a purchase, the wheel, an event.
struct RewardItem {
    RewardType type = RewardType::None;
    int amount = 0;
    int relativeProbability = 0; // its weight in a table that is drawn from
    std::string customData;      // the id of a skin, or that of a skin part: "Kasimo1-3"

    RewardItem() = default;
    RewardItem(RewardType type, int amount, int relativeProbability, std::string customData = "")
        : type(type), amount(amount), relativeProbability(relativeProbability), customData(std::move(customData)) {}
    RewardItem(RewardType type, std::string customData) : type(type), customData(std::move(customData)) {}
    explicit RewardItem(std::string skinId) : RewardItem(RewardType::Skin, 1, 1, std::move(skinId)) {}
    RewardItem(const RewardItem&) = default;
    RewardItem& operator=(const RewardItem&) = default;
    virtual ~RewardItem() = default;

    /// Detaches a reward that is to be shown after this one. Only the wheel's prizes have one.
    virtual std::shared_ptr<RewardItem> TakeSecondaryReward() { return nullptr; }

    /// Throws ArgumentError for a type that no account of the game's own counts.
    static std::string GetCurrencyIdForRewardType(RewardType type);
    /// `None` for an unknown id, and for gadget boxes.
    static RewardType GetRewardType(std::string_view currencyId);
    /// The reward of an entry of a remote table, such as ("CURRENCY", "gems"). `None` for what those can't give.
    static RewardType GetRewardType(std::string_view configType, std::string_view value);
    /// Throws ArgumentError for a type that is no gadget.
    static RewardType GadgetTypeToRewardType(GadgetType gadgetType);
    static bool IsBoxReward(RewardType type);
    /// The skin and the part that the id of a skin part names. Throws ArgumentError if it is no such id, or if a
    /// manager is given and the skin lacks that part.
    static std::pair<std::string, SkinPartType> GetSkinPartFromString(const std::string& text,
                                                                      const CharacterManager* characterManager);

    static void Register();
};

/// A reward that waits to be shown.
struct DisplayRewardItem : RewardItem {
    std::string source; // of the grant, for analytics
    /// Set for a skin or part that was unlocked when it was granted: the parts that the player had before.
    std::optional<SkinPartType> earlierParts;

    DisplayRewardItem(const RewardItem& reward, std::string source) : RewardItem(reward), source(std::move(source)) {}
};

namespace RewardTypeCategories {
inline constexpr std::array GadgetRewardTypes{RewardType::JetBike, RewardType::LaserShip, RewardType::SupersonicBoard};
inline constexpr std::array BoxRewardTypes{RewardType::FreeBox, RewardType::GadgetBox, RewardType::PremiumBox,
                                           RewardType::RaccoonBox};
}

namespace Data {
/// The currencies among the rewards of a shop item.
struct RewardData {
    std::map<std::string, int> currencies; // amounts by id
};
}

}
