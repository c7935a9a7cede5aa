#include <cstdlib>
#include <filesystem>

#include "engine/storage/Files.h"

namespace {

/// Each test program keeps its saved state and its scratch files to itself, and leaves nothing behind.
class OwnDataFolder : public testing::Environment {
public:
    void SetUp() override {
        std::string name = testing::TempDir() + "velmora-test-XXXXXX";
        folder = mkdtemp(name.data());
        setenv("TEST_TMPDIR", (folder + "/").c_str(), 1); // what testing::TempDir gives from here on
        std::filesystem::create_directory(folder + "/data");
        Engine::Files::SetDataFolder(folder + "/data");
    }
    void TearDown() override { std::filesystem::remove_all(folder); }

private:
    std::string folder;
};

const auto* const ownDataFolder = testing::AddGlobalTestEnvironment(new OwnDataFolder);

}
