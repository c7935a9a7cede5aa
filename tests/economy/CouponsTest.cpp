/*
 * Redeems coupons as a player does, by touching the dialog and typing, while the simulated phone
 * answers for the backend. WholeGame keeps its disk from one Play to the next, so a second Play is
 * a restart. The tests check that a code is granted once, whatever becomes of its answer, and that
 * a code without an answer is remembered and asked for again.
 */
#include "characters/CharacterManager.h"
#include "economy/coupons/EnterCouponState.h"
#include "economy/coupons/VqCouponManager.h"
#include "engine/interface/controls/TextField.h"
#include "support/Finger.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

namespace {

using namespace Engine;

void OpenDialog(VqGameStateManager& game) {
    game.Open<EnterCouponState>();
    WholeGame::Frames(30);
}

bool IsOpen(VqGameStateManager& game) { return game.IsCurrent<EnterCouponState>(); }

TextField& CodeField() { return *Finger::Find("Code")->GetComponent<TextField>(); }

void Type(const std::string& code) {
    // The field keeps its text after a refusal, so it has to be emptied or the new code would be
    // added to the old one. The dialog must be open, as the field is used unchecked.
    CodeField().SetText("");
    Finger::Tap("Code");
    Input::SendText(code);
    WholeGame::Frames(2);
}

/// Redeems what was typed, and goes back from the panel that says no.
void ExpectRefusal() {
    Finger::Tap("Redeem");
    // The panel takes the place of the dialog's controls, so the missing button shows that it is
    // up.
    EXPECT_FALSE(Finger::Find("Redeem"));
    Finger::Tap("Ok");
}

TEST(Coupons, AreRedeemedByTouchesAndOnlyOnce) {
    WholeGame phone;
    phone.Play([](VqGameStateManager& game) {
        EXPECT_TRUE(game.couponManager->CanShowCouponRedeemButton());
        OpenDialog(game);
        Type("  ");
        Finger::Tap("Redeem");
        EXPECT_FALSE(Finger::Find("Ok"));

        Type("nonsense");
        Finger::Press(Key::Escape); // closes only the keyboard
        ASSERT_TRUE(IsOpen(game));
        ExpectRefusal();
        EXPECT_EQ(CodeField().GetText(), "NONSENSE");

        // Each reply is used up by one request, so the tap after the loop gets a proper answer.
        // The field still holds the code then. Five failures and one success bring 25 tokens once.
        for (const char* reply : {R"({"status": 500})", R"({"silent": true})", R"({"body": "<html>"})",
                                  R"({"body": [1]})", R"({"body": {"responseCode": 503}})"}) {
            SCOPED_TRACE(reply);
            WholeGame::Phone().Happen(
                Json::Parse(reply).Set("event", "reply").Set("path", "/rest/coupons").Set("times", 1));
            Type("welcome");
            ExpectRefusal();
        }
        Finger::Tap("Redeem");
        EXPECT_FALSE(IsOpen(game));
        EXPECT_EQ(game.currencyManager->TokensBalance(), 25);
    });
    phone.Play([](VqGameStateManager& game) {
        OpenDialog(game);
        Type("welcome");
        ExpectRefusal();

        // Enter sends once, and the reply counts though the dialog is gone by then.
        Type("regatta");
        Input::SendKey(Key::Enter, true);
        WholeGame::Frames(1);
        // The dialog goes while the request is under way. Enter stays down for 30 more frames,
        // which must not send the code again.
        game.ChangeState(nullptr);
        WholeGame::Frames(30);
        Input::SendKey(Key::Enter, false);
        EXPECT_TRUE(game.characterManager->CharacterHasAllParts("Kasimo1"));
        EXPECT_EQ(game.couponManager->redeemedCouponCount, 2);
        EXPECT_EQ(game.currencyManager->TokensBalance(), 25);

        // Two codes are redeemed and two is the limit here, so the button goes although coupons
        // are switched on.
        game.couponManager->OnGridUpdate(Json::Parse(R"({"ext": {"rCE": true, "cUL": 2}})"));
        EXPECT_FALSE(game.couponManager->CanShowCouponRedeemButton());
    });
}

TEST(Coupons, OneWhoseAnswerNeverCameIsAskedForAgain) {
    WholeGame phone;
    phone.Play([](VqGameStateManager& game) {
        OpenDialog(game);
        for (const char* reply : {R"({"status": 429})", R"({"silent": true})"}) {
            WholeGame::Phone().Happen(
                Json::Parse(reply).Set("event", "reply").Set("path", "/rest/coupons").Set("times", 1));
            Type("welcome");
            ExpectRefusal();
            EXPECT_NE(Preferences::GetText(CouponManager::UnansweredCodesPrefKey), "[]");
        }
    });
    // Runs before both starts, so WELCOME is asked for twice. The second time nothing may be added
    // to the 25 tokens or the count. The empty code must do no harm.
    phone.beforeStart = [] { Preferences::SetText(CouponManager::UnansweredCodesPrefKey, R"(["", "WELCOME"])"); };
    for (int start = 0; start < 2; ++start) // at the second one the backend has counted it
        phone.Play([](VqGameStateManager& game) {
            WholeGame::Frames(660); // it waits for the backend, which might offer another game
            EXPECT_EQ(game.currencyManager->TokensBalance(), 25);
            EXPECT_EQ(game.couponManager->redeemedCouponCount, 1);
        });
}

}

}
