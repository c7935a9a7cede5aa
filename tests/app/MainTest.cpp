/*
 * Runs the whole program headless, with a new player and a fixed seed, and judges it by a text
 * log. Play wraps the game's start so that a Script component joins the scene. Script hooks the
 * state manager, runs a test's steps on chosen frames and writes state changes, open screens and
 * phone calls into one log. Steps and log are static, so Play resets them before a run and a test
 * reads the log after it.
 */
#include <fstream>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <regex>

#include "app/Main.h"
#include "core/platform/AndroidPluginManager.h"
#include "core/platform/AppPlugin.h"
#include "core/platform/BuildStore.h"
#include "core/util/BuildConfig.h"
#include "desktop/DesktopPhone.h"
#include "engine/frame/Frame.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/FadeGroup.h"
#include "engine/registry/Class.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "hub/home/HomeState.h"
#include "quiet/QuietGame.h"
#include "screens/shell/ExitState.h"
#include "screens/shell/LoadingState.h"
#include "screens/shell/NoConnectionState.h"
#include "screens/shell/VideoGalleryState.h"
#include "screens/states/StatesData.h"
#include "screens/states/VqGameStateManager.h"
#include "tutorials/DimBackgroundController.h"
#include "user/services/DebugSettingsController.h"

using namespace Brenvik;
using namespace Brenvik::Velmora;

namespace {

/// Does what a test wants on certain frames after the start, and writes down what the game does: hooks of states,
/// screens that come and go, and what the phone is told.
class Script : public Engine::Component {
public:
    using Steps = std::map<int, std::function<void(VqGameStateManager&)>>;
    // Keyed by Script's own count, not by the program's frames: 10 is the tenth frame, counted
    // from the first on which Home is the one open screen. Static because Play fills it before the
    // component exists.
    static inline Steps steps;
    static inline std::string log;

    void WhenCreated() override {
        auto& states = Main::Instance()->GetGameStateManager();
        // Up to the exit hook the old state is still CurrentState and the new one is NextState;
        // when onStateEnter fires, the new one is CurrentState. So pre-enter has to ask for
        // NextState to name the state that comes.
        states.onStatePreExit.Add(
            [&states](BaseGameState*, Engine::Value) { Note("  pre-exit " + states.CurrentState()->Tag()); });
        states.onStatePreEnter.Add(
            [&states](BaseGameState*, Engine::Value) { Note("  pre-enter " + states.NextState()->Tag()); });
        states.onStateExit.Add(
            [&states](BaseGameState*, Engine::Value) { Note("  exit " + states.CurrentState()->Tag()); });
        states.onStateEnter.Add(
            [&states](BaseGameState*, Engine::Value) { Note("  enter " + states.CurrentState()->Tag()); });
    }
    void EachFrame() override {
        // Comes before the step, so a screen that a step opens or closes is noted on a later frame
        // at the earliest.
        NoteScreens();
        // Nothing is counted during start-up, nor while Hud is still there beside Home. Once the
        // count has begun, other screens don't stop it.
        if (count == 0 && screens != " Home") return;
        const int frame = ++count;
        if (auto step = steps.find(frame); step != steps.end()) {
            Note("frame " + std::to_string(frame));
            step->second(Main::Instance()->GetGameStateManager());
        }
    }
    // Fetches calls made after the last noted line; quitWithCustomAd at the end of the log gets
    // there this way.
    void WhenAppQuits() override { NotePhone(); }

private:
    static void Note(const std::string& line) {
        // Calls made since the last line go first, which keeps the log in true order:
        // openVideoGalleryView lands between "exit Home" and "enter VideoGallery".
        NotePhone();
        log += line + "\n";
    }
    static void NotePhone() {
        auto& phone = dynamic_cast<DesktopPhone&>(Engine::NativeSide::Current());
        for (auto& call : phone.Noted()) {
            const std::string name = call["call"].AsText();
            if (std::regex_search(name, std::regex("BqEvent|Reminder|Minigames|getAdManager")))
                continue; // they have tests of their own
            // Progress calls in a row shrink to one line, so the log doesn't depend on how many
            // there were. After any other line, the next one is written again.
            if (name == "setSplashProgress" && log.ends_with("setSplashProgress\n")) continue;
            log += "  phone: " + name + "\n";
        }
        // Without this, the next line would write the same calls once more.
        phone.ForgetNoted();
    }
    void NoteScreens() {
        std::string now;
        for (auto* root : {Main::MainUI(), Main::MainOverlayUI()})
            for (auto* screen : root->Children()) {
                // A screen that fades out stays a child for a while but takes no touches; it
                // counts as closed from then on.
                const bool isLeaving = !Engine::FadeGroup::AllTakeTouches(screen->GetObject());
                if (!isLeaving && !screen->GetComponent<DimBackgroundController>()) now += " " + screen->Name();
            }
        // The exchange stores the new list and gives back the old one, so a line is written on a
        // change and not on every frame.
        if (now != std::exchange(screens, now)) Note("  screens:" + now);
    }

    int count = 0;
    std::string screens;
};

/// The program from its start to its end, with a new player.
int Play(std::vector<const char*> options, Script::Steps steps = {}) {
    Engine::Preferences::DeleteAll();
    Engine::Log::ForgetErrors();
    Script::steps = std::move(steps);
    Script::log.clear();
    Engine::Game game = QuietGame();
    // The lambda holds a copy of the old start; calling game.start in it would call the lambda
    // itself. The old start goes first because Script asks for Main::Instance() as soon as it is
    // created.
    game.start = [start = game.start] {
        start();
        Engine::SceneObject::Create("Script").AddComponent<Script>();
    };
    const std::string device = testing::TempDir() + "velmora-device"; // small pictures are drawn soon
    std::ofstream(device) << R"({"facts": {"width": 180, "height": 320}, "network": 0})";
    // The vector keeps bare pointers, so the device string has to live until RunProgram returns.
    options.insert(options.begin(), {"velmora", "--headless", "--fixed-step", "--seed", "7", "--content", "content",
                                     "--device", device.c_str()});
    BuildConfig::SetFlavour(BuildConfig::Flavour::Development); // which logs
    DebugSettingsController::Instance().hidesControls = true;
    const int result = Engine::RunProgram(static_cast<int>(options.size()), options.data(), game);
    // The flavour is global and would otherwise stay Development for the tests that follow.
    BuildConfig::SetFlavour(BuildConfig::Flavour::Release);
    return result;
}

/// A finger on an object of the open screens.
void TouchObject(const char* name, Engine::Touch::Phase phase) {
    // The touch goes through the input system at the object's place on the screen, so it also
    // shows that the button can be reached there. A failed assertion leaves this function but not
    // the step that called it.
    auto* object = Main::MainOverlayUI()->FindDeep(name);
    ASSERT_TRUE(object) << name;
    const auto& camera = *Main::MainOverlayUI()->GetComponent<Engine::Canvas>()->GetCamera();
    Engine::Input::SendTouch(0, phase, Engine::Vector2(camera.WorldToPixel(object->Position())));
}

TEST(Main, DialogsHearTheirButtons) {
    using Phase = Engine::Touch::Phase;
    Script::Steps steps;
    int frame = 10;
    // A round takes 30 frames. The first opens its dialog on 10, presses on 35, lifts on 36 and
    // looks on 38; the last one looks on 98. The 260 program frames also have to cover the
    // start-up, which Script doesn't count.
    for (const auto& [dialog, button] : {std::pair("Exit", "Stay"), {"Exit", "Close"}, {"NoConnection", "Ok"}}) {
        // A string, so that the comparison with "Exit" is one of text and not of addresses.
        steps[frame] = [dialog = std::string(dialog)](VqGameStateManager& states) {
            states.ChangeState(dialog == "Exit" ? states.Find<ExitState>() : states.Find<NoConnectionState>());
        };
        steps[frame + 25] = [button = button](auto&) { TouchObject(button, Phase::Began); };
        steps[frame + 26] = [button = button, dialog = std::string(dialog)](VqGameStateManager& states) {
            // The press alone mustn't close the dialog; lifting the finger does.
            EXPECT_EQ(states.CurrentState()->Tag(), dialog);
            TouchObject(button, Phase::Ended);
        };
        steps[frame + 28] = [button = button](VqGameStateManager& states) {
            EXPECT_EQ(states.CurrentState()->Tag(), "Home") << button;
        };
        frame += 30;
    }
    EXPECT_EQ(Play({"--frames", "260"}, steps), 0);
}

// The device file sets the network to 0, and the page asked for on frame 10 ends in NoConnection.
// On frame 25 the back press counts as handled though Loading stays open, so nothing stands below
// that line in the log.
TEST(Main, StartsAndOpensAndClosesDialogs) {
    const int result = Play(
        {"--frames", "400"},
        {
            {10, [](VqGameStateManager& states) { states.Find<HomeState>()->OpenUrl("https://example.com", false); }},
            {15, [](VqGameStateManager& states) { EXPECT_TRUE(states.FireAction(GameAction::Close)); }},
            {20, [](VqGameStateManager& states) { states.Open<LoadingState>(); }},
            {25, [](VqGameStateManager& states) { EXPECT_TRUE(states.OnBackPress()) << "swallowed"; }},
            {30, [](VqGameStateManager& states) { states.CloseAndOpen<ExitState>(); }},
            {35, [](VqGameStateManager& states) { states.Open<HomeState>(); }},
            {40, [](VqGameStateManager& states) { states.Open<VideoGalleryState>("abc"); }},
            {45,
             [](auto&) {
                 // Pause and resume share one step, with no frame between them; the log shows a
                 // single call, afterEngineResume.
                 Engine::Frame::PauseApp(true);
                 Engine::Frame::PauseApp(false);
             }},
            {55, [](VqGameStateManager& states) { states.Open<ExitState>(); }},
            {60, [](VqGameStateManager& states) { EXPECT_TRUE(states.FireAction(GameAction::Ok)); }},
        });
    EXPECT_EQ(result, 0);
    // Compared as a whole, so an extra, lost or moved line fails the test.
    EXPECT_EQ(Script::log, R"(  phone: afterStartUpSceneLoad
  phone: setSplashProgress
  phone: afterMainSceneLoad
  phone: setSplashProgress
  pre-enter BenchmarkRunnerState
  phone: getPromoNewsManager.initNews
  phone: setSplashProgress
  phone: getPurchaseManagerWrapper.startLoadingStoreData
  pre-enter BenchmarkRunnerState
  enter BenchmarkRunnerState
  phone: afterFirstRoomSceneLoad
  screens: Hud
  phone: setSplashProgress
  pre-exit BenchmarkRunnerState
  pre-enter Home
  exit BenchmarkRunnerState
  enter Home
  phone: setSplashProgress
  phone: hideSplash
  screens: Hud Home
  screens: Home
frame 10
  pre-exit Home
  pre-enter NoConnection
  exit Home
  enter NoConnection
  screens: NoConnection
frame 15
  pre-exit NoConnection
  pre-enter Home
  exit NoConnection
  enter Home
  screens: Home
frame 20
  pre-exit Home
  pre-enter Loading
  exit Home
  enter Loading
  screens: Loading
frame 25
frame 30
  pre-exit Loading
  pre-enter Exit
  exit Loading
  enter Exit
  screens: Exit
frame 35
  pre-exit Exit
  pre-enter Home
  exit Exit
  enter Home
  screens: Home
frame 40
  pre-exit Home
  pre-enter VideoGallery
  exit Home
  phone: openVideoGalleryView
  enter VideoGallery
  pre-exit VideoGallery
  pre-enter Home
  exit VideoGallery
  enter Home
  screens: Home Native
  screens: Home
frame 45
  phone: afterEngineResume
frame 55
  pre-exit Home
  pre-enter Exit
  exit Home
  enter Exit
  screens: Exit
frame 60
  pre-exit Exit
  pre-enter Home
  exit Exit
  enter Home
  pre-exit Home
  exit Home
  phone: quitWithCustomAd
)");
}

TEST(Main, APauseSavesThoughOneOfItsStepsFails) {
    struct Failing : BaseGameState {
        using BaseGameState::BaseGameState;
        void OnAppPause() override { throw std::runtime_error("no pause"); }
    };
    // State and entry live outside the step: the manager and the state get bare pointers to them,
    // and the run goes on after the step has returned.
    std::unique_ptr<Failing> failing;
    StateData entry;
    Play({"--frames", "170"}, {{10, [&](VqGameStateManager& states) {
                                    failing = std::make_unique<Failing>(states, GameStates::Home);
                                    failing->data = &entry;
                                    states.ChangeState(failing.get());
                                    Engine::Preferences::SetInt("played", 3);
                                    Engine::Frame::PauseApp(true);
                                    // Reads the stored values again, so that the 3 must come from
                                    // what the pause has saved. The pause time below shows that
                                    // the session's part was done too.
                                    Engine::Preferences::Reload();
                                    EXPECT_EQ(Engine::Preferences::GetInt("played"), 3);
                                    EXPECT_NE(Engine::Preferences::GetText("AppSession.PauseTime"), "");
                                    EXPECT_THROW(states.onNullStateEnter(), std::runtime_error);
                                    states.Open<HomeState>();
                                }}});
    EXPECT_THAT(Script::log, testing::HasSubstr("quitWithCustomAd")) << "and the player can leave";
}

// Both runs get the same seed, fixed steps, touches and empty preferences, so what is left in the
// reports has to match to the letter.
TEST(Main, TwoRunsGiveTheSameReport) {
    const std::string input = testing::TempDir() + "velmora-input", report = testing::TempDir() + "velmora-report";
    std::ofstream(input) << R"({"frame": 170, "touch": "down", "finger": 0, "x": 270, "y": 480})" << "\n"
                         << R"({"frame": 175, "touch": "up", "finger": 0, "x": 270, "y": 480})" << "\n";
    std::string reports[2];
    for (auto& text : reports) {
        EXPECT_EQ(Play({"--frames", "180", "--input", input.c_str(), "--report", report.c_str()}), 0);
        Engine::Json read = Engine::Json::Parse(*Engine::Files::ReadText(report));
        // Times and memory differ from run to run even when the game does the same.
        read.Remove("frameMs");
        read.Remove("peakMemoryMb");
        read.Remove("startMs");
        read.Remove("allocations"); // in one process, the second run finds tables that the first has made
        text = read.ToPrettyText() + Script::log;
    }
    EXPECT_EQ(reports[0], reports[1]);
    // Two reports that are equal but tell nothing would pass the line above; this one wants the
    // Home state in them.
    EXPECT_THAT(reports[0], testing::HasSubstr("\"Home\""));
}

}
