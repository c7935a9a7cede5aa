/*
 * Writes a few island files with gaps into a temporary folder, lets ContentCheck::Run read them
 * and expects a message about each gap. RegisterGame comes first, so that the types named in the
 * JSON are known.
 */
#include <filesystem>
#include <fstream>

#include <gmock/gmock.h>
#include <unistd.h>

#include "app/Register.h"
#include "engine/content/ContentCheck.h"

namespace Brenvik::Velmora {
namespace {

TEST(IslandChecks, FindIslandsThatLackSomethingAndAWorldWithAnotherName) {
    RegisterGame();
    // The process id keeps test processes that run at the same time out of each other's folder.
    const std::string folder = testing::TempDir() + "velmora-islands-" + std::to_string(getpid());
    std::filesystem::create_directories(folder + "/builder");
    // The stream is a temporary, so the file is closed and complete when the statement ends.
    const auto write = [&](const char* name, const char* json) { std::ofstream(folder + name) << json; };
    write("/builder/ember.json", R"({"type": "Island", "template": "World_1"})");
    write("/builder/data.json",
          R"({"type": "BuilderData", "Islands": ["builder/ember", {"type": "Island", "template": "World_2"}]})");
    write("/universe.json", R"({"type": "UniverseData", "AllWorlds": {"type": "WorldData", "name": "Ember"}})");
    const std::vector<std::string> mistakes = Engine::ContentCheck::Run(folder);
    std::filesystem::remove_all(folder);

    using testing::Contains;
    using testing::HasSubstr;
    for (const char* expected : {"builder/ember has no boss", "builder/ember has no look", "builder/ember has no title",
                                 "the builder has 2 islands", "must be named \"World1\""})
        EXPECT_THAT(mistakes, Contains(HasSubstr(expected)));
}

}
}
