#include "engine/program/Program.h"

#include <SDL.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <random>

#include <unistd.h>

#include "engine/Register.h"
#include "engine/base/Log.h"
#include "engine/base/ProgramName.h"
#include "engine/base/Trace.h"
#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/drawing/VectorPicture.h"
#include "engine/drawing/Window.h"
#include "engine/frame/Frame.h"
#include "engine/http/Http.h"
#include "engine/input/Input.h"
#include "engine/maths/Random.h"
#include "engine/program/Report.h"
#include "engine/registry/Registry.h"
#include "engine/sound/Sound.h"
#include "engine/storage/Files.h"
#include "engine/storage/FolderLock.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"

#ifdef __SANITIZE_ADDRESS__
/// The desktop's message bus, which SDL opens with a window, keeps a little memory to the end.
extern "C" const char* __lsan_default_suppressions() { return "leak:libdbus-1\n"; }
/// With the usual settings, a start of the game spends most of its time in the sanitizer's own bookkeeping.
extern "C" const char* __asan_default_options() {
    return "quarantine_size_mb=32:malloc_context_size=8:detect_stack_use_after_return=0:allocator_release_to_os_"
           "interval_ms=-1";
}
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
#endif

namespace Engine {
namespace {

namespace fs = std::filesystem;

std::atomic<bool> toldToEnd = false;

/// A crash says where it was, here and in the log. Should that fail too, the process ends after two seconds.
[[maybe_unused]] void TellCrash(int signal) {
    std::signal(signal, SIG_DFL);
    alarm(2);
    const std::string trace = Trace::Here().Text();
    std::fprintf(stderr, "%s crashed: %s\n%s\n", ProgramName().c_str(), strsignal(signal), trace.c_str());
    Log::SetEnabled(false); // standard error has it
    Log::Write(LogType::Exception, Format("Crashed: {0}", strsignal(signal)), trace);
    std::raise(signal);
}

/// The pack beside the program, or in the checkout that built it.
std::string FindContent() {
    char* base = SDL_GetBasePath();
    fs::path folder = base ? base : ".";
    SDL_free(base);
    std::error_code ignored;
    for (int up = 0; up < 5; ++up, folder = folder.parent_path())
        if (fs::exists(folder / "content" / "Main.json", ignored)) return (folder / "content").string();
    throw ArgumentError("there is no content pack beside the program; --content names one");
}

void ShowIcon(const std::string& name) {
    constexpr float Scale = 2; // 128 pixels, as taskbars want it at most
    constexpr int LargestSide = 256;
    const auto file = Content::Read(name);
    if (!file) return;
    Guarded("the window's icon",
            [&] { Window::SetIcon(PaintVectorFile(std::string(file->begin(), file->end()), Scale, LargestSide)); });
}

/// Better than to play for hours and keep nothing. A file on a full disk may still be made, so it needs some content.
void ExpectRoomToSave() {
    constexpr const char* Trial = "preferences.trial";
    constexpr size_t RoomForASavedGame = 64 * 1024;
    std::string problem;
    const bool isWritten = Files::Write(Trial, std::string(RoomForASavedGame, ' '), {}, &problem);
    for (const std::string& left : {std::string(Trial), Trial + std::string(".new")})
        if (Files::Exists(left)) Files::Delete(left);
    if (!isWritten)
        throw InvalidOperationError("the game can't be saved: " + problem + "; --data names another folder");
}

/// Who has started the game from its icon sees no terminal.
void TellPlayer(const Options& options, const std::string& title, const char* text) {
    const bool isWatched = !options.headless && options.frames == 0 && !std::getenv("SDL_VIDEODRIVER");
    if (isWatched) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text, nullptr);
}

void Set(const Options& options, uint64_t seed, const Game& game) {
    if (options.fixedStep)
        Clock::UseFixedSteps(1.0 / options.frameRate,
                             options.date.value_or(DateTime(2026, 1, 1, 12)).WithKind(DateTime::Kind::Utc));
    Random::Seed(seed);
    if (game.makePhone) NativeSide::Set(game.makePhone(options.device));
    Content::Open(options.content.empty() ? FindContent() : options.content);
    if (!Content::Read("Main.json"))
        throw ContentError(Content::Folder() + ": no content pack, for it has no Main.json");
    const auto& facts = DeviceFacts::Get();
    Window::Open({.title = game.title,
                  .width = facts.width,
                  .height = facts.height,
                  .headless = options.headless,
                  .samples = 4,
                  .widest = game.widest});
    if (!options.headless) ShowIcon(game.icon);
    if (!options.headless && !options.fixedStep) OpenSoundCard();
    if (!options.input.empty()) Input::Play(fs::absolute(options.input).string());
}

/// As on a phone, an app that is paused gets no frames; only the window is heard.
void WaitWhilePaused() {
    while (Frame::IsPaused() && !Frame::QuitRequested() && !toldToEnd) {
        SDL_WaitEventTimeout(nullptr, 100);
        Window::CollectEvents();
    }
}

void TakeScreenshots(const Options& options, int64_t frame, bool last) {
    for (const auto& [file, wanted] : options.screenshots) {
        if (wanted == frame || (wanted == 0 && last))
            Window::SaveScreenshot(fs::absolute(file).string());
        else if (last && wanted > frame)
            Log::Error(file + ": the run ended before frame " + std::to_string(wanted));
    }
}

void RunFrame(const Options& options, Report& report) {
    if (options.report.empty()) return Frame::Run(); // a report grows with every frame
    report.BeginFrame();
    Frame::Run();
    report.EndFrame();
}

void RunFrames(const Options& options, Report& report) {
    double next = Clock::RealSinceStart();
    for (int64_t frame = 1; !Frame::QuitRequested() && !toldToEnd; ++frame) {
        RunFrame(options, report);
        const bool last = frame == options.frames || Frame::QuitRequested() || toldToEnd;
        TakeScreenshots(options, frame, last);
        if (last) return;
        // A display sets the pace itself; this keeps one that doesn't, and runs without a window, from racing.
        if (options.fixedStep) continue;
        WaitWhilePaused();
        const double length = 1.0 / std::max(Frame::TargetRate(), 1);
        next = std::max(next + length, Clock::RealSinceStart() - length);
        const double early = next - Clock::RealSinceStart();
        if (early > 0.002) SDL_Delay(static_cast<Uint32>(early * 1000));
    }
}

/// A released game keeps its log to itself, but an exit code other than 0 needs a reason.
void TellWhatFailed() {
    const Log::Errors errors = Log::ErrorsSoFar();
    if (errors.first.empty()) return;
    const std::string more = errors.count > 1 ? " (and " + std::to_string(errors.count - 1) + " more)" : "";
    std::fprintf(stderr, "%s: %s%s\n", ProgramName().c_str(), errors.first[0].c_str(), more.c_str());
}

void End(const Game& game) {
    Frame::QuitApp();
    Http::Shutdown();
    if (game.end) Guarded("end of the game", game.end);
    Frame::StopWorkers();
    CloseSoundCard();
    Scene::Clear();
    Content::Close();
    Window::Close();
    NativeSide::Set(nullptr);
}

}

int RunProgram(int count, const char* const* arguments, const Game& game) {
    SetProgramName(game.name);
    // That nobody reads what we print is no reason to end, nor that a file may not grow: the write fails, and is told.
    // Unlike SIG_IGN, this isn't inherited by programs we start.
    for (const int signal : {SIGPIPE, SIGXFSZ}) std::signal(signal, [](int) {});
    Options options;
    uint64_t seed = 0;
    std::optional<FolderLock> dataLock;
    try {
        options = Options::Parse(count, arguments);
        if (options.help) {
            std::fputs((game.about + "\n\n" + Options::Help()).c_str(), stdout);
            return 0;
        }
        if (game.takeOptions) game.takeOptions(options);
        std::random_device random;
        seed = options.seed ? *options.seed : uint64_t(random()) << 32 | random();
        RegisterEngine();
        if (game.registerClasses) game.registerClasses();
        Registry::Close();
        if (!options.data.empty()) Files::SetDataFolder(fs::absolute(options.data).string());
        dataLock.emplace(Files::DataFolder());
        Preferences::Has(""); // throws now, before anything is written, if the saved game can't be read
        Files::SetCaches(game.caches);
        ExpectRoomToSave();
        Set(options, seed, game);
    } catch (const std::exception& mistake) {
        std::fprintf(stderr, "%s: %s\n", ProgramName().c_str(), mistake.what());
        TellPlayer(options, game.title, mistake.what());
        return 2;
    }
#ifndef __SANITIZE_ADDRESS__ // the sanitizer tells more
    for (const int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT}) std::signal(signal, &TellCrash);
#endif
    for (const int signal : {SIGHUP, SIGINT, SIGTERM}) std::signal(signal, [](int) { toldToEnd = true; });

    Report report;
    const bool started = !game.start || Guarded("start of the game", game.start);
    if (started && game.play)
        game.play([&] {
            RunFrame(options, report);
            return !Frame::QuitRequested() && !toldToEnd;
        });
    else if (started)
        RunFrames(options, report);
    Json told = report.Write(seed);
    End(game);
    told.Set("errors", Report::Errors()); // also those of the end
    const bool isReported =
        options.report.empty() || Files::Write(fs::absolute(options.report).string(), told.ToPrettyText() + "\n");
    if (!started) return 2;
    const bool isFaultless = options.frames == 0 || Log::ErrorsSoFar().count == 0;
    if (isReported && isFaultless) return 0;
    TellWhatFailed();
    return 1;
}

}
