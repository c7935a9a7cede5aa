/*
 * Runs the content checker over a small folder with five planted mistakes and expects each to be
 * told exactly once. The folder is written file by file, checked, and removed before the results
 * are compared. Apart from one bad letter in a block, the mistakes lie in what one file asks of
 * another, so the files count as a set.
 */
#include <filesystem>
#include <fstream>

#include <gmock/gmock.h>
#include <unistd.h>

#include "app/Register.h"
#include "engine/content/ContentCheck.h"

namespace Brenvik::Velmora {
namespace {

TEST(DefaultsCheck, TellsOnceWhatASkinAMissionAndABlockLack) {
    RegisterGame();
    // The process number keeps programs that run side by side out of each other's folder.
    const std::filesystem::path folder = testing::TempDir() + "velmora-defaults-" + std::to_string(getpid());
    const auto write = [&](const char* name, const char* text) {
        std::filesystem::create_directories((folder / name).parent_path());
        std::ofstream(folder / name) << text;
    };
    write("Localizations/key.json", R"({"type": "LocalizationAsset", "keysOf": "en"})");
    write("Localizations/en.json", R"({"type": "LocalizationAsset", "texts": {"goal": "Jump"}})");
    write("characters/hero.json",
          R"({"type": "CharacterSkinGroup", "skins": [{"type": "SkinData", "id": "Hero0", "skinId": "Hero0"}]})");
    write("goals.json", R"({"type": "SpecialEventsGoalsData", "GoalsDatas": [
        {"goalType": "JumpObstacles", "eventL10N": {"L10NTitle": "goal", "L10N": "gaol"},
         "specialEventStages": [{"worldNumber": 1, "stage": "Hops"}]}]})");
    // World 2 is open to the goal, but goals.json has a stage for world 1 alone.
    write("defaults.json", R"({"type": "DefaultGridConfiguration", "specialEventsGoalsData": "goals",
        "specialEventsGoalsConfig": {"SpecialEventsGoalsConfigurations": [
            {"goalType": "JumpObstacles", "availableWorlds": [1, 2]}]}})");
    // Two stages share one plan at different speeds, so its blocks can be met twice, yet the bad
    // letter has to be told once.
    write("worlds/universe.json", R"({"type": "UniverseData", "AllWorlds": {"type": "WorldData", "name": "World1",
        "World": "World1", "SpecialEventStages": [
            {"type": "StageData", "name": "Hops", "PlayerSpeed": 12, "layout": {"plan": "worlds/plan", "decks": "calm"}},
            {"type": "StageData", "name": "Hops2", "PlayerSpeed": 14, "layout": {"plan": "worlds/plan", "decks": "calm"}}
        ]}})");
    write("worlds/plan.json", R"({"type": "TrackPlan", "books": "worlds/own"})");
    write("worlds/own.blocks", "hop calm\n.q.\n");
    const std::vector<std::string> mistakes = Engine::ContentCheck::Run(folder);
    std::filesystem::remove_all(folder);

    using testing::Contains;
    using testing::HasSubstr;
    for (const char* expected :
         {"en.json has no text \"character.outfit_0\"", "Hero0 has no price", "en.json has no text \"gaol\"",
          "JumpObstacles has no stage in World2", "worlds/own.blocks: line 2, block hop: no sign has the letter q"})
        EXPECT_THAT(mistakes, Contains(HasSubstr(expected)).Times(1));
}

}
}
