/*
 * Checks when adverts may load and show, with a clock that is moved by hand and a phone that
 * records what it is asked. The fixture connects the managers; a test then calls Init, lets time
 * pass with LoadsAfter and asks Miss why an advert would be refused. Preferences and clock outlast
 * a test, so the constructor removes two keys and the destructor gives the real time back.
 */
#include <gtest/gtest.h>

#include "core/config/GridManager.h"
#include "core/prefs/UserPrefs.h"
#include "core/session/AppSession.h"
#include "monetisation/ads/AdManager.h"
#include "monetisation/ads/AdPlugin.h"
#include "monetisation/ads/InterstitialAdManager.h"
#include "monetisation/gates/AntiAddictionManager.h"
#include "support/FakePhone.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

class Interstitials : public testing::Test {
protected:
    struct Manager : InterstitialAdManager {
        using InterstitialAdManager::UpdateGridData;
        // Keeps the reason instead of reporting it, so that Miss can return it.
        void ReportInterstitialOpportunityMissReason(const std::string&, const std::string&,
                                                     const std::string& reason) override {
            miss = reason;
        }
        std::string miss;
    };
    struct Session : AppSession {
        using AppSession::sessionId;
    };

    Interstitials() {
        Clock::UseFixedSteps(1.0 / 60, DateTime(2026, 3, 15));
        UserPrefs::Remove("AdManager.TimeSpentInApp");
        UserPrefs::Remove("AdManager.CanStartShowingInterstitials");
        ads.adPlugin = &plugin;
        manager.adPlugin = &plugin;
        manager.adManager = &ads;
        manager.eventBus = &bus;
        manager.gridManager = &grid;
        manager.appSession = &session;
    }
    ~Interstitials() override { Clock::UseRealTime(); }

    void Configure(const std::string& settings) {
        manager.UpdateGridData(Json::Parse(R"({"ad": {"aC": )" + settings + "}}"));
    }
    /// Whether the phone is asked for an advert after so many seconds. It then has one at once.
    bool LoadsAfter(double seconds) {
        Clock::Advance(TimeSpan::FromSeconds(seconds));
        // The result is dropped on purpose: it takes away earlier calls, so the count below sees
        // only what OnUpdate asks for.
        phone.Calls();
        manager.OnUpdate();
        const bool loads = std::ranges::count(phone.Calls(), "getAdManager.loadInterstitialAd()") == 1;
        if (loads) manager.SetAdReady(true);
        return loads;
    }
    // An empty text means that the advert may be shown. The arguments are swapped on the way, as
    // the manager takes the target first.
    std::string Miss(const char* from = "Runner", const char* to = "GameOver") {
        return manager.CanShowTimeoutedInterstitialAd(to, from) ? "" : manager.miss;
    }
    void ShowOne() {
        manager.ShowInterstitial("Runner", "GameOver");
        manager.HideInterstitial();
    }

    FakePhone& phone = FakePhone::Install({{"getAdManager.isAdsEnabled", true}});
    AdPlugin plugin;
    AdManager ads;
    EventBus bus;
    GridManager grid;
    Session session;
    Manager manager;
};

// Foreground time adds up to 200 + 99 = 299 seconds, just short of 300, and 1.5 more go past it.
// The hour between pause and resume must not count.
TEST_F(Interstitials, ANewPlayerHasFiveMinutesInTheForeground) {
    manager.Init();
    EXPECT_FALSE(LoadsAfter(200));
    manager.OnAppPause();
    Clock::Advance(TimeSpan::FromHours(1));
    manager.OnAppResume();
    EXPECT_FALSE(LoadsAfter(99));
    EXPECT_TRUE(LoadsAfter(1.5));
    manager.OnAppPause();
    EXPECT_TRUE(UserPrefs::GetBool("AdManager.CanStartShowingInterstitials"));
}

TEST_F(Interstitials, TimeOutsGrowAndBeginAgainWithASession) {
    session.sessionId = 2;
    manager.Init();
    EXPECT_EQ(Miss(), "time-out_not-ready");
    EXPECT_TRUE(LoadsAfter(0));
    EXPECT_FALSE(LoadsAfter(19));
    EXPECT_EQ(Miss(), "time-out");
    // False because the advert from the start is still in hand, while the first time-out of 20
    // seconds is now over: 19 + 2 = 21. After a shown advert the wait is 120 seconds, so 119 fail
    // and 121 pass, until a new session begins with the short one again.
    EXPECT_FALSE(LoadsAfter(2));
    for (int round = 0; round < 2; ++round) {
        EXPECT_EQ(Miss(), "");
        ShowOne();
        EXPECT_FALSE(LoadsAfter(119));
        EXPECT_EQ(Miss(), "time-out_not-ready");
        EXPECT_TRUE(LoadsAfter(2));
    }
    ShowOne();
    bus.FireEvent(CommonEvent::NewSession);
    EXPECT_TRUE(LoadsAfter(21));
    EXPECT_EQ(Miss(), "");
}

TEST_F(Interstitials, TheRemoteConfigurationCountsWhereItIsSound) {
    manager.Init();
    Configure(R"({"fIPT": 1})");
    EXPECT_FALSE(LoadsAfter(2)) << "one of the two conditions is not enough";
    Configure(R"({"fIPT": 1, "fIPSS": 9, "iTs": 45})");
    EXPECT_TRUE(LoadsAfter(0));
    Configure(R"({"iTs": [30, -1, 60], "iSTs": [{"f": " Shop ", "t": "Home"}, {"f": "*", "t": "GameOver"}]})");
    bus.FireEvent(CommonEvent::NewSession);
    // The list with -1 is refused as a whole and the 45 from before stays: 44 seconds are too few,
    // though 30 would have been enough, and 46 pass. The transitions in the same configuration do
    // count, with the blanks around Shop cut off.
    LoadsAfter(44);
    EXPECT_EQ(Miss(), "time-out");
    LoadsAfter(2);
    EXPECT_EQ(Miss(), "");
    EXPECT_EQ(Miss("Shop", "Home"), "");
    EXPECT_EQ(Miss("Events", "Home"), "transition-disabled");
    // An empty list is a valid setting, so it replaces the former one and allows no transition.
    Configure(R"({"iSTs": []})");
    EXPECT_EQ(Miss(), "transition-disabled");
}

TEST_F(Interstitials, ABannerHasAHeightThatFitsTheScreen) {
    plugin.adManager = &ads;
    ads.SetBannerEnabled(true);
    plugin.SetBannerAdHeight(75);
    for (const int height : {-75, INT32_MAX}) EXPECT_THROW(plugin.SetBannerAdHeight(height), ArgumentError);
    EXPECT_EQ(ads.BannerHeightInPx(), 75);
}

TEST(AntiAddiction, IgnoredChangesAreNeverInterruptible) {
    AntiAddictionStringStateTransitions transitions;
    transitions.AddInterruptibleTransition("*", "Home");
    transitions.AddInterruptibleTransition("Home", "Runner");
    transitions.AddTransitionToIgnore("Nembo", "*");
    EXPECT_TRUE(transitions.IsInterruptibleTransition("*", "Home"));
    EXPECT_FALSE(transitions.IsInterruptibleTransition("*", "Runner"));
    // Matches both the interruptible rule for Home and the ignored one for Nembo, and the ignored
    // one wins.
    EXPECT_FALSE(transitions.IsInterruptibleTransition("Nembo", "Home"));
}

}

}
