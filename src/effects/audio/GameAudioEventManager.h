#pragma once

#include "effects/audio/MusicState.h"
#include "effects/audio/MusicWorldTypeData.h"
#include "sound/AudioEventObject.h"

namespace Brenvik::Velmora {

class AudioEventMusicController;
class BaseGameState;
class CharacterPathKinematics;
class PreloadAudioHolder;
class VqGameStateManager;

/// The game's audio director. It owns the music, the player's mute settings, the builder's ambience and the sounds of
/// currencies. Code sets a music state; the music machine (content/sounds/audio.json) decides what then plays.
class GameAudioEventManager : public Engine::Component {
public:
    static constexpr const char* Tag = "GameAudioEventManager";
    static constexpr const char* SettingsMuteSfxName = "Kv.GameAudio.Mute.Sfx";
    static constexpr const char* SettingsMuteMusicName = "Kv.GameAudio.Mute.MusicSongs";
    static constexpr const char* MusicStateParameterName = "MusicState";
    static constexpr const char* MixerParamNameSfx = "SFX";
    static constexpr const char* MixerParamNameSfxGameLoopable = "SFXGameLoopable";
    static constexpr const char* MixerParamNameMusic = "Music";
    static constexpr const char* MixerParamNameSfxBuilderAmbientIncompleteVolume = "SFXBuilderAmbientIncompleteVolume";
    static constexpr const char* MixerParamNameSfxBuilderAmbientCompleteVolume = "SFXBuilderAmbientCompleteVolume";

    using MusicState = Velmora::MusicState;
    using MusicWorldTypeData = Velmora::MusicWorldTypeData;

    /// The two ambient loops of one builder world.
    struct MusicBuilderTypeData {
        Engine::Ref<AbstractAudioEventData> ruinedWorldAudio, completedWorldAudio;
    };

    Engine::Wired<VqGameStateManager> gameStateManager;

    Engine::Ref<AudioEventMusicController> musicController;
    Engine::Ref<Engine::Mixer> mixer;
    AudioEventObject coinsSpendSound, coinsGainSound, gemsSpendSound, gemsGainSound, tokensSpendSound, tokensGainSound;
    Engine::Ref<PreloadAudioHolder> runnerAudioForPreload;
    /// The weight of each ambient loop, 0 to 1, over the upgrade progress.
    std::shared_ptr<Engine::Curve> builderAmbientIncompleteVolumeCurve = Engine::Curve::Line(0, 1, 1, 0);
    std::shared_ptr<Engine::Curve> builderAmbientCompleteVolumeCurve = Engine::Curve::Line(0, 0, 1, 1);
    float builderMaxVolumeDb = 0, builderMinVolumeDb = -80;
    Engine::List<MusicBuilderTypeData> builderAmbientSfxAudios; // by island, which bring them

    /// The music of the next section of the run. The run sets these before it sets the music state.
    Engine::Ref<AbstractAudioEventData> worldMusic, worldRooftopMusic, gadgetMusic;

    void Init();
    void OnAppResume();

    /// Mutes are counted: each `true` needs its own `false`. Only `SaveUserPrefs` stores them.
    bool MuteMusic() const { return muteMusicInternal; }
    void SetMuteMusic(bool mute);
    bool MuteSfx() const { return muteSfxInternal; }
    void SetMuteSfx(bool mute, bool instant = false);
    bool GameMuteSfxLoopable() const;
    void SetGameMuteSfxLoopable(bool mute);
    void SaveUserPrefs() const;

    /// The machine reacts inside the call, and the sounds of `PlaySoundsList` end.
    void SetMusicState(MusicState state);
    void RevertMusicState() { SetMusicState(previousMusicState); }
    void PlayOutro();
    /// Plays the outro whenever the hero crashes or falls.
    void RegisterDelegates(Engine::CallbackList<>& onCrash, Engine::CallbackList<>& onFall);

    // The states of the music machine call these by name. Two tracks take turns.
    void SetWorldMusicAsNextActiveTrackAudio() { SetNextActiveTrackAudio(worldMusic); }
    void SetWorldRooftopMusicAsNextActiveTrackAudio() { SetNextActiveTrackAudio(worldRooftopMusic); }
    void SetGadgetMusicAsNextActiveTrackAudio();
    void SetNextActiveTrackAudio(AbstractAudioEventData* data);
    void PlayMusicOnNextActiveTrack(bool resetPlayBackMode);
    void PlayMusicOnNextActiveTrackImmediately(bool resetPlayBackMode);
    void PlayOutroSting(AbstractAudioEventData* data);

    void SetBuilderData(int worldIndex, float upgradeProgress, bool restartAmbientSfxs);
    /// Throws ArgumentError if the world has no ambience.
    void PlayBuilderSfx();
    void StopBuilderSfx();

    /// These sounds play until the next list or the next music state.
    void PlaySoundsList(const Engine::List<Engine::Ref<AbstractAudioEventData>>& sounds);
    void StopSoundsList();

    /// The caller owns the instance and must delete it. Logs an error and returns null if the pool refuses.
    static AudioEvent* PlaySfx(AbstractAudioEventData* data);

    /// Coins, gems or tokens.
    void PlaySpend(std::string_view currencyId);
    void PlaySpendCoins() { coinsSpendSound.Play(); }
    void PlayGainCoins() { coinsGainSound.Play(); }
    void PlaySpendGems() { gemsSpendSound.Play(); }
    void PlayGainGems() { gemsGainSound.Play(); }
    void PlaySpendTokens() { tokensSpendSound.Play(); }
    void PlayGainTokens() { tokensGainSound.Play(); }

    static void Register();

private:
    void OnStateEnter(BaseGameState* state, Engine::Value data);
    int GetNextActiveMusicTrack() const { return activeMusicTrack == 1 ? 2 : 1; }
    void ChangeActiveMusicTrack() { activeMusicTrack = GetNextActiveMusicTrack(); }

    bool muteMusicInternal = false, muteSfxInternal = false;
    int musicStateParameterIndex = -1;
    int activeMusicTrack = 1;
    int builderWorldIndex = 0;
    AudioEventHandle builderAmbientIncompleteEvent, builderAmbientCompleteEvent;
    MusicState previousMusicState = MusicState::None, currentMusicState = MusicState::None;
    Engine::List<AudioEventHandle> soundListBuffer;
};

}
