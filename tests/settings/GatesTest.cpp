#include "hub/home/HomeState.h"
#include "monetisation/gates/GdprConsentManager.h"
#include "screens/shell/LoadingState.h"
#include "screens/stack/UIController.h"
#include "settings/SettingsState.h"
#include "settings/gates/AgeGateScrollViewController.h"
#include "settings/gates/AgeGateState.h"
#include "settings/gates/GDPRState.h"
#include "support/Finger.h"
#include "support/WholeGame.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

/// Fires the action, and tells the state that follows and the analytics of the gates on the way.
std::string AnswerGate(VqGameStateManager& game, GameAction action) {
    WholeGame::TakeEvents();
    EXPECT_TRUE(game.FireAction(action));
    std::string told = game.CurrentState()->Tag();
    for (const Json& event : WholeGame::TakeEvents()) {
        const std::string id = event["eid"].AsText();
        if (!id.ends_with("-answer") && !id.ends_with("-decision")) continue;
        told += " " + id;
        for (const char* parameter : {"p1", "p2", "p5"})
            if (event.Has(parameter)) told += " " + event[parameter].AsText();
    }
    WholeGame::Frames(2);
    return told;
}

std::string ConsentsOnPhone(VqGameStateManager& game) {
    std::string ticks;
    for (const auto& provider : game.gdprConsentManager->GetGdprConsentProviders(GdprConsentPlugin::Mode::Main))
        ticks += provider->isAccepted ? "+" : "-";
    return ticks;
}

TEST(Gates, TheDefaultAge) {
    const struct {
        const char *grid, *country;
        int age;
    } rows[] = {
        {"", "AT", 14},
        {"", "CN", 14},
        {"", "DE", 16},
        {"", "GB", 16},
        {"", "de", 13},
        {"", "US", 13},
        {"", "", 13},
        {R"({"uD": {"cC": "US"}})", "DE", 13},
        {R"({"pC": {"aGL": 0}, "uD": {"cC": "FR"}})", "US", 16},
        {R"({"pC": {"aGL": 18}, "uD": {"cC": "AT"}})", "DE", 18},
    };
    for (const auto& row : rows)
        EXPECT_EQ(AgeGateState::DetermineDefaultAge(Json::TryParse(row.grid), row.country), row.age)
            << row.grid << row.country;
}

TEST(Gates, TheyComeInOrderAndConsentIsWrittenOnlyWhenSubmitted) {
    WholeGame phone;
    phone.device =
        Json::Parse(R"({"answers": {"mustShowAgeGate": 2, "mustShowGenderGate": true, "mustShowGdprConsent": 2}})");
    phone.Play([](VqGameStateManager& game) {
        using enum GameAction;
        EXPECT_EQ(AnswerGate(game, Ok), "AgeGate") << "no year is chosen";
        SceneObject& screen = game.Find<AgeGateState>()->uiController->GetObject();
        auto& years = *screen.GetComponentsInChildren<AgeGateScrollViewController>(true).front();
        years.ScrollRight();
        WholeGame::Frames(20);
        const int chosen = years.GetCurrentYear();
        EXPECT_NE(chosen, AgeGateScrollerData::NoYear);
        ScrollRectangle& row = *screen.GetComponentsInChildren<ScrollRectangle>(true).front();
        row.SetVelocity({2000, 0});
        EXPECT_EQ(AnswerGate(game, Ok), "AgeGate") << "other years roll by";
        row.SetVelocity({0, 0});
        EXPECT_EQ(years.GetCurrentYear(), chosen);

        row.SetVelocity({6000, 0});
        WholeGame::Frames(20);
        years.ScrollRight();
        WholeGame::Frames(20);
        EXPECT_GT(std::abs(years.GetCurrentYear() - chosen), 1) << "an arrow goes on from the year that rolls by";
        Finger::Hold("Older");
        WholeGame::Frames(60);
        Input::CancelTouches(); // another window comes up
        WholeGame::Frames(30);
        const int last = years.GetCurrentYear();
        WholeGame::Frames(60);
        EXPECT_EQ(years.GetCurrentYear(), last) << "nobody holds the arrow any more";
        EXPECT_EQ(AnswerGate(game, BackButton), "GenderGate");
        EXPECT_EQ(AnswerGate(game, BackButton), "GDPR gender-answer back");

        EXPECT_EQ(AnswerGate(game, BackButton), "GDPR");
        EXPECT_EQ(AnswerGate(game, Open), "GDPR consent-decision auto updated preferences");
        AnswerGate(game, Close);
        EXPECT_EQ(ConsentsOnPhone(game), "--");
        EXPECT_EQ(AnswerGate(game, Yes), "Home consent-decision auto updated accept")
            << "the phone still asks for both gates";
        EXPECT_EQ(ConsentsOnPhone(game), "++");

        const GDPRState::GdprConsentData fromSettings{.introScreen = GdprScreen::AdProvidersConsent};
        game.Open<SettingsState>();
        WholeGame::Frames(2);
        for (const GameAction way : {Close, Ok}) {
            game.Open<GDPRState>(std::make_shared<GDPRState::GdprConsentData>(fromSettings));
            WholeGame::Frames(2);
            AnswerGate(game, DeselectAll);
            EXPECT_EQ(AnswerGate(game, way), way == Ok ? "Home preferences-decision manual settings" : "Settings");
            EXPECT_EQ(ConsentsOnPhone(game), way == Ok ? "--" : "++");
        }
    });
}

TEST(Gates, TheListOfAdvertisersOutlastsAPopUpAboveIt) {
    WholeGame().Play([](VqGameStateManager& game) {
        const GDPRState::GdprConsentData list{.introScreen = GdprScreen::AdProvidersConsent};
        game.Open<SettingsState>();
        WholeGame::Frames(2);
        game.Open<GDPRState>(std::make_shared<GDPRState::GdprConsentData>(list));
        WholeGame::Frames(2);
        game.Open<LoadingState>(); // a sign-in is answered
        WholeGame::Frames(2);
        game.ChangeState(nullptr);
        WholeGame::Frames(2);
        EXPECT_EQ(game.CurrentState(), game.Find<GDPRState>());
        EXPECT_EQ(AnswerGate(game, GameAction::Close), "Settings");
    });
}

TEST(Gates, ConsentWaitsForTheBuildersTutorial) {
    WholeGame phone;
    phone.device = Json::Parse(R"({"answers": {"mustShowGdprConsent": 3}})");
    phone.Play([](VqGameStateManager& game) {
        TutorialManager tutorials;
        const auto real = std::exchange(game.tutorialManager, &tutorials);
        tutorials.SetTutorialState(TutorialManager::BitOf(TutorialStage::RunningTutorial));
        EXPECT_FALSE(game.Of<GDPRState>().CanOpen());
        tutorials.SetTutorialState(TutorialManager::BitOf(TutorialStage::BuilderTutorial));
        EXPECT_TRUE(game.Of<GDPRState>().CanOpen());
        game.tutorialManager = real;
        EXPECT_EQ(AnswerGate(game, GameAction::No), "Home consent-decision auto expired decline");
    });
}

}

}
