#pragma once

#include "engine/objects/Object.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {

class CharacterManager;
class PurchaseHelper;
class RewardsManager;
class VqBigQueryTracker;
class VqCurrencyManager;
class VqGameStateManager;

/// Not built yet: corrections of balances that the backend sends.
class AdjustmentManager : public Engine::Object {
public:
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<PurchaseHelper> purchaseHelper;
    Engine::Wired<RewardsManager> rewardsManager;

    void Init() {}
    std::optional<std::string> ConfirmingAdjustment() const { return {}; }
    void OnAdjustmentComplete() {}
    void Adjust([[maybe_unused]] const Engine::Json& reply) {}
};

}
