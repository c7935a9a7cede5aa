#pragma once

#include "engine/objects/Ref.h"
#include "monetisation/purchases/IapPack.h"
#include "monetisation/shop/ShopItem.h"

namespace Brenvik {
class CachedImage;
class IBigQueryEventBuilder;
}

namespace Brenvik::Velmora {

class PurchasingManager;
class ShopItemParser;
class StoreIapPackManager;

/// A live item of the shop. Screens share it with the manager, so it stays usable after a new configuration has come.
class ShopItemHandler {
public:
    const std::shared_ptr<ShopItem> shopItem;
    Engine::Wired<IRewardDataFactory> rewardDataFactory;

    virtual ~ShopItemHandler() = default;

    void Init();
    void OnDestroy() { Invalidate(); }

    /// Made on first use, and kept until it is invalidated.
    std::shared_ptr<IRewardData> GetRewardData();
    /// Why it can't be sold now; none when it can.
    virtual std::optional<std::string> Validate();
    /// Forgets what it has looked up.
    virtual void Invalidate() { validRewardData = nullptr; }
    std::optional<std::string> Revalidate();

    bool IsTypeSupported(std::string_view type) const { return type == shopItem->type; }
    /// A blank id and "*" match every screen.
    bool MatchesScreenId(std::string_view screenId) const;
    bool IsBackgroundImageReady() const;

    // These fill an analytics event, if there is one.
    void OnShow(IBigQueryEventBuilder* event) const;
    void OnProcessStart(IBigQueryEventBuilder* event) const;
    void OnProcessComplete(IBigQueryEventBuilder* event);

    Engine::Json ItemToJson() const;
    std::string ToString() const;

protected:
    ShopItemHandler(std::shared_ptr<ShopItem> item, const ShopItemParser& parser)
        : shopItem(std::move(item)), parser(parser) {}
    virtual void Describe(IBigQueryEventBuilder& event) const;

private:
    std::optional<std::string> ValidateRewardData();

    const ShopItemParser& parser;
    std::shared_ptr<CachedImage> backgroundImage; // may be none
    std::shared_ptr<IRewardData> validRewardData;
};

class IapShopItemHandler : public ShopItemHandler {
public:
    const std::shared_ptr<IapShopItem> iapShopItem;
    Engine::Wired<StoreIapPackManager> storeIapPackManager;
    Engine::Wired<PurchasingManager> purchasingManager;

    IapShopItemHandler(const std::shared_ptr<IapShopItem>& item, const ShopItemParser& parser)
        : ShopItemHandler(item, parser), iapShopItem(item) {}

    /// None if the app has no such pack.
    const IapPack* GetIapPack() const { return GetValidIap(iapShopItem->iapId); }
    /// None if the store doesn't sell it, or hasn't told its products yet.
    std::shared_ptr<const StoreIapPack> GetStoreIapPack();
    bool MatchesIapId(std::string_view iapId) const { return iapId == iapShopItem->iapId; }
    /// The outcome reaches the purchasing manager. Throws InvalidOperationError if either pack is missing.
    void Buy();

    std::optional<std::string> Validate() override;
    void Invalidate() override;

protected:
    void Describe(IBigQueryEventBuilder& event) const override;
    const IapPack* GetValidIap(const std::string& iapId) const;
    std::shared_ptr<const StoreIapPack> GetValidStoreIap(const std::string& iapId) const;

private:
    std::shared_ptr<const StoreIapPack> validStoreIapPack;
};

class DiscountIapShopItemHandler : public IapShopItemHandler {
public:
    const std::shared_ptr<DiscountIapShopItem> discountIapShopItem;

    DiscountIapShopItemHandler(const std::shared_ptr<DiscountIapShopItem>& item, const ShopItemParser& parser)
        : IapShopItemHandler(item, parser), discountIapShopItem(item) {}

    const IapPack* OriginalIapPack() const { return GetValidIap(discountIapShopItem->originalIapId); }
    std::shared_ptr<const StoreIapPack> OriginalStoreIapPack();
    std::optional<std::string> Validate() override;
    void Invalidate() override;

private:
    std::shared_ptr<const StoreIapPack> validOriginalStoreIapPack;
};

class UpsellIapShopItemHandler : public IapShopItemHandler {
public:
    const std::shared_ptr<UpsellIapShopItem> upsellIapShopItem;

    UpsellIapShopItemHandler(const std::shared_ptr<UpsellIapShopItem>& item, const ShopItemParser& parser)
        : IapShopItemHandler(item, parser), upsellIapShopItem(item) {}

    const IapPack* OriginalIapPack() const { return GetValidIap(upsellIapShopItem->originalIapId); }
    std::optional<std::string> Validate() override;
};

}
