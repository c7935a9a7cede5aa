/*
 * Checks which touches on buttons and text links reach the game state manager as actions. The
 * tests send touches, run a frame and compare the text that a listening manager has gathered. Just
 * one action gets through until the frame is ended, so EndFrame stands between steps that should
 * each be able to fire.
 */
#include "app/VelmoraGame.h"
#include "engine/registry/Class.h"
#include "screens/buttons/ClickableText.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"
#include "screens/touch/HastyTaps.h"
#include "support/InterfaceTest.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

/// Has a current state, and notes what reaches it.
struct ListeningManager : VqGameStateManager {
    // Inherits the base constructors, so that the member can be built from the manager and a
    // state. The manager's constructor body then makes it current, once it exists.
    struct Open : BaseGameState {
        using BaseGameState::BaseGameState;
    } state{*this, GameStates::Home};
    std::string fired;

    ListeningManager() { currentState = &state; }
    // Joins name, value and a space: Shop with 7 adds "Shop7 ", Go without a value adds "Go ".
    void HandleFireAction(GameAction action, Value value) override { fired += NameOf(action) + value.Text() + " "; }
};

class ActionButtonTest : public InterfaceTest {
protected:
    void SetUp() override {
        InterfaceTest::SetUp();
        VelmoraGame().registerClasses();
        SceneObject::Create("Events").AddComponent<EventSystem>();
        StateManager<>::SetIsActionAndUpdateBlocked(false);
        EndFrame();
    }
    void TearDown() override {
        EndFrame();
        InterfaceTest::TearDown();
    }
    // Lifts the block that a fired action leaves behind; without it the next tap in a test would
    // be swallowed.
    static void EndFrame() {
        StateManager<>::stateChanging = false;
        StateManager<>::AfterUpdate();
    }
    GameActionButton& AddButton(float x) { return Add<Image>({x, 0}).GetObject().AddComponent<GameActionButton>(); }
    // Gives every place a finger of its own and runs one frame after all of them, so the touches
    // arrive together. Places are counted from (270, 480), as are those of the buttons.
    static void Send(Touch::Phase phase, std::initializer_list<float> places) {
        for (int finger = 0; float x : places) Input::SendTouch(finger++, phase, {270 + x, 480});
        Frame::Run();
    }

    ListeningManager manager;
};

constexpr auto Began = Touch::Phase::Began, Moved = Touch::Phase::Moved, Ended = Touch::Phase::Ended;

TEST_F(ActionButtonTest, OneActionAFrameGetsThrough) {
    AddButton(-100).RegisterClick(manager, GameAction::Shop, 7);
    AddButton(100).RegisterClick(manager, GameAction::Go);
    Send(Began, {-100, 100});
    Send(Ended, {-100, 100});
    EXPECT_EQ(manager.fired, "Shop7 ");

    EndFrame();
    Send(Began, {100});
    // Set between press and release, so a tap that began properly is still dropped when a state
    // change is under way.
    StateManager<>::stateChanging = true;
    Send(Ended, {100});
    EXPECT_EQ(manager.fired, "Shop7 ");

    EndFrame();
    Send(Began, {100});
    Send(Ended, {100});
    EXPECT_EQ(manager.fired, "Shop7 Go ");
}

TEST_F(ActionButtonTest, OnlyARestedFingerPaysAndAllElseAnswersAtOnce) {
    AddButton(-150).RegisterClick(manager, GameAction::Buy);
    GameActionButton& video = AddButton(0);
    // The tone makes Open count as paying: in the second round below it is held back just like
    // Buy, while Shop answers again.
    video.GetObject().AddComponent<Piece>().SetTone(Tone::Teal);
    video.RegisterClick(manager, GameAction::Open);
    AddButton(150).RegisterClick(manager, GameAction::Shop);
    const auto tap = [](float x) {
        Send(Began, {x});
        HastyTaps::OnUpdate();
        Send(Ended, {x});
        EndFrame();
    };
    for (float x : {-150.0f, 0.0f, 150.0f, -150.0f, 0.0f, 150.0f}) tap(x);
    EXPECT_EQ(manager.fired, "Buy Open Shop Shop ");

    const auto rest = [](int frames) {
        for (int frame = 0; frame < frames; ++frame) {
            Frame::Run();
            HastyTaps::OnUpdate();
        }
    };
    rest(30);
    tap(-150);
    EXPECT_EQ(manager.fired, "Buy Open Shop Shop Buy ");

    // Three frames of rest are too few for every tap to count, yet one Buy of the nine gets
    // through.
    for (int i = 0; i < 9; ++i) {
        rest(3);
        tap(-150);
    }
    EXPECT_EQ(manager.fired, "Buy Open Shop Shop Buy Buy ") << "who taps on and on is heard again";
}

TEST_F(ActionButtonTest, PressAndSlideHaveActionsOfTheirOwn) {
    auto& button = AddButton(0);
    button.RegisterDown(manager, GameAction::UiButtonDown);
    button.RegisterClick(manager, GameAction::Go);
    button.RegisterCancel(GameAction::Cancel);
    Send(Began, {0});
    // Ended here so that the limit of one action can't hide the next one. The missing Go at the
    // end is then due to the slide, even though the finger comes back before it lifts.
    EndFrame();
    Send(Moved, {100});
    EndFrame();
    Send(Ended, {0});
    EXPECT_EQ(manager.fired, "UiButtonDown Cancel ");

    EndFrame();
    button.delayedTouch = true;
    Send(Began, {0});
    EXPECT_EQ(manager.fired, "UiButtonDown Cancel ");
}

TEST_F(ActionButtonTest, OnlyTheMarkedPartOfATextIsALink) {
    auto& text = Add<Text>({0, 0}, {500, 40});
    text.size = 30;
    text.alignment = Alignment::MiddleCentre;
    text.SetText("IIII, <b>IIII</b> IIII");
    auto& link = text.GetObject().AddComponent<ClickableText>();
    link.text = &text;
    link.clickableTextStartString = "<b>";
    link.clickableTextEndString = "</b>";
    link.RegisterClick(manager, GameAction::OpenUrl);
    text.GetMesh();
    // The middle of each letter, from left to right.
    std::string hits;
    const auto& corners = text.GetLayout().Vertices();
    // Four corners make a letter, and the first and third lie opposite each other, so their
    // average is its middle.
    for (size_t i = 0; i < corners.size(); i += 4) {
        // Quads without width are left out, so 13 signs remain: four letters and the comma, four
        // linked letters, four more.
        if (corners[i + 2].position.x - corners[i].position.x < 1) continue;
        const Vector3 middle = (corners[i].position + corners[i + 2].position) * 0.5f;
        manager.fired.clear();
        for (auto phase : {Began, Ended}) {
            Input::SendTouch(0, phase, Vector2(270, 480) + Vector2(middle));
            Frame::Run();
        }
        EndFrame();
        hits += manager.fired.empty() ? '.' : 'x';
    }
    EXPECT_EQ(hits, ".....xxxx....");
}

}
}
