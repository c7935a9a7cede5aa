#pragma once

#include <gtest/gtest.h>

#include <fstream>

#include "app/Main.h"
#include "core/platform/AndroidPluginManager.h"
#include "core/platform/AppPlugin.h"
#include "core/platform/BuildStore.h"
#include "engine/drawing/Drawing.h"
#include "engine/frame/Frame.h"
#include "engine/storage/Preferences.h"
#include "quiet/QuietGame.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerStateData.h"
#include "run/states/RunnerEntryData.h"
#include "run/states/RunnerState.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

/// The real game with its content, whose frames a test runs by hand. Nothing is drawn, and a logged error fails the
/// test.
///
///     PlayedRun::Play([](PlayedRun& run) {
///         run.Frames(60);
///         EXPECT_GT(run.Record().score, 0);
///     });
class PlayedRun {
public:
    /// Starts a game without tutorials and a run, and calls the test when the hero has landed. The hero can't crash.
    static void Play(const std::function<void(PlayedRun&)>& test) {
        Engine::Preferences::DeleteAll();
        Engine::Log::ForgetErrors();
        Engine::Game game = QuietGame();
        game.play = [&test](const auto& /*runFrame*/) {
            Engine::Drawing::enabled = false;
            PlayedRun run;
            if (run.Start()) test(run);
            Engine::Drawing::enabled = true;
        };
        const std::string device = testing::TempDir() + "velmora-run-device";
        std::ofstream(device) << R"({"facts": {"width": 90, "height": 160}, "network": 0,
                                     "answers": {"getAdManager.isAdsEnabled": false},
                                     "events": [{"on": "getAdManager.loadRewardedAd", "event": "nothing"}]})";
        const char* options[] = {"velmora", "--headless", "--fixed-step", "--seed",   "7", "--content",
                                 "content", "--device",   device.c_str(), "--frames", "1"};
        EXPECT_EQ(Engine::RunProgram(static_cast<int>(std::size(options)), options, game), 0)
            << testing::PrintToString(Engine::Log::ErrorsSoFar().first);
    }

    VqGameStateManager& Game() const { return Main::Instance()->GetGameStateManager(); }
    RunnerController& Controller() const { return *Game().Of<RunnerState>().runnerController; }
    CharacterPathKinematics& Hero() const { return *Controller().characterPathKinematics; }
    RunnerStateData& Record() const { return *Controller().runnerStateData; }
    std::string State() const { return Game().CurrentState() ? Game().CurrentState()->Tag() : ""; }

    void Frames(int count) {
        for (int i = 0; i < count; ++i) {
            // A pod would stop the run at the gadget selection.
            if (State() == "Runner") Controller().canDropGadgetPod = false;
            Engine::Frame::Run();
        }
    }
    /// Returns false if it doesn't hold within that many seconds of the game.
    [[nodiscard]] bool Until(const std::function<bool()>& holds, int seconds = 10) {
        for (int left = seconds * 60; left > 0; --left) {
            if (holds()) return true;
            Frames(1);
        }
        return false;
    }
    [[nodiscard]] bool UntilState(const std::string& name, int seconds = 10) {
        return Until([&] { return State() == name; }, seconds);
    }
    /// Ends the run if it still goes on, and starts the next as game over does.
    [[nodiscard]] bool Restart() {
        Game().Of<RunnerState>().TryToEndRun();
        Frames(10);
        Game().Open<RunnerState>(std::make_shared<RunnerEntryData>(RunnerEntryData{.restart = true}));
        return Land();
    }
    /// From home into a run.
    [[nodiscard]] bool Start() {
        const bool started = UntilState("Home") && Until([&] { return Game().FireAction(GameAction::Go); }) && Land();
        EXPECT_TRUE(started) << "stuck in " << State();
        return started;
    }

private:
    bool Land() {
        if (!UntilState("Runner") || !Until([&] { return !Controller().isIntroTransition; })) return false;
        Hero().godMode = true;
        return true;
    }
};

}
