#pragma once

#include "monetisation/offers/SpecialOffer.h"
#include "monetisation/purchases/SaleEntry.h"

namespace Brenvik::Velmora {

/// Reads offers of one type from the remote configuration, and writes and reads their saved form. It has no state.
///
/// What is missing or unreadable keeps its default, and `Validate` of the offer tells whether that matters. Only a
/// reward of an unknown type throws, an ArgumentOutOfRangeError.
class SpecialOfferParser {
public:
    virtual ~SpecialOfferParser() = default;

    std::shared_ptr<SpecialOffer> ParseFromGrid(const Engine::Json& entry) const { return Parse({entry, false}); }
    std::shared_ptr<SpecialOffer> ParsePersisted(const Engine::Json& saved) const { return Parse({saved, true}); }
    /// Takes an offer of the class that this parser makes.
    virtual Engine::Json ToJson(const SpecialOffer& offer) const;

protected:
    virtual std::shared_ptr<SpecialOffer> CreateOffer() const = 0;
    virtual void Load(SpecialOffer& offer, const SaleEntry& entry) const;

private:
    std::shared_ptr<SpecialOffer> Parse(const SaleEntry& entry) const;
};

class IapSpecialOfferParser : public SpecialOfferParser {
public:
    Engine::Json ToJson(const SpecialOffer& offer) const override;

protected:
    std::shared_ptr<SpecialOffer> CreateOffer() const override { return std::make_shared<IapSpecialOffer>(); }
    void Load(SpecialOffer& offer, const SaleEntry& entry) const override;
};

class ScreenIapSpecialOfferParser : public IapSpecialOfferParser {
public:
    Engine::Json ToJson(const SpecialOffer& offer) const override;

protected:
    std::shared_ptr<SpecialOffer> CreateOffer() const override { return std::make_shared<ScreenIapSpecialOffer>(); }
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
    std::shared_ptr<SpecialOffer> CreateOffer() const override { return std::make_shared<MerchandiseSpecialOffer>(); }
    void Load(SpecialOffer& offer, const SaleEntry& entry) const override;
};

/// Chooses the parser by an offer's type: none for one that it doesn't know. Parsers last as long as the program.
class SpecialOfferParserHelper {
public:
    virtual ~SpecialOfferParserHelper() = default;

    const SpecialOfferParser* GetOrCreateParser(std::string_view type) const;
    virtual const SpecialOfferParser* GetOrCreateGridParser(const Engine::Json& entry) const;
    virtual const SpecialOfferParser* GetOrCreatePersistedParser(const Engine::Json& saved) const;
    /// None for an unknown type of offer or reward.
    std::shared_ptr<SpecialOffer> ParsePersisted(const Engine::Json& saved) const;
};

}
