/*
 * Parses JSON texts, reads values out of them and writes them back, to pin down what callers may
 * rely on when a document is loose, incomplete or broken. Parse throws a FormatError on a bad text
 * where TryParse gives an absent Json, and ToText output is often parsed again to close the loop.
 * A Json is a handle on a shared node, so a change through one handle shows through the others
 * until Copy makes a separate tree.
 */
#include "engine/values/Json.h"

#include "engine/base/Error.h"
#include "engine/maths/Random.h"

using namespace Engine;

namespace {

TEST(Json, ReadingIsLenient) {
    // The byte order mark needs escapes, which a raw string would not read, so it has a literal of
    // its own. The name i comes twice, and the later value wins.
    Json json =
        Json::Parse("\xEF\xBB\xBF"
                    R"({"i":"12","b":"TRUE","one":1,"f":"0.5","list":["x","y"],"half":2.5,"big":9223372036854775807,
        "huge":18446744073709551615,"less":-9223372036854775808,"nothing":null,"far":3000000000,"i":"13"})");
    EXPECT_EQ(json["i"].AsInt(), 13);
    EXPECT_TRUE(json["b"].AsBool());
    EXPECT_FALSE(json["one"].AsBool());
    EXPECT_EQ(json["f"].AsFloat(), 0.5f);
    // AsInt neither rounds nor cuts: 2.5 has a fraction and 3000000000 is above INT32_MAX, so both
    // give the default 0.
    EXPECT_EQ(json["half"].AsInt(), 0);
    EXPECT_EQ(json["half"].AsDouble(), 2.5);
    EXPECT_EQ(json["far"].AsInt(), 0);
    EXPECT_EQ(json["big"].AsInt64(), INT64_MAX);
    EXPECT_EQ(json["huge"].AsUInt64(), UINT64_MAX);
    EXPECT_EQ(json["less"].AsInt64(), INT64_MIN);
    EXPECT_EQ(json["list"][1].AsText(), "y");
    EXPECT_EQ(json["list"].Items().size(), 2u);
    EXPECT_EQ(json["i"].Items().size(), 1u);
    EXPECT_EQ(json["i"][0].AsInt(), 13);
    EXPECT_TRUE(json["nothing"].Items().empty());
    EXPECT_TRUE(json["nothing"].Exists());

    // A lookup in something absent gives another absent Json, so a chain needs no checks between
    // its steps.
    Json missing = json["no"]["such"][3]["member"];
    EXPECT_FALSE(missing.Exists());
    EXPECT_EQ(missing.AsInt(), 0);
    EXPECT_EQ(missing.AsText(), "");
    EXPECT_EQ(missing.Count(), 0);
    EXPECT_EQ(missing.ToText(), "");
    EXPECT_EQ(json["list"], json["list"]); // the same node
}

TEST(Json, WhatDoesNotReadKeepsItsDefault) {
    const Json json =
        Json::Parse(R"({"half":2.5,"far":3000000000,"word":"soon","nothing":null,"list":[1],"no":"False"})");
    for (const char* member : {"half", "far", "word", "nothing", "list", "missing"})
        EXPECT_EQ(json[member].AsInt(7), 7) << member;
    EXPECT_EQ(json["word"].AsFloat(0.5f), 0.5f);
    EXPECT_EQ(json["missing"].AsDouble(0.5), 0.5);
    EXPECT_TRUE(json["word"].AsBool(true));
    EXPECT_FALSE(json["no"].AsBool(true));
}

TEST(Json, Writers) {
    // An absent Json() is left out of the object, while nullptr is written as null. The float 0.1f
    // is written with the digits a float needs, not as 0.10000000149.
    Json json = Json::Object({{"z", 1},
                              {"a", true},
                              {"t", "\"\\\n\x01é"},
                              {"f", 0.1f},
                              {"l", Json::Array({1.5, nullptr, Json::Object()})},
                              {"gone", Json()}});
    EXPECT_EQ(json.ToText(), R"({"z":1,"a":true,"t":"\"\\\n\u0001é","f":0.1,"l":[1.5,null,{}]})");
    EXPECT_EQ(json.ToQuotedText(), R"({"z":"1","a":"true","t":"\"\\\n\u0001é","f":"0.1","l":["1.5","",{}]})");
    EXPECT_EQ(Json::Object({{"a", Json::Array({1, 2})}}).ToPrettyText(), "{\n  \"a\": [\n    1,\n    2\n  ]\n}");
    EXPECT_TRUE(Json::Parse(json.ToText()).Same(json));
    EXPECT_TRUE(std::isnan(Json::Parse(Json::Array({NAN}).ToText())[0].AsFloat()));
}

TEST(Json, WritingChangesTheSharedNode) {
    Json json, inner = Json::Object();
    json.Set("inner", inner).Set("x", 1);
    Json copy = json.Copy();
    // The node behind inner is the one json holds, so y appears in json but not in the copy taken
    // before.
    inner.Set("y", 2);
    json.Set("x", 3).Set("new", 4);
    json.Remove("new");
    EXPECT_EQ(json.ToText(), R"({"inner":{"y":2},"x":3})");
    EXPECT_EQ(copy.ToText(), R"({"inner":{},"x":1})");
    json.Set("x", Json());
    EXPECT_FALSE(json.Has("x"));
    EXPECT_THROW(json.Add(1), InvalidOperationError);
    EXPECT_THROW(json.NameAt(1), IndexError);
}

TEST(Json, ManyMembersKeepOrderAndAreFound) {
    Json json;
    std::string text = "{";
    for (int i = 0; i < 300; ++i) {
        json.Set("m" + std::to_string(i), i);
        // The first name added is m1, when the text is still just the brace, so it gets no comma.
        if (i % 3) text += (text.size() > 1 ? ",\"m" : "\"m") + std::to_string(i) + "\":" + std::to_string(i);
    }
    for (int i = 0; i < 300; i += 3) json.Remove("m" + std::to_string(i));
    EXPECT_EQ(json.ToText(), text + "}");
    EXPECT_EQ(json["m299"].AsInt(), 299);
    EXPECT_FALSE(json.Has("m3"));
}

TEST(Json, MistakesSayWhere) {
    auto mistake = [](std::string_view text) {
        try {
            return Json::Parse(text).ToText();
        } catch (const FormatError& error) {
            return std::string(error.what());
        }
    };
    EXPECT_THAT(mistake("{\n  \"a\": 1\n  \"b\": 2}"), testing::StartsWith("line 3, column 3: "));
    EXPECT_THAT(mistake(""), testing::StartsWith("line 1, column 1: "));
    // The length is given because a plain C string would end at the zero byte. The parser must not
    // end there either, so the error points at column 3.
    EXPECT_THAT(mistake(std::string_view("{}\0{}", 5)), testing::StartsWith("line 1, column 3: "));
    EXPECT_EQ(mistake(std::string(200, '[') + std::string(200, ']')).size(), 400u);
    EXPECT_THAT(mistake(std::string(100000, '[')), testing::HasSubstr("too deeply"));
    EXPECT_FALSE(Json::TryParse("{\"a\":").Exists());
}

TEST(Json, MangledDocumentsNeverDoHarm) {
    const std::string document =
        R"({"a":[1,-2.5e3,"t\u00e9\ud83d\ude00x",true,null],"b":{"c":{"d":[[],{}]}},"n":12345678901234567890})";
    RandomSource random(7);
    int read = 0;
    for (int i = 0; i < 20000; ++i) {
        std::string text = document;
        // Range leaves out its upper end, so there are one to four changes. Even four erasures of
        // eight characters leave 66 of the 98, so the text never gets empty and the index stays
        // valid.
        for (int changes = random.Range(1, 5); changes > 0; --changes) {
            size_t at = static_cast<size_t>(random.Range(0, static_cast<int>(text.size())));
            switch (random.Range(0, 4)) {
            case 0:
                text[at] = static_cast<char>(random.Next());
                break;
            case 1:
                text[at] = "{}[]\",:0\\"[random.Range(0, 9)];
                break;
            case 2:
                text.erase(at, static_cast<size_t>(random.Range(1, 9)));
                break;
            default:
                // A start of at most 89 leaves a full nine characters to insert.
                text.insert(at, document.substr(static_cast<size_t>(random.Range(0, 90)), 9));
            }
        }
        Json json = Json::TryParse(text);
        if (!json.Exists()) continue;
        ++read;
        std::string written = json.ToText();
        EXPECT_EQ(Json::Parse(written).ToText(), written); // what was read once is stable
    }
    // If hardly any text could still be read, the round trip above would prove nothing.
    EXPECT_GT(read, 500);
}

}
