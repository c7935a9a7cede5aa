#include "engine/registry/Records.h"

using namespace Engine;

namespace {

enum class Medal : int { None, Silver = 2, Gold = 4 };
struct Lap {
    float seconds = 0;
    Medal medal = Medal::None;
};
struct Race {
    std::string tag;
    int64_t startedAt = 0;
    bool over = false;
    List<Lap> laps;
    List<int> levels{1, 2};
    std::optional<int> bonus;
    Vector2 place{0, 0};
    std::shared_ptr<Lap> best;
};

void RegisterRace() {
    static bool done = false;
    if (std::exchange(done, true)) return;
    Enumeration<Medal>("Medal", {{"None", Medal::None}, {"Silver", Medal::Silver}, {"Gold", Medal::Gold}});
    RecordClass<Lap>("Lap").Field("seconds", &Lap::seconds).Field("medal", &Lap::medal);
    RecordClass<Race>("Race")
        .Field("Tag", &Race::tag)
        .Field("startedAt", &Race::startedAt)
        .Field("over", &Race::over)
        .Field("laps", &Race::laps)
        .Field("levels", &Race::levels)
        .Field("bonus", &Race::bonus)
        .Field("place", &Race::place)
        .Field("best", &Race::best);
}

TEST(Records, AreWrittenInOrderOfDeclarationAndReadBack) {
    RegisterRace();
    Race race{"a\"b",    5233041986427387904,
              true,      {{12.1f, Medal::Gold}, {}},
              {},        3,
              {0.5f, 1}, std::make_shared<Lap>(Lap{7, Medal::None})};
    const std::string text = ToJson(race).ToText();
    EXPECT_EQ(text,
              R"({"Tag":"a\"b","startedAt":5233041986427387904,"over":true,"laps":[{"seconds":12.1,"medal":4},)"
              R"({"seconds":0,"medal":0}],"levels":[],"bonus":3,"place":[0.5,1],"best":{"seconds":7,"medal":0}})");
    EXPECT_EQ(ToJson(FromJson<Race>(Json::Parse(text))).ToText(), text);
    EXPECT_EQ(ToJson(FromJson<List<Race>>(ToJson(List<Race>{race, {}})))[0].ToText(), text);
}

TEST(Records, WhatIsMissingOrMakesNoSenseKeepsItsValue) {
    RegisterRace();
    const Race race = FromJson<Race>(Json::Parse(R"({"over":"true","place":7,"place2":[1],"laps":[{"medal":"Silver"},5],
        "startedAt":"12","bonus":null,"best":[],"future":{"a":[]}})"));
    EXPECT_TRUE(race.over);
    EXPECT_EQ(race.levels, (List<int>{1, 2}));
    EXPECT_EQ(race.laps.size(), 2);
    EXPECT_EQ(race.laps[0].medal, Medal::Silver);
    EXPECT_EQ(race.startedAt, 12);
    EXPECT_EQ(race.bonus, std::nullopt);
    EXPECT_EQ(ToJson(FromJson<Race>(Json())).ToText(), ToJson(Race()).ToText());
    EXPECT_EQ(FromJson<List<Race>>(Json::Parse("null")).size(), 0);
}

}
