#include <gtest/gtest.h>

#include "economy/offers/VqSpecialOffers.h"
#include "monetisation/offers/SpecialOfferHandler.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

const VqSpecialOfferParserHelper helper;

/// A valid offer for money, with these members changed. Null takes one away.
Json Entry(const char* changes) {
    Json entry = Json::Parse(R"({"t": "IN_APP_PURCHASE", "id": "a", "bU": "u", "tL": 60, "dIId": "pack",
                                 "rs": {"t": "CURRENCY", "v": "gems"}})");
    const Json changed = Json::Parse(changes);
    for (const std::string& name : changed.Names()) entry.Set(name, changed[name].IsNull() ? Json() : changed[name]);
    return entry;
}

TEST(SpecialOfferParser, NamesTheFirstThingThatIsWrong) {
    const std::pair<const char*, const char*> cases[] = {
        {"{}", "valid"},
        {R"({"dIId": " ", "id": null})", "Missing discount IAP pack ID"},
        {R"({"id": {}})", "Missing ID"},
        {R"({"bU": null})", "Missing background image URL"},
        {R"({"tL": -5, "eT": -1})", "Missing time limit or expiration time"},
        {R"({"tL": "soon", "eT": "4102444800000"})", "valid"},
        {R"({"rs": []})", "Missing rewards"},
        {R"({"t": "MERCHANDISE"})", "Missing action URL"},
        {R"({"t": "MERCHANDISE", "aU": "x", "rs": null})", "valid"},
        {R"({"vqPA": 5, "dIId": null})", "valid"},
        {R"({"vqPA": 0})", "Missing PriceAmount"},
        {R"({"vqPA": -5, "t": "SCREEN_IAP"})", "Missing PriceAmount"},
        {R"({"vqPA": 1e30})", "Missing PriceAmount"},
    };
    for (const auto& [changes, verdict] : cases) {
        const Json entry = Entry(changes);
        const auto offer = helper.GetOrCreateGridParser(entry)->ParseFromGrid(entry);
        EXPECT_EQ(offer->Validate().value_or("valid"), verdict) << changes;
    }
}

TEST(SpecialOfferParser, MerchandiseRemembersWhenItWasShown) {
    const Json entry = Entry(R"({"t": "MERCHANDISE", "aU": "x"})");
    const SpecialOfferParser& parser = *helper.GetOrCreateGridParser(entry);
    const auto offer = std::dynamic_pointer_cast<MerchandiseSpecialOffer>(parser.ParseFromGrid(entry));
    MerchandiseSpecialOfferHandler handler(offer, parser);
    const Json unseen = handler.OfferToJson();
    EXPECT_TRUE(handler.OnShow(nullptr)) << "it must be saved";
    EXPECT_NE(handler.OfferToJson().ToText(), unseen.ToText());
}

TEST(SpecialOfferParser, WritesTheSavedFormAndReadsItBack) {
    const Json entry = Entry(R"({"t": "SCREEN_IAP", "vqPA": 40, "sId": "Shop", "bUr": "b", "bBT": "New", "hBOMS": true,
        "iU": "seen", "cU": "tapped", "eT": 4102444800000, "dP": 25, "iId": "full",
        "rs": [{"t": "UNLOCK", "v": "Kasimo1"}, {"t": "CURRENCY", "v": "gems", "a": 5}],
        "pPX": 0.1, "pPY": 0.2, "pC": "f00", "pFS": 20, "oPSTC": "#00ff0080",
        "dPPX": 0.3, "dPPY": 0.4, "dPC": "blue", "dPFS": 30, "hT": true, "tLPX": -0.1, "tLPY": -0.2, "tLVC": "0000ff", "tLFS": 17})");
    const SpecialOfferParser& parser = *helper.GetOrCreateGridParser(entry);
    const auto offer = parser.ParseFromGrid(entry);
    offer->activationTime = DateTime(1, DateTime::Kind::Utc);

    const Json saved = Json::Parse(parser.ToJson(*offer).ToText());
    EXPECT_TRUE(
        saved.Same(Json::Parse(R"({"t": "SCREEN_IAP", "id": "a", "biu": "u", "btiu": "b", "bbt": "New", "hbm": true,
        "iu": "seen", "cu": "tapped", "tl": 60, "et": 4102444800000, "at": "4611686018427387905", "discp": 25,
        "rs": [{"t": "UNLOCK", "id": "Kasimo1"}, {"t": "CURRENCY", "id": "gems", "a": 5}],
        "ppx": 0.1, "ppy": 0.2, "pc": "FF0000FF", "pfs": 20, "psc": "00FF0080",
        "dppx": 0.3, "dppy": 0.4, "dpc": "000000FF", "dpfs": 30, "htl": true, "tlpx": -0.1, "tlpy": -0.2, "tlvc": "0000FFFF",
        "tlfs": 17, "oiapid": "full", "diapid": "pack", "scrid": "Shop", "scrvqPA": 40})")))
        << saved.ToText();
    EXPECT_EQ(helper.ParsePersisted(saved)->ToString(), offer->ToString());

    EXPECT_EQ(helper.ParsePersisted(saved.Copy().Set("at", "-1"))->activationTime, DateTime::Least);
    EXPECT_FALSE(helper.ParsePersisted(saved.Copy().Set("rs", Json::Object({{"t", "GIFT"}}))));
}

}
}
