#pragma once

#include "engine/registry/Value.h"
#include "monetisation/offers/SpecialOfferHandler.h"

namespace Brenvik::Velmora {

/// An offer that the store sells.
class IapSpecialOfferHandler : public SpecialOfferHandler {
public:
    const std::shared_ptr<IapSpecialOffer> iapSpecialOffer;

    IapSpecialOfferHandler(const std::shared_ptr<IapSpecialOffer>& offer, const SpecialOfferParser& parser)
        : SpecialOfferHandler(offer, parser), iapSpecialOffer(offer) {}

    // None for a pack that the store doesn't sell, and until it has told its products.
    std::shared_ptr<const StoreIapPack> OriginalStoreIapPack();
    std::shared_ptr<const StoreIapPack> DiscountStoreIapPack();
    /// None if the app has no such pack.
    const IapPack* DiscountIapPack() const { return GetValidIap(iapSpecialOffer->discountIapPackId); }
    virtual bool MatchesIapId(std::string_view iapId) const { return iapId == iapSpecialOffer->discountIapPackId; }

    /// The offer's saved form travels with the purchase, so it is granted even when it is no longer active by then.
    /// Throws InvalidOperationError if either pack is missing.
    virtual void Buy();

    std::optional<std::string> Validate() override;
    void Invalidate() override;
    void Init() override;
    void OnDestroy() override;

protected:
    void Describe(IBigQueryEventBuilder& event) const override;

private:
    void OnStoreIapChange(Engine::Value);

    std::shared_ptr<const StoreIapPack> validOriginalStoreIapPack, validDiscountStoreIapPack;
};

/// Fetches its pictures as soon as it exists, so that they are there when its screen opens.
class ScreenIapSpecialOfferHandler : public IapSpecialOfferHandler {
public:
    const std::shared_ptr<ScreenIapSpecialOffer> screenIapSpecialOffer;

    ScreenIapSpecialOfferHandler(const std::shared_ptr<ScreenIapSpecialOffer>& offer, const SpecialOfferParser& parser)
        : IapSpecialOfferHandler(offer, parser), screenIapSpecialOffer(offer) {}

    void Init() override;
};

}
