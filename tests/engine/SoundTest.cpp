#include "engine/sound/Sound.h"
#include "engine/Register.h"
#include "engine/frame/Frame.h"
#include "engine/objects/SceneObject.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"

#include <sndfile.h>

using namespace Engine;

namespace {

class SoundTest : public testing::Test {
protected:
    SoundTest() { RegisterEngine(); }
    ~SoundTest() override { Scene::Clear(); }

    /// A source with a clip of `frames` equal samples.
    SoundSource& Source(float level, int frames) {
        clips.push_back(Sound::FromSamples(1, SoundClock::Rate, std::vector<float>(frames, level)));
        auto& source = SceneObject::Create("source").AddComponent<SoundSource>();
        source.SetClip(clips.back().get());
        return source;
    }
    /// The left side of the next samples.
    std::vector<float> Mixed(int frames) {
        std::vector<float> stereo(2 * frames), left;
        MixSound(stereo.data(), frames);
        for (int i = 0; i < frames; ++i) left.push_back(stereo[2 * i]);
        return left;
    }
    static double In(int frames) { return SoundClock::Now() + static_cast<double>(frames) / SoundClock::Rate; }

    std::vector<std::unique_ptr<Sound>> clips;
};

TEST_F(SoundTest, ClipsJoinToTheSample) {
    SoundSource &first = Source(0.25f, 3), &second = Source(0.5f, 4);
    first.PlayAt(In(2));
    second.PlayAt(In(5));
    EXPECT_TRUE(second.IsPlaying());
    EXPECT_EQ(Mixed(4), (std::vector<float>{0, 0, 0.25f, 0.25f}));
    EXPECT_EQ(Mixed(7), (std::vector<float>{0.25f, 0.5f, 0.5f, 0.5f, 0.5f, 0, 0}));
    EXPECT_FALSE(first.IsPlaying());
    EXPECT_FALSE(second.IsPlaying());
}

TEST_F(SoundTest, PositionSetAfterAStartCounts) {
    SoundSource& source = Source(0.5f, 10); // louder ones meet the limiter
    source.PlayAt(In(1));
    source.SetPosition(8.0f / SoundClock::Rate);
    EXPECT_EQ(Mixed(5), (std::vector<float>{0, 0.5f, 0.5f, 0, 0}));
    source.loop = true;
    source.Play();
    source.pitch = 2;
    Mixed(23);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_NEAR(source.Position() * SoundClock::Rate, 6, 0.01f);
    source.Pause();
    EXPECT_EQ(Mixed(480).back(), 0);
}

TEST_F(SoundTest, ALoopStartsPausesStopsAndGivesWayWithoutAClick) {
    SoundSource& source = Source(0.5f, SoundClock::Rate);
    source.loop = true;
    std::vector<float> heard = Mixed(1);
    for (const auto step : {&SoundSource::Play, &SoundSource::Pause, &SoundSource::Resume, &SoundSource::Stop}) {
        (source.*step)();
        std::ranges::copy(Mixed(512), std::back_inserter(heard));
        EXPECT_NEAR(heard.back(), source.IsPlaying() ? 0.5f : 0, 0.01f);
    }
    SoundSource& next = Source(0.5f, SoundClock::Rate);
    source.Play();
    source.EndAt(In(700));
    next.loop = true;
    next.PlayAt(In(700));
    std::ranges::copy(Mixed(1024), std::back_inserter(heard));
    EXPECT_FALSE(source.IsPlaying());
    DestroyNow(&next.GetObject());
    std::ranges::copy(Mixed(1024), std::back_inserter(heard));
    EXPECT_NEAR(heard.back(), 0, 0.01f);
    for (size_t i = 1; i < heard.size(); ++i) ASSERT_NEAR(heard[i], heard[i - 1], 0.02f) << i;
}

TEST_F(SoundTest, MixerGroupsAndSnapshotsRuleTheVolume) {
    Mixer mixer;
    mixer.groups = {{"All", "", -20, ""}, {"Music", "All", 0, "Music"}};
    mixer.snapshots = {{"Quiet", {{"All", -80}}}};
    EXPECT_NEAR(mixer.Gain("Music"), 0.1f, 1e-6f);
    EXPECT_FALSE(mixer.SetFloat("Speech", -80));
    EXPECT_TRUE(mixer.SetFloat("Music", -80));
    EXPECT_EQ(mixer.Gain("Music"), 0);
    EXPECT_TRUE(mixer.SetFloat("Music", 0));
    EXPECT_TRUE(mixer.MoveTo("Quiet", 0));
    EXPECT_EQ(mixer.Gain("Music"), 0);
    EXPECT_FALSE(mixer.MoveTo("Loud", 0));
}

TEST_F(SoundTest, FarSoundsAreQuietAndComeFromTheirSide) {
    SceneObject::Create("ear").AddComponent<SoundListener>();
    SoundSource& source = Source(0.5f, 1000);
    source.spatialBlend = 1;
    source.leastDistance = 1;
    source.mostDistance = 11;
    source.GetTransform().SetPosition({6, 0, 0});
    source.Play();
    std::vector<float> stereo(4);
    MixSound(stereo.data(), 2);
    EXPECT_EQ(stereo[0], 0);
    EXPECT_NEAR(stereo[1], 0.25f, 1e-5f);
}

TEST_F(SoundTest, FilesThatEndTooEarlyAreRefused) {
    const std::string path = Files::DataFolder() + "/tone";
    for (const int format : {SF_FORMAT_WAV | SF_FORMAT_PCM_16, SF_FORMAT_OGG | SF_FORMAT_VORBIS}) {
        SF_INFO info{};
        info.channels = 1;
        info.samplerate = 22050;
        info.format = format;
        SNDFILE* writer = sf_open(path.c_str(), SFM_WRITE, &info);
        ASSERT_TRUE(writer);
        const std::vector<float> samples(5000, 0.25f);
        sf_writef_float(writer, samples.data(), 5000);
        sf_close(writer);
        Bytes file = *Files::ReadBytes(path);
        EXPECT_EQ(Sound::Read(file, "tone")->Frames(), 5000);
        file.resize(file.size() - 20);
        EXPECT_THROW(Sound::Read(file, "tone"), ContentError);
    }
}

TEST_F(SoundTest, ALongFileIsUnpackedWhileItPlays) {
    constexpr int Frames = 10 * SoundClock::Rate;
    std::vector<float> tone(Frames);
    for (int i = 0; i < Frames; ++i) tone[i] = 0.4f * std::sin(static_cast<float>(i) * (0.01f + 1e-8f * i));
    const std::string path = Files::DataFolder() + "/long";
    SF_INFO info{};
    info.channels = 1;
    info.samplerate = SoundClock::Rate;
    info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
    SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
    ASSERT_TRUE(file);
    sf_writef_float(file, tone.data(), Frames);
    sf_close(file);
    file = sf_open(path.c_str(), SFM_READ, &info);
    ASSERT_EQ(sf_readf_float(file, tone.data(), Frames), Frames); // packing has changed it a little
    sf_close(file);

    Clock::UseFixedSteps(1.0 / 60, DateTime(2026, 1, 1, 12));
    clips.push_back(Sound::Read(*Files::ReadBytes(path), "long"));
    EXPECT_EQ(clips.back()->Frames(), Frames);
    auto& source = SceneObject::Create("source").AddComponent<SoundSource>();
    source.SetClip(clips.back().get());
    source.loop = true;
    source.Play();
    const auto expectToHear = [&](int from, int count) {
        for (int heard = 0; heard < count; heard += 800) {
            Frame::FinishJobs();
            const std::vector<float> mixed = Mixed(800);
            for (int i = 0; i < 800; ++i)
                ASSERT_NEAR(mixed[i], tone[(from + heard + i) % Frames], 0.001f) << from + heard + i;
        }
    };
    Mixed(800); // a loop's first samples rise
    expectToHear(800, Frames + 24'000);
    source.SetPosition(6);
    expectToHear(6 * SoundClock::Rate, 48'000);
}

TEST_F(SoundTest, RubbishIsRefusedByName) {
    const std::vector<uint8_t> cut{'R', 'I', 'F', 'F', 9, 0, 0, 0, 'W', 'A', 'V', 'E'};
    for (auto& file : {std::vector<uint8_t>{}, cut, std::vector<uint8_t>(500, 'O')}) {
        try {
            Sound::Read(file, "sounds/coin.ogg");
            FAIL();
        } catch (const ContentError& error) {
            EXPECT_THAT(error.what(), testing::StartsWith("sounds/coin.ogg"));
        }
    }
}

}
