#include <filesystem>
#include <fstream>

#include <gmock/gmock.h>
#include <unistd.h>

#include "app/Register.h"
#include "engine/content/ContentCheck.h"

namespace Brenvik::Velmora {
namespace {

TEST(IslandChecks, FindListsThatLackAnIslandAndAWorldWithAnotherName) {
    RegisterGame();
    const std::string folder = testing::TempDir() + "velmora-islands-" + std::to_string(getpid());
    std::filesystem::create_directories(folder + "/builder");
    const auto write = [&](const char* name, const char* json) { std::ofstream(folder + name) << json; };
    write("/builder/data.json", R"({"type": "BuilderData", "WorldPaths": ["World_1", "World_2"]})");
    write("/home.json", R"({"SelectWorldPanelUIController": {"WorldNameKeys": ["one", "two"]}})");
    write("/screen.json", R"({"BuilderUIController": {"WorldNameKeys": ["one"]}})");
    write("/audio.json", R"({"GameAudioEventManager": {}})");
    write("/sky.json", R"({"BuilderSky": {}})");
    write("/universe.json", R"({"type": "UniverseData", "AllWorlds": {"type": "WorldData", "name": "Ember"}})");
    const std::vector<std::string> mistakes = Engine::ContentCheck::Run(folder);
    std::filesystem::remove_all(folder);

    using testing::Contains;
    using testing::HasSubstr;
    for (const char* expected : {"home.json: EnterWorldSprites needs", "screen.json: WorldNameKeys needs",
                                 "audio.json: BuilderAmbientSfxAudios needs", "sky.json: looks needs",
                                 "the builder has 2 islands", "must be named \"World1\""})
        EXPECT_THAT(mistakes, Contains(HasSubstr(expected)));
    EXPECT_THAT(mistakes, testing::Not(Contains(HasSubstr("home.json: WorldNameKeys"))));
}

}
}
