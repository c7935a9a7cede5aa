/*
 * Runs the game in one forked child after another and judges from the parent how each has ended.
 * The parent forks, waits, fetches the tally from shared memory and then reads the status; a bad
 * end stops the soak with 1. In the child, Play hooks Watch to the frames, which counts, audits,
 * records the state and sets off the kill when its frame has come. A child's own members die with
 * it, so what must outlast it goes through the tally, while starts and kills are counted in the
 * parent.
 */
#include "Soak.h"

#include <csignal>
#include <cstring>
#include <filesystem>

#include <fmt/format.h>
#include <malloc.h>
#include <sys/wait.h>
#include <unistd.h>

#include "FaultyDisk.h"
#include "desktop/NativeCalls.h"
#include "engine/device/Device.h"
#include "engine/maths/Random.h"
#include "engine/program/Report.h"
#include "engine/time/Clock.h"
#include "engine/values/Numbers.h"

namespace Journey {
namespace {

using namespace Engine;

constexpr int FramesBetweenWaysHome = 2500;
constexpr int LongestLife = 1200;        // frames, when it is to be killed
constexpr int LongestFrame = 120;        // real seconds: it hangs
constexpr uint64_t LargestSave = 32'768; // bytes
constexpr int64_t MostGrowth = 8'000;    // kilobytes, from the third quarter of a life to the last

/// By the machine's clock, so that it strikes in the middle of whatever runs then.
void KillIn(int64_t microseconds) {
    sigevent event{};
    event.sigev_notify = SIGEV_SIGNAL;
    event.sigev_signo = SIGKILL;
    timer_t timer;
    itimerspec when{};
    // An all-zero time would disarm the timer, so a nanosecond is added: 999,999 microseconds
    // become 999,999,001 ns, still under a second. A fork doesn't pass timers on, so the child
    // itself has to call this.
    when.it_value = {microseconds / 1'000'000, microseconds % 1'000'000 * 1000 + 1};
    if (timer_create(CLOCK_MONOTONIC, &event, &timer) != 0 || timer_settime(timer, 0, &when, nullptr) != 0)
        throw Failure("there is no timer for the kill");
}

int64_t Microseconds() {
    using namespace std::chrono;
    return duration_cast<microseconds>(steady_clock::now().time_since_epoch()).count();
}

/// 0 with the sanitizers.
int64_t HeapKilobytes() {
    const struct mallinfo2 heap = mallinfo2();
    return static_cast<int64_t>((heap.uordblks + heap.hblkhd) / 1024);
}

}

// A number alone means frames, and with "kills" behind it kills. The other count stays 0, and
// wantedKills > 0 tells the two kinds of soak apart from then on.
Soak::Soak(const Step& step, const std::string& dataFolder) : dataFolder(dataFolder), auditor(dataFolder, tally) {
    if (step.words.size() == 2)
        wantedFrames = ToInt64(step.Number(1));
    else if (step.Word(2) == "kills")
        wantedKills = static_cast<int>(step.Number(1));
    else
        throw Failure("only \"kills\" may follow the number");
}

// The parent

int Soak::Run(const std::function<int()>& startGame) {
    // After the last kill the game starts once more, to show that it can.
    for (bool isLast = false; !isLast; ++starts) {
        isLast = wantedKills > 0 && IsOver();
        // Both numbers are drawn before the fork. A child has a copy of the generator, so drawing
        // there would leave the parent's where it was, and the next child would draw the same.
        const bool diesStarting = wantedKills > 0 && !isLast && starts > 0 && random() % 10 == 0;
        const uint64_t moment = random();
        tally.Page("life").Set("forked", Microseconds()).Set("state", "starting");
        // Without this, a child killed before its first count would have its death booked under
        // the state of the one before.
        tally.Keep();
        // Text still in the buffer would be copied by the fork and printed by both processes.
        std::fflush(stdout);
        const pid_t child = fork();
        if (child < 0) throw Failure("the game can't be started");
        if (child == 0) {
            alarm(LongestFrame);
            // Strikes within the time that a start was last measured to take: with 800,000
            // microseconds, somewhere from 0 to 800,000.
            if (diesStarting) KillIn(static_cast<int64_t>(moment % (tally.Page("life")["start took"].AsUInt64() + 1)));
            std::exit(startGame());
        }
        int status = 0;
        waitpid(child, &status, 0);
        // The child has changed its own copy of the pages. HasEndedWell counts and keeps, so
        // without fetching first it would write the parent's old pages over the child's.
        tally.Fetch();
        if (!HasEndedWell(status)) {
            Print();
            return 1;
        }
        isLast |= wantedKills == 0 && IsOver();
    }
    Print();
    return 0;
}

// SIGKILL is a good end in a soak by kills; in one by frames it fails like other signals. Exit
// code 0 is good in both.
bool Soak::HasEndedWell(int status) {
    if (wantedKills > 0 && WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) {
        ++kills;
        tally.Count("killed in", tally.Page("life")["state"].AsText());
        if (std::filesystem::exists(dataFolder + "/preferences.new"))
            tally.Count("did", "killed with a save half written");
    } else if (WIFSIGNALED(status)) {
        const char* reason = WTERMSIG(status) == SIGALRM ? "it hangs" : strsignal(WTERMSIG(status));
        std::fprintf(stderr, "the game has ended in %s: %s\n", tally.Page("life")["state"].AsText().c_str(), reason);
        return false;
    } else if (WEXITSTATUS(status) != 0) {
        return false;
    }
    auditor.CheckFiles();
    return true;
}

void Soak::Print() {
    fmt::print("soak: {} frames, {} starts, {} kills, {} purchases granted, builder {}; peak memory {} MB\n",
               tally.Frames().load(), starts, kills, tally.Page("granted purchases").Count(),
               tally.Page("audit")["saved"]["builder"].AsInt(), tally.PeakMemoryMb().load());
    for (const char* page : {"entered", "did", "way home from", "killed in"})
        for (const std::string& name : tally.Page(page).Names())
            fmt::print("{}: {}: {}\n", page, name, tally.Page(page)[name].AsInt());
}

// A child

std::string Soak::Date() {
    // No ticks are stored before the first watched frame. Later starts go on 5 seconds after the
    // last one: 12:00:00 becomes 12:00:05.
    if (tally.UtcTicks() == 0) return {};
    return (DateTime::Least + TimeSpan{tally.UtcTicks()}).AddSeconds(5).ToText("yyyy-MM-dd HH:mm:ss");
}

void Soak::Play(Player& player, uint64_t seed) {
    random.seed(seed);
    Random::Seed(seed);
    NativeSide::Send(Brenvik::Velmora::FindNativeMessage("_OnAdsEnabled")->object, "_OnAdsEnabled", "true");
    Explorer explorer(player, tally, random(), wantedKills > 0);
    // Has to be set before the first frame, as the loop below waits for the state that Watch
    // writes.
    player.afterFrame = [this] { Watch(); };
    const bool isLast = wantedKills > 0 && IsOver();
    if (!isLast && random() % 5 == 0) explorer.SetNetwork(0);

    for (int frames = 0; state.empty(); ++frames) {
        if (frames > 3600) throw Failure("the game doesn't start");
        player.RunFrame();
    }
    tally.Page("life").Set("start took", Microseconds() - tally.Page("life")["forked"].AsInt64());

    if (wantedKills == 0) return PlayAndWeigh(explorer, player);
    if (!isLast) return PlayUntilKilled(explorer, player);
    for (int frames = 0; frames < 600; ++frames) player.RunFrame();
    auditor.CheckSettled();
    explorer.GoHome();
}

void Soak::Watch() {
    // The count is shared and runs on over the starts. The alarm is renewed at every 60th frame,
    // so up to 60 frames together may take the 120 seconds.
    if (++tally.Frames() % 60 == 0) alarm(LongestFrame);
    tally.PeakMemoryMb() = std::max(tally.PeakMemoryMb().load(), Engine::Report::MemoryMb());
    tally.UtcTicks() = Clock::UtcNow().Ticks();
    const int64_t builtBefore = tally.Page("audit")["saved"]["builder"].AsInt64();
    auditor.CheckFiles();
    if (const std::string top = TopState(); !top.empty()) {
        if (!state.empty() && tally.Page("audit")["saved"]["builder"].AsInt64() > builtBefore)
            tally.Count("did", "upgrade or new world");
        if (std::exchange(state, top) != top) {
            // Count keeps the pages as a whole, this one included, so a kill from then on is
            // booked under the new state.
            tally.Page("life").Set("state", top);
            tally.Count("entered", top);
        }
        auditor.CheckGame();
    }
    // An empty killFrame equals no frame, so a soak by frames goes on.
    if (killFrame != Clock::FrameCount()) return;
    if (random() % 4 == 0)
        FaultyDisk::bytesUntilKill = static_cast<int64_t>(random() % LargestSave);
    else // mostly within the next frame: one that saves takes milliseconds
        KillIn(static_cast<int64_t>(random() % (random() % 2 ? 1000 : 10'000)));
}

void Soak::PlayUntilKilled(Explorer& explorer, Player& player) {
    const auto dieWithin = [this](uint64_t frames) {
        // At least one frame ahead, since Watch looks for the exact frame and one gone by doesn't
        // come again. An earlier date that is already set stands.
        const int64_t frame = Clock::FrameCount() + 1 + static_cast<int64_t>(random() % frames);
        killFrame = std::min(killFrame.value_or(frame), frame);
    };
    dieWithin(LongestLife);
    // What a tap has set off is where there is most to lose.
    explorer.onTap = [&](bool isCard) {
        if (random() % (isCard ? 2 : 60) == 0) dieWithin(4);
    };
    if (random() % 8 == 0) explorer.GoHome(); // a kill must leave no dead end
    while (!player.HasQuit()) explorer.Act();
}

void Soak::PlayAndWeigh(Explorer& explorer, Player& player) {
    std::vector<int64_t> weights; // at home
    while (!IsOver() && !player.HasQuit()) {
        const int64_t end = std::min(wantedFrames, tally.Frames() + FramesBetweenWaysHome);
        while (tally.Frames() < end && !player.HasQuit()) explorer.Act();
        explorer.GoHome();
        weights.push_back(HeapKilobytes());
    }
    // What is seen for the first time stays loaded, so only the end of a long life can tell.
    const auto quarter = static_cast<std::ptrdiff_t>(weights.size() / 4);
    if (quarter < 3 || weights[0] == 0) return; // the player has quit early
    std::string line = "heap at home, KB:";
    for (const int64_t weight : weights) line += fmt::format(" {}", weight);
    std::puts(line.c_str());
    // Sets the peak of the first three quarters against the lowest of the last few weights, so
    // that one heavy moment doesn't fail the soak. Of 40 weights the first 30 give `before` and
    // the last 8 `after`; 100,000 and 108,001 KB would be too much by one.
    const int64_t before = *std::max_element(weights.begin(), weights.end() - quarter);
    const auto last = std::min<std::ptrdiff_t>(quarter, 8); // enough to meet a moment with little loaded
    const int64_t after = *std::min_element(weights.end() - last, weights.end());
    if (after - before > MostGrowth) throw Failure(fmt::format("the heap has grown by {} KB", after - before));
}

}
