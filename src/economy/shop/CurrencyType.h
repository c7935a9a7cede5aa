#pragma once

namespace Brenvik::Velmora {

/// What the shop's goods are paid with.
enum class CurrencyType : int { Coins, Tokens };

constexpr const char* CurrencyIdOf(CurrencyType type) { return type == CurrencyType::Coins ? "coins" : "tokens"; }

}
