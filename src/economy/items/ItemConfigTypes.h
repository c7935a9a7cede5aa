#pragma once

/// The names of the tables that the remote configuration can list.
namespace Brenvik::Velmora::ItemConfigTypes {

inline constexpr const char* BountyBoxesFree = "BOUNTY_BOXES_FREE";
inline constexpr const char* BountyBoxesRaccoon = "BOUNTY_BOXES_RACCOON";
inline constexpr const char* BountyBoxesPremium = "BOUNTY_BOXES_PREMIUM";
inline constexpr const char* BountyBoxesGadget = "BOUNTY_BOXES_GADGET";
inline constexpr const char* BuilderUpgradePrices = "BUILDER_UPGRADE_PRICES";
inline constexpr const char* RandomRewardVideo = "RANDOM_REWARD_VIDEO";
inline constexpr const char* SkinPurchases = "SKIN_PURCHASES";

// These are never downloaded: their listeners are only ever told to use the built-in table.
inline constexpr const char* LootTableMultiplier = "LOOT_TABLE_MULTIPLIER";
inline constexpr const char* SpecialEventsGoals = "SPECIAL_EVENTS_GOALS";
inline constexpr const char* SpecialEventsRewards = "SPECIAL_EVENTS_REWARDS";

}
