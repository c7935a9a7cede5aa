/*
 * Checks when and how strongly the phone vibrates for a named event. A fake phone records the
 * calls, the clock moves in fixed steps of 1/16 s, and Play turns the calls of successive frames
 * into a string with one sign a frame. Reading the calls also empties the record, so a read whose
 * result is dropped clears what came before.
 */
#include "screens/haptics/HapticManager.h"
#include "core/config/ConfigDispatcher.h"
#include "core/config/GridManager.h"
#include "core/prefs/UserPrefs.h"
#include "engine/Register.h"
#include "engine/time/Clock.h"
#include "support/FakePhone.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

class HapticManagerTest : public testing::Test {
protected:
    // The fake phone and the saved preference have to be in place before Init. The read at the end
    // drops calls made during it.
    HapticManagerTest() {
        RegisterEngine();
        Clock::UseFixedSteps(1.0 / 16, DateTime(2026, 1, 1));
        phone = &FakePhone::Install({{"getSystemFeatureController.hasSystemFeature", true}});
        dispatcher.gridManager = &grid;
        UserPrefs::SetBool(HapticManager::HapticEnabledPref, true);
        manager.configDispatcher = &dispatcher;
        manager.hapticConfiguration = &configuration;
        manager.isOutsideLoadingScreen = true;
        manager.Init();
        phone->Calls();
    }
    ~HapticManagerTest() override {
        // The preference and the fixed clock outlive the fixture, so both are undone for the tests
        // that follow.
        UserPrefs::Remove(HapticManager::HapticEnabledPref);
        Clock::UseRealTime();
    }
    /// One sign for each frame: the strength of a vibration that begins, "s" where one is stopped.
    std::string Play(HapticConfiguration::HapticEvent event, int frames) {
        event.eventName = "event " + std::to_string(configuration.hapticEvents.size());
        configuration.hapticEvents = {event};
        HapticConfiguration fresh; // names are read once
        fresh.hapticEvents = {event};
        manager.hapticConfiguration = &fresh;
        manager.SendHapticEvent(event.eventName);
        phone->Calls();
        std::string seen;
        while (frames-- > 0) {
            Clock::BeginFrame();
            manager.OnUpdate();
            const auto calls = phone->Calls();
            EXPECT_LE(calls.size(), 1u);
            // Takes what follows the opening bracket: "0)" is a stop, anything else is shown by
            // its first character. A strength such as 0.5 thus appears as 0 and not as s.
            const std::string call = calls.empty() ? "" : calls[0].substr(calls[0].find('(') + 1);
            seen += call.empty() ? "." : call == "0)" ? "s" : call.substr(0, 1);
        }
        return seen;
    }

    FakePhone* phone;
    GridManager grid;
    ConfigDispatcher dispatcher;
    HapticConfiguration configuration;
    HapticManager manager;
};

TEST_F(HapticManagerTest, EventsVibrateInTheirWay) {
    const HapticConfiguration::HapticEvent bursts{.eventName = {},
                                                  .duration = 1000,
                                                  .mode = HapticMode::Burst,
                                                  .burstsAmount = 3,
                                                  .timePerBurstShot = 250,
                                                  .curve = {},
                                                  .intensity = 2};
    // A frame is 62.5 ms, so a burst of 250 ms lasts four. Three of them leave 250 ms of the 1000,
    // split into two pauses of two frames each; the last stop falls on frame 16.
    EXPECT_EQ(Play(bursts, 20), "2...s.2...s.2...s...");
    auto single = bursts;
    single.burstsAmount = 1;
    EXPECT_EQ(Play(single, 8), "2...s...");
    auto constant = bursts;
    constant.mode = HapticMode::Constant;
    // The event lasts 16 frames, so no stop is seen within these four.
    EXPECT_EQ(Play(constant, 4), "2...");
    auto curve = bursts;
    curve.mode = HapticMode::Curve;
    curve.duration = 250;
    curve.curve = Curve::Line(0, 1, 1, 0);
    // The strength follows the falling line and is sent anew each frame, with nothing more after
    // the fifth.
    EXPECT_EQ(Play(curve, 8), "32100...");
}

TEST_F(HapticManagerTest, NothingVibratesAgainstThePlayersWill) {
    configuration.hapticEvents = {{.eventName = "Boss", .duration = 100, .mode = HapticMode::Constant, .curve = {}}};
    // Clears the record first, so the answer covers this one event alone.
    auto vibrates = [&] {
        phone->Calls();
        manager.SendHapticEvent("Boss");
        manager.OnUpdate();
        return !phone->Calls().empty();
    };
    EXPECT_TRUE(vibrates());
    manager.isOutsideLoadingScreen = false;
    EXPECT_FALSE(vibrates());

    UserPrefs::Remove(HapticManager::HapticEnabledPref);
    ConfigDispatcher other;
    other.gridManager = &grid;
    HapticManager fresh;
    fresh.configDispatcher = &other;
    fresh.isOutsideLoadingScreen = true;
    fresh.Init();
    // Without a saved choice, a phone that can vibrate is reported as available, but vibration
    // stays off.
    EXPECT_TRUE(fresh.IsHapticAvailable());
    EXPECT_FALSE(fresh.enabled);
}

}
}
