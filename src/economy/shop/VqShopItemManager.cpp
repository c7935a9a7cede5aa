#include "economy/shop/VqShopItemManager.h"

#include "core/logging/KvLog.h"
#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "economy/purchases/IapPacks.h"
#include "economy/rewards/VqRewardingHelper.h"
#include "monetisation/purchases/ProcessingPurchase.h"
#include "monetisation/shop/ShopItemParser.h"
#include "screens/states/BaseGameState.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

namespace {

Engine::List<std::shared_ptr<IapShopItemHandler>> AsIapHandlers(const ShopItemHandlerList& handlers) {
    Engine::List<std::shared_ptr<IapShopItemHandler>> iapHandlers;
    for (const auto& handler : handlers)
        if (auto iapHandler = std::dynamic_pointer_cast<IapShopItemHandler>(handler))
            iapHandlers.push_back(std::move(iapHandler));
    return iapHandlers;
}

}

void VqShopItemManager::Init() {
    ShopItemManager::Init();
    if (!gadgetShopManager)
        gadgetShopManager = std::make_unique<GadgetShopManager>(*gameStateManager->gadgetsManager, *configDispatcher);
    gadgetShopManager->Init();
}

Engine::List<std::shared_ptr<IapShopItemHandler>> VqShopItemManager::FindPurchaseScreenItems() const {
    return AsIapHandlers(FindActiveItems(RepresentativeIapItemTypes, ShopScreenId, true, true));
}

std::shared_ptr<IapShopItemHandler> VqShopItemManager::FindDMItem(std::string_view iapId) const {
    for (const auto& handler : AsIapHandlers(FindActiveItems(RepresentativeIapItemTypes, ShopScreenId, true, false)))
        if (handler->MatchesIapId(iapId)) return handler;
    return nullptr;
}

bool VqShopItemManager::DMCanShow(const ShopItemHandler* handler) const {
    return handler && !IapPacks::FindFromDMId(dynamic_cast<const IapShopItemHandler&>(*handler).iapShopItem->iapId);
}

void VqShopItemManager::Buy(IapShopItemHandler& handler, const std::string& stateName) {
    if (handler.Revalidate()) return;
    OnItemProcessStart(handler, stateName);
    handler.Buy();
}

std::shared_ptr<Data::RewardData> VqShopItemManager::CheckItemsAndGiveRewards(const RewardingPurchase& purchase,
                                                                              const Engine::Json& processingData) {
    const auto item = parserHelper->ParsePersisted(processingData);
    if (!item) {
        KvLog::ErrorT(Tag, "Shop item for IAP {0} not found. Not confirming purchase", purchase.iapPack.id);
        return nullptr;
    }
    const auto rewards = rewardingHelper->CreateAllRewardData(item->rewards, false);
    if (!rewards || rewards->Validate()) {
        KvLog::ErrorT(Tag, "Rewards for shop item {0} not found. Not confirming purchase", item->ToString());
        return nullptr;
    }
    rewardingHelper->GiveBoughtReward(*rewards, "", purchase);
    gameStateManager->dmSpecialOfferManager->CountPurchase(purchase.iapPack.id);
    Engine::Guarded("reporting a shop item", [&] { ReportCompletion(purchase.iapPack.id); });
    return std::make_shared<Data::RewardData>(Data::RewardData{rewards->currencies});
}

void VqShopItemManager::ReportCompletion(const std::string& iapId) {
    for (const auto& handler : AsIapHandlers(FindActiveItems(AllIapItemTypes, "*", false, true)))
        if (handler->MatchesIapId(iapId)) OnItemProcessComplete(*handler, FindCurrentStateName());
}

std::string VqShopItemManager::FindCurrentStateName() const {
    return gameStateManager->IsActive() ? gameStateManager->CurrentState()->Tag() : "";
}

}
