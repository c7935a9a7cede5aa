#pragma once

#include "monetisation/offers/SpecialOfferHandlerFactory.h"
#include "monetisation/offers/SpecialOfferParser.h"

/// The game's own kinds of offers: the library's two kinds for money, but paid with tokens. An entry of the remote
/// configuration is one of them when it has the key "vqPA".
namespace Brenvik::Velmora {

struct TokenPrice {
    int priceAmount = 0;
};

/// None for an offer that isn't paid with tokens.
std::optional<int> TokenPriceOf(const SpecialOfferHandler& handler);

template <class Base> class TokenPricedOffer : public Base, public TokenPrice {
public:
    std::optional<std::string> Validate() const override {
        if (auto problem = SpecialOffer::Validate()) return problem;
        if (priceAmount < 1) return "Missing PriceAmount";
        return std::nullopt;
    }
    std::string ToString() const override {
        return "[IapSpecialOffer: PriceAmount=" + std::to_string(priceAmount) + ", " + Base::ToString() + "]";
    }
};

using VqIapSpecialOffer = TokenPricedOffer<IapSpecialOffer>;
using VqScreenIapSpecialOffer = TokenPricedOffer<ScreenIapSpecialOffer>;

/// Has no packs, and never asks the store: `VqSpecialOfferManager` sells it.
template <class Base> class TokenPricedOfferHandler : public Base {
public:
    using Base::Base;

    /// Always true, so that the purchase of any offer in the store ends this one too.
    bool MatchesIapId(std::string_view) const override { return true; }
    void Buy() override {}
    std::optional<std::string> Validate() override { return SpecialOfferHandler::Validate(); }

protected:
    void Describe(IBigQueryEventBuilder& event) const override { SpecialOfferHandler::Describe(event); }
    std::shared_ptr<const StoreIapPack> GetValidStoreIap(const std::string&) const override { return nullptr; }
    const IapPack* GetValidIap(const std::string&) const override { return nullptr; }
};

using VqIapSpecialOfferHandler = TokenPricedOfferHandler<IapSpecialOfferHandler>;
using VqScreenIapSpecialOfferHandler = TokenPricedOfferHandler<ScreenIapSpecialOfferHandler>;

class VqSpecialOfferParserHelper : public SpecialOfferParserHelper {
public:
    const SpecialOfferParser* GetOrCreateGridParser(const Engine::Json& entry) const override;
    const SpecialOfferParser* GetOrCreatePersistedParser(const Engine::Json& saved) const override;

private:
    const SpecialOfferParser* VqGetOrCreateParser(std::string_view type, bool isTokenPriced) const;
};

class VqSpecialOfferHandlerFactory : public SpecialOfferHandlerFactory {
protected:
    std::shared_ptr<SpecialOfferHandler> Construct(const std::shared_ptr<SpecialOffer>& offer,
                                                   const SpecialOfferParser& parser) const override;
};

}
