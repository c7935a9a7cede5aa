#pragma once

#include "monetisation/sales/SaleEntry.h"

namespace Brenvik::Velmora {

/// Reads one type of what is on sale from the remote configuration, and writes and reads its saved form, which a
/// purchase in progress carries too. It has no state.
///
/// What is missing or unreadable keeps its default, and `Validate` of the item tells whether that matters. Only a
/// reward of an unknown type throws, an ArgumentOutOfRangeError.
template <class SoldItem> class SaleParser {
public:
    using Item = SoldItem;

    virtual ~SaleParser() = default;

    std::shared_ptr<Item> ParseFromGrid(const Engine::Json& entry) const { return Parse({entry, false}); }
    std::shared_ptr<Item> ParsePersisted(const Engine::Json& saved) const { return Parse({saved, true}); }
    std::shared_ptr<Item> Parse(const SaleEntry& entry) const {
        auto item = CreateItem();
        item->originalData = entry.json;
        item->id = entry.json["id"].AsText();
        Load(*item, entry);
        return item;
    }
    /// The saved form. Takes an item of the class that this parser makes.
    virtual Engine::Json ToJson(const Item& item) const = 0;

protected:
    virtual std::shared_ptr<Item> CreateItem() const = 0;
    virtual void Load(Item& item, const SaleEntry& entry) const = 0;
};

/// Chooses the parser by an entry's type. Parsers live as long as the program.
template <class Parser> class SaleParserHelper {
public:
    virtual ~SaleParserHelper() = default;

    // None for an unknown type.
    virtual const Parser* GetOrCreateParser(std::string_view type) const = 0;
    virtual const Parser* GetOrCreateGridParser(const Engine::Json& entry) const {
        return GetOrCreateParser(entry["t"].AsText());
    }
    virtual const Parser* GetOrCreatePersistedParser(const Engine::Json& saved) const {
        return GetOrCreateParser(saved["t"].AsText());
    }

    struct Read {
        std::shared_ptr<typename Parser::Item> item;
        const Parser& parser;
    };
    /// Throws ArgumentError for an entry that can't be sold.
    Read ReadValid(const SaleEntry& entry) const {
        const Parser* parser =
            entry.isPersisted ? GetOrCreatePersistedParser(entry.json) : GetOrCreateGridParser(entry.json);
        if (!parser) throw Engine::ArgumentError("Unknown type");
        auto item = parser->Parse(entry);
        if (const auto mistake = item->Validate()) throw Engine::ArgumentError(*mistake);
        return {std::move(item), *parser};
    }
    /// None if the type of the item, or of one of its rewards, is unknown.
    std::shared_ptr<typename Parser::Item> ParsePersisted(const Engine::Json& saved) const {
        const Parser* parser = GetOrCreatePersistedParser(saved);
        try {
            return parser ? parser->ParsePersisted(saved) : nullptr;
        } catch (const Engine::ArgumentOutOfRangeError&) {
            return nullptr;
        }
    }
};

}
