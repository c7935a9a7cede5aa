#pragma once

#include <filesystem>
#include <fstream>

#include <gtest/gtest.h>

#include "app/Main.h"
#include "core/platform/AndroidPluginManager.h"
#include "core/platform/AppPlugin.h"
#include "core/platform/BuildStore.h"
#include "desktop/DesktopPhone.h"
#include "engine/base/Log.h"
#include "engine/drawing/Drawing.h"
#include "engine/frame/Frame.h"
#include "engine/http/Http.h"
#include "engine/storage/Preferences.h"
#include "news/VqMasterPopUpManager.h"
#include "quiet/QuietGame.h"
#include "screens/performance/PerformanceManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

/// A phone with the real game on it. Its data folder lasts from one start to the next.
///
///     WholeGame phone;
///     phone.Play([&](VqGameStateManager& game) { game.currencyManager->GotFreeCurrency(...); });
///     phone.Play([&](VqGameStateManager& game) { EXPECT_EQ(game.currencyManager->CoinBalance(), 5); });
class WholeGame {
public:
    Engine::Json device = Engine::Json::Object(); // as a device file has it
    std::function<void()> beforeStart;            // to set stored values
    Interruptions wanted;                         // none, unless the test asks
    int expectedErrors = 0;                       // of the next start
    std::string date = "2026-01-01 12:00:00";     // at each start, in UTC

    WholeGame() { EXPECT_TRUE(mkdtemp(folder.data())); }
    ~WholeGame() { std::filesystem::remove_all(folder); }
    WholeGame(const WholeGame&) = delete;

    /// Starts the game without pictures, calls `test` once it takes actions, and quits.
    void Play(const std::function<void(VqGameStateManager& game)>& test) {
        Engine::Http::Open();
        Engine::Frame::PauseApp(false);
        const std::string earlierFolder = Engine::Files::DataFolder();
        Engine::Files::SetDataFolder(folder);
        Engine::Preferences::Reload();
        Engine::Preferences::SetText(PerformanceManager::QualitySettingKey, R"({"quality": 2})");
        if (beforeStart) std::exchange(beforeStart, nullptr)();
        Engine::Log::ForgetErrors();

        Engine::Game game = QuietGame(wanted);
        game.play = [&test](const auto&) {
            VqGameStateManager& states = Main::Instance()->GetGameStateManager();
            Until([&states] { return states.IsActive(); });
            Frames(3);
            EXPECT_NO_THROW(test(states));
        };
        const std::string deviceFile = folder + "/device.json";
        std::ofstream(deviceFile) << device.ToText();
        const char* options[] = {"velmora", "--headless", "--fixed-step",     "--seed", "7",         "--content",
                                 "content", "--device",   deviceFile.c_str(), "--date", date.c_str()};
        Engine::Drawing::enabled = false;
        EXPECT_EQ(Engine::RunProgram(std::size(options), options, game), 0);
        Engine::Drawing::enabled = true;

        const auto errors = Engine::Log::ErrorsSoFar();
        EXPECT_EQ(errors.count, std::exchange(expectedErrors, 0)) << testing::PrintToString(errors.first);
        Engine::Files::SetDataFolder(earlierFolder);
        Engine::Preferences::Reload();
    }

    // While it plays.
    static void Frames(int count) {
        while (count-- > 0) Engine::Frame::Run();
    }
    /// Fails the test after a minute of play.
    static void Until(const std::function<bool()>& condition) {
        for (int frame = 0; frame < 3600 && !condition(); ++frame) Engine::Frame::Run();
        EXPECT_TRUE(condition());
    }
    static DesktopPhone& Phone() { return dynamic_cast<DesktopPhone&>(Engine::NativeSide::Current()); }
    /// The analytics events that the phone got since the last call, or since `Phone().ForgetNoted()`.
    static std::vector<Engine::Json> TakeEvents() {
        std::vector<Engine::Json> events;
        for (const auto& call : Phone().Noted("addBqEvent"))
            events.push_back(Engine::Json::Parse(call["arguments"][0].AsText()));
        Phone().ForgetNoted();
        return events;
    }

private:
    std::string folder = testing::TempDir() + "velmora-phone-XXXXXX";
};

}
