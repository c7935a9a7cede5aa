/*
 * Plays a whole game and checks which analytics events its actions raise, with their fields and
 * order. Two tests are tables of calls beside the expected events as text: the queue is emptied
 * after each row, so a row answers for its own call, while the game's state carries over to the
 * next. The third follows a run, whose record holds events back until a pause, and checks that
 * they keep the time at which they were raised.
 */
#include "characters/CharacterManager.h"
#include "engine/time/Clock.h"
#include "kinds/BoostType.h"
#include "kinds/GadgetType.h"
#include "kinds/GoalState.h"
#include "monetisation/ads/VideoClipManager.h"
#include "run/record/RunnerAnalytics.h"
#include "run/record/RunnerStateData.h"
#include "screens/VqEventBus.h"
#include "support/WholeGame.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {
namespace {

using Engine::Json;
using Game = VqGameStateManager;
using Video = VideoEventType;

/// As "gc/iap p1=gems p3=5", without their stamps and with the world's name as WORLD.
std::string TakeEvents(Game& game) {
    std::string text;
    // Taking the events empties the queue, so a call whose result is dropped serves to clear it.
    for (const Json& event : WholeGame::TakeEvents()) {
        text += (text.empty() ? "" : "; ") + event["gid"].AsText() + "/" + event["eid"].AsText();
        // Empty fields are left out, so an expected text also says that the others weren't set.
        for (const char* key : {"res", "p1", "p2", "p3", "p4", "p5", "data"})
            if (!event[key].AsText().empty()) text += std::string(" ") + key + "=" + event[key].AsText();
    }
    // The name can stand inside data too, so the whole text is searched. Going on 5 characters
    // later, the length of WORLD, skips what was just put in.
    const std::string world = game.bqTracker->GetWorld();
    for (size_t at = text.find(world); at != text.npos; at = text.find(world, at + 5))
        text.replace(at, world.size(), "WORLD");
    return text;
}

TEST(Currencies, EachChangeHasItsBalanceCountersAndEvent) {
    WholeGame().Play([](Game& game) {
        VqCurrencyManager& bank = *game.currencyManager;
        constexpr int Most = std::numeric_limits<int>::max();
        // The rows build on each other: gems go 50, 50, 50, 47, 45, 40, 41, 40, 42, 42 and then to
        // the largest int. Credit less debit is the balance, as in 53 - 11 = 42, except in the
        // last row: there the balance stops at the limit, while the 64-bit credit counts the whole
        // gift.
        const struct {
            std::function<void()> call;
            int balance; // of gems, like the counters
            int64_t credit, debit;
            // Empty means that no event may come. The taking for debug still lowers the balance,
            // but the failed Convert to pearls must leave gems and counters as they were.
            const char* events;
        } rows[] = {
            {[&] { bank.PurchasedCurrency("gems", 50, "pack", "paid", true, true); }, 50, 50, 0,
             "gc/iap p1=gems p2=pack p3=50 p4=50; purchase/receipt p2=pack data=paid"},
            {[&] { bank.PurchasedNonCurrency("pass", "", true); }, 50, 50, 0, "gc/iap p2=pass p3=0 p4=-1"},
            {[&] { bank.GotFreeCurrency("gems", 0, "box", "", false, true); }, 50, 50, 0, "gc/box p1=gems p3=0 p4=50"},
            {[&] { bank.TakeCurrency("gems", 3, "", "offers-int", "debug", true, true); }, 47, 50, 3, ""},
            {[&] { bank.TakeCurrency("gems", 2, "", "skin", "hat", "Shop"); }, 45, 50, 5,
             "gc/skin p1=gems p2=hat p3=-2 p4=45 p5=Shop"},
            {[&] { bank.TakeCurrency("gems", 5, "ended", false); }, 40, 50, 10,
             R"(gc/ended p1=gems p3=-5 p4=40 data={"eventId":"ended"})"},
            {[&] { bank.GotFreeCurrency("gems", 1, "deal", "d1", "s7"); }, 41, 51, 10,
             R"(gc/deal p1=gems p2=d1 p3=1 p4=41 data={"eventId":"s7"})"},
            {[&] { bank.Convert("gems", 1, "coins", 100, "x"); }, 40, 51, 11,
             R"(gc/conversion p1=gems p2=x p3=-1 p4=40 p5=WORLD data={"eventId":""}; gc/conversion p1=coins p2=x p3=100 p4=100 p5=WORLD data={"eventId":""})"},
            {[&] { bank.ConvertFromMission("coins", 60, "gems", 2, "x"); }, 42, 53, 11,
             "gc/conversion p1=coins p2=x p3=-60 p4=40; gc/conversion p1=gems p2=x p3=2 p4=42"},
            {[&] { EXPECT_ANY_THROW(bank.Convert("gems", 1, "pearls", 1, "x")); }, 42, 53, 11, ""},
            {[&] { bank.GotFreeCurrency("gems", Most, "", "", true, false); }, Most, int64_t(Most) + 53, 11, ""},
        };
        TakeEvents(game);
        // Keeps its last value, so a row that changes nothing passes whether or not the listener
        // is called; the 50 of the first row proves that it is.
        int shown = 0;
        game.eventBus->onCurrencyGemsChange.Add(Engine::Callback<int>([&](int gems) { shown = gems; }));
        for (const auto& row : rows) {
            // row has to be a reference into rows for this subtraction to give its index.
            SCOPED_TRACE("row " + std::to_string(&row - rows));
            row.call();
            EXPECT_EQ(shown, row.balance) << "screens are told";
            const VqCurrencyAccount& gems = bank.GetVqCurrencyState()->GetVqAccount("gems");
            EXPECT_EQ(std::tuple(gems.Balance(), gems.CumulativeCredit(), gems.CumulativeDebit()),
                      std::tuple(row.balance, row.credit, row.debit));
            EXPECT_EQ(TakeEvents(game), row.events);
        }
    });
}

TEST(Analytics, EventsHaveTheirFields) {
    WholeGame().Play([](Game& game) {
        VqBigQueryTracker& tracker = *game.bqTracker;
        // The list doesn't gate everything: user-state, upgrade, gc, video-offers and mission
        // aren't in it, yet rows below expect such events.
        tracker.SetActiveGroups({"settings", "cdn-config", "no-video-offers", "character-info", "screen"});
        game.tutorialManager->SetTutorialDone(TutorialStage::SpecialEventOpeningTutorial);
        // The FAIL row reports this Success without a reward as no-reward and passes acme on as
        // ProviderId.
        const RewardedAdData video{AdResult::Success, false, "acme"};
        // The attempt puts goalNumber in p4 and progress in p5, while the claim puts the reward in
        // p5. The difficulty isn't set here and comes out as 0.
        GoalState goal;
        goal.eventType = EventType::Running;
        goal.goalType = GoalType::HitFlyingRaccons;
        goal.goalNumber = 9;
        goal.progress = 4;
        goal.rewardType = RewardType::Gems;
        // Order matters for the screen rows at the end, since each goes on from the screen the one
        // before entered.
        const std::pair<std::function<void()>, const char*> rows[] = {
            {[&] { tracker.AddSettingsChangeEvent("music", false, false); }, "settings/change p1=music p2=off"},
            {[&] { tracker.AddSettingsChangeEvent("quality", "low", false); }, "settings/change p1=quality p2=low"},
            {[&] { tracker.AddUpdateBannerShowEvent(); }, ""}, // its group isn't active
            {[&] { tracker.AddUserStateRestore(false, true); }, "user-state/restore p2=new-remote"},
            {[&] { tracker.AddUnlockOutfit("box", "Kasimo1", false, std::nullopt); },
             "character-info/unlock-outfit p1=box p2=Kasimo1 p5=WORLD data={}"},
            {[&] { tracker.AddBuilderUpgradeAttractionEvent(0, "mill", 2, 5, std::nullopt, "coins"); },
             "upgrade/repair p1=WORLD p2=mill p3=2 p4=5 data=coins"},
            {[&] { tracker.AddGCBoxOpen("free-box", "free", 1); },
             R"(gc/open-box p1=free-box p2=free p3=-1 p4=0 data={"boxOpenCount":0})"},
            {[&] { tracker.AddCdnSuccessEvent("T", "url", "hash", 0); }, "cdn-config/success p1=T p2=url p5=hash"},
            {[&] { tracker.AddCdnErrorEvent("T", "url", "why", 7); }, "cdn-config/error res=7 p1=T p2=url p5=why"},
            {[&] { tracker.ReportVideoOfferEvent("box", Video::SHOW, video, 1, "Home", Json()); }, ""},
            {[&] { tracker.ReportVideoOfferEvent("box", Video::FAIL, video, 1, "Home", Json()); },
             R"(video-offers/fail p2=box p3=1 p5=Home data={"ProviderId":"acme","FailReason":"no-reward","WorldId":"WORLD"})"},
            {[&] {
                 tracker.AddNoVideoOffersEvent(Video::POPUP_SHOW, "box", 3, std::nullopt, Json(), "tokens", "Shop");
             },
             R"(no-video-offers/popup-show res=3 p1=tokens p2=box p5=Shop data={"worldId":"WORLD"})"},
            {[&] { tracker.AddSpecialEventAttempt(60, goal, 2); },
             R"(mission/attempt res=60 p1=HitFlyingRaccons p3=2 p4=9 p5=4 data={"MissionType":"Running","GoalAttemptSeqNum":"0","Cumulative":"true","Difficulty":"0","WorldId":"None"})"},
            {[&] { tracker.AddSpecialEventClaim(goal); }, "mission/claim p1=HitFlyingRaccons p5=Gems"},
            {[&] {
                 // This stage has to be refused with an exception, and the empty text says that
                 // nothing was queued before it.
                 EXPECT_ANY_THROW(
                     tracker.AddBQEventTutorialStep(TutorialStage::RooftopTutorial, TutorialState::Show, 1, ""));
             },
             ""},
            {[&] { tracker.TryAddScreenEnterEvent("StartUp", "Home", "None"); },
             "screen/screen-enter p1=StartUp p2=Home"},
            {[&] {
                 tracker.OnAppPause(); // time away doesn't count
                 Engine::Clock::Advance(Engine::TimeSpan::FromSeconds(100));
                 tracker.OnAppResume();
                 // res drops the fraction, so 2000.5 gives 2000.
                 Engine::Clock::Advance(Engine::TimeSpan::FromMilliseconds(2000.5));
                 // Comes before the entering event, which carries the time spent on the screen
                 // being left. The StartUp row has no such call and no res.
                 tracker.StartScreenChange(nullptr);
                 tracker.TryAddScreenEnterEvent("Home", "Shop", "Go");
             },
             "screen/screen-enter res=2000 p1=Home p2=Shop p3=0 p4=0 p5=Go"},
            {[&] {
                 // The screen changes while paused: Runner gets 0 ms, and GiveUp mustn't count
                 // before OnAppResume, or its 3000 would hold the 100 seconds too.
                 tracker.OnAppPause(); // which a run answers with its pause dialog
                 tracker.StartScreenChange(nullptr);
                 tracker.TryAddScreenEnterEvent("Runner", "GiveUp", "Pause");
                 Engine::Clock::Advance(Engine::TimeSpan::FromSeconds(100));
                 tracker.OnAppResume();
                 Engine::Clock::Advance(Engine::TimeSpan::FromMilliseconds(3000.5));
                 tracker.StartScreenChange(nullptr);
                 tracker.TryAddScreenEnterEvent("GiveUp", "Runner", "Close");
             },
             "screen/screen-enter res=0 p1=Runner p2=GiveUp p3=0 p4=0 p5=Pause; "
             "screen/screen-enter res=3000 p1=GiveUp p2=Runner p3=0 p4=0 p5=Close"},
        };
        TakeEvents(game);
        for (const auto& [call, events] : rows) {
            call();
            EXPECT_EQ(TakeEvents(game), events);
        }
    });
}

TEST(Analytics, ARunHoldsEventsBackAndTheyKeepTheirTimes) {
    WholeGame().Play([](Game& game) {
        const auto run = std::make_shared<RunnerStateData>();
        run->activeCharacter = game.characterManager->selectedCharacter;
        run->bigQueryTracker = game.bqTracker.Get();
        // The single Power doesn't turn up in PickupsCollected below; the 3 shields do, as S.
        run->powerupsPickupCount[BoostType::Power] = 1;
        run->powerupsPickupCount[BoostType::Shield] = 3;
        run->usedGadgets[GadgetType::JetBike] = 2;
        TakeEvents(game);

        // From here events are held in the run's record, apart from run/start, which goes out at
        // once.
        game.runnerAnalytics->OnEnter(run);
        // No frame runs before the next call, so the coupon must bear this same millisecond.
        const int64_t raisedAt = Engine::Clock::UtcNow().UnixMilliseconds();
        game.bqTracker->AddCouponEvent("Runner", "show");
        EXPECT_THAT(TakeEvents(game), testing::AllOf(testing::StartsWith("run/start res=0 p1=Kasimo"),
                                                     testing::Not(testing::HasSubstr(";"))));
        // Frames move the clock on, so a stamp made on sending would differ from raisedAt.
        WholeGame::Frames(60);
        game.runnerAnalytics->OnAppPause(*run);
        EXPECT_EQ(WholeGame::TakeEvents().at(0)["rts"].AsInt64(), raisedAt);

        // The first event of the exit carries the statistics; after it, events go out directly
        // again.
        game.runnerAnalytics->OnExit(*run);
        const auto events = WholeGame::TakeEvents();
        const Json statistics = Json::Parse(events.at(0)["data"].AsText());
        EXPECT_EQ(statistics["PickupsCollected"].ToText(), R"([{"S":"3"}])");
        EXPECT_EQ(statistics["GadgetsUsed"].ToText(), R"({"jet-bike":2})");
        game.bqTracker->AddCouponEvent("GameOver", "show");
        EXPECT_EQ(TakeEvents(game), "coupon/coupon p1=GameOver p2=show");

        // Neither a full record nor one that goes without an end disturbs later events.
        auto endless = std::make_shared<RunnerStateData>();
        game.runnerAnalytics->OnEnter(endless);
        // The loop goes one beyond the capacity: with room for 4, the fifth event finds the record
        // full, so it is emptied and the fifth stays in it alone.
        const int room = endless->cachedBigQueryEventBuilders.Capacity();
        for (int i = 0; i <= room; ++i) game.bqTracker->AddCouponEvent("Runner", "show");
        EXPECT_EQ(endless->cachedBigQueryEventBuilders.Count(), 1);
        TakeEvents(game);
        // The run disappears without OnExit. The tracker must then neither touch its record nor go
        // on holding events back.
        endless.reset();
        game.bqTracker->AddCouponEvent("Home", "show");
        EXPECT_EQ(TakeEvents(game), "coupon/coupon p1=Home p2=show");
    });
}

}
}
