/*
 * Tells whether an item can be sold now, and keeps the reward data made for it. `Validate` fills
 * that cache through `GetRewardData`, and `Invalidate` empties it. Lookups go through the wired
 * services, so `SetServices` has to come first.
 */
#include "monetisation/sales/SaleHandler.h"

#include "core/analytics/IBigQueryEventBuilder.h"
#include "engine/values/Text.h"
#include "monetisation/purchases/PurchasingManager.h"
#include "monetisation/purchases/StoreIapPackManager.h"

namespace Brenvik::Velmora {

bool SaleHandler::IsAnyTypeSupported(std::span<const std::string_view> types) const {
    return types.empty() || std::ranges::count(types, sale->type) > 0;
}

std::shared_ptr<IRewardData> SaleHandler::GetRewardData() {
    // If the factory gives nothing, nothing is kept, and the next call asks it again.
    if (!validRewardData) validRewardData = rewardDataFactory->CreateRewardData(sale->rewards);
    return validRewardData;
}

std::optional<std::string> SaleHandler::Validate() {
    if (!sale->AreRewardsRequired()) return std::nullopt;
    const auto rewardData = GetRewardData();
    return rewardData ? rewardData->Validate() : "Missing reward data";
}

std::optional<std::string> SaleHandler::Revalidate() {
    // This call is virtual, so subclasses drop the store packs they have kept as well.
    Invalidate();
    return Validate();
}

void SaleHandler::Describe(IBigQueryEventBuilder& event) const {
    event.SetP2(sale->id).SetCustomData(sale->originalData.ToText());
}

void SaleHandler::OnProcessComplete(IBigQueryEventBuilder* event) {
    // The next use makes new reward data; whoever still shares the old keeps it alive.
    validRewardData = nullptr;
    if (event) Describe(*event);
}

const IapPack* SaleHandler::GetValidIap(const std::string& iapId) const {
    return Engine::IsBlank(iapId) ? nullptr : purchasingManager->FindIap(iapId);
}

std::shared_ptr<const StoreIapPack> SaleHandler::GetValidStoreIap(const std::string& iapId) const {
    return Engine::IsBlank(iapId) || !storeIapPackManager->Ready() ? nullptr : storeIapPackManager->GetPack(iapId);
}

}
