// journey FILE [OPTIONS]: plays the game by a script; see docs/journeys.md. Beyond the game's options it has
// --pictures DIR, --display FILE, --draw, --draw-each FRAMES and --visited FILE.
//
// Each start of the game is a process of its own: a restart replaces this one and tells it where to go on.

#include <filesystem>
#include <fstream>

#include <unistd.h>

#include "Display.h"
#include "Player.h"
#include "Screen.h"
#include "Soak.h"
#include "core/util/BuildConfig.h"
#include "desktop/NativeCalls.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/maths/Maths.h"
#include "engine/program/Report.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "engine/values/Numbers.h"
#include "quiet/QuietGame.h"
#include "user/services/DebugSettingsController.h"

namespace {

using namespace Engine;
using namespace Journey;
namespace fs = std::filesystem;

/// What one process hands to the next.
struct Progress {
    std::string folder; // temporary: the saved game and the device file
    size_t step = 0;
    int64_t monkeyFrames = 0; // of that step, already played
    int starts = 0;
    std::string date; // empty: as the options say

    static constexpr const char* Variable = "VELMORA_JOURNEY";

    fs::path VisitedFile() const { return fs::path(folder) / "visited.txt"; }

    static Progress Read() {
        if (const char* text = std::getenv(Variable)) {
            const Json json = Json::Parse(text);
            return {json[0].AsText(), json[1].AsUInt64(), json[2].AsInt64(), json[3].AsInt(), json[4].AsText()};
        }
        Progress first;
        first.folder = fs::temp_directory_path() / "velmora-journey-XXXXXX";
        if (!mkdtemp(first.folder.data())) throw Failure("there is no room for temporary files");
        return first;
    }
    void Write() const {
        setenv(Variable, Json::Array({folder, step, monkeyFrames, starts + 1, date}).ToText().c_str(), 1);
    }
};

/// One start of the game, with the steps up to its end.
class Life {
public:
    Life(int count, char** arguments, Progress& progress, Soak* soak = nullptr)
        : arguments(arguments), progress(progress), soak(soak), steps(ReadScript(arguments[1])) {
        options = {"journey", "--headless", "--fixed-step", "--seed", "1", "--data", progress.folder + "/data"};
        settings.pictureFolder = "build/pictures";
        for (int i = 2; i < count; ++i) {
            const std::string option = arguments[i];
            if (option == "--draw")
                settings.drawEach = 1;
            else if (option == "--draw-each" && i + 1 < count)
                settings.drawEach = std::max(std::atoi(arguments[++i]), 0);
            else if (option == "--pictures" && i + 1 < count)
                settings.pictureFolder = arguments[++i];
            else if (option == "--visited" && i + 1 < count)
                visitedFile = arguments[++i];
            else if (option == "--display" && i + 1 < count)
                displayFile = arguments[++i];
            else
                options.push_back(option);
        }
        settings.pictureFolder = fs::absolute(settings.pictureFolder); // the game's own files are in the data folder
        // With threads, the software renderer keeps memory for each of its last pictures, which `weigh` would count.
        if (settings.drawEach == 0) setenv("LP_NUM_THREADS", "0", 0);
        if (!progress.date.empty()) options.insert(options.end(), {"--date", progress.date});
    }

    /// The exit code, unless the journey goes on in another process.
    int Run() {
        ChooseDeviceAndFlavour();
        if (!displayFile.empty()) MountDisplay();
        std::vector<const char*> words;
        for (const std::string& option : options) words.push_back(option.c_str());
        const int count = static_cast<int>(words.size());
        const Options parsed = Options::Parse(count, words.data());
        settings.seed = *parsed.seed * 1000 + static_cast<uint64_t>(progress.starts);
        Brenvik::Velmora::DebugSettingsController::Instance().hidesControls = parsed.flavour.empty();

        Game game = Brenvik::Velmora::QuietGame(wanted);
        game.start = [this, start = game.start] {
            StoreValues();
            ReadWantedInterruptions();
            start();
        };
        game.play = [this](const std::function<bool()>& runFrame) { Play(runFrame); };
        const int result = RunProgram(count, words.data(), game);
        if (result != 0 || failed || Log::ErrorsSoFar().count > 0) return std::max(result, 1);
        if (restarts) StartAgain();
        if (!visitedFile.empty()) fs::copy(progress.VisitedFile(), visitedFile, fs::copy_options::overwrite_existing);
        return 0;
    }

private:
    static bool PreparesStart(const Step& step) {
        return step.Verb() == "device" || step.Verb() == "flavour" || step.Verb() == "store" ||
               step.Verb() == "newcomer";
    }

    /// The last ones named before this start.
    void ChooseDeviceAndFlavour() {
        for (size_t i = 0; i < steps.size() && (i < progress.step || PreparesStart(steps[i])); ++i) {
            if (steps[i].Verb() == "newcomer") wanted.tutorials = true;
            if (steps[i].Verb() == "flavour") options.insert(options.end(), {"--flavour", steps[i].Word(1)});
            if (steps[i].Verb() != "device") continue;
            const std::string& device = steps[i].Word(1);
            const bool isJson = device.starts_with('{');
            const std::string file =
                isJson ? fs::path(progress.folder) / "device.json" : fs::path(steps[i].file).parent_path() / device;
            if (isJson) std::ofstream(file) << device;
            options.insert(options.end(), {"--device", file});
        }
    }

    void MountDisplay() {
        const auto named = std::find(options.rbegin(), options.rend(), "--device");
        const auto own = named == options.rend() ? "{}" : Files::ReadText(fs::absolute(*named.base()).string());
        const std::string file = fs::path(progress.folder) / "device-with-display.json";
        std::ofstream(file) << Display::Mount(Json::Parse(own.value_or("")), displayFile).ToText();
        options.insert(options.end(), {"--device", file});
    }

    void StoreValues() {
        for (; progress.step < steps.size() && PreparesStart(steps[progress.step]); ++progress.step) {
            const Step& step = steps[progress.step];
            if (step.Verb() != "store") continue;
            if (step.Word(1) == "int")
                Preferences::SetInt(step.Word(2), ToInt(step.Number(3)));
            else if (step.Word(1) == "float")
                Preferences::SetFloat(step.Word(2), static_cast<float>(step.Number(3)));
            else
                Preferences::SetText(step.Word(1), step.Word(2));
        }
        Preferences::Save();
    }

    /// They are stored values, so that they last over a restart.
    void ReadWantedInterruptions() {
        const bool hasEvents = Preferences::GetInt("Journey.Events", 0) != 0;
        const std::string without = Preferences::GetText("Journey.Without", "");
        wanted.scoreEvent = hasEvents && without != "scEs";
        wanted.tokenEvent = hasEvents && without != "tEs";
        wanted.offers = Preferences::GetInt("Journey.Offers", 0) != 0;
        wanted.newMissions = Preferences::GetInt("Journey.Missions", 0) != 0;
    }

    void Play(const std::function<bool()>& runFrame) {
        Player player(runFrame, settings);
        // An advert would come between any two steps of a long journey. One that wants them switches them on again.
        NativeSide::Send(Brenvik::Velmora::FindNativeMessage("_OnAdsEnabled")->object, "_OnAdsEnabled", "false");
        try {
            while (progress.step < steps.size() && !restarts) DoStep(player);
            NoteVisitedStates();
        } catch (const std::exception& failure) {
            Fail(player, failure.what());
        }
    }

    void DoStep(Player& player) {
        Step step = steps[progress.step];
        if (PreparesStart(step)) throw Failure("this step belongs at the head, or right behind a restart or kill");
        if (step.Verb() == "soak") {
            if (!soak) throw Failure("this must be the last step");
            soak->Play(player, settings.seed);
            ++progress.step;
            return;
        }
        if (step.Verb() == "monkey") {
            const int64_t before = Clock::FrameCount();
            step.words[1] = std::to_string(ToInt64(step.Number(1)) - progress.monkeyFrames);
            player.Do(step);
            // A monkey that has quit the game opens it again.
            restarts = player.HasQuit();
            progress.monkeyFrames = restarts ? progress.monkeyFrames + Clock::FrameCount() - before : 0;
            if (!restarts) ++progress.step;
            return;
        }
        restarts = step.Verb() == "restart";
        if (!restarts && step.Verb() != "kill") player.Do(step);
        ++progress.step;
        if (step.Verb() != "kill") return;
        NoteVisitedStates();
        StartAgain();
    }

    /// Adds those of this start to those of the earlier ones.
    void NoteVisitedStates() const {
        std::ofstream file(progress.VisitedFile(), std::ios::app);
        const Json states = Report::Figure("visited");
        for (const Json& state : states.Items()) file << state.AsText() << "\n";
    }

    void Fail(Player& player, const std::string& reason) {
        failed = true;
        const Step& step = steps[progress.step];
        std::string buttons;
        for (const Screen::Button& button : Screen::WorkingButtons()) buttons += "\n    " + button.path;
        std::string hidden = Screen::WhyHidden(step.words.back());
        if (!hidden.empty()) hidden = "  hidden by:" + hidden + "\n";
        const std::string states = Report::Figure("states").ToText();
        const std::string picture = player.TakePicture(fs::path(arguments[1]).stem().string() + "-failed");
        std::fprintf(stderr, "%s:%d: %s\n  %s\n%s  open states: %s\n  can be tapped:%s\n  picture: %s\n",
                     step.file.c_str(), step.line, step.text.c_str(), reason.c_str(), hidden.c_str(), states.c_str(),
                     buttons.empty() ? " nothing" : buttons.c_str(), picture.c_str());
    }

    /// Whatever the game has not saved by now is lost.
    [[noreturn]] void StartAgain() {
        progress.date = Clock::UtcNow().AddSeconds(5).ToText("yyyy-MM-dd HH:mm:ss");
        progress.Write();
        std::fflush(stdout);
        execv("/proc/self/exe", arguments);
        throw Failure("the game can't be started again");
    }

    char** arguments;
    Progress& progress;
    Soak* soak;
    const std::vector<Step> steps;
    std::vector<std::string> options; // the game's
    std::string visitedFile;          // gets the names of the states entered, if the journey passes
    std::string displayFile;          // empty: the display that the journey's device has
    Player::Settings settings;
    Brenvik::Velmora::Interruptions wanted;
    bool restarts = false;
    bool failed = false;
};

/// A journey that ends in `soak`: every start but the first goes straight to that step.
int RunSoak(int count, char** arguments, Progress& progress, const std::vector<Step>& steps) {
    std::string data = progress.folder + "/data";
    for (int i = 2; i + 1 < count; ++i)
        if (std::string_view(arguments[i]) == "--data") data = fs::absolute(arguments[i + 1]).string();
    Soak soak(steps.back(), data);
    return soak.Run([&] {
        progress.starts = soak.Starts();
        progress.date = soak.Date();
        if (progress.starts > 0) progress.step = steps.size() - 1;
        return Life(count, arguments, progress, &soak).Run();
    });
}

}

int main(int count, char** arguments) {
    if (count < 2 || arguments[1][0] == '-') {
        std::fputs("journey FILE [--pictures DIR] [--display FILE] [--draw] [--visited FILE] [the game's options]\n",
                   stderr);
        return 2;
    }
    Brenvik::BuildConfig::SetFlavour(Brenvik::BuildConfig::Flavour::Development);
    Progress progress;
    int result = 2;
    try {
        progress = Progress::Read();
        const std::vector<Step> steps = ReadScript(arguments[1]);
        const bool soaks = !steps.empty() && steps.back().Verb() == "soak";
        result = soaks ? RunSoak(count, arguments, progress, steps) : Life(count, arguments, progress).Run();
    } catch (const std::exception& mistake) {
        std::fprintf(stderr, "journey: %s\n", mistake.what());
    }
    std::error_code ignored;
    fs::remove_all(progress.folder, ignored);
    return result;
}
