/*
 * Runs the seasonal token event inside a whole simulated game and checks how it starts, ends,
 * refuses bad data and keeps a player's tokens. Play starts a session and fills in the game and
 * event pointers, so Deliver and Open can be used only inside its callback. Event JSON goes in as
 * a piece of the grid configuration, and results are read back from the event manager, the
 * currency balances and the tracked events. Shifting the clock stands in for waiting. The flare
 * test at the end needs no game and calls the mesh parser directly.
 */
#include "SampleEvents.h"
#include "characters/CharacterManager.h"
#include "core/prefs/UserPrefs.h"
#include "engine/content/Content.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/http/Http.h"
#include "engine/interface/Image.h"
#include "engine/time/Clock.h"
#include "events/LiveOpsManager.h"
#include "events/tokens/SeasonalTokenEventState.h"
#include "events/tokens/TokenEventConfig.h"
#include "events/tokens/meshes/HomeTokenController.h"
#include "events/tokens/screen/CellController.h"
#include "run/track/WorldData.h"
#include "support/Finger.h"
#include "support/WholeGame.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

// The phone is a member, so two Play calls in one test are two sessions on the same phone, while
// both pointers are set anew at the start of each session.
class TokenEvent : public testing::Test {
protected:
    TokenEvent() {}

    void Play(const std::function<void()>& test) {
        phone.Play([&](VqGameStateManager& states) {
            game = &states;
            event = &states.liveOpsManager->GetSeasonalTokenEventManager();
            test();
        });
    }
    // Takes one event object or an array of them; either goes unchanged under ext.tEs.
    void Deliver(const Json& events) {
        game->liveOpsManager->UpdateGridConfig(Json::Object({{"ext", Json::Object({{"tEs", events}})}}));
    }
    /// The screen opens by itself once the art is there.
    void Open(const Json& events, int tokens) {
        Deliver(events);
        // Tokens are granted after the delivery because an event with a new id sets the balance to
        // 0.
        game->currencyManager->GotFreeCurrency("seasonal-tokens", tokens, "test", "test", true, false);
        WholeGame::Until([this] { return game->IsCurrent<SeasonalTokenEventState>(); });
        WholeGame::Frames(5);
    }

    WholeGame phone;
    VqGameStateManager* game = nullptr;
    SeasonalTokenEventManager* event = nullptr;
};

TEST_F(TokenEvent, AuthorsDressATokenOfTheHubAndTryAnotherInThePrices) {
    Play([&] {
        Open(LeafEvent(), 0);
        auto& token = SceneObject::Create("Token").AddComponent<HomeTokenController>();
        // The controller puts its mesh into this component, so the pointer has to be set before
        // either update is tried.
        token.meshFilter = &token.GetObject().AddComponent<MeshRenderer>();
        // No score event has been delivered, so this update leaves the mesh empty and the next one
        // has to be what fills it.
        token.TryUpdateScoreEventMeshController(game->liveOpsManager->GetScoreEventManager());
        EXPECT_FALSE(token.meshFilter->mesh);
        token.TryUpdateTokenController(*event);
        EXPECT_TRUE(token.meshFilter->mesh);

        Sprite* gem = Content::Load<Sprite>("ui/rewards/gem");
        // Returns how many images below the card carry the gem; the expectations read any count
        // above 0 as true.
        const auto showsGem = [gem](const CellController& card) {
            return std::ranges::count(card.GetObject().GetComponentsInChildren<Image>(false), gem, &Image::GetSprite);
        };
        auto& helper = token.GetObject().AddComponent<CellControllerHelper>();
        // Each card found replaces the one before, so the helper ends with the last card of the
        // open screen. Which card it is does not matter, as long as there is one.
        for (const Canvas* canvas : Canvas::Roots())
            for (auto* card : canvas->GetObject().GetComponentsInChildren<CellController>(false))
                helper.cellController = card;
        helper.SetTokenIcon(gem);
        helper.SetOffsetX(1);
        EXPECT_FALSE(showsGem(*helper.cellController)) << "until all three values have come";
        helper.SetOffsetY(2);
        EXPECT_TRUE(showsGem(*helper.cellController));
    });
}

TEST_F(TokenEvent, AFaultyEventIsReportedAndNoneRuns) {
    // Each row overwrites one key of a good event and names text that the report must contain. The
    // GIFT row asks only for the name of the report group that is switched on below, not for a
    // reason.
    const struct {
        const char *key, *value, *reason;
    } faults[] = {
        {"tTCH", "null", "grayscale color not set in event data"},
        {"mC", "null", "meshes configuration data not set in event data"},
        {"tRs", "[]", "deals not set in event data"},
        {"tRs", R"({"pC": "coins", "r": {"t": "CURRENCY", "v": "gems", "a": 1}})", "could not parse deals"},
        {"tRs", R"({"pC": "coins", "pA": -5, "r": {"t": "CURRENCY", "v": "gems", "a": 1}})", "could not parse deals"},
        {"tRs", R"([{"pC": "shells", "pA": 5, "r": {"t": "CURRENCY", "v": "gems", "a": 1}}])", "could not parse deals"},
        {"tRs", R"([{"pC": "coins", "pA": 5, "r": {"t": "UNLOCK", "v": "Nobody1", "a": 1}}])", "could not parse deals"},
        {"tRs", R"([{"pC": "coins", "pA": 5, "r": {"t": "GIFT", "v": "gems", "a": 1}}])", "cdn-config"},
        {"eT", "9223372036854775807", "is not a valid time"},
        {"sT", "null", "Parsing failed"},
    };
    // Joins the tracked events into one text, so a reason is found whichever event carries it.
    const auto reported = [] {
        std::string all;
        for (const Json& sent : WholeGame::TakeEvents()) all += sent.ToText();
        return all;
    };
    Play([&] {
        game->bqTracker->SetActiveGroups({"cdn-config"});
        Deliver(LeafEvent());
        // This reference is read only before the next delivery, which replaces the configuration
        // it points into.
        const SeasonalTokenEvent::Config& config = *event->Configuration();
        EXPECT_EQ(config.perUserDuration, 5);
        EXPECT_FALSE(config.headerColor);
        EXPECT_EQ(config.skinDeals.size(), 1u);
        EXPECT_EQ(config.deals[2]->priceAmount, 1);

        for (const auto& [key, value, reason] : faults) {
            // Several rows expect the same reason, so what was noted for the row before must go
            // first or it could satisfy this one.
            WholeGame::Phone().ForgetNoted();
            Deliver(LeafEvent("faulty").Set(key, Json::Parse(value)));
            EXPECT_FALSE(event->Configuration()) << value;
            EXPECT_THAT(reported(), testing::HasSubstr(reason)) << value;
        }
        // The faulty event is picked because it comes first and is running. Its refusal does not
        // pass the turn to the good event behind it.
        Deliver(Json::Array({LeafEvent("faulty").Set("mC", nullptr), LeafEvent()}));
        EXPECT_FALSE(event->Configuration()) << "the first that runs counts";
        Deliver(LeafEvent());
        // An empty list leaves the last id in place, unlike the ended event delivered next, which
        // clears the configuration.
        Deliver(Json::Array());
        EXPECT_EQ(event->ConfigurationId(), "leaf");
        Deliver(Json::Array({LeafEvent("past", -0.5)}));
        EXPECT_FALSE(event->Configuration());

        // Entries that cannot be read as events, here the 7 and the one with a word as its start,
        // are passed over and the next one is tried. One bad deal among good ones is dropped and
        // reported while the other two stay; in the table above, a bad deal with no good one
        // beside it sinks the event.
        Json unread = LeafEvent("unread"), half = LeafEvent("half");
        unread.Set("sT", "soon");
        half["tRs"][1].Set("pC", "shells");
        Deliver(Json::Array({7, unread, half}));
        ASSERT_EQ(event->ConfigurationId(), "half");
        EXPECT_EQ(event->Configuration()->deals.size(), 2u);
        EXPECT_THAT(reported(), testing::HasSubstr("could not parse deals"));
    });
}

TEST_F(TokenEvent, APlayersDaysCountFromTheFirstMomentEvenInALaterSession) {
    // Kept outside both sessions so that the second receives the very same event as the first.
    Json sample;
    Play([&] {
        sample = LeafEvent();
        // The picture does not arrive within the 20 frames, so the event is not enabled and the
        // player's days have not begun.
        Deliver(sample.Copy().Set("hTU", "https://velmora.invalid/events/leaf/late.png"));
        WholeGame::Frames(20);
        EXPECT_FALSE(event->Enabled());
    });
    Play([&] {
        Clock::ShiftDate(TimeSpan::FromDays(2));
        Deliver(sample);
        WholeGame::Until([this] { return event->Enabled(); });
        // The 5 days run from the date on which the event became enabled. Two days have gone by
        // since the first session, so a count begun at the first delivery would end two days too
        // early.
        EXPECT_EQ(event->PersonalisedEndDate(), Clock::LocalNow().Date().AddDays(5));

        List<Reminder> reminders;
        event->OnNotificationSchedule(reminders);
        ASSERT_EQ(reminders.size(), 4u);
        EXPECT_EQ(reminders[0].fireTime, event->PersonalisedEndDate().AddHours(-24));
        EXPECT_EQ(reminders[1].id, "notification.double_up_2");

        // Five more days reach the personal end: the event switches off and its skin deal can no
        // longer be found.
        Clock::ShiftDate(TimeSpan::FromDays(5));
        EXPECT_FALSE(event->Enabled());
        EXPECT_FALSE(event->TryGetDealForSkin("Kasimo2"));
        EXPECT_FALSE(UserPrefs::GetBool("ForceScreenOpenKey"));
    });
}

TEST_F(TokenEvent, ItEndsUnderItsOpenScreenAndTheNextOneStartsAfresh) {
    Play([&] {
        Open(LeafEvent("leaf", 1), 109);
        EXPECT_TRUE(event->CanShowHomeButtonExclamationMark());
        game->characterManager->FullyUnlockCharacterAndSkins(CharacterType::Kasimo);
        EXPECT_FALSE(event->CanShowHomeButtonExclamationMark()) << "the marked outfit is the player's";
        EXPECT_FALSE(Finger::Find("Over"));
        Clock::ShiftDate(TimeSpan::FromHours(2));
        WholeGame::Until([] { return Finger::Find("Over"); });

        // The deal is fetched before the ended event is delivered, since Configuration() can be
        // null after that.
        const auto coins = event->Configuration()->deals[1];
        Deliver(Json::Array({LeafEvent("past", -0.5)}));
        const int before = game->currencyManager->CoinBalance();
        // The open screen still sells: the deal brings 500 coins and the balance falls from 109 to
        // 99 tokens, so the ended event has not taken the rest.
        game->FireAction(GameAction::Buy, coins);
        WholeGame::Until([this] { return game->CurrentState()->GameState() == GameStates::RewardPopup; });
        WholeGame::Until([] { return Finger::Find("Over"); });
        EXPECT_EQ(game->currencyManager->CoinBalance(), before + 500);
        EXPECT_EQ(game->currencyManager->SeasonalTokensBalance(), 99);

        // Both values are extreme on purpose. The personal end must come out as the event's own
        // end time, and no double-up may remain.
        Deliver(LeafEvent("next", 48).Set("dID", INT32_MAX).Set("dUST", "-9000000.00:00"));
        EXPECT_EQ(game->currencyManager->SeasonalTokensBalance(), 0);
        EXPECT_TRUE(event->Enabled());
        EXPECT_EQ(event->PersonalisedEndDate(), event->Configuration()->endTime);
        EXPECT_FALSE(event->Configuration()->HasDoubleUp());
    });
}

TEST_F(TokenEvent, ANewStartOpensItsScreenAndOnlyANewIdTakesTheTokens) {
    Play([&] {
        const Json sample = LeafEvent();
        Open(sample, 37);
        // The start of the event raised this flag, and the first case expects it to be down.
        event->SetForceRouletteTokenReward(false);
        // The cases build on each other. The second moves the start and raises both flags but
        // keeps the 37 tokens. The third has that same moved start, so only its id is new: no flag
        // rises and the balance drops to 0.
        const struct {
            const char* name;
            Json event;
            bool isNewStart;
            int tokens;
        } cases[] = {
            {"the same", sample, false, 37},
            {"moved", sample.Copy().Set("sT", sample["sT"].AsInt64() - 1000), true, 37},
            {"renamed", sample.Copy().Set("sT", sample["sT"].AsInt64() - 1000).Set("eId", "acorn"), false, 0},
        };
        for (const auto& each : cases) {
            Deliver(each.event);
            EXPECT_TRUE(event->Enabled()) << each.name;
            EXPECT_EQ(event->ForceTokenEventScreenOpen(), each.isNewStart) << each.name;
            EXPECT_EQ(event->ForceRouletteTokenReward(), each.isNewStart) << each.name;
            EXPECT_EQ(game->currencyManager->SeasonalTokensBalance(), each.tokens) << each.name;
            event->SetForceTokenEventScreenOpen(false);
            event->SetForceRouletteTokenReward(false);
        }
        Deliver(LeafEvent("birch"));
        // Going back to the earlier id after two others brings its 37 tokens back, so a change of
        // id has to set the balance aside and not discard it.
        Deliver(cases[1].event);
        EXPECT_EQ(game->currencyManager->SeasonalTokensBalance(), 37) << "the clock was ahead for a while";
    });
}

TEST_F(TokenEvent, AnEventThatIsHeardOfOfflineStartsAndKeepsItsTokens) {
    Play([&] {
        Deliver(LeafEvent("earlier", 1));
        WholeGame::Until([this] { return event->Enabled(); });
        Clock::ShiftDate(TimeSpan::FromDays(7));
        // Made after the shift so that its times fit the moved clock.
        const Json leaf = LeafEvent();
        Http::SetReachability(0);
        Deliver(leaf);
        WholeGame::Until([this] { return event->Enabled(); });
        game->currencyManager->GotFreeCurrency("seasonal-tokens", 37, "test", "test", true, false);
        Http::SetReachability(2);
        // The same event arrives again once the network is back; its id is unchanged, so the
        // tokens earned offline must stay.
        Deliver(leaf);
        EXPECT_EQ(game->currencyManager->SeasonalTokensBalance(), 37);
    });
}

TEST(TokenEventMeshes, AWorldsOwnFlareComesBeforeThatOfAllWorlds) {
    // World 2 is also part of the combined value 3, which stands earlier in the list, yet the
    // entry for exactly 2 wins. World 1 is part of 3 as well but has no entry of its own, so it
    // gets the first entry's red.
    const auto meshes = TokenEventMeshesConfigurationData::ParseFromJsonNode(Json::Parse(R"({"rFCPs": [
        {"wIdF": 1073741824, "cP": {"fCH": "#F00"}}, {"wIdF": 3, "cP": {"fCH": "#0F0"}}, {"wIdF": 2, "cP": {"fCH": "#00F"}}]})"));
    EXPECT_EQ(meshes.GetRunnerFlareColorPairForWorld(Worlds{2}).foreground, Colour(0, 0, 1, 1));
    EXPECT_EQ(meshes.GetRunnerFlareColorPairForWorld(Worlds{1}).foreground, Colour(1, 0, 0, 1));
}

}
}
