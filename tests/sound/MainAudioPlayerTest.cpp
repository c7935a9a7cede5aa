#include "sound/MainAudioPlayer.h"

#include "engine/Register.h"
#include "engine/frame/Frame.h"
#include "engine/time/Clock.h"

using namespace Brenvik;

namespace {

class MainAudioPlayerTest : public testing::Test {
protected:
    MainAudioPlayerTest() {
        Engine::RegisterEngine();
        Engine::Clock::UseFixedSteps(0.25, Engine::DateTime(2026, 1, 1));
        player = &Engine::SceneObject::Create("Player").AddComponent<MainAudioPlayer>();
        for (int i = 0; i < 9; ++i) {
            clips.push_back(Engine::Sound::FromSamples(1, 1000, std::vector<float>(2000, 0.1f)));
            clips.back()->SetName(std::to_string(i));
        }
    }
    ~MainAudioPlayerTest() override {
        Engine::Scene::Clear();
        Engine::Clock::UseRealTime();
    }

    MainAudioPlayer* player = nullptr;
    std::vector<std::unique_ptr<Engine::Sound>> clips;
};

TEST_F(MainAudioPlayerTest, TheNinthOneShotTakesTheSeventhMostRecentSource) {
    for (auto& clip : clips) player->PlayOneShotSoundSFX(clip.get(), clip != clips[4]);
    for (auto& clip : clips) EXPECT_EQ(player->IsPlayingSfxClip(clip.get()), clip != clips[1]) << clip->Name();
    player->StopSfxAndBackgroundSoundsOnSceneChange();
    for (auto& clip : clips) EXPECT_EQ(player->IsPlayingSfxClip(clip.get()), clip == clips[4]) << clip->Name();
}

TEST_F(MainAudioPlayerTest, OnlyTheSameMusicResumesWhereItPaused) {
    const auto* source = player->GetComponent<Engine::SoundSource>();
    player->PlayBackgroundMusic(clips[0].get(), true);
    for (size_t next : {0, 1}) {
        Engine::Frame::Run();
        player->PauseBackgroudMusic();
        player->PlayBackgroundMusic(clips[next].get(), true, true, true, 1);
        EXPECT_NEAR(source->Position(), next == 0 ? 0.25f : 1, 0.01f);
    }
}

TEST_F(MainAudioPlayerTest, ALayerFadesOutAndSurvivesAPause) {
    player->AnimationSoundPlay(clips[0].get(), true);
    player->AnimationSoundPause();
    Engine::Frame::Run();
    player->AnimationSoundResume();
    EXPECT_TRUE(player->AnimationSoundIsPlayingClip(clips[0].get()));
    player->AnimationSoundStop(0.5f);
    Engine::Frame::Run();
    EXPECT_TRUE(player->IsPlaying());
    Engine::Frame::Run();
    EXPECT_FALSE(player->IsPlaying());
}

}
