#include "core/analytics/BigQueryManager.h"
#include "core/analytics/BigQueryTracker.h"
#include "core/analytics/TrackingManager.h"
#include "core/config/GridManager.h"
#include "core/config/GridPlugin.h"
#include "core/events/EventBus.h"
#include "core/session/AppSession.h"
#include "core/util/BuildConfig.h"
#include "engine/http/Http.h"
#include "engine/time/Clock.h"
#include "support/FakePhone.h"

using namespace Brenvik;
using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class AnalyticsTest : public testing::Test {
protected:
    AnalyticsTest() {
        Clock::UseFixedSteps(1 / 60.0, DateTime::FromUnixMilliseconds(1'700'000'000'123));
        zone = static_cast<int64_t>(Clock::ZoneOffset(Clock::UtcNow()).TotalMilliseconds());
        grid.eventBus = &bus;
        grid.gridPlugin = &plugin;
        plugin.gridManager = &grid;
        manager.bigQueryTracker = &tracker;
        manager.eventBus = &bus;
        manager.appSession = &session;
        manager.gridManager = &grid;
        tracking.bigQueryTracker = &tracker;
    }
    ~AnalyticsTest() override {
        Clock::UseRealTime();
        BuildConfig::SetFlavour(BuildConfig::Flavour::Release);
    }

    /// All that the phone was told since the last time.
    std::string Recorded() {
        std::string text;
        for (auto& call : phone.Calls()) text += call;
        return text;
    }

    FakePhone& phone = FakePhone::Install();
    int64_t zone = 0;
    EventBus bus;
    GridManager grid;
    GridPlugin plugin;
    AppSession session;
    BigQueryTracker tracker;
    BigQueryManager manager;
    TrackingManager tracking;
};

TEST_F(AnalyticsTest, RecordHoldsWhatWasSetAndItsStamps) {
    tracking.AddEvent("gc", "open", {}, "", "\"two\"", {}, int64_t{1} << 40, "", "", true);
    EXPECT_EQ(Recorded(), R"(addBqEvent({"gid":"gc","eid":"open","p1":"","p2":"\"two\"","p4":"1099511627776","p5":"",)"
                          R"("data":"","wifi":"2","rts":"1700000000123","rtzo":")" +
                              std::to_string(zone) + R"(","usid":"-1"}))");

    EXPECT_TRUE(tracker.CreateBuilder("gc", "open", true)->AddAndSend());
    EXPECT_THAT(phone.Calls(), ElementsAre(testing::StartsWith("addBqEvent("), "sendBqEventsToBackend(true, true)"));
    EXPECT_THROW(tracker.CreateBuilder(" ", "open"), ArgumentError);
    EXPECT_THROW(tracker.CreateBuilder("gc", ""), ArgumentError);
}

TEST_F(AnalyticsTest, ConfigurationNamesTheGroupsThatAreActive) {
    manager.Init();
    auto isActive = [&](const char* group) { return tracker.CreateBuilder(group, "open")->AddAndSend(); };
    struct Case {
        const char* grid;
        bool gc, session;
    } cases[] = {
        {R"({"activeEventGroups":["gc",""," "]})", true, false},
        {R"({"activeEventGroups":"session"})", false, true},
        {R"({})", false, false},
    };
    for (auto& [document, gc, session] : cases) {
        bus.FireEvent(CommonEvent::GridChanged, std::make_shared<Json>(Json::Parse(document)));
        EXPECT_EQ(isActive("gc"), gc) << document;
        EXPECT_EQ(isActive("session"), session) << document;
    }
    EXPECT_FALSE(tracker.IsGroupActive(""));
    phone.Calls();
    EXPECT_FALSE(isActive("gc"));
    EXPECT_THAT(phone.Calls(), IsEmpty());
}

TEST_F(AnalyticsTest, BuildKindDecidesWhatIsToldOfForcedEvents) {
    using Flavour = BuildConfig::Flavour;
    struct Case {
        Flavour flavour;
        bool forced;
        const char* expected; // a part of the record; none: it isn't recorded
    } cases[] = {
        {Flavour::Release, true, R"("eid":"open","wifi")"}, {Flavour::Release, false, nullptr},
        {Flavour::Production, true, R"("oDE":"false")"},    {Flavour::Production, false, nullptr},
        {Flavour::Development, false, R"("oDE":"true")"},
    };
    for (auto& [flavour, forced, expected] : cases) {
        BuildConfig::SetFlavour(flavour);
        BigQueryManager of;
        of.bigQueryTracker = &tracker;
        of.eventBus = &bus;
        of.appSession = &session;
        of.gridManager = &grid;
        of.Init();
        bus.FireEvent(CommonEvent::NewSession);
        tracker.CreateBuilder("gc", "open", forced)->Add();
        std::string record = Recorded();
        EXPECT_EQ(record.empty(), !expected);
        if (!expected) continue;
        EXPECT_NE(record.find(expected), std::string::npos) << record;
        EXPECT_NE(record.find(R"("usid":"0")"), std::string::npos) << record;
    }
}

}
