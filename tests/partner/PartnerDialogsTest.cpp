#include "engine/interface/Text.h"
#include "engine/interface/controls/ScrollRectangle.h"
#include "engine/time/Clock.h"
#include "hub/home/HomeState.h"
#include "monetisation/gates/AntiAddictionManager.h"
#include "monetisation/gates/AntiAddictionPlugin.h"
#include "partner/DMCpsDerivativeGrid.h"
#include "partner/DMVqManager.h"
#include "partner/dialogs/AntiAddictionConfiguration.h"
#include "partner/dialogs/DMAntiAddictionDialogState.h"
#include "partner/dialogs/DMVivoGameCenterState.h"
#include "screens/shell/NoConnectionState.h"
#include "settings/account/UserDataDelAffirmUIController.h"
#include "settings/account/UserDataDelAffirmUIState.h"
#include "support/Finger.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

size_t CallsOf(const char* name) { return WholeGame::Phone().Noted(name).size(); }

TEST(AccountDeletion, RemoteTextsCarryIndentsAndLineBreaks) {
    EXPECT_EQ(UserDataDelAffirmUIController::TransformString("a\\n\tb\nn\\"), "a\n\u00A0\u00A0\u00A0b\nn\\");
}

TEST(AccountDeletion, ThePhoneIsClearedOnlyAfterTheBackendHasAnswered) {
    WholeGame phone;
    phone.device = Json::Parse(
        R"({"configuration": {"ext": {"gE": {"sPU": {"tT": "Sure?", "tTS": 5000, "mT": "", "mTS": -1}}}}})");
    phone.Play([](VqGameStateManager& game) {
        const auto happen = [](const char* event) { WholeGame::Phone().Happen(Json::Parse(event)); };
        const auto confirmTwice = [&] {
            game.Open<UserDataDelAffirmUIState>();
            WholeGame::Frames(30);
            Finger::Press(Key::Escape);
            Finger::Tap("Confirm");
            Finger::Tap("Confirm");
        };
        happen(R"({"event": "network", "value": 0})");
        confirmTwice();
        EXPECT_EQ(game.CurrentState(), game.Find<NoConnectionState>());
        Finger::Press(Key::Escape);
        EXPECT_EQ(game.CurrentState(), game.Find<HomeState>());

        happen(R"({"event": "network", "value": 2})");
        happen(R"({"event": "reply", "path": "/rest/apps", "silent": true})");
        confirmTwice();
        EXPECT_TRUE(Finger::Find("Failed"));
        EXPECT_EQ(Finger::Find("Heading")->Child(0).GetComponent<Text>()->GetText(), "Sure?");
        EXPECT_NE(Finger::Find("Body")->GetComponent<Text>()->GetText(), "") << "the built-in warning stands in";
        EXPECT_EQ(Finger::Find("Heading")->Child(0).GetComponent<Text>()->size, 50);

        // A try that gets no answer at all.
        auto& screen =
            dynamic_cast<UserDataDelAffirmUIController&>(*game.Find<UserDataDelAffirmUIState>()->uiController);
        auto& page = *Finger::Find("View")->GetComponent<ScrollRectangle>();
        for (const char* text : {"first", "second"}) {
            screen.SetDlgContextDesc(text, std::string(4000, 'W'), 50, 38);
            EXPECT_NEAR(page.VerticalPosition(), 1, 0.001f) << text;
            page.SetVerticalPosition(0);
        }
        screen.OutTimeRunFail();
        screen.SetDelIngShow(true);
        game.FireAction(GameAction::Close);
        EXPECT_EQ(game.CurrentState(), game.Find<UserDataDelAffirmUIState>()) << "it can't be closed while it runs";
        WholeGame::Until([] { return Finger::Find("Failed") != nullptr; });
        game.FireAction(GameAction::Close);
        EXPECT_EQ(game.CurrentState(), game.Find<HomeState>());
        EXPECT_EQ(CallsOf("clearApplicationData"), 0u);
    });
}

TEST(PartnerDialogs, DaysChannelsAndPlayingTime) {
    WholeGame phone;
    phone.device = Json::Parse(R"({"answers": {"getChannel": "vivo|"},
                                   "configuration": {"ext": {"gE": {"CpsD": {"url": "https://a.invalid", "ss": 1}}}}})");
    phone.Play([](VqGameStateManager& game) {
        EXPECT_FALSE(DMCpsDerivativeGrid::Instance().IsShowCpsDerivative(9)) << "it belongs to another channel";

        std::string reported;
        AntiAddictionLogger::sink = [&](int level, const std::string&, const std::string& message) {
            if (level == 0) reported += message;
        };
        AntiAddictionPlugin::isAntiAddictionSystemEnabled = true;
        game.Open<DMVivoGameCenterState>();
        WholeGame::Frames(30);
        Finger::Tap("Open");
        Clock::ShiftDate(TimeSpan::FromDays(1));
        WholeGame::Frames(1);
        EXPECT_FALSE(Finger::Find("Collect")) << "the visit was yesterday's";
        EXPECT_TRUE(Finger::Find("Open"));
        Finger::Press(Key::Escape);
        AntiAddictionLogger::sink = nullptr;
        EXPECT_EQ(reported, "OnStateTransition(2)OnStateTransition(1)");

        Clock::ShiftDate(TimeSpan::FromSeconds(30));
        EXPECT_FALSE(game.Of<DMAntiAddictionDialogState>().TryOpen());
        WholeGame::Phone().Happen(Json::Parse(R"({"event": "playTimeEnds"})"));
        Clock::ShiftDate(TimeSpan::FromSeconds(29));
        EXPECT_FALSE(game.Of<DMAntiAddictionDialogState>().TryOpen());
        Clock::ShiftDate(TimeSpan::FromSeconds(1));
        EXPECT_TRUE(game.Of<DMAntiAddictionDialogState>().TryOpen());
        EXPECT_EQ(CallsOf("showIDCardView"), 1u);
    });
}

}
}
