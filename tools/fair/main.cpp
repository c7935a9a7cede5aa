// fair [WORLD] [--stage TEXT] [--block TEXT] [--share K/N] [--weak] [--fps N] [--content DIR]:
// proves that the blocks can be passed; see docs/blocks.md.

#include <cstdio>
#include <filesystem>

#include "TestTrack.h"
#include "app/Main.h"
#include "core/util/BuildConfig.h"
#include "engine/drawing/Drawing.h"
#include "quiet/QuietGame.h"
#include "run/track/BossStageData.h"
#include "run/track/GadgetStageData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "screens/performance/PerformanceManager.h"

namespace {

using namespace Brenvik::Velmora;
using namespace Fair;

// Which blocks a ride deals is up to the game, so a base block may fail to turn up. This ends the
// search for it.
constexpr int MostRides = 20; // of a gadget's stage from one lane
constexpr int Lanes = 3;
// Indexed by the lane number that is also given to the track, so the order must stay that of the
// lanes 0, 1 and 2.
constexpr const char* LaneNames[Lanes]{"left", "middle", "right"};

/// Which part of the proof is wanted.
struct Choice {
    // Left empty, each of these three texts fits every name, because an empty text is found in any
    // string.
    std::string world; // a part of its name
    std::string block; // a part of its name
    std::string stage; // a part of its name
    int share = 1;     // of `shares`, counted from 1
    int shares = 1;
    bool isWeak = false; // the phone, which then sees less far
    std::string fps = "60";
    std::string content; // empty for the game's own

    // Each option but --weak takes the next word as its value, even one that starts with a dash.
    // An unknown option or a missing value gives no choice at all, and main then prints the usage.
    static std::optional<Choice> Parse(int count, char** arguments) {
        Choice choice;
        for (int i = 1; i < count; ++i) {
            const std::string word = arguments[i];
            if (!word.starts_with('-'))
                choice.world = word;
            else if (word == "--weak")
                choice.isWeak = true;
            else if (++i == count)
                return {};
            else if (word == "--block")
                choice.block = arguments[i];
            else if (word == "--stage")
                choice.stage = arguments[i];
            else if (word == "--fps")
                choice.fps = arguments[i];
            else if (word == "--content")
                choice.content = arguments[i];
            else if (word != "--share" || std::sscanf(arguments[i], "%d/%d", &choice.share, &choice.shares) != 2)
                return {};
        }
        // 3/4 passes, 0/4 and 5/4 don't. This also keeps `shares` at 1 or more, which the
        // remainder in IsChosen needs.
        if (choice.share < 1 || choice.share > choice.shares) return {};
        return choice;
    }
};

class Proof {
public:
    Proof(TestTrack& track, Choice choice) : track(track), choice(std::move(choice)) {}

    /// Prints what fails, and returns whether all was fair.
    bool Run() {
        for (WorldData* world : track.Universe().allWorlds) {
            if (world->Name().find(choice.world) == std::string::npos) continue;
            // A copy, so that the boss and event stages can be added and others struck out without
            // changing the world's own list.
            std::vector<StageData*> stages(world->stages.begin(), world->stages.end());
            if (world->bossStage) stages.push_back(world->bossStage);
            stages.insert(stages.end(), world->specialEventStages.begin(), world->specialEventStages.end());
            // Laid out before the choice by name: a route that spills over is followed by blocks
            // of the next stage, even if --stage leaves that one out.
            for (StageData* stage : stages) stage->LayOut();
            std::erase_if(stages,
                          [this](StageData* stage) { return stage->Name().find(choice.stage) == std::string::npos; });
            for (StageData* stage : stages)
                for (const Route& route : RoutesOf(*stage))
                    if (IsChosen(route)) Prove(*world, route);
        }
        routes = 1; // rides are slow, and counted from here a small sample has none
        for (WorldData* world : track.Universe().gadgetWorlds)
            if (choice.stage.empty() && world->Name().find(choice.world) != std::string::npos)
                for (int lane = 0; lane < Lanes; ++lane) ProveRides(*world, lane);
        if (trials == 0) std::puts("nothing to prove: no such world, stage or block in this share");
        std::printf("%d trials, %d of them behind a block that spills over: %d unfair\n", trials, pairs, faults);
        // A proof without trials counts as failed, so a mistyped name can't pass for a fair world.
        return trials > 0 && faults == 0;
    }

private:
    bool IsChosen(const Route& route) {
        // Only routes that fit the block's name are counted, as the count comes second. With
        // --share 2/3 those numbered 1, 4 and 7 from 0 are taken, and the three shares together
        // hold each route once. Asking twice about one route would shift the shares.
        return NameOf(route).find(choice.block) != std::string::npos && routes++ % choice.shares == choice.share - 1;
    }

    void Prove(WorldData& world, const Route& route) {
        // The blocks behind are tried only if the hero spilled over from at least one lane. What
        // the longer routes return is ignored, so the search goes no further than one such
        // continuation.
        if (!TryInEachLane(world, route)) return;
        std::printf("%s: %s spills over into the next block\n", world.Name().c_str(), NameOf(route).c_str());
        for (const Route& longer : ContinuationsOf(route, world)) {
            TryInEachLane(world, longer);
            pairs += Lanes;
        }
    }

    /// The chase and the flood need the blocks before them, so the stage is ridden whole until it has dealt all its
    /// base blocks.
    void ProveRides(WorldData& world, int lane) {
        // Only the first stage of a gadget's world is ridden. If it is of another kind the cast
        // throws, which ends the whole proof with a message from main.
        auto& stage = dynamic_cast<GadgetStageData&>(*world.stages[0]);
        stage.LayOut();
        Route untried;
        for (const LevelBlockItem& item : stage.levelBlockItems.selectionItems)
            untried.push_back({&stage, item.ItemValue()});
        // Here the name is that of all base blocks together, so --block chooses the whole ride if
        // one of them fits. Each lane is counted as a route of its own.
        if (!IsChosen(untried)) return;

        for (int rides = 0; !untried.empty(); ++rides) {
            if (rides == MostRides) return Report(world, untried, lane, "no ride has dealt it");
            const TestTrack::Outcome outcome = track.Ride(stage.gadgetType, lane);
            ++trials;
            // A fault ends the rides from this lane, and the report names the blocks entered so
            // far instead of those still untried.
            if (!outcome.fault.empty()) return Report(world, outcome.entered, lane, outcome.fault);
            // One ride can strike out several blocks. With A, B and C untried, a ride through A, C
            // and A leaves only B for the next.
            std::erase_if(untried, [&](const Leg& leg) {
                return std::ranges::count(outcome.entered, leg.block, &Leg::block) > 0;
            });
        }
    }

    void Report(const WorldData& world, const Route& route, int lane, const std::string& fault) {
        ++faults;
        std::printf("UNFAIR %s: %s, from the %s lane: %s\n", world.Name().c_str(), NameOf(route).c_str(),
                    LaneNames[lane], fault.c_str());
    }

    /// Returns whether it spills over.
    bool TryInEachLane(WorldData& world, const Route& route) {
        bool spillsOver = false;
        // A fault in one lane doesn't stop the others, so one route can add up to three faults.
        for (int lane = 0; lane < Lanes; ++lane) {
            const TestTrack::Outcome outcome = track.Try(world, route, lane);
            ++trials;
            spillsOver |= outcome.spillsOver;
            if (!outcome.fault.empty()) Report(world, route, lane, outcome.fault);
        }
        return spillsOver;
    }

    TestTrack& track;
    const Choice choice;
    int routes = 0;
    int trials = 0;
    int pairs = 0;
    int faults = 0;
};

}

int main(int count, char** arguments) {
    const std::optional<Choice> choice = Choice::Parse(count, arguments);
    if (!choice) {
        std::fputs("fair [WORLD] [--stage TEXT] [--block TEXT] [--share K/N] [--weak] [--fps N] [--content DIR]\n",
                   stderr);
        return 2;
    }
    // mkdtemp writes the name of the new directory over the X's, so it needs this string's own
    // buffer. Each process gets its own directory, and several shares can run side by side.
    std::string data = std::filesystem::temp_directory_path() / "velmora-fair-XXXXXX";
    if (!mkdtemp(data.data())) {
        std::perror("fair");
        return 2;
    }

    Brenvik::BuildConfig::SetFlavour(Brenvik::BuildConfig::Flavour::Development);
    // Stays false when an exception cuts the proof short, so that too ends with exit code 1.
    bool isFair = false;
    Engine::Game game = QuietGame();
    // The proof calls for each frame itself through `runFrame`. Exceptions are caught inside, so
    // the game can still wind down and the directory is removed below.
    game.play = [&](const std::function<bool()>& runFrame) {
        Engine::Drawing::enabled = false;
        try {
            TestTrack track(runFrame);
            if (choice->isWeak) PerformanceManager::Instance()->SetDeviceQuality(Quality::Low);
            isFair = Proof(track, *choice).Run();
        } catch (const std::exception& failure) {
            std::fprintf(stderr, "fair: %s\n", failure.what());
        }
    };
    // A fixed step and a fixed seed let a fault be met again with the same arguments. The list
    // holds plain pointers into `data` and `choice`, which must stay unchanged until RunProgram
    // returns.
    std::vector options{"fair",   "--headless", "--fixed-step", "--seed",           "1",
                        "--data", data.c_str(), "--fps",        choice->fps.c_str()};
    if (!choice->content.empty()) options.insert(options.end(), {"--content", choice->content.c_str()});
    const int result = Engine::RunProgram(static_cast<int>(options.size()), options.data(), game);
    std::filesystem::remove_all(data);
    // A fair proof still passes on the program's own result, so a failure while the game closes
    // isn't lost.
    return isFair ? result : 1;
}
