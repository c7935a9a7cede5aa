#include <gtest/gtest.h>

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/roster/SkinData.h"
#include "core/prefs/UserPrefs.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/content/Content.h"
#include "engine/interface/RawImage.h"
#include "hub/home/HomeState.h"
#include "news/NewsProxyState.h"
#include "news/WhatsNewConfiguration.h"
#include "news/WhatsNewState.h"
#include "news/screen/NewsActionButton.h"
#include "screens/shell/LoadingState.h"
#include "settings/RateAppState.h"
#include "settings/SettingsRows.h"
#include "settings/SettingsState.h"
#include "settings/restore/RestoreState.h"
#include "settings/restore/UserStateRestoreHelper.h"
#include "support/Finger.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"
#include "user/services/VqGameCenterManager.h"

namespace Brenvik::Velmora {

namespace {

using Engine::Json;

std::string KeysOf(const SettingsRows& rows) {
    static const std::map<SettingsCellType, std::string> optional{{SettingsCellType::GooglePlay, "service"},
                                                                  {SettingsCellType::Notifications, "push"},
                                                                  {SettingsCellType::HapticFeedback, "haptic"},
                                                                  {SettingsCellType::ReminderSound, "reminder"},
                                                                  {SettingsCellType::InterestAds, "ads"},
                                                                  {SettingsCellType::HowToPlay, "how"},
                                                                  {SettingsCellType::Coupons, "coupons"},
                                                                  {SettingsCellType::HelpAndSupport, "help"},
                                                                  {SettingsCellType::Eula, "eula"},
                                                                  {SettingsCellType::ChildSafe, "children"},
                                                                  {SettingsCellType::ePrivacy, "privacy"},
                                                                  {SettingsCellType::Contact, "contact"},
                                                                  {SettingsCellType::Country, "country"}};
    std::string keys;
    for (const auto& row : rows) {
        if (!optional.contains(row->settingsType)) continue;
        keys += (keys.empty() ? "" : " ") + optional.at(row->settingsType);
        if (row->settingsType == SettingsCellType::InterestAds && dynamic_cast<CheckboxCellData*>(row.get()))
            keys += "-switch";
    }
    return keys;
}

TEST(Settings, RowsFollowTheStoreAndWhatThePhoneOffers) {
    const SettingsData rich{.ageGatePassed = true,
                            .gameCenterAvailable = true,
                            .isGdprConsentRequired = true,
                            .pushNotificationsAvailable = true};
    const SettingsData child{.gameCenterAvailable = true, .isGdprConsentRequired = true};
    const SettingsData extras{.ageGatePassed = true,
                              .areCouponsEnabled = true,
                              .showHowToPlay = true,
                              .isHapticAvailable = true,
                              .isSupportAvailable = true};
    const std::tuple<StoreGroup, SettingsData, const char*> cases[] = {
        {StoreGroup::GooglePlay, rich, "service push reminder ads"},
        {StoreGroup::Amazon, rich, "push reminder ads"},
        {StoreGroup::China, rich, "push reminder"},
        {StoreGroup::GlobalHuawei, rich, "reminder"},
        {StoreGroup::Zavavo, rich, ""},
        {StoreGroup::Dodirire, rich, ""},
        {StoreGroup::GooglePlay, child, "reminder"},
        {StoreGroup::AppStore, extras, "haptic reminder ads-switch how coupons help"}};
    for (const auto& [group, facts, rows] : cases) EXPECT_EQ(KeysOf(RowsOfSettings(group, facts)), rows) << int(group);

    EXPECT_EQ(KeysOf(RowsOfLegalTerms(StoreGroup::China, true, true, "PT")), "eula");
    EXPECT_EQ(KeysOf(RowsOfLegalTerms(StoreGroup::Amazon, true, false, {})), "eula children contact");
    EXPECT_EQ(KeysOf(RowsOfLegalTerms(StoreGroup::Amazon, false, true, "PT")), "eula privacy contact country");
}

TEST(Settings, AddressesAndTheGameService) {
    WholeGame phone;
    phone.device =
        Json::Parse(R"({"answers": {"getGameCenter.isAvailable": true, "getGameCenter.getPlayerId": "me"}})");
    phone.Play([](VqGameStateManager& game) {
        game.Open<SettingsState>();
        WholeGame::Frames(60);
        const std::pair<const char*, bool> addresses[] = {{"https://example.invalid/a", true},
                                                          {"MARKET://details?id=a", true},
                                                          {"mailto:help@example.invalid", true},
                                                          {"file:///etc/passwd", false},
                                                          {" content://a", false},
                                                          {"DATA:text/html,a", false},
                                                          {"intent://a#Intent;end", false},
                                                          {"javascript:a()", false},
                                                          {"--help", false},
                                                          {"", false}};
        for (const auto& [address, opens] : addresses) {
            WholeGame::Phone().ForgetNoted();
            game.Find<SettingsState>()->OpenUrl(address, false);
            EXPECT_EQ(WholeGame::Phone().Noted("openUrl").size(), opens ? 1u : 0u) << address;
        }

        Finger::Tap("SignIn");
        EXPECT_TRUE(game.gameCenterManager->IsSignedIn());
        WholeGame::Until([&] { return game.IsCurrent<SettingsState>(); });
        WholeGame::Frames(30);
        Finger::Tap("Achievemetns");
        EXPECT_EQ(WholeGame::Phone().Noted("getGameCenter.openAchievements").size(), 1u);
        Finger::Tap("GooglePlay");
        EXPECT_FALSE(game.gameCenterManager->IsSignedIn());
        WholeGame::Until([&] { return game.IsCurrent<SettingsState>(); });
        WholeGame::Frames(30);

        WholeGame::Phone().Happen(Json::Parse(R"({"event": "network", "value": 0})"));
        WholeGame::Frames(30); // offers go with the network, and taps wait for a look at that
        Finger::Tap("GooglePlay");
        EXPECT_FALSE(game.gameCenterManager->IsSignedIn());
        EXPECT_EQ(game.CurrentState()->Tag(), "NoConnection");
        Finger::Press(Engine::Key::Escape);

        // As if a sign-in had begun to upload while the settings close, and nobody ever answered.
        game.FireAction(GameAction::Close);
        WholeGame::Frames(2);
        game.Open<LoadingState>();
        WholeGame::Until([&] { return game.IsCurrent<HomeState>(); });
    });
}

TEST(Rating, IsAskedForThreeTimesAtMostAndNotAfterANo) {
    WholeGame phone;
    phone.device = Json::Parse(R"({"configuration": {"rateAppUrl": "market://details?id=velmora"}})");
    phone.Play([](VqGameStateManager& game) {
        const auto asks = [&](int runs, int upgrades, GameAction answer = GameAction::RateLater,
                              const char* after = "GameOver") {
            game.userManager->GetLocalUser().numberOfAllRuns = runs;
            game.userManager->GetLocalUser().numberOfAllUpgrades = upgrades;
            if (!game.Of<RateAppState>().TryOpen(after)) return false;
            WholeGame::Frames(2);
            game.FireAction(answer);
            WholeGame::Frames(2);
            return true;
        };
        EXPECT_FALSE(asks(7, 9));
        EXPECT_FALSE(asks(8, 10, GameAction::RateLater, "Shop"));
        EXPECT_TRUE(asks(8, 0));
        EXPECT_FALSE(asks(29, 21));
        EXPECT_TRUE(asks(0, 22));
        EXPECT_FALSE(asks(79, 35));
        EXPECT_TRUE(asks(80, 0));
        EXPECT_FALSE(asks(999, 999));

        UserPrefs::SetInt(RateAppState::NumberOfShowedKey, 0);
        EXPECT_TRUE(asks(999, 999, GameAction::DontLike));
        EXPECT_FALSE(asks(999, 999));
    });
}

TEST(Restore, AnOfferBeforeTheFirstScreenLeadsHome) {
    WholeGame phone;
    phone.Play([](VqGameStateManager& game) {
        const std::pair<const char*, const char*> heroes[] = {
            {R"({})", "Kasimo0"},
            {R"({"cIAP": [], "cPS": []})", "Kasimo0"},
            {R"({"cIAP": ["Dorvo0"], "cPS": [{"cT": 3, "sPS": [{"id": "Dorvo0", "uSD": 255, "l": false}]}]})",
             "Dorvo0"},
            {R"({"cIAP": ["Nobody"], "cPS": [{"cT": 1, "sPS": [{"id": "Kasimo0", "uSD": 255, "l": false}]}]})",
             "Kasimo0"}};
        for (const auto& [record, skinId] : heroes) {
            SCOPED_TRACE(record);
            const Json user = Json::Object({{"tS", 510}, {"mV2", 1}, {"cS", Json::Parse(record)}});
            game.userStateRestoreHelper->PrepareRestore(Json::Object({{"u", user}}), false);
            game.EnterFirstState();
            ASSERT_EQ(game.CurrentState()->Tag(), "Restore");
            WholeGame::Frames(40);
            Finger::Tap("Choose");
            Finger::Tap("Yes");
            EXPECT_EQ(game.ActiveStates().front()->Tag(), "Home");
            EXPECT_EQ(game.characterManager->selectedCharacter->skinData->id, skinId);
        }
    });
}

TEST(Restore, ThePlayersGameIsShownAsItHasBecomeSinceTheRefusal) {
    WholeGame phone;
    phone.Play([](VqGameStateManager& game) {
        game.userStateRestoreHelper->PrepareRestore(Json::Parse(R"({"u": {"hSV2": 500, "cS": {}}})"), false);
        game.currencyManager->GotFreeCurrency("coins", 4321, "test", "", "");
        EXPECT_EQ(game.Of<RestoreState>().WaitingOffer()->currentState->currencyState->GetBalance("coins"), 4321);
    });
}

TEST(News, TheButtonShowsThePhonesPictureAndNewsLeaveTheMusicAsItWas) {
    WholeGame phone;
    phone.device = Json::Parse(R"({"events": [{"on": "getPromoNewsManager.openManualNews", "event": "nothing"}]})");
    phone.Play([](VqGameStateManager& game) {
        Engine::Files::Write("news.png", *Engine::Content::Read("ui/faces/raccoon.png"));
        Engine::Files::Write("broken.png", "no picture");
        for (const std::string file : {"news.png", "broken.png", "missing.png"}) {
            const Json button = Json::Object({{"img", file}});
            WholeGame::Phone().Happen(
                Json::Object({{"event", "send"}, {"method", "UpdateManualNewsButton"}, {"text", button}}));
            WholeGame::Frames(30);
            ASSERT_TRUE(Finger::Find("News")) << file;
            EXPECT_EQ(Finger::Find("News")->GetObject().GetComponentsInChildren<Engine::RawImage>(false).size(),
                      file == "news.png" ? 1u : 0u);
        }

        for (const bool muted : {false, true}) {
            if (muted) game.gameAudioEventManager->SetMuteMusic(true);
            Finger::Tap("News");
            EXPECT_EQ(game.CurrentState()->Tag(), "NewsProxy");
            EXPECT_TRUE(game.gameAudioEventManager->MuteMusic());
            Finger::Press(Engine::Key::Escape);
            WholeGame::Frames(30);
            EXPECT_EQ(game.CurrentState()->Tag(), "Home");
            EXPECT_EQ(game.gameAudioEventManager->MuteMusic(), muted);
        }

        // Their own close button is hidden, as the phone has one. Shown, it works.
        Finger::Tap("News");
        Engine::Transform* close = nullptr;
        for (const Engine::Canvas* canvas : Engine::Canvas::Roots())
            for (auto* button : canvas->GetObject().GetComponentsInChildren<NewsActionButton>(true))
                close = &button->GetTransform();
        ASSERT_TRUE(close);
        close->GetObject().SetActive(true);
        close->GetObject().SetName("CloseNews");
        WholeGame::Frames(60);
        Finger::Tap("CloseNews");
        WholeGame::Frames(30);
        EXPECT_EQ(game.CurrentState()->Tag(), "Home");
    });
}

TEST(WhatsNew, ShowsOnceForEachMinorVersionAndNeverToANewPlayer) {
    EXPECT_EQ(WhatsNewState::MajorAndMinorOf("2"), "2.0");
    EXPECT_EQ(WhatsNewState::MajorAndMinorOf("1.5.1"), "1.5");
    EXPECT_EQ(WhatsNewState::MajorAndMinorOf("beta"), "beta");

    const auto announces = [](VqGameStateManager& game, const char* shownVersion) {
        if (shownVersion) UserPrefs::SetString(WhatsNewState::PrefsKey, shownVersion);
        game.whatsNewConfiguration->mustShowWhatsNew = true;
        game.Of<WhatsNewState>().Init();
        return game.Of<WhatsNewState>().TryOpen();
    };
    WholeGame phone;
    phone.device = Json::Parse(R"({"answers": {"getAppVersion": "1.5.1"}})");
    phone.Play([&](VqGameStateManager& game) { EXPECT_FALSE(announces(game, "")); });
    phone.Play([&](VqGameStateManager& game) {
        EXPECT_TRUE(announces(game, "1.4"));
        WholeGame::Frames(30);
        Finger::Tap("Ok");
        EXPECT_EQ(game.CurrentState()->Tag(), "Home");
        EXPECT_FALSE(announces(game, nullptr));
    });
}

}

}
