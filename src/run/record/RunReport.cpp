/*
 * Gathers figures of one run in a single set of counts and turns them into Json on request. Begin
 * clears the counts and takes a share in the run's record, so score and coins are read live from
 * it, even after others have let it go.
 */
#include "run/record/RunReport.h"

#include <array>
#include <numeric>

#include "engine/frame/Frame.h"
#include "engine/maths/Maths.h"
#include "run/record/RunnerStateData.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora::RunReport {

using namespace Engine;

namespace {

// One bucket spans 0.01 ms, so the 5000 buckets reach up to 49.99 ms.
constexpr double BucketsInAMillisecond = 100;

struct Counts {
    std::shared_ptr<const RunnerStateData> record;
    double distance = 0;
    int blocks = 0;
    int crashes = 0;
    List<std::string> worlds;
    std::array<int, 5000> framesByLogicTime{}; // the last bucket takes all that is longer
};

Counts counts;

// Finds a percentile by walking up the buckets until the share of frames is used up. With 6 frames
// in bucket 200 and 4 in bucket 300, a share of 0.5 leaves 5 and stops at 2.00 ms; 0.99 leaves
// 9.9, then 3.9, and stops at 3.00 ms. Without frames it gives 0.
double LogicMilliseconds(double share) {
    const auto& frames = counts.framesByLogicTime;
    double left = share * std::accumulate(frames.begin(), frames.end(), 0.0);
    size_t bucket = 0;
    while (left > frames[bucket]) left -= frames[bucket++];
    return static_cast<double>(bucket) / BucketsInAMillisecond;
}

}

void Begin(std::shared_ptr<const RunnerStateData> record) {
    counts = Counts();
    counts.record = std::move(record);
}

void AddFrame(float distance) {
    counts.distance += distance;
    auto& frames = counts.framesByLogicTime;
    // A time of 3.217 ms goes into bucket 322.
    const int bucket = RoundToInt(Frame::LastLogicMilliseconds() * BucketsInAMillisecond);
    ++frames[std::min(static_cast<size_t>(bucket), frames.size() - 1)];
}

void AddBlock(const std::string& worldName) {
    ++counts.blocks;
    // Worlds are listed once, in the order of their first block.
    if (!counts.worlds.Contains(worldName)) counts.worlds.push_back(worldName);
}

void AddCrash() { ++counts.crashes; }

Json Figures() {
    if (!counts.record) return {};
    Json worlds = Json::Array();
    for (const std::string& world : counts.worlds) worlds.Add(world);
    return Json::Object(
        {{"distance", ToInt64(counts.distance)},
         {"score", counts.record->score},
         {"coins", counts.record->CoinsCollectedAndCredited()},
         {"crashes", counts.crashes},
         {"gadgetBoxes", counts.record->gadgetBoxesReceived},
         {"world", counts.record->currentWorld ? counts.record->currentWorld->Name() : std::string()},
         {"block", counts.record->currentBlockId},
         {"blocks", counts.blocks},
         {"bossHealth", counts.record->remainingBossHealth},
         {"worlds", worlds},
         {"logicMs", Json::Object({{"p50", LogicMilliseconds(0.5)}, {"p99", LogicMilliseconds(0.99)}})}});
}

}
