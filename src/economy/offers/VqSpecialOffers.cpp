#include "economy/offers/VqSpecialOffers.h"

namespace Brenvik::Velmora {

namespace {

constexpr const char* GridTokenPriceKey = "vqPA";
constexpr const char* SavedTokenPriceKey = "scrvqPA";

template <class Base, class Offer> class TokenPricedOfferParser : public Base {
public:
    Engine::Json ToJson(const SpecialOffer& offer) const override {
        return Base::ToJson(offer).Set(SavedTokenPriceKey, dynamic_cast<const Offer&>(offer).priceAmount);
    }

protected:
    std::shared_ptr<SpecialOffer> CreateItem() const override { return std::make_shared<Offer>(); }
    void Load(SpecialOffer& offer, const SaleEntry& entry) const override {
        Base::Load(offer, entry);
        dynamic_cast<Offer&>(offer).priceAmount = entry.Get(GridTokenPriceKey, SavedTokenPriceKey).AsInt();
    }
};

using VqIapSpecialOfferParser = TokenPricedOfferParser<IapSpecialOfferParser, VqIapSpecialOffer>;
using VqScreenIapSpecialOfferParser = TokenPricedOfferParser<ScreenIapSpecialOfferParser, VqScreenIapSpecialOffer>;

}

std::optional<int> TokenPriceOf(const SpecialOfferHandler& handler) {
    const auto* price = dynamic_cast<const TokenPrice*>(handler.specialOffer.get());
    return price ? std::optional(price->priceAmount) : std::nullopt;
}

const SpecialOfferParser* VqSpecialOfferParserHelper::GetOrCreateGridParser(const Engine::Json& entry) const {
    return VqGetOrCreateParser(entry["t"].AsText(), entry.Has(GridTokenPriceKey));
}

const SpecialOfferParser* VqSpecialOfferParserHelper::GetOrCreatePersistedParser(const Engine::Json& saved) const {
    return VqGetOrCreateParser(saved["t"].AsText(), saved.Has(SavedTokenPriceKey));
}

const SpecialOfferParser* VqSpecialOfferParserHelper::VqGetOrCreateParser(std::string_view type,
                                                                          bool isTokenPriced) const {
    static const VqScreenIapSpecialOfferParser screenParser;
    static const VqIapSpecialOfferParser generalParser;
    if (isTokenPriced && type == ScreenIapSpecialOffer::Type) return &screenParser;
    if (isTokenPriced && type == IapSpecialOffer::Type) return &generalParser;
    return GetOrCreateParser(type);
}

std::shared_ptr<SpecialOfferHandler> VqSpecialOfferHandlerFactory::Construct(const std::shared_ptr<SpecialOffer>& offer,
                                                                             const SpecialOfferParser& parser) const {
    if (const auto screenOffer = std::dynamic_pointer_cast<VqScreenIapSpecialOffer>(offer))
        return std::make_shared<VqScreenIapSpecialOfferHandler>(screenOffer, parser);
    if (const auto generalOffer = std::dynamic_pointer_cast<VqIapSpecialOffer>(offer))
        return std::make_shared<VqIapSpecialOfferHandler>(generalOffer, parser);
    return SpecialOfferHandlerFactory::Construct(offer, parser);
}

}
