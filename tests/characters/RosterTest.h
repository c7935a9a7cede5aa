#pragma once

#include "app/DefaultGridConfiguration.h"
#include "app/Register.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "core/config/ConfigDispatcher.h"
#include "core/prefs/UserPrefs.h"
#include "economy/items/SkinPurhcaseConfigurationParser.h"
#include "engine/content/Content.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/Frame.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"
#include "events/LiveOpsManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "support/FakePhone.h"
#include "user/UserManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/AchievementManager.h"
#include "user/services/VqGameCenterManager.h"
#include "user/services/VqGridManager.h"

using namespace Brenvik;
using namespace Brenvik::Velmora;
using namespace Engine;

struct UnlockTracker : VqBigQueryTracker {
    void AddUnlockOutfit(const std::string& mode, const std::string& id, bool forced,
                         const std::optional<std::string>&) override {
        events.push_back("outfit " + id + " " + mode + (forced ? " forced" : ""));
    }
    void AddUnlockSkinPart(const std::string& id, int collected, int all, bool) override {
        events.push_back("part " + id + " " + std::to_string(collected) + "/" + std::to_string(all));
    }
    std::vector<std::string> events;
};

/// The game's own roster, and a player who has saved nothing.
class RosterTest : public testing::Test {
protected:
    // Reading the pack takes longer than any of the tests.
    static void SetUpTestSuite() {
        RegisterGame();
        Content::Open("content");
    }
    static void TearDownTestSuite() { Content::Close(); }

    RosterTest() {
        Clock::UseFixedSteps(1 / 60.0, DateTime(2024, 5, 6, 12, 0, 0, DateTime::Kind::Utc));
        Log::ForgetErrors();
        FakePhone::Install();
        user.bqTracker = &tracker;
        user.currencyManager = &currencies;
        currencies.currencyStateStore = &user;
        currencies.Init();
        achievements.gameCenterManager = &nobodySignedIn;
        roster = Content::Load<CharacterCustomizations>("characters/roster");
        UserPrefs::Remove(CharacterManager::PrefsCharacterManager);
        UserPrefs::Remove("Home.SelectedCharacter.Unreadable");
    }
    ~RosterTest() override {
        EXPECT_THAT(Log::ErrorsSoFar().first, testing::IsEmpty());
        Scene::Clear();
        for (const auto& group : roster->characterSkinGroups)
            for (const auto& skin : group->skins) skin->unlockDate = 0;
        Clock::UseRealTime();
    }

    /// Starts the game again with whatever is saved.
    CharacterManager& Start() {
        Scene::Clear();
        dispatcher = std::make_unique<ConfigDispatcher>();
        dispatcher->gridManager = &grid;
        auto& manager = SceneObject::Create("Main").AddComponent<CharacterManager>();
        auto& camera = SceneObject::Create("Camera").AddComponent<CameraFollowPlayer>();
        camera.camera = &camera.GetObject().AddComponent<Camera>(); // the hero's tunnel hangs below it
        manager.characterCustomizations = roster;
        skinPrices.Init(Content::Load<DefaultGridConfiguration>("user/defaults")->skinPurchaseConfig, *dispatcher,
                        tracker);
        manager.ApplyProperties(grid, *dispatcher, liveOps.GetSeasonalTokenEventManager(),
                                skinPrices.skinPurchaseConfig);
        manager.onCharacterSelected.Add(&camera, &CameraFollowPlayer::OnCharacterSelected);
        manager.onCharacterUnlocked.Add(&achievements, &AchievementManager::OnCharacterUnlocked);
        unlockedSkins.Init(manager, liveOps.GetScoreEventManager(), tracker, user);
        manager.Init();
        return manager;
    }

    Ref<CharacterCustomizations> roster;
    UnlockTracker tracker;
    AchievementManager achievements;
    VqGridManager grid;
    std::unique_ptr<ConfigDispatcher> dispatcher;
    LiveOpsManager liveOps;
    UnlockedSkins unlockedSkins;
    SkinPurhcaseConfigurationParser skinPrices;
    UserManager user;
    VqCurrencyManager currencies;
    struct : VqGameCenterManager {
        bool IsSignedIn() override { return false; }
    } nobodySignedIn;
};
