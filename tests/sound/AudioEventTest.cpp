#include "engine/Register.h"
#include "engine/base/Allocations.h"
#include "engine/maths/Random.h"
#include "engine/objects/SceneObject.h"
#include "engine/sound/SoundOutput.h"
#include "engine/time/Clock.h"
#include "sound/AudioEventManager.h"
#include "sound/AudioEventObject.h"
#include "sound/Register.h"

using namespace Brenvik;
using Engine::SoundClock::Rate;

namespace {

class AudioEventTest : public testing::Test {
protected:
    AudioEventTest() {
        Engine::RegisterEngine();
        RegisterSoundEvents();
        Engine::Clock::UseFixedSteps(0.1, Engine::DateTime(2026, 1, 1));
        Engine::Random::Seed(7);
        AudioEventManager::Init(3);
    }
    ~AudioEventTest() override {
        AudioEventManager::Cleanup();
        Engine::Scene::Clear();
        Engine::MixSound(std::vector<float>(Rate).data(), Rate / 2); // what was cut off dies away
        Engine::Clock::UseRealTime();
    }

    /// An event with one clip of `seconds` for each level.
    AudioEventData& Event(std::vector<float> levels, float seconds = 1) {
        auto& data = *events.emplace_back(std::make_unique<AudioEventData>());
        for (float level : levels) {
            clips.push_back(
                Engine::Sound::FromSamples(1, Rate, std::vector<float>(static_cast<size_t>(seconds * Rate), level)));
            AudioEventDataClip& clip = data.audioDefinitions.emplace_back();
            clip.clipReference = Engine::AssetReference<Engine::Sound>(clips.back().get());
        }
        return data;
    }
    AudioEvent* Make(AudioEventData& data, EAudioEventAttributes attributes = EAudioEventAttributes::AutoDelete) {
        AudioEvent* made = AudioEventManager::CreateAudioEvent(&data, nullptr, attributes);
        if (made) made->Play();
        return made;
    }
    /// Time passes for the ear, then a frame for the game.
    std::vector<float> Hear(double seconds) { return Hear(seconds, seconds); }
    std::vector<float> Hear(double seconds, double frame) {
        std::vector<float> left;
        for (auto frames = std::lround(seconds / frame); frames > 0; --frames) {
            std::vector<float> stereo(2 * static_cast<size_t>(std::lround(frame * Rate)));
            Engine::MixSound(stereo.data(), static_cast<int>(stereo.size() / 2));
            AudioEventManager::OnUpdate();
            for (size_t i = 0; i < stereo.size(); i += 2) left.push_back(stereo[i]);
        }
        return left;
    }
    /// Stops it, and waits until it has died away.
    void Silence(AudioEvent& event) {
        event.Stop(true);
        Hear(0.01);
    }

    std::vector<std::unique_ptr<Engine::Sound>> clips;
    std::vector<std::unique_ptr<AudioEventData>> events;
};

TEST_F(AudioEventTest, PlayModesChooseClips) {
    struct Case {
        EPlayMode mode;
        std::vector<CustomPlayModeEntry> steps;
        std::string expected;
    };
    // The levels of the clips are 1, 2 and 3 tenths; each play starts a new clip without resetting the mode.
    const Case cases[] = {
        {EPlayMode::Sequential, {}, "1231231"},
        {EPlayMode::UserDefined, {}, "3333333"}, // index 5 is the last one
        {EPlayMode::Custom, {{EPlayMode::Sequential, 2}, {EPlayMode::UserDefined, 5}}, "1233133"},
        {EPlayMode::Custom, {{EPlayMode::UserDefined, -1}}, "1111111"},
    };
    for (const Case& each : cases) {
        AudioEventData& data = Event({0.1f, 0.2f, 0.3f});
        data.playMode = each.mode;
        data.customPlayModeList.assign(each.steps.begin(), each.steps.end());
        AudioEvent* event = AudioEventManager::CreateAudioEvent(&data);
        std::string heard;
        for (int i = 0; i < 7; ++i) {
            event->PlayFullArg(true, 5, nullptr, 0, false, false);
            heard += static_cast<char>('0' + std::lround(Hear(0.001)[0] * 10));
            Silence(*event);
        }
        EXPECT_EQ(heard, each.expected);
        AudioEventManager::DeleteAudioEvent(event);
    }
}

TEST_F(AudioEventTest, NoClipTwiceInARowWithoutRepeats) {
    AudioEventData& data = Event({0.1f, 0.2f, 0.3f});
    data.playMode = EPlayMode::RandomNoRepeat;
    AudioEvent* event = AudioEventManager::CreateAudioEvent(&data);
    float last = 0;
    for (int i = 0; i < 30; ++i) {
        event->PlayFullArg(true, 0, nullptr, 0, false, false);
        const float heard = Hear(0.001)[0];
        EXPECT_NE(heard, last);
        last = heard;
        Silence(*event);
    }
}

TEST_F(AudioEventTest, ChainsJoinWithoutAGap) {
    for (int pitch : {1, 2}) {
        AudioEventData& data = Event({0.5f, 0.5f}, 0.25f);
        data.loopMode = ELoopMode::LoopCycle;
        data.audioDefinitions[0].volume = 0.5f;
        AudioEvent* event = AudioEventManager::CreateAudioEvent(&data);
        event->SetPitch(static_cast<float>(pitch));
        for (int play = 0; play < 2; ++play) { // the second time after a stop in the middle
            event->Play();
            const auto heard = Hear(0.6 / pitch, 0.05 / pitch);
            int changes = 0;
            for (size_t i = 1; i < heard.size(); ++i) changes += heard[i] != heard[i - 1];
            EXPECT_EQ(changes, 2); // each clip as loud as it is meant to be
            EXPECT_EQ(std::count(heard.begin(), heard.end(), 0.5f), Rate / 4 / pitch);
            EXPECT_EQ(std::count(heard.begin(), heard.end(), 0.0f), 0);
            Silence(*event);
        }
        AudioEventManager::DeleteAudioEvent(event);
    }
}

TEST_F(AudioEventTest, AChainThatIsPausedNearAJoinGoesOnWithoutOverlap) {
    AudioEventData& data = Event({0.25f, 0.5f}, 1);
    data.loopMode = ELoopMode::LoopCycle;
    AudioEvent* event = Make(data);
    Hear(0.8, 0.1);
    event->Pause(true);
    Hear(0.01);
    EXPECT_EQ(std::ranges::max(Hear(0.5, 0.1)), 0);
    event->Pause(false);
    const auto heard = Hear(0.4, 0.1);
    EXPECT_EQ(std::ranges::count_if(heard, [](float level) { return level > 0 && level <= 0.25f; }), Rate / 5);
    EXPECT_EQ(std::ranges::count(heard, 0.5f), Rate / 5);
}

TEST_F(AudioEventTest, AChainWhosePitchChangesNearAJoinGoesOnWithoutOverlap) {
    AudioEventData& data = Event({0.25f, 0.5f}, 1);
    data.loopMode = ELoopMode::LoopCycle;
    AudioEvent* event = Make(data);
    Hear(0.7, 0.1);
    event->SetPitch(0.5f);
    const auto heard = Hear(1, 0.1); // from the next frame on
    EXPECT_EQ(std::ranges::count(heard, 0.25f), Rate / 2);
    EXPECT_EQ(std::ranges::count(heard, 0.5f), Rate / 2);
}

TEST_F(AudioEventTest, ASoundThatItsOwnListenerDeletesGoesBackOnce) {
    AudioEvent* event = Make(Event({0.5f}));
    EXPECT_EQ(event->ToString(),
              "[AudioEvent: \nVolume=1.00, Pitch=1.00, IsPlaying=True\nAttr=AutoDelete\nState=Playing\n"
              "[Volume=1.00, Mode=Idle, Accu=0.00]\nTime=0.00 / 1.00]");
    event->onEventDestroy.Add([](AudioEvent& ending) {
        ending.onEventDestroy.Clear();
        AudioEventManager::DeleteAudioEvent(&ending);
    });
    AudioEventManager::DeleteAudioEvent(event);
    EXPECT_EQ(AudioEventManager::FreeCount(), 3);
    EXPECT_EQ(events[0]->InstanceCounter(), 0);
}

TEST_F(AudioEventTest, SoundsThatWouldClipTogetherAreTurnedDownForAMoment) {
    Make(Event({0.75f}, 2));
    Make(Event({0.75f}, 0.1f));
    EXPECT_FLOAT_EQ(std::ranges::max(Hear(0.1)), 0.86f);
    EXPECT_NEAR(Hear(0.01).front(), 0.43f, 0.01f);
    EXPECT_EQ(Hear(0.3).back(), 0.75f);
}

TEST_F(AudioEventTest, ChainsFadeOverTheirLeads) {
    AudioEventData& data = Event({0.5f, 0.5f}, 1);
    data.loopMode = ELoopMode::LoopCycle;
    for (AudioEventDataClip& clip : data.audioDefinitions) {
        clip.leadOutLength = 0.1f;
        clip.leadInLength = 0.1f;
    }
    AudioEvent* event = AudioEventManager::CreateAudioEvent(&data);
    for (int play = 0; play < 2; ++play) {
        event->Play();
        EXPECT_EQ(Hear(0.81, 0.01).back(), 0.5f); // the second clip rises from silence
        const auto heard = Hear(0.05, 0.01);
        EXPECT_TRUE(heard.back() > 0.25f && heard.back() < 0.75f) << heard.back();
        event->Stop(true);
    }
}

TEST_F(AudioEventTest, AStopHoldsBeyondTheEndOfAClip) {
    AudioEventData& data = Event({0.25f, 0.5f}, 1);
    data.loopMode = ELoopMode::LoopCycle;
    AudioEvent* event = Make(data);
    Hear(0.4, 0.1);
    event->StopDelayed(AudioEvent::DspTime() + 0.8, true);
    const auto heard = Hear(1, 0.1);
    EXPECT_EQ(std::count(heard.begin(), heard.end(), 0.5f), Rate / 5);
    EXPECT_FALSE(event->IsPlaying());

    event = Make(data);
    Hear(0.7, 0.1);
    event->StopDelayed(AudioEvent::DspTime() + 0.2, true);
    event->Play(); // after all
    const auto more = Hear(0.6, 0.1);
    EXPECT_EQ(std::count(more.begin(), more.end(), 0.25f), Rate * 3 / 10);
    EXPECT_EQ(more.back(), 0.5f);
}

TEST_F(AudioEventTest, ASoundStartsAsLoudAsItIs) {
    AudioEventData& data = Event({0.5f});
    AudioEvent* event = AudioEventManager::CreateAudioEvent(&data);
    event->SetVolume(0.5f);
    event->Play();
    std::vector<float> stereo(20);
    Engine::SoundOutput::The().Mix(stereo.data(), 10); // the card plays on before the frame is over
    EXPECT_EQ(stereo[0], 0.25f);
}

TEST_F(AudioEventTest, PlayingTakesNoMemory) {
    AudioEventData& data = Event({0.5f, 0.5f}, 0.5f);
    data.loopMode = ELoopMode::LoopCycle;
    data.SetName("a name that is too long to be kept in place");
    Make(data);
    Hear(1, 0.1);
    const uint64_t before = Engine::AllocationCount();
    for (int i = 0; i < 3; ++i) AudioEventManager::OnUpdate();
    EXPECT_EQ(Engine::AllocationCount(), before);
}

TEST_F(AudioEventTest, AnInstanceStandsInEachListOnce) {
    AudioEventData& data = Event({0.5f});
    data.fadeInOut.fadeOutTime.min = data.fadeInOut.fadeOutTime.max = 0.4f;
    AudioEvent* event = Make(data, EAudioEventAttributes::None);
    std::vector<float> stereo(2 * Rate);
    Engine::MixSound(stereo.data(), Rate); // over, but nobody has noticed
    event->Play();
    event->Stop();
    Hear(0.1);
    Hear(0.1);
    EXPECT_NEAR(Hear(0.1).back(), 0.25f, 0.01f); // it fades once a frame

    AudioEventManager::DeleteAudioEvent(event);
    AudioEventManager::DeleteAudioEvent(event);
    EXPECT_EQ(AudioEventManager::FreeCount(), 3);
}

TEST_F(AudioEventTest, LimitsPrioritiesAndThePool) {
    AudioEventData &few = Event({0.1f}), &normal = Event({0.1f}), &high = Event({0.1f});
    few.instanceLimit = 2;
    high.priority = EPriority::High;
    AudioEvent *first = Make(few), *second = Make(few);
    EXPECT_EQ(Make(few), nullptr);
    few.stealInstance = StealInstance::StealNewest;
    EXPECT_TRUE(Make(few));
    EXPECT_TRUE(first->IsPlaying());
    EXPECT_EQ(few.InstanceCounter(), 2);
    (void)second;
    few.overlappingLimitRelativeLength = 0.5f;
    few.instanceLimit = 3;
    EXPECT_EQ(Make(few), nullptr);
    Make(normal);
    EXPECT_EQ(AudioEventManager::FreeCount(), 0);
    EXPECT_EQ(Make(normal), nullptr);
    EXPECT_TRUE(Make(high)); // the oldest less important one gives way
    EXPECT_EQ(few.InstanceCounter(), 1);
    Hear(1.5);
    Hear(0.01);
    EXPECT_EQ(AudioEventManager::FreeCount(), 3);
    EXPECT_EQ(few.InstanceCounter(), 0);
}

TEST_F(AudioEventTest, StopsFadeAndABrokenSoundEndsAlone) {
    AudioEventData &data = Event({0.5f}, 5), &other = Event({0.25f}, 5);
    data.fadeInOut.fadeOutTime.min = data.fadeInOut.fadeOutTime.max = 0.2f;
    AudioEvent* event = Make(data, EAudioEventAttributes::None);
    const auto info = std::make_shared<AudioEventInfo>();
    event->PlayFullArg(true, 0, info, 0, true, false);
    event->Stop();
    EXPECT_TRUE(event->IsStopping());
    Hear(0.1);
    EXPECT_NEAR(Hear(0.1).back(), 0.25f, 0.01f);
    Hear(0.1);
    EXPECT_TRUE(event->IsStoppingOrStopped() && !event->IsPlaying());
    EXPECT_EQ(info->eventState, EAudioEventState::Stopped);

    AudioEvent *silent = Make(data, EAudioEventAttributes::None), *fine = Make(other);
    silent->SetPitch(0);
    Hear(0.1);
    EXPECT_FALSE(silent->IsPlaying());
    EXPECT_TRUE(fine->IsPlaying());
}

TEST_F(AudioEventTest, DelayedStartsAndStopsKeepTheSampleClock) {
    AudioEventData& data = Event({0.5f}, 5);
    AudioEvent* event = AudioEventManager::CreateAudioEvent(&data);
    double now = AudioEvent::DspTime();
    event->PlayFullArg(true, 0, nullptr, now + 0.01, true, false);
    Hear(0.005);
    event->StopDelayed(now + 0.02, true);
    const auto heard = Hear(0.03);
    EXPECT_EQ(std::count(heard.begin(), heard.end(), 0.5f), Rate / 100);
    EXPECT_FALSE(event->IsPlaying());

    data.fadeInOut.fadeInTime.min = data.fadeInOut.fadeInTime.max = 0.1f;
    now = AudioEvent::DspTime();
    event->PlayFullArg(true, 0, nullptr, now + 1, true, false);
    event->StopDelayed(now + 2, true); // before it has begun
    EXPECT_EQ(Hear(1.5, 0.1).back(), 0.5f);
    Silence(*event);

    data.fadeInOut.fadeInTime.min = data.fadeInOut.fadeInTime.max = 0.5f;
    data.fadeInOut.fadeOutTime = data.fadeInOut.fadeInTime;
    event->PlayFullArg(true, 0, nullptr, AudioEvent::DspTime() + 0.1, true, false);
    event->Stop(); // it must not sound just to fade away
    const auto nothing = Hear(1, 0.1);
    EXPECT_EQ(std::count(nothing.begin(), nothing.end(), 0.0f), static_cast<int>(nothing.size()));
}

}
