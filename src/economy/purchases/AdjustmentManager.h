#pragma once

#include <optional>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/values/Json.h"
#include "user/SavedGameParts.h"

namespace Brenvik::Velmora {

class PurchaseHelper;
class RewardsManager;
class VqBigQueryTracker;
class VqGameStateManager;

/// Applies the one-off corrections that the backend puts into its replies: currencies to add, and skins to unlock. Each
/// is tried once, and the next upload tells the backend so.
class AdjustmentManager : public Engine::Object, public BackendAdjustments {
public:
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<PurchaseHelper> purchaseHelper;
    Engine::Wired<RewardsManager> rewardsManager;

    void Init();
    /// A reward that this version can't give costs only itself.
    void Adjust(const Engine::Json& reply) override;
    const std::optional<std::string>& ConfirmingAdjustment() const override { return confirmingAdjustment; }
    void OnAdjustmentComplete() override;
    void Forget() override;

private:
    void ApplyAdjustment(const std::string& id);
    void GiveReward(const Engine::Json& reward);

    std::vector<std::string> appliedAdjustments;
    std::optional<std::string> confirmingAdjustment;
};

}
