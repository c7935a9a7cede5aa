/*
 * Turns a remote shop item into its persisted form and reads that back, expecting the same text
 * both times, so that a stored item doesn't change by being loaded and saved.
 */
#include "monetisation/shop/ShopItemParser.h"

#include <gtest/gtest.h>

namespace Brenvik::Velmora {

namespace {

using Engine::Json;

TEST(ShopItemParser, ThePersistedFormKeepsWhatWasSold) {
    const Json remote = Json::Parse(R"({"t": "DISCOUNT_IAP", "id": "a", "sId": "Shop", "bIU": "u", "iId": "cheap",
        "pRs": [{"t": "CURRENCY", "v": "gems", "a": 10, "c": false}, {"t": "ADDON", "v": "jet-bike"}],
        "pPX": 1.5, "pPY": 2, "pC": "FF0000", "pFS": 3,
        "oIId": "dear", "oPPX": 4, "oPPY": 5, "oPC": "red", "oPFS": 6, "oPSC": "#0F08", "dV": "-30%"})");
    // Numbers become text, and colours get eight digits: FF0000 gains a full alpha, #0F08 has each
    // digit doubled to 00FF0088, and "red", which isn't hexadecimal, ends as 000000FF.
    const char* persisted =
        R"({"t":"DISCOUNT_IAP","id":"a","scrid":"Shop","biu":"u","rs":[{"t":"CURRENCY","id":"gems","a":"10"},)"
        R"({"t":"ADDON","id":"jet-bike"}],"ppx":"1.5","ppy":"2","pc":"FF0000FF","pfs":"3","iapid":"cheap",)"
        R"("oiapid":"dear","oppx":"4","oppy":"5","opc":"000000FF","opfs":"6","opsc":"00FF0088","dv":"-30%"})";

    const ShopItemParserHelper helper;
    const ShopItemParser& parser = *helper.GetOrCreateGridParser(remote);
    EXPECT_EQ(parser.ToJson(*parser.ParseFromGrid(remote)).ToQuotedText(), persisted);
    EXPECT_EQ(parser.ToJson(*helper.ParsePersisted(Json::Parse(persisted))).ToQuotedText(), persisted);
}

}

}
