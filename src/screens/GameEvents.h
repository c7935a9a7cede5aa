#pragma once

/// What the game's managers announce on the event bus, beside the events of the common library.
namespace Brenvik::Velmora::GameEvent {

inline constexpr int PurchaseRewarded = 51; // the pack or reward that was bought
inline constexpr int ScoreEventPassBought = 52;
inline constexpr int ShopItemBought = 100; // the pack

}

namespace Brenvik::Velmora::PartnerEvent {

inline constexpr int GridConfigApplied = -10086;
inline constexpr int OpenedFromGameCenter = -10088; // true
inline constexpr int GameCenterStatusChanged = -10089;
inline constexpr int RestoreDecisionDone = -10090; // bool: whether it was sent
inline constexpr int SkinPartBought = -10091;

}
