#pragma once

#include <memory>

namespace Brenvik::Velmora {

class Piece;
class VqGameStateManager;
struct BattlePassActivationPriceConfig;
struct StoreIapPack;

/// The price of the pass. An event must be configured.
namespace BattlePassPrice {

const BattlePassActivationPriceConfig& Of(const VqGameStateManager& game);
/// None until the store has told its products, and if it doesn't sell the pass.
std::shared_ptr<const StoreIapPack> StoreProduct(const VqGameStateManager& game);
/// Writes it on a button. Returns false, and leaves the button as it is, while the store has no price.
bool ShowOn(Piece& button, const VqGameStateManager& game);

}

}
