/*
 * Runs the plugins that speak to the phone against a FakePhone, which takes its answers from a
 * table and records calls. One test goes through the plugins' calls to see that the phone accepts
 * their names and types. The others look at what is built on the answers: which facts are kept,
 * how stores and display obstructions are read, and whose country code wins. An answer is put into
 * the table before the call that needs it, and Calls hands over what was recorded and empties the
 * list.
 */
#include "core/config/GridManager.h"
#include "core/config/GridPlugin.h"
#include "core/platform/AppPlugin.h"
#include "core/platform/AppShortcutPlugin.h"
#include "core/platform/CountryCodeOverrideManager.h"
#include "core/platform/CountryCodeOverridePlugin.h"
#include "core/platform/DisplayObstructionsProvider.h"
#include "core/services/EmailPlugin.h"
#include "core/services/GameCenterPlugin.h"
#include "core/services/GameWallPlugin.h"
#include "core/services/LocalNotificationPlugin.h"
#include "core/services/PushPlugin.h"
#include "core/services/UserSupportPlugin.h"
#include "core/services/video/VideoGalleryPlugin.h"
#include "core/services/video/VideoPlaybackPlugin.h"
#include "support/FakePhone.h"

using namespace Brenvik;
using testing::ElementsAre, testing::IsEmpty;

namespace {

class PhoneTest : public testing::Test {
protected:
    // Installed anew for each test, so answers and recorded calls don't carry over.
    FakePhone& phone = FakePhone::Install();
};

// The phone throws on a name, a type of argument or a type of result that it doesn't know.
TEST_F(PhoneTest, KnowsEveryCallOfThePlugins) {
    // Results are thrown away: what counts is that no call throws. A throw skips the rest of its
    // own group alone, so small groups keep a failure narrow.
    const std::vector<std::function<void()>> calls{
        [] {
            AppPlugin::Uid();
            AppPlugin::ServerBaseUrl();
            AppPlugin::FormattedCommonQueryParams();
        },
        [] {
            AppPlugin::Platform();
            AppPlugin::AppId();
            AppPlugin::AppToken();
            AppPlugin::AppVersion();
        },
        [] {
            AppPlugin::LibraryVersion();
            AppPlugin::PromoLibraryVersion();
            AppPlugin::UserAgentName();
        },
        [] {
            AppPlugin::InternalStoragePath();
            AppPlugin::AppLanguage();
            AppPlugin::AppLocale();
        },
        [] {
            AppPlugin::CountryCode();
            AppPlugin::AppStoreId();
            AppPlugin::AdvertisingId();
        },
        [] {
            AppPlugin::IsDevelServerEnabled();
            AppPlugin::IsDeviceCameraPresent();
        },
        [] {
            AppPlugin::NativeHeapSize();
            AppPlugin::NativeHeapAllocatedSize();
            AppPlugin::NativeHeapFreeSize();
        },
        [] {
            AppPlugin::AfterStartUpSceneLoad();
            AppPlugin::AfterMainSceneLoad();
            AppPlugin::AfterFirstRoomSceneLoad();
        },
        [] {
            AppPlugin::AfterResume();
            AppPlugin::GoToBackground();
            AppPlugin::ShowNativeSettings();
        },
        [] {
            AppPlugin::SetSplashScreenProgress(0.5f);
            AppPlugin::SetSplashScreenProgressText("a");
        },
        [] {
            AppPlugin::SetSplashScreenProgressTextWithColor("a", 1);
            // The form with one more number has to match a call of the phone too.
            AppPlugin::SetSplashScreenProgressTextWithColor("a", 1, 2);
        },
        [] {
            AppPlugin::HideSplashScreen();
            AppPlugin::SetDevelServerEnabled(true);
            AppPlugin::ToggleNativeLogging(true);
        },
        [] {
            AppPlugin::IsAppInstalled("a");
            AppPlugin::ResolveAndOpenUrl("https://a");
            AppPlugin::ShowNativeHtml("a");
        },
        [] {
            AppPlugin::DispatchException("a", "b");
            AppPlugin::UserStateRestored();
            AppPlugin::AdjustmentChanged();
        },
        [] { BuildStore::Group(); },
        [] { EmailPlugin().CanSendEmail(); },
        [] {
            // One list with an entry and, in the next call, an empty one, so that both are
            // converted for the phone.
            EmailPlugin().StartSendingEmail("a", "b", "c", {"d"});
            EmailPlugin().StartSendingLogsViaEmail("a", "b", "c", {});
        },
        [] {
            GameCenterPlugin().IsAvailable();
            GameCenterPlugin().IsSignedIn();
            GameCenterPlugin().IsSignInAvailable();
        },
        [] {
            GameCenterPlugin().SignIn();
            GameCenterPlugin().SignOut();
            GameCenterPlugin().PlayerId();
        },
        [] {
            GameCenterPlugin().OpenAchievements();
            GameCenterPlugin().UnlockAchievement(1);
        },
        [] {
            GameCenterPlugin().IncrementAchievement(1, 2, 50);
            GameCenterPlugin().SubmitGameScore(1, "a", 2);
        },
        [] { GameCenterPlugin().StartOpeningLeaderboard(1, "a"); },
        [] {
            // An empty array is enough here, as the phone looks at the type of an argument.
            GameWallPlugin().UpdateMiniGames(Engine::Json::Array());
            GameWallPlugin().ToggleSfxSound(true);
            GameWallPlugin().Open();
        },
        [] {
            PushPlugin().StartSubscribingToPushNotifications(true);
            PushPlugin().StartUnsubscribingFromPushNotifications();
        },
        [] {
            UserSupportPlugin().IsAvailable();
            UserSupportPlugin().IsMessagePending();
        },
        [] {
            UserSupportPlugin().ShowCenter();
            UserSupportPlugin().ShowPendingMessage();
        },
        [] {
            VideoGalleryPlugin().OpenVideoGalleryView("a");
            VideoGalleryPlugin().OpenVideoGalleryView("a", "b");
        },
        [] {
            VideoGalleryPlugin().OpenVideoGalleryViewWithUrl("a");
            VideoGalleryPlugin().ReportVGButtonImpression();
        },
        [] {
            VideoPlaybackPlugin().IsPlaybackSupported();
            VideoPlaybackPlugin().Play("{}");
        },
        [] {
            VideoPlaybackPlugin().Stop(true);
            VideoPlaybackPlugin().Hide();
        },
        [] { DisplayObstructionsProvider().LoadInfo(); },
        [] {
            CountryCodeOverridePlugin().MustShowCountryCodeOverride();
            LocalNotificationPlugin::ClearAllNotifications();
        },
        [] { AppShortcutPlugin().SetAppShortcuts("a"); },
    };
    // EXPECT_NO_THROW lets the loop go on, so one run shows each group that fails.
    for (auto& call : calls) EXPECT_NO_THROW(call());
}

TEST_F(PhoneTest, AServiceObjectIsAskedForOnce) {
    // The phone has no such object at first: the call fails, and that outcome isn't kept. The next
    // call asks again, and from then on the object is kept beyond the plugin instance, as each
    // line here makes a new one. That gives two getGameCenter() and no third.
    phone.missingServices = {"getGameCenter"};
    EXPECT_THROW(GameCenterPlugin().SignIn(), Engine::ArgumentNullError);
    phone.missingServices.clear();
    GameCenterPlugin().UnlockAchievement(7);
    // The name "weekly" doesn't reach the phone; just the number and the score do.
    GameCenterPlugin().SubmitGameScore(2, "weekly", 99);
    EXPECT_THAT(phone.Calls(), ElementsAre("getGameCenter()", "getGameCenter()", "getGameCenter.unlockAchievement(7)",
                                           "getGameCenter.submitGameScore(2, 99)"));
}

TEST_F(PhoneTest, FactsAreKeptOnceTheyAreKnown) {
    // `first` and `then` are the phone's answers to two calls in a row, `expected` is what the
    // second call returns.
    struct Case {
        std::string (*fact)();
        const char* call;
        std::string first, then, expected;
    };
    // The uid is asked for again, so b comes through. The version is kept from its first answer. A
    // blank app id isn't kept, which lets kv through, but an empty country code is, and AT goes
    // unseen.
    for (auto& [fact, call, first, then, expected] : std::vector<Case>{
             {AppPlugin::Uid, "getUid", "a", "b", "b"},
             {AppPlugin::AppVersion, "getAppVersion", "1.2", "1.3", "1.2"},
             {AppPlugin::AppId, "getAppId", " ", "kv", "kv"},
             {AppPlugin::CountryCode, "getCountryCode", "", "AT", ""},
         }) {
        phone.answers[call] = first;
        EXPECT_EQ(fact(), first) << call;
        phone.answers[call] = then;
        EXPECT_EQ(fact(), expected) << call;
    }
    // A null answer reads as empty text and isn't kept, so the locale that comes later is found.
    phone.answers["getAppLocale"] = {};
    EXPECT_EQ(AppPlugin::AppLocale(), "");
    phone.answers["getAppLocale"] = "de_AT";
    EXPECT_EQ(AppPlugin::AppLocale(), "de_AT");
}

TEST_F(PhoneTest, StoresAreKnownByTheirExactNames) {
    // A name that matches no store exactly falls to GooglePlay, as does a null one.
    for (auto& [name, group] : std::vector<std::pair<Engine::NativeValue, StoreGroup>>{
             {"ghuawei", StoreGroup::GlobalHuawei}, {"Amazon", StoreGroup::GooglePlay}, {{}, StoreGroup::GooglePlay}}) {
        // The group is kept after the first question; without the reset the later rows would get
        // the answer of the first.
        BuildStore::cachedGroup.reset();
        phone.answers["getStoreGroup"] = name;
        EXPECT_EQ(BuildStore::Group(), group);
    }
}

TEST_F(PhoneTest, DisplayObstructions) {
    DisplayObstructionsProvider provider;
    phone.answers["getDisplayObstructionsInfo"] = R"({"orientation": "landscapeLeft", "obstructions": []})";
    EXPECT_EQ(provider.Info().orientation, ScreenOrientation::LandscapeLeft);
    // Without a safeArea in the text all four sides are 0.
    EXPECT_THAT(provider.Info().safeArea.All(), ElementsAre(0, 0, 0, 0));

    // The second obstruction has the lowest 32-bit integer as its height and is dropped, which
    // leaves one of two.
    auto info = provider.ParseInfo(R"({"orientation": "portrait", "safeArea": {"top": 90},
                                       "obstructions": [{"x": 1, "y": 2, "width": 3, "height": 4, "transparent": true},
                                                        {"width": 3, "height": -2147483648}]})");
    ASSERT_EQ(info.obstructions.size(), 1u);
    EXPECT_EQ(info.obstructions[0].rect, (Engine::Rect{1, 2, 3, 4}));
    EXPECT_TRUE(info.obstructions[0].isTransparent);
    EXPECT_EQ(info.safeArea.top, 90);
    // An unknown orientation is an error for ParseInfo, while blank text gives the default,
    // Portrait.
    EXPECT_THROW(provider.ParseInfo(R"({"orientation": "sideways"})"), Engine::ArgumentOutOfRangeError);
    EXPECT_EQ(provider.ParseInfo(" ").orientation, ScreenOrientation::Portrait);

    phone.answers["getDisplayObstructionsInfo"] = "{sideways";
    // Broken text doesn't make Info throw; it falls back to Portrait. A new provider is asked, so
    // nothing that `provider` read earlier can play a part.
    EXPECT_EQ(DisplayObstructionsProvider().Info().orientation, ScreenOrientation::Portrait);
}

TEST_F(PhoneTest, CountryIsThePlayersChoiceOrTheConfigurations) {
    CountryCodeOverridePlugin plugin;
    GridPlugin gridPlugin;
    GridManager grid;
    grid.gridPlugin = &gridPlugin;
    CountryCodeOverrideManager manager;
    manager.countryCodeOverridePlugin = &plugin;
    manager.gridManager = &grid;
    phone.answers["getUserCountryCodeOverride"] = " ";
    // A blank override counts as none, and the grid hasn't been set up yet, so there is no code to
    // give.
    EXPECT_EQ(manager.CountryCode(), "");
    phone.answers["loadGridData"] = R"({"uD": {"cC": "CH"}})";
    grid.Setup();
    // As long as the player has made no choice, the code at uD.cC in the configuration applies.
    EXPECT_EQ(manager.CountryCode(), "CH");
    phone.answers["getUserCountryCodeOverride"] = "DE";
    // The player's choice goes before the configuration, which still says CH.
    EXPECT_EQ(manager.CountryCode(), "DE");
    // Empties the record, so that the list below holds the setter's calls alone.
    phone.Calls();
    // DE is the override already, so nothing is sent. AT is sent, and a blank code throws before
    // anything reaches the phone.
    manager.SetCountryCode("DE");
    manager.SetCountryCode("AT");
    EXPECT_THROW(manager.SetCountryCode(" "), Engine::ArgumentNullError);
    EXPECT_THAT(phone.Calls(), ElementsAre("setUserCountryCodeOverride(AT)"));
}

}
