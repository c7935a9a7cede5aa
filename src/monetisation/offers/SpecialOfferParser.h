#pragma once

#include "monetisation/offers/SpecialOffer.h"
#include "monetisation/sales/SaleParser.h"

namespace Brenvik::Velmora {

class SpecialOfferParser : public SaleParser<SpecialOffer> {
public:
    Engine::Json ToJson(const SpecialOffer& offer) const override;

protected:
    void Load(SpecialOffer& offer, const SaleEntry& entry) const override;
};

class IapSpecialOfferParser : public SpecialOfferParser {
public:
    Engine::Json ToJson(const SpecialOffer& offer) const override;

protected:
    std::shared_ptr<SpecialOffer> CreateItem() const override { return std::make_shared<IapSpecialOffer>(); }
    void Load(SpecialOffer& offer, const SaleEntry& entry) const override;
};

class ScreenIapSpecialOfferParser : public IapSpecialOfferParser {
public:
    Engine::Json ToJson(const SpecialOffer& offer) const override;

protected:
    std::shared_ptr<SpecialOffer> CreateItem() const override { return std::make_shared<ScreenIapSpecialOffer>(); }
    void Load(SpecialOffer& offer, const SaleEntry& entry) const override;
};

class AutoShowSpecialOfferParser : public SpecialOfferParser {
public:
    Engine::Json ToJson(const SpecialOffer& offer) const override;

protected:
    void Load(SpecialOffer& offer, const SaleEntry& entry) const override;
};

class MerchandiseSpecialOfferParser : public AutoShowSpecialOfferParser {
public:
    Engine::Json ToJson(const SpecialOffer& offer) const override;

protected:
    std::shared_ptr<SpecialOffer> CreateItem() const override { return std::make_shared<MerchandiseSpecialOffer>(); }
    void Load(SpecialOffer& offer, const SaleEntry& entry) const override;
};

class SpecialOfferParserHelper : public SaleParserHelper<SpecialOfferParser> {
public:
    const SpecialOfferParser* GetOrCreateParser(std::string_view type) const override;
};

}
