#include <set>

#include "animation/AnimationStateMachine.h"
#include "app/Register.h"
#include "core/prefs/UserPrefs.h"
#include "effects/audio/AudioEventMusicController.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/content/Content.h"
#include "engine/time/Clock.h"
#include "sound/AudioEventManager.h"

using namespace Brenvik;
using namespace Brenvik::Velmora;

namespace {

/// The game's own director, machine and mixer. Frames last a tenth of a second.
class AudioDirectorTest : public testing::Test {
protected:
    AudioDirectorTest() {
        RegisterGame();
        Engine::Clock::UseFixedSteps(0.1, Engine::DateTime(2026, 1, 1));
        Engine::Content::Open("content");
        AudioEventManager::Init(8);
        director = &Engine::Instantiate(*Engine::Content::Load<GameAudioEventManager>("sounds/audio"));
        director->runnerAudioForPreload = nullptr;
        director->Init();
        director->worldMusic = Sound("music/saffron");
        director->worldRooftopMusic = Sound("music/saffron_rooftop");
    }
    ~AudioDirectorTest() override {
        AudioEventManager::Cleanup();
        Engine::Scene::Clear();
        Engine::Content::Close();
        Engine::Clock::UseRealTime();
    }

    static AudioEventData* Sound(const std::string& name) {
        return Engine::Content::Load<AudioEventData>("sounds/" + name);
    }

    /// Lets time pass, and returns the largest sample.
    float Hear(double seconds) {
        float peak = 0;
        std::vector<float> stereo(2 * Engine::SoundClock::Rate / 10);
        for (auto frames = std::lround(seconds * 10); frames > 0; --frames) {
            Engine::MixSound(stereo.data(), static_cast<int>(stereo.size() / 2));
            director->musicController->machine->CustomUpdate(0.1f);
            AudioEventManager::OnUpdate();
            peak = std::max({peak, std::ranges::max(stereo), -std::ranges::min(stereo)});
        }
        return peak;
    }

    /// The names of all that sounds now, in alphabetical order.
    static std::string Sounding() {
        std::set<std::string> names;
        for (auto* sound : Engine::SceneObject::Find("AudioEvents")->GetComponentsInChildren<AudioEvent>())
            if (sound->IsPlaying() && !sound->IsWaitingToStart()) names.insert(sound->EventData()->Name());
        std::string text;
        for (const std::string& name : names) text += (text.empty() ? "" : " ") + name;
        return text;
    }

    GameAudioEventManager* director = nullptr;
};

TEST_F(AudioDirectorTest, NewMusicComesInOnTheNextBar) {
    director->SetMusicState(MusicState::Run);
    Hear(2.7); // a bar lasts two seconds
    director->SetMusicState(MusicState::Rooftop);
    Hear(1.2);
    EXPECT_EQ(Sounding(), "saffron");
    Hear(0.2);
    EXPECT_EQ(Sounding(), "saffron_rooftop");
}

TEST_F(AudioDirectorTest, TheMachineFollowsAWholeSession) {
    constexpr auto Saved = MusicState::Ignore;
    director->gadgetMusic = Sound("music/jetbike");
    director->builderAmbientSfxAudios = {{Sound("ambience/wind"), Sound("ambience/birds")}}; // as islands have them
    using enum MusicState;
    const std::pair<std::vector<MusicState>, const char*> steps[] = {
        {{Hub}, "hub"},
        {{BuilderBad}, "birds spoiled wind"},
        {{BuilderGood}, "birds hub wind"},
        {{Hub}, "hub"},
        {{BuilderGood, Run}, "saffron"},
        {{Go, Run}, "saffron"},
        {{Rooftop}, "saffron_rooftop"},
        {{Outro}, "outro"},
        {{Saved}, "saffron_rooftop"},
        {{Rooftop}, "saffron"},
        {{Outro, Saved}, "saffron"}, // saved before the bar is over, on the street after a rooftop
        {{Rooftop, Outro}, "outro"}, // fallen before the rooftop's music has begun
        {{Gadget}, "jetbike"},
        {{Portal, Run, Rooftop, BossMusic}, "boss"},
        {{BossWin}, "victory"},
        {{}, "saffron"}, // until the portal
        {{StopAll}, ""},
        {{}, "hub"}, // behind game over's own tune
        {{StopAll, Run}, "saffron"},
        {{}, "saffron"},
    };
    for (const auto& [states, expected] : steps) {
        for (MusicState state : states) state == Saved ? director->RevertMusicState() : director->SetMusicState(state);
        Hear(3);
        EXPECT_EQ(Sounding(), expected);
    }
}

TEST_F(AudioDirectorTest, MutesAreCountedAndSilenceOnlyTheirGroup) {
    director->SetMusicState(MusicState::Run);
    director->SetMuteMusic(true);
    EXPECT_GT(Hear(0.8), 0);
    EXPECT_EQ(Hear(0.1) * Hear(0.1), 0);

    director->PlaySoundsList({Sound("run/wind")});
    EXPECT_GT(Hear(0.2), 0);
    for (bool mute : {false, true, true, false}) director->SetGameMuteSfxLoopable(mute);
    EXPECT_TRUE(director->GameMuteSfxLoopable());
    EXPECT_EQ(Hear(0.1) * Hear(0.1), 0);
    director->SetGameMuteSfxLoopable(false);
    EXPECT_GT(Hear(0.2), 0);
}

TEST_F(AudioDirectorTest, ALoopThatThePoolTookBackIsNotStoppedAgainInItsNextUse) {
    AudioEventManager::Init(1);
    director->PlaySoundsList({Sound("run/wind")});
    AudioEventManager::DeleteAudioEvent(
        Engine::SceneObject::Find("AudioEvents")->GetComponentsInChildren<AudioEvent>().back());
    AudioEventManager::PlayOneShot(Sound("run/bell"));
    director->StopSoundsList();
    EXPECT_EQ(Sounding(), "bell");
    EXPECT_THROW(director->SetBuilderData(5, 0, true), Engine::ArgumentError);
}

TEST_F(AudioDirectorTest, ABusyMomentDoesNotClip) {
    director->SetMusicState(MusicState::Run);
    for (const char* name : {"run/coin", "run/jump", "raccoons/hit", "voices/kasimo_jump", "run/coin", "run/crash"}) {
        AudioEventManager::PlayOneShot(&Sound(name)->GetAudioEventData());
        EXPECT_LT(Hear(0.1), 1) << name;
    }
}

TEST_F(AudioDirectorTest, CoinsClimbTheScaleUntilThereIsAGap) {
    const auto next = [] { return std::lround(12 * std::log2(Sound("run/coin")->GetAudioEventData().pitch.Value())); };
    Hear(1);
    EXPECT_EQ(next(), -7);
    EXPECT_EQ(next(), -5);
    Hear(0.3);
    EXPECT_EQ(next(), -3);
    Hear(0.5);
    EXPECT_EQ(next(), -7);
}

TEST_F(AudioDirectorTest, WhatPlaysStaysLoaded) {
    AudioEventData* music = Sound("music/kiln_rooftop");
    const Engine::Ref<AudioEventData> watched = music;
    AudioEvent* playing = GameAudioEventManager::PlaySfx(music);
    Engine::Content::UnloadUnused();
    EXPECT_TRUE(watched);
    EXPECT_GT(Hear(0.2), 0);
    AudioEventManager::DeleteAudioEvent(playing);
    Engine::Content::UnloadUnused();
    EXPECT_FALSE(watched);
}

}
