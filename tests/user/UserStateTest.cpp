/*
 * Checks how a player's game travels between phone and backend: what is uploaded and when, what a
 * failed or unheard upload leaves behind, and how a saved game is restored on another phone. The
 * fixture runs a local Backend that both phones talk to under one player id. Tests change the
 * game, ask for an upload, let Settle run the frames it needs, and then look at the uploads, at
 * the state kept on the backend or at the stored preferences. The tests at the end need no Backend
 * and cover saved games and stored values of odd or broken shape.
 */
#include "Backend.h"
#include "characters/CharacterManager.h"
#include "core/prefs/UserPrefs.h"
#include "economy/purchases/IapPacks.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/rewards/VqRewardingHelper.h"
#include "events/LiveOpsManager.h"
#include "monetisation/purchases/ProcessingPurchase.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "settings/restore/UserStateRestoreHelper.h"
#include "support/Finger.h"
#include "support/PlayedRun.h"
#include "support/WholeGame.h"
#include "tutorials/TutorialHelper.h"
#include "user/UserManager.h"
#include "user/backend/UserStateUnmarshaller.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {
namespace {

using Engine::Json;
using Game = VqGameStateManager;
using Mode = UserManager::ESendingMode;
using testing::ElementsAre;

// Two phones of one player on one backend. A test that needs only one leaves otherPhone unplayed.
class UserStateTest : public testing::Test {
protected:
    UserStateTest() {
        // The salt has to be in the environment before a game starts to sign its uploads; the 1
        // replaces a value that is already there.
        setenv("VELMORA_SIGNING_SALT", Backend::Salt, 1);
        Connect(phone, "first");
        Connect(otherPhone, "second");
    }

    // Both phones give the player id "ada" but a different uid, so they share the state kept under
    // "GP|ada" and can still be told apart. The whole "answers" object is replaced, so a test that
    // wants another answer has to set it afterwards.
    void Connect(WholeGame& which, const char* uid) {
        which.device.Set("answers", Json::Object({{"getUid", uid},
                                                  {"getServerBaseUrl", backend.Address()},
                                                  {"getGameCenter.isAvailable", true},
                                                  {"getGameCenter.isSignedIn", true},
                                                  {"getGameCenter.getPlayerId", "ada"}}));
    }
    static void Earn(Game& game, const char* currency, int amount) {
        game.currencyManager->GotFreeCurrency(currency, amount, "test", "", true, true);
    }
    /// The uploads that reach the backend, once all have ended.
    std::vector<Backend::Upload> Settle() {
        // Taking the uploads also empties the list, so each call returns only what came since the
        // last one. Tests call it and drop the result to clear the uploads of a start.
        WholeGame::Frames(12);
        return backend.TakeUploads();
    }
    // The callbacks run in later frames, so they hold their own copy of the name and write to the
    // fixture, which outlives every Play.
    UserManager::Feedback Told(const std::string& name) {
        return {[this, name] { outcomes.push_back(name + " cancelled"); },
                [this, name](const Json&) { outcomes.push_back(name + " done"); },
                [this, name](std::exception_ptr) { outcomes.push_back(name + " failed"); }};
    }
    // Saves first, so that the file holds what is in memory. Two equal texts then mean that
    // nothing was changed in between, either stored or waiting to be stored.
    static std::string StoredText() {
        UserPrefs::Save();
        return *Engine::Files::ReadText("preferences");
    }

    // Declared before the phones, so it is built first and destroyed last and is there as long as
    // they are.
    Backend backend;
    WholeGame phone, otherPhone;
    std::vector<std::string> outcomes;
};

// Four requests give three uploads, since c is cancelled. The first carries the 5 gems; the 2
// earned while it is in flight are not acknowledged with it, so the second carries the balance of
// 7. The request with true sends fields that have not changed as well, such as "hSV2".
TEST_F(UserStateTest, UploadsGoInOrderAndCarryWhatTheBackendLacks) {
    phone.Play([&](Game& game) {
        UserManager& user = *game.userManager;
        // Clears the upload that the start itself makes, which would otherwise be counted with the
        // ones below.
        const auto first = Settle();
        ASSERT_EQ(first.size(), 1u);
        EXPECT_EQ(Json::Parse(first[0].body)["cVs"].Count(), 14) << "a new version sends everything";
        EXPECT_EQ(user.RemotePlayerId(), "ada");

        Earn(game, "gems", 5);
        user.SendUserStateToBackend(false, false, Told("a"));
        Earn(game, "gems", 2); // in flight: not part of what is acknowledged
        user.SendUserStateToBackend(false, false, Told("b"));
        user.SendUserStateToBackend(false, false, Told("c"));
        user.SendUserStateToBackend(true, false, Told("d"));
        const auto uploads = Settle();
        // Compared without order, because a cancelled request may end before one that is still in
        // flight.
        EXPECT_THAT(outcomes, testing::UnorderedElementsAre("a done", "b done", "c cancelled", "d done"));
        ASSERT_EQ(uploads.size(), 3u);
        EXPECT_THAT(Json::Parse(uploads[0].body).Names(), ElementsAre("cVs", "rId", "cS", "bS", "sED"));
        // Only gems is listed, as no other currency has changed since the upload at the start. The
        // numbers travel as text.
        EXPECT_EQ(Json::Parse(uploads[0].body)["cVs"].ToText(), R"({"gems":{"id":"gems","b":"5","cC":"5","cD":"0"}})");
        EXPECT_EQ(Json::Parse(uploads[1].body)["cVs"]["gems"]["b"].AsInt(), 7);
        EXPECT_TRUE(Json::Parse(uploads[2].body).Has("hSV2"));

        Earn(game, "raccoons", 3);
        user.SendUserStateToBackend(false, false);
        EXPECT_EQ(Settle().size(), 0u) << "raccoons alone are no reason";
    });
    // A restart on the same preferences. The raccoons that were not worth an upload must still be
    // there, as the phone keeps them by itself.
    phone.Play([&](Game& game) {
        EXPECT_EQ(Settle().size(), 0u) << "what was acknowledged is remembered";
        EXPECT_EQ(game.currencyManager->GemsBalance(), 7);
        EXPECT_EQ(game.currencyManager->RaccoonBalance(), 3);
    });
}

TEST_F(UserStateTest, ANewcomersFirstBoxLeavesWithTheNewsOfIt) {
    phone.wanted.tutorials = true;
    phone.Play([&](Game& game) {
        PlayedRun run;
        WholeGame::Until([] { return TutorialHelper::ShownTarget(); });
        Finger::Tap("Play");
        WholeGame::Until([&] { return run.State() == "Runner"; });
        game.tutorialManager->SetTutorialDone(TutorialStage::RunningTutorial);
        // Clears the uploads made so far, so that uploads[0] below is the first one after the run
        // has ended.
        Settle();
        // Set straight into the record of the run, so that the player need not catch them.
        run.Record().raccoons = 3;
        game.Of<RunnerState>().TryToEndRun();
        ASSERT_TRUE(run.UntilState("GameOver"));
        const auto uploads = Settle();
        ASSERT_FALSE(uploads.empty());
        EXPECT_EQ(Json::Parse(uploads[0].body)["cVs"]["raccoons-box"]["b"].AsInt(), 1);
    });
}

// Each reply has to end in "failed", offer no restore and leave the stored preferences as they
// were. The overwrite that was asked for stays owed, and the next upload that gets through carries
// it, whatever mode that upload was asked for.
TEST_F(UserStateTest, AFailedUploadChangesNothingAndItsOverwriteStaysOwed) {
    using Way = LocalServer::Way;
    // Only the first sets an HTTP status. The others fail by their content: a code other than 200,
    // as text or as number, broken JSON, a wrong shape, or an id of 2 << 20 = 2,097,152 letters.
    // The one that is cut off would be a good answer if it arrived whole.
    const LocalServer::Reply failures[] = {
        {.status = 500, .body = "no"},
        {.body = R"({"responseCode": "412"})"},
        {.body = R"({"responseCode": 503})"},
        {.body = R"({"responseCode": "200", "u": {)"},
        {.body = "[1, 2]"},
        {.body = R"({"responseCode": "200", "u": [1]})"},
        {.body = R"({"responseCode": "200", "u": {"rId": "GP|)" + std::string(2 << 20, 'x') + R"("}})"},
        {.body = R"({"responseCode": "200", "u": {"rId": "GP|someone"}})", .way = Way::CutOff},
        {.body = R"({"responseCode": "406", "u": {"cVs": 3}})"},
    };
    phone.Play([&](Game& game) {
        Settle();
        // One overwrite fails ahead of the loop, so that even its first pass starts from a game
        // that already owes one.
        backend.ReplyOnce(failures[0]);
        game.userManager->SendUserStateToBackend(Mode::ForcingOverwriteAsNew, true, false);
        Settle();
        for (const auto& failure : failures) {
            // Only the first 60 letters, which keeps the reply of two million out of the messages.
            SCOPED_TRACE(failure.body.substr(0, 60));
            // Earned before the text is taken, so that there is something new to send and the
            // comparison covers the upload alone.
            Earn(game, "coins", 1);
            const std::string before = StoredText();
            backend.ReplyOnce(failure);
            game.userManager->SendUserStateToBackend(Mode::ForcingOverwriteAsNew, true, false, Told("it"));
            Settle();
            EXPECT_THAT(std::exchange(outcomes, {}), ElementsAre("it failed"));
            EXPECT_FALSE(game.userStateRestoreHelper->IsRestoreReady());
            EXPECT_EQ(StoredText(), before);
        }
        // Asks for no overwrite, yet goes out as "NEW" because of the failed ones. That settles
        // the debt, and the upload after it has an empty "fOM".
        game.userManager->SendUserStateToBackend(Mode::Adjusted, false, false);
        game.userManager->SendUserStateToBackend(true, false);
        auto uploads = Settle();
        ASSERT_EQ(uploads.size(), 2u);
        EXPECT_EQ(uploads[0].query["fOM"], "NEW");
        EXPECT_EQ(uploads[1].query["fOM"], "");
    });
}

// The phone cannot know whether an overwrite without an answer arrived. If it then sent only its
// latest changes, an overwritten state could lack the rest, so gems and "tS" are checked along
// with the coins.
TEST_F(UserStateTest, AnOverwriteWhoseAnswerIsLostLeavesTheWholeGameOnTheBackend) {
    const auto overwriteUnheard = [&](Game& game) {
        Earn(game, "coins", 1);
        backend.LoseAnswers(1);
        game.userManager->SendUserStateToBackend(Mode::ForcingOverwriteAsNew, true, false, Told("it"));
        Settle();
        EXPECT_THAT(std::exchange(outcomes, {}), ElementsAre("it failed"));
    };
    // The coins add up over both starts: 1 + 5 = 6 at the first check, then 1 from the second
    // unheard overwrite and 2 after the restart make 9. The gems stay at 70 and are there only if
    // the whole game was sent again.
    const auto expectWholeGame = [&](int coins) {
        const Json kept = Json::Parse(backend.StateOf("GP|ada"));
        EXPECT_EQ(kept["cVs"]["coins"]["b"].AsInt(), coins);
        EXPECT_EQ(kept["cVs"]["gems"]["b"].AsInt(), 70);
        EXPECT_TRUE(kept.Has("tS"));
    };
    phone.Play([&](Game& game) {
        Earn(game, "gems", 70);
        game.userManager->SaveState(true, true);
        Settle();
        overwriteUnheard(game);
        Earn(game, "coins", 5);
        game.userManager->SendUserStateToBackend(false, false);
        Settle();
        expectWholeGame(6);
        overwriteUnheard(game);
    });
    phone.Play([&](Game& game) {
        Earn(game, "coins", 2);
        game.userManager->SendUserStateToBackend(false, false);
        EXPECT_EQ(Settle().at(0).query["fOM"], "") << "a restart forgets what was decided";
        expectWholeGame(9);
    });
}

TEST_F(UserStateTest, OnlyADeletedAccountIsLeftBlank) {
    phone.Play([&](Game& game) {
        Earn(game, "gems", 70);
        Settle();
        // The deletion stands between two ordinary uploads that are asked for in the same frame,
        // so it has to hold its place in the queue.
        const auto deleteAccount = [&] {
            game.userManager->SendUserStateToBackend(true, false);
            game.userStateRestoreHelper->DMSendRestoreDecision();
            game.userManager->SendUserStateToBackend(true, false);
            Settle();
            return Json::Parse(backend.StateOf("GP|ada"))["cVs"]["gems"]["b"].AsInt();
        };
        // Loses the answers to the first two uploads, so the first deletion does not go through.
        // The second try hears every answer, and the upload waiting behind it must not write the
        // 70 gems back.
        backend.LoseAnswers(2);
        EXPECT_EQ(deleteAccount(), 70) << "the game is still on this phone";
        EXPECT_EQ(deleteAccount(), 0) << "what waits brings no deleted account back";
    });
}

// The first phone uploads a rich game, the second restores it over a game of its own, and then the
// first decides against the one it is offered. What was bought or learnt on the second phone
// outlives the restore, while its queued reward does not.
TEST_F(UserStateTest, AGamePlayedOnOnePhoneIsRestoredOnAnother) {
    phone.wanted = {.scoreEvent = true, .tokenEvent = true};
    otherPhone.wanted = {.scoreEvent = true, .tokenEvent = true};
    phone.Play([&](Game& game) {
        // Each pass leaves 2,000,000,000 - 1,999,999,990 = 10 coins, so three give a balance of 30
        // and a credit of 6,000,000,000. One number of 32 bits holds at most 4,294,967,295.
        for (int i = 0; i < 3; ++i) { // beyond 32 bits in the counters
            Earn(game, "coins", 2'000'000'000);
            game.currencyManager->TakeCurrency("coins", 1'999'999'990, "test", true);
        }
        game.userManager->GetLocalUser().highScore = 5'000'000'000;
        game.characterManager->UnlockCharacter(CharacterType::Mirena);
        ScoreEventManager& event = game.liveOpsManager->GetScoreEventManager();
        // The event gets its configuration some frames after the start, and the score and the pass
        // below belong to that event.
        WholeGame::Until([&] { return event.Configuration() != nullptr; });
        event.AddScoreToProgress(2500);
        event.BuyBattlePass();
        Earn(game, "seasonal-tokens", 37);
        game.userManager->SaveState(true, true);
        Settle();
    });
    // Used twice, right after the restore and again after a restart, so the restored game has to
    // be right both in memory and on the disk.
    const auto expectRestored = [&](Game& game) {
        EXPECT_EQ(game.currencyManager->CoinBalance(), 30);
        EXPECT_EQ(game.currencyManager->GetVqCurrencyState()->GetVqAccount("coins").CumulativeCredit(), 6'000'000'000);
        EXPECT_EQ(game.userManager->GetLocalUser().highScore, 5'000'000'000);
        EXPECT_FALSE(game.characterManager->IsCharacterLocked(CharacterType::Mirena));
        EXPECT_TRUE(game.characterManager->IsCharacterLocked(CharacterType::Dorvo));
        const ScoreEventManager& event = game.liveOpsManager->GetScoreEventManager();
        EXPECT_EQ(event.GetCumulativeScore(), 2500);
        EXPECT_TRUE(event.HasPurchasedPass());
        EXPECT_EQ(game.currencyManager->SeasonalTokensBalance(), 37);
        EXPECT_TRUE(game.characterManager->CharacterHasAllParts("Kasimo1")) << "paid for";
        EXPECT_TRUE(game.tutorialManager->IsRooftopTutorialDone()) << "learnt";
    };
    otherPhone.Play([&](Game& game) {
        Settle();
        UserStateRestoreHelper& offer = *game.userStateRestoreHelper;
        ASSERT_TRUE(offer.IsRestoreReady() && offer.IsUserDataFromRemoteDevice());
        game.userManager->SendUserStateToBackend(true, false);
        EXPECT_EQ(Settle().size(), 0u) << "nothing goes out before the player has chosen";

        Rewarding::RewardData outfit;
        outfit.skins = {"Kasimo1"};
        // Given as a purchase, with the pack and the payment, because only what was paid for is
        // expected to outlive the restore.
        game.rewardingHelper->GiveBoughtReward(outfit, "test",
                                               {IapPacks::Get(IapPacks::StarterPack1), "1", 5, "USD", "", ""});
        game.rewardsManager->QueueReward("tokens", 500);
        game.tutorialManager->SetTutorialDone(TutorialStage::RooftopTutorial);
        UserPrefs::Remove(LiveOpsManager::TokenEventIdKey); // the offer may come before the news of an event
        // A save keeps the file before it as "preferences.last". If that equals the text from
        // before the restore, there was no save of a half-restored game in between.
        const std::string before = StoredText();
        offer.RestoreState();
        EXPECT_EQ(Engine::Files::ReadText("preferences.last"), before) << "one save";
        expectRestored(game);
        EXPECT_FALSE(game.rewardsManager->PeekNextReward()) << "it was the other game's";
        EXPECT_EQ(Settle().at(0).query["fOM"], "RESTORED");
        EXPECT_EQ(WholeGame::Phone().Noted("onUserStateRestore").size(), 1u);
        // An offer can be used once; a second restore without a new offer throws.
        EXPECT_THROW(offer.RestoreState(), Engine::InvalidOperationError);
    });
    otherPhone.Play(expectRestored);

    // Back on the first phone the player keeps its game, and then deletes the account.
    phone.Play([&](Game& game) {
        Earn(game, "gems", 9);
        game.userManager->SaveState(true, true);
        Settle();
        // The second phone has changed the shared state, so this one is offered it in turn.
        // Turning it down sends "MASTER", and the 9 gems of this phone replace what the backend
        // had.
        game.userStateRestoreHelper->DiscardRestore();
        EXPECT_EQ(Settle().at(0).query["fOM"], "MASTER");
        EXPECT_EQ(Json::Parse(backend.StateOf("GP|ada"))["cVs"]["gems"]["b"].AsInt(), 9);

        game.eventBus->AddListener(PartnerEvent::RestoreDecisionDone,
                                   [&](Engine::Value) { outcomes.push_back("deleted"); });
        game.userStateRestoreHelper->DMSendRestoreDecision();
        // The upload that deletes has no "cVs" and no "hSV2": nothing of the player's balances or
        // scores goes along.
        EXPECT_THAT(Json::Parse(Settle().at(0).body).Names(), ElementsAre("rId", "cS", "bS", "sED"));
        EXPECT_THAT(outcomes, ElementsAre("deleted"));
    });
}

// If the backend heard of the restore first and the phone then lost it, the two would disagree
// after a restart. So "RESTORED" is held back until a save works, while ordinary uploads go on.
TEST_F(UserStateTest, TheBackendHearsOfARestoredGameOnceThatIsOnTheDisk) {
    phone.Play([&](Game& game) {
        Earn(game, "gems", 9);
        game.userManager->SaveState(true, true);
        Settle();
    });
    otherPhone.expectedErrors = 1;
    otherPhone.Play([&](Game& game) {
        UserStateRestoreHelper& offer = *game.userStateRestoreHelper;
        Settle();
        Engine::Files::MakeFolder("preferences.new"); // in the way, as a full disk is
        ASSERT_TRUE(offer.IsRestoreReady());
        // Joins the modes of all uploads since the last call: ";" is one upload without a mode,
        // and an empty text would mean that there was none.
        const auto modes = [&] {
            std::string all;
            for (auto& upload : Settle()) all += upload.query["fOM"] + ";";
            return all;
        };
        offer.RestoreState();
        EXPECT_EQ(modes(), ";") << "ordinary uploads go on, and the backend may refuse them";
        EXPECT_FALSE(offer.IsRestoreReady()) << "the player has chosen";
        // A plain success for an ordinary upload must not count as news of the restore, which is
        // still owed afterwards.
        backend.ReplyOnce({.body = R"({"responseCode": "200"})"});
        game.userManager->SendUserStateToBackend(true, false, Told("it"));
        EXPECT_EQ(modes(), ";");
        EXPECT_THAT(outcomes, ElementsAre("it done"));
        // With the folder gone the next save succeeds, and the same kind of request now carries
        // "RESTORED".
        Engine::Files::DeleteFolder("preferences.new");
        game.userManager->SendUserStateToBackend(true, false);
        EXPECT_EQ(modes(), "RESTORED;");
        EXPECT_EQ(game.currencyManager->GemsBalance(), 9);
    });
}

// One wrong field is enough to turn the whole saved game down: a wrong type, a negative count, an
// id that differs from its key, or a balance of 2147483648, one more than a signed number of 32
// bits holds.
TEST(UserState, ASavedGameOfAnotherShapeIsNoOffer) {
    for (const char* user :
         {"3", R"({"hSV2": "many"})", R"({"mV2": 1e30})", R"({"nORs": -1})", R"({"cVs": []})", R"({"cS": 1})",
          R"({"cVs": {"coins": {"b": 2147483648}}})", R"({"cVs": {"coins": {"id": "gems"}}})", R"({"tS": {}})",
          R"({"rId": {}})", R"({"bS": {"cWI": "far", "cALs": []}})", R"({"bS": {"cALs": [[]]}})",
          R"({"cS": {"cPS": [{"cT": "x", "sPS": []}]}})", R"({"cS": {"cPS": [{"cT": 1, "sPS": [7]}]}})",
          R"({"cS": {"cPS": [{"cT": 1, "sPS": [{"id": "Kasimo1", "l": 1}]}]}})"})
        EXPECT_FALSE(UserStateUnmarshaller::Unmarshal(Json::Object({{"u", Json::Parse(user)}}))) << user;
}

// These states have the right shape but odd content: empty lists, unknown names, a type 99, names
// given twice. After each restore there still has to be a hero to select.
TEST(UserState, AnOddSavedGameThatIsOfferedCanBeRestored) {
    const char* heroes[] = {
        R"({"cIAP": [], "cPS": []})",
        R"({"cIAP": ["Nobody", "Kasimo0"], "cPS": [{"cT": 99, "sPS": [{"id": "Nobody", "uSD": -1}]}]})",
        R"({"cIAP": ["Dorvo0", "Dorvo0", "", "", "", "", "", "", "Osker0"],
            "cPS": [{"cT": 1, "sPS": [{"id": "Dorvo0", "l": true}]}, {"cT": 1, "sPS": []}]})",
    };
    WholeGame phone;
    phone.Play([&](Game& game) {
        UserStateRestoreHelper& offer = *game.userStateRestoreHelper;
        // All states go through one running game, so each restore meets what the last one left.
        // The restart below sees only the third.
        for (const char* state : heroes) {
            SCOPED_TRACE(state);
            offer.PrepareRestore(Json::Object({{"u", Json::Object({{"cS", Json::Parse(state)}})}}), false);
            offer.RestoreState();
            game.characterManager->LoadSavedSelectedCharacter(); // a restore loads no hero
            WholeGame::Frames(3);
            EXPECT_TRUE(game.characterManager->selectedCharacter);
        }
    });
    phone.Play([](Game& game) { EXPECT_TRUE(game.characterManager->selectedCharacter); });
}

TEST(UserState, TheStandInPhoneIsBackendEnough) {
    WholeGame phone;
    phone.device = Json::Parse(R"({"replies": [{"path": "/rest/apps", "times": 1, "silent": true}],
        "answers": {"loadGridData": {"ext": {"uSSR": 2}, "sDL": {"aBUs": ["http://example.invalid"]}}}})");
    phone.Play([&](Game& game) {
        EXPECT_EQ(game.userManager->ServerBaseUrl(), "https://velmora.invalid") << "not in the clear";
        // A reference into the local user, so each pass sees what the upload before it changed.
        const BackendFields& acknowledged = game.userManager->GetLocalUser().backendFields;
        for (const int multiplier : {0, 1}) { // every second game over sends
            game.userManager->SaveStateOnGameOverExit();
            WholeGame::Frames(5);
            EXPECT_EQ(acknowledged.lastMultiplier, multiplier);
        }
    });
}

// Two of the stored values are broken, which makes two expected errors. Each falls back by itself
// and is kept under its key with ".Unreadable" added, while the run count, stored as a plain
// integer, is still read as 12.
TEST(UserState, AStoredValueThatCannotBeReadCostsOnlyItself) {
    WholeGame phone;
    phone.beforeStart = [] {
        UserPrefs::SetString("UserState.CurrencyState", R"({"accounts": [{"id": "coins", "bal)");
        UserPrefs::SetString("LocalState.hSV2", "many");
        UserPrefs::SetInt("LocalState.nR", 12); // of an older version
    };
    phone.expectedErrors = 2;
    phone.Play([&](Game& game) {
        EXPECT_EQ(game.currencyManager->CoinBalance(), 0);
        EXPECT_EQ(game.userManager->GetLocalUser().numberOfAllRuns, 12);
    });
    phone.Play([&](Game&) {
        EXPECT_EQ(UserPrefs::GetString("LocalState.hSV2.Unreadable"), "many");
        EXPECT_THAT(UserPrefs::GetString("UserState.CurrencyState.Unreadable"), testing::EndsWith("bal"));
    });
}

}
}
