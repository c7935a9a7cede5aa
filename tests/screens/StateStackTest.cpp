#include "engine/base/Log.h"
#include "engine/registry/Class.h"
#include "screens/stack/SceneController.h"
#include "screens/stack/UIController.h"
#include "sequencer/OrrinSequence.h"
#include "support/LetterGame.h"

using namespace Brenvik;
using namespace Brenvik::Velmora;

namespace {

TEST(StateStack, ChangesLeaveWhatTheyShould) {
    using Request = bool (VqGameStateManager::*)(BaseGameState*, Engine::Value);
    const Request change = &VqGameStateManager::ChangeState, close = &VqGameStateManager::CloseAndChangeState,
                  closeAll = &VqGameStateManager::CloseAllAndChangeState;
    const struct {
        const char* before;
        Request request;
        const char* next; // "" is none
        const char* after;
        const char* happened;
    } rows[] = {
        {"", change, "X", "X", "X pre-enter, X load, X enter"},
        {"XY", change, "P", "XYP", "Y pre-exit, P pre-enter, P load, Y exit, P enter"},
        {"XY", change, "D", "D", "Y pre-exit, D pre-enter, Y unload, X unload, D load, Y exit, D enter"},
        {"XYZ", change, "Y", "XY", "Z pre-exit, Y pre-enter, Z unload, Z exit, Y enter"},
        {"XYZ", change, "X", "X", "Z pre-exit, X pre-enter, Z unload, Y unload, Z exit, X enter"},
        {"XYZ", change, "Z", "XYZ", ""},
        {"XYZ", change, "", "XY", "Z pre-exit, Y pre-enter, Z unload, Z exit, Y enter"},
        {"X", change, "", "X", "X pre-exit, X exit, quit"},
        {"XY", close, "P", "XP", "Y pre-exit, P pre-enter, Y unload, P load, Y exit, P enter"},
        {"XY", close, "D", "XD", "Y pre-exit, D pre-enter, Y unload, D load, Y exit, D enter"},
        {"XYZ", close, "X", "X", "Z pre-exit, X pre-enter, Z unload, Y unload, Z exit, X enter"},
        {"XY", closeAll, "P", "P", "Y unload, X unload, Y pre-exit, P pre-enter, P load, Y exit, P enter"},
        {"XY", closeAll, "Y", "Y", "Y unload, X unload, Y pre-exit, Y pre-enter, Y load, Y exit, Y enter"},
        {"XY", change, "U", "XY", ""},
        {"XY", close, "U", "XY", ""},
        {"XY", closeAll, "U", "XY", ""},
    };
    for (auto& row : rows) {
        SCOPED_TRACE("row " + std::to_string(&row - rows));
        LetterGame game;
        game.Open(row.before);
        EXPECT_EQ((game.manager.*row.request)(game.Named(row.next), {}), row.next != std::string_view("U"));
        EXPECT_EQ(game.Stack(), row.after);
        EXPECT_EQ(happened, row.happened);
        EXPECT_EQ(game.screens.LoadedStates(), game.manager.ActiveStates());
    }
}

TEST(StateStack, ACloseThatDidNotHappenLeavesTheNextChangeAlone) {
    LetterGame game;
    game.Open("XY");
    game.manager.CloseAndChangeState(&game.u);
    game.manager.ChangeState(&game.p);
    EXPECT_EQ(game.Stack(), "XYP");
}

TEST(StateStack, AnAdvertMayTakeOverTheQuit) {
    LetterGame game;
    game.Open("X");
    game.adverts.takesOver = true;
    EXPECT_FALSE(game.manager.ChangeState(nullptr));
    EXPECT_EQ(happened, "");
}

TEST(StateStack, ActionsFallThroughToTheStateThatHandlesThem) {
    LetterGame game;
    game.Open("XYZ");
    game.x.handlesActions = true;
    for (int i = 0; i < 2; ++i) { // the second one starts at the top again
        EXPECT_TRUE(game.manager.FireAction(GameAction::Info));
        EXPECT_EQ(std::exchange(happened, {}), "Z action, Y action, X action");
        EXPECT_FALSE(game.manager.FireAction(GameAction::Info)) << "one a frame";
        StateManager<>::AfterUpdate();
    }

    game.x.handlesActions = false;
    std::string error;
    const int listener =
        Engine::Log::Listen([&](const std::string& line, const std::string&, Engine::LogType) { error += line; });
    game.manager.FireAction(GameAction::VideoGalery);
    Engine::Log::StopListening(listener);
    EXPECT_THAT(error, testing::HasSubstr("Unhandled action VideoGalery in Z"));
}

TEST(ScreenStack, ScreensUnderAFullOneAreHiddenAndRest) {
    LetterGame game;
    struct Screen : UIController {
        void OnUpdate() override { happened += Name(); }
    };
    struct Scene : SceneController {
        void OnUpdate() override { happened += Name(); }
    };
    Engine::Class<Screen, UIController>("TestScreen");
    Engine::Class<Scene, SceneController>("TestScene");
    auto& root = Engine::SceneObject::Create("Root").GetTransform();
    game.screens.transformRootUIMain = game.screens.transformRootUIOverlay = &root;
    for (LetterState* state : {&game.x, &game.y, &game.z}) {
        state->entry.uiController = &Engine::SceneObject::Create(state->entry.name).AddComponent<Screen>();
        state->entry.sceneController = &Engine::SceneObject::Create(state->entry.name + "'").AddComponent<Scene>();
    }
    game.x.entry.isFullscreen = game.y.entry.isFullscreen = true;
    auto shown = [&] {
        std::string names;
        for (auto* child : root.Children())
            if (child->GetObject().ActiveSelf()) names += child->Name();
        game.screens.OnUpdate();
        return names + ": " + std::exchange(happened, {});
    };

    game.Open("XYZ");
    EXPECT_EQ(shown(), "YZ: Y'YZ'Z");
    EXPECT_TRUE(game.x.sceneController->GetObject().ActiveSelf());
    game.manager.CloseAndChangeState(&game.y);
    happened.clear();
    EXPECT_EQ(shown(), "YZ: Y'Y") << "the screen that goes lasts until the frame is over";

    // One that was made ahead of time comes and goes without being made again.
    game.screens.PreLoadState(game.p);
    game.p.entry.uiController = nullptr;
    game.Open("P");
    EXPECT_TRUE(game.p.isVisible);
    game.manager.ChangeState(nullptr);
    EXPECT_FALSE(game.p.isVisible);
    EXPECT_THAT(happened, testing::Not(testing::HasSubstr("P unload")));
}

TEST(ScreenStack, ADialogThatGoesWithWhatCoversItDoesNotFlashUp) {
    for (const bool isSeen : {false, true}) {
        LetterGame game;
        game.screens.transformRootUIMain = &Engine::SceneObject::Create("Root").GetTransform();
        for (LetterState* state : {&game.x, &game.y, &game.z})
            state->entry.uiController = &Engine::SceneObject::Create(state->entry.name).AddComponent<UIController>();
        UIController& dialog = *game.y.entry.uiController.Load();
        dialog.leaveSequence = &dialog.GetObject().AddComponent<Pentaro::Orrin::OrrinSequence>();

        game.Open("XYZ");
        game.screens.OnLateUpdate();
        game.manager.ChangeState(nullptr);
        if (isSeen) game.screens.OnLateUpdate();
        game.manager.ChangeState(nullptr);
        EXPECT_EQ(game.Stack(), "X");
        EXPECT_EQ(static_cast<bool>(game.y.uiController->leaveSequence), isSeen);
    }
}

TEST(StateStack, AScreenThatFailsToCloseCostsNoOther) {
    for (const bool closesAll : {false, true}) {
        LetterGame game;
        game.y.entry.isFullscreen = true;
        game.Open("XY");
        game.y.once["unload"] = [] { throw std::runtime_error("stuck"); };
        EXPECT_THROW(closesAll ? game.manager.CloseAllAndChangeState(&game.d) : game.manager.ChangeState(nullptr),
                     std::runtime_error);
        EXPECT_EQ(game.Stack(), closesAll ? "D" : "X");
        EXPECT_EQ(game.screens.LoadedStates().size(), 1u);
        EXPECT_TRUE(game.manager.CurrentState()->isVisible);
    }
}

TEST(StateStack, AChangeAskedForInsideAnotherFollowsIt) {
    const struct {
        const char* hook; // of the state that is left, or of D, which is entered
        bool closesAll;
    } rows[] = {
        {"Y pre-exit", false}, {"Y unload", false}, {"Y exit", false},  {"D pre-enter", false},
        {"D load", false},     {"Y unload", true},  {"X unload", true}, {"Y exit", true},
    };
    for (auto& row : rows) {
        SCOPED_TRACE(std::string(row.hook) + (row.closesAll ? ", closing all" : ""));
        LetterGame game;
        auto& asking = dynamic_cast<LetterState&>(*game.Named({row.hook, 1}));
        for (BaseGameState* asked : {game.Named("P"), game.Named("")}) {
            game.manager.CloseAllAndChangeState(&game.x);
            game.manager.ChangeState(&game.y);
            happened.clear();
            asking.once[row.hook + 2] = [&] { EXPECT_EQ(game.manager.ChangeState(asked), asked != nullptr); };
            EXPECT_TRUE(row.closesAll ? game.manager.CloseAllAndChangeState(&game.d)
                                      : game.manager.ChangeState(&game.d));
            EXPECT_EQ(game.Stack(), asked ? "DP" : "D");
            EXPECT_EQ(game.manager.CurrentState(), asked ? asked : &game.d);
            EXPECT_THAT(happened, testing::HasSubstr("D load, Y exit, D enter"));
            EXPECT_THAT(happened, testing::EndsWith(asked ? "D enter, D pre-exit, P pre-enter, P load, D exit, P enter"
                                                          : "D enter"));
            EXPECT_EQ(game.screens.LoadedStates(), game.manager.ActiveStates());
        }
    }
}

TEST(StateStack, WhoeverIsClosedClosesNoOther) {
    LetterGame game;
    game.Open("XY");
    EXPECT_TRUE(game.y.ChangeState(nullptr));
    EXPECT_FALSE(game.y.ChangeState(nullptr));
    EXPECT_EQ(game.Stack(), "X");
}

TEST(StateStack, AVisitBeginsWithTheOpening) {
    LetterGame game;
    game.Open("XY");
    game.y.notes->touches = 1;
    game.Open("PY");
    EXPECT_EQ(game.y.notes->touches, 1) << "it was only covered";
    game.y.once["exit"] = [&] { EXPECT_EQ(game.y.notes->touches, 1); };
    game.Open("X");
    game.y.once["load"] = [&] { EXPECT_EQ(game.y.notes->touches, 0); };
    game.Open("Y");
}

TEST(StateStack, ClosingAllForcesOnlyItsOwnChange) {
    LetterGame game;
    game.Open("X");
    game.d.once["enter"] = [&] { game.manager.ChangeState(&game.d); };
    game.manager.CloseAllAndChangeState(&game.d);
    EXPECT_EQ(happened, "X unload, X pre-exit, D pre-enter, D load, X exit, D enter");
}

}
