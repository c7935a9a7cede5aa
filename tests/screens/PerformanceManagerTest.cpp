#include "screens/performance/PerformanceManager.h"
#include "core/prefs/UserPrefs.h"
#include "core/session/AppSession.h"
#include "engine/Register.h"
#include "support/FakePhone.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

TEST(PerformanceManagerTest, BenchmarksAreGraded) {
    struct Case {
        float fps;
        int processors;
        Quality quality;
    };
    for (auto& [fps, processors, quality] : {Case{19.9f, 8, Quality::Low},
                                             {20, 8, Quality::High},
                                             {20, 3, Quality::High},
                                             {20, 4, Quality::Mid},
                                             {39.9f, 2, Quality::Mid},
                                             {40, 4, Quality::High}})
        EXPECT_EQ(PerformanceManager::Grade(fps, processors), quality) << fps << " " << processors;
}

TEST(PerformanceManagerTest, ThePlayersChoiceIsKept) {
    RegisterEngine();
    FakePhone::Install({{"getAppVersion", "1.0"}});
    AppSession session;
    struct Tracker : VqBigQueryTracker {
        std::string told;
        void AddGameInfoFps(const std::string& quality, const std::string& source, int64_t fps) override {
            told += quality + " " + source + " " + std::to_string(fps) + ";";
        }
    } tracker;
    auto start = [&]() -> PerformanceManager& {
        auto& manager = SceneObject::Create("Performance").AddComponent<PerformanceManager>();
        manager.appSession = &session;
        manager.bqTracker = &tracker;
        manager.Init();
        return manager;
    };

    PerformanceManager& first = start();
    EXPECT_TRUE(first.MustPerformQualityCheck());
    std::string changes;
    first.onDeviceQualityChanged.Add([&](Quality quality) { changes += std::to_string(static_cast<int>(quality)); });
    first.SetTestResults(60, 4);
    first.SetTestResults(60, 4);
    EXPECT_EQ(tracker.told, "low benchmark 15;"); // once
    EXPECT_EQ(start().DeviceQuality(), Quality::Low);
    first.OverrideDeviceQuality(Quality::High);
    EXPECT_EQ(changes, "13");
    EXPECT_EQ(start().DeviceQuality(), Quality::High);
    EXPECT_EQ(
        UserPrefs::GetJson(PerformanceManager::QualitySettingKey).ToQuotedText(),
        R"({"quality":"1","processorCount":"8","frameCount":"60","realTime":"4","fps":"15","appVersion":"1.0","appSession":"0",)"
        R"("overrideQuality":"3"})");

    UserPrefs::Remove(PerformanceManager::QualitySettingKey);
    Scene::Clear();
}

}
}
