/*
 * Checks when the gate lets a pop-up open. In a window at the session's start the number of
 * pop-ups is limited; after it, an opening is followed by a quiet time. The rules come from the
 * grid configuration over the bus or, depending on the build flavour, from stored debug settings
 * that Init reads. A new session starts the count and the window again.
 */
#include "core/popups/MasterPopUpManager.h"

#include "core/config/GridManager.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/BuildConfig.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"

using namespace Brenvik;
using namespace Engine;
using testing::ElementsAre;

namespace {

class MasterPopUpManagerTest : public testing::Test {
protected:
    MasterPopUpManagerTest() {
        Preferences::DeleteAll();
        Clock::UseFixedSteps(1 / 60.0, DateTime(2026, 1, 1, 0, 0, 0, DateTime::Kind::Utc));
        gate.eventBus = &bus;
        gate.gridManager = &grid;
        gate.Init();
        start = Clock::UtcNow();
    }
    ~MasterPopUpManagerTest() override {
        Preferences::DeleteAll();
        Clock::UseRealTime();
    }
    /// What the gate says so many seconds after the session's start.
    std::string Ask(double seconds, const std::string& id = "news") {
        // Seconds count from `start` and not from the last call, so the clock moves by the
        // difference.
        Clock::Advance(start.AddSeconds(seconds) - Clock::UtcNow());
        return std::string(gate.CheckBlockade(id).value_or("open"));
    }
    void Configure(const char* rules) {
        auto document = Json::Object({{"ext", Json::Object({{"pUC", Json::Parse(rules)}})}});
        bus.FireEvent(CommonEvent::GridChanged, std::make_shared<Json>(document));
    }

    EventBus bus;
    GridManager grid;
    MasterPopUpManager gate;
    DateTime start;
};

TEST_F(MasterPopUpManagerTest, FewOpenAtFirstThenOneAtATime) {
    for (int second : {0, 1, 44}) {
        EXPECT_EQ(Ask(second), "open");
        gate.OnPopUpOpen("news");
    }
    EXPECT_EQ(Ask(45), "popup-start-limit-reached"); // the last moment of the window
    EXPECT_EQ(Ask(46), "open");                      // no quiet time after those of the window
    gate.OnPopUpOpen("news");
    // The last one opened at 46: 9 seconds later is too soon, 11 are enough.
    EXPECT_EQ(Ask(55), "popup-mid-time-window-active");
    EXPECT_EQ(Ask(57), "open");

    bus.FireEvent(CommonEvent::NewSession);
    start = Clock::UtcNow();
    EXPECT_EQ(Ask(1), "open");
    EXPECT_EQ(gate.OpenedPopUpCount(), 0);

    for (int opened = 0; opened < 3; ++opened) gate.OnPopUpOpen("news");
    EXPECT_EQ(Ask(2), "popup-start-limit-reached");
    Clock::ShiftDate(TimeSpan::FromDays(-1));
    // Asked directly, because Ask would move the clock back to its place after `start` and undo
    // the shift.
    EXPECT_FALSE(gate.CheckBlockade("news")) << "or nothing would open for a day";
}

TEST_F(MasterPopUpManagerTest, RemoteConfigurationSetsTheRules) {
    // The limit may come as text, and a list of one as a plain string.
    Configure(R"({"sL": "5", "sSWD": 20, "sPL": ["A", "B"], "mPL": "B"})");
    EXPECT_EQ(Ask(1, "Z"), "popup-start-no-priority");
    EXPECT_EQ(Ask(1, "A"), "open");
    MasterPopUpManager::PopUpIds ids{"X", "B", "A"};
    gate.SortSessionList(ids);
    EXPECT_THAT(ids, ElementsAre("A", "B", "X"));
    EXPECT_EQ(Ask(21, "Z"), "open");
    gate.SortSessionList(ids);
    // Listed ids come first and the others keep their order: past second 20 the list is just B, so
    // A stays ahead of X.
    EXPECT_THAT(ids, ElementsAre("B", "A", "X"));

    Configure(R"({"sSWD": 60})"); // a missing limit is 0
    EXPECT_EQ(Ask(22), "popup-start-limit-reached");
    bus.FireEvent(CommonEvent::GridChanged, std::make_shared<Json>(Json::Object()));
    EXPECT_EQ(Ask(23), "open");
}

TEST_F(MasterPopUpManagerTest, DebugSettingsCountOutsideReleaseBuilds) {
    UserPrefs::SetInt("MasterPopUpManager.Debug.StartSessionPopUpCountLimit", 0);
    gate.Init();
    // The stored limit of 0 is ignored here and counts once the flavour is Production.
    EXPECT_EQ(Ask(1), "open");
    BuildConfig::SetFlavour(BuildConfig::Flavour::Production);
    gate.Init();
    EXPECT_EQ(Ask(1), "popup-start-limit-reached");
    UserPrefs::SetBool("MasterPopUpManager.Debug.BlockadeSuspended", true);
    gate.Init();
    EXPECT_EQ(Ask(1), "open");
    UserPrefs::SetBool("MasterPopUpManager.Debug.Enabled", false);
    gate.Init();
    // Disabling outweighs the suspended blockade, which is still set.
    EXPECT_EQ(Ask(1), "popups-disabled");
    // The flavour outlives the test and has to be put back.
    BuildConfig::SetFlavour(BuildConfig::Flavour::Release);
}

}
