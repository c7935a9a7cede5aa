/*
 * Writes the histogram as text, with the count and share of each bucket.
 */
#include "screens/performance/TimingHistogram.h"

#include "engine/values/Format.h"

namespace Brenvik::Velmora {

std::string TimingHistogram::ToString() const {
    // In milliseconds, matched to the buckets by index: a change to `Limits` needs one here too.
    static constexpr const char* Labels[]{"0-10",  "10-12", "12-15", "15-20", "20-25",
                                          "25-32", "32-40", "40-50", "50-66", "66-∞"};
    std::string text = Engine::Format("Frames: {0}", totalFrameCount);
    for (size_t i = 0; i < items.size(); ++i) {
        // 3 of 12 frames give 25 %; without frames the divisor is 1.
        const double percent = 100.0 * items[i].count / std::max(totalFrameCount, 1);
        text += Engine::Format("\n{0}: {1} ({2:0.00} %)", Labels[i], items[i].count, percent);
    }
    return text;
}

}
