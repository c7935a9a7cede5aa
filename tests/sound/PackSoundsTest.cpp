#include <filesystem>
#include <fstream>
#include <numeric>

#include <sndfile.h>

namespace {

namespace fs = std::filesystem;

std::vector<float> SamplesOf(const fs::path& path) {
    SF_INFO info{};
    SNDFILE* file = sf_open(path.c_str(), SFM_READ, &info);
    if (!file) return {};
    std::vector<float> samples(static_cast<size_t>(info.frames * info.channels));
    sf_read_float(file, samples.data(), std::ssize(samples));
    sf_close(file);
    return samples;
}

bool Loops(fs::path sound) {
    std::string event;
    std::getline(std::ifstream(sound.replace_extension("json")), event, '\0');
    return event.find("LoopSingle") != std::string::npos;
}

TEST(PackSoundsTest, NoneIsSilentClipsOrClicks) {
    constexpr float Click = 0.015f; // a step of -36 dB
    int count = 0;
    for (const fs::path& path : fs::recursive_directory_iterator("content/sounds")) {
        if (path.extension() != ".ogg") continue;
        SCOPED_TRACE(path.string());
        ++count;
        const std::vector<float> samples = SamplesOf(path);
        ASSERT_FALSE(samples.empty());
        const auto [lowest, highest] = std::ranges::minmax(samples);
        EXPECT_GT(highest - lowest, 0.05f);
        EXPECT_LT(std::max(highest, -lowest), 0.9f);
        EXPECT_NEAR(std::accumulate(samples.begin(), samples.end(), 0.0) / std::ssize(samples), 0, 0.003);

        // Before and behind a loop comes its own other end; around anything else there is silence.
        const bool loops = Loops(path);
        EXPECT_NEAR(samples.front(), loops ? samples.back() : 0, Click);
        EXPECT_NEAR(samples.back(), loops ? samples.front() : 0, Click);
    }
    EXPECT_GT(count, 0);
}

}
