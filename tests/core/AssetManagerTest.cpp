/*
 * Checks that a failed asset request is remembered and answered once the asset loads on a later
 * request.
 */
#include "core/assets/AssetManager.h"

#include "core/Register.h"
#include "core/localisation/LocalizationAsset.h"
#include "engine/Register.h"
#include "engine/content/Content.h"
#include "engine/registry/Type.h"

using namespace Brenvik;
using testing::ElementsAre;

namespace {

TEST(AssetManager, WhoAskedForAMissingAssetHearsOfItLater) {
    Engine::RegisterEngine();
    RegisterCore();
    std::vector<std::string> told;
    const LocalizationAsset asker; // who is gone isn't told
    auto ask = [&](const std::string& who) {
        // `who` is copied because the callback of a failed request outlives this call: it runs
        // again during the next ask, ahead of the new one, and no more once it has heard of the
        // load.
        auto tell = [&told, who](AssetManager::Asset& asset) {
            told.push_back(who + (asset.state == AssetManager::State::Loaded ? ": loaded" : ": failed"));
        };
        AssetManager::LoadAssetFromResources("late", Engine::FindType(typeid(LocalizationAsset)), {&asker, tell});
        return std::exchange(told, {});
    };
    EXPECT_THAT(ask("a"), ElementsAre("a: failed"));
    Engine::Content::AddFile("late.json", R"({"type": "LocalizationAsset"})");
    EXPECT_THAT(ask("b"), ElementsAre("a: loaded", "b: loaded"));
    EXPECT_THAT(ask("c"), ElementsAre("c: loaded"));
    Engine::Content::Close();
}

}
