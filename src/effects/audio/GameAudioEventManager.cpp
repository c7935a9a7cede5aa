/*
 * Steers the sound of the game: mutes, music states, the switch between music tracks, the
 * builder's ambience and single effects. SetMusicState moves the state machine of the music
 * controller, whose states can call back into the methods registered here to load a track and
 * start it. Loading goes to the next track, and starting it makes that track the active one, so
 * the two steps have to come in this order. Effects go through PlaySfx, and loops are kept in
 * handles so that they can be deleted later. Init must run first, as it creates the tracks and
 * looks up the trigger.
 */
#include "effects/audio/GameAudioEventManager.h"

#include "animation/AnimationStateMachine.h"
#include "core/logging/KvLog.h"
#include "core/platform/AudioPlugin.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/Assert.h"
#include "effects/audio/AudioEventMusicController.h"
#include "effects/audio/PreloadAudioHolder.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "screens/states/VqGameStateManager.h"
#include "sound/AudioMixerExtension.h"

namespace Brenvik::Velmora {

void GameAudioEventManager::Init() {
    // Creates the tracks. Until then the controller ignores each request to load or play music.
    musicController->Init();
    // Kept for SetMusicState and PlayOutro, which set and reset the trigger by this index.
    musicStateParameterIndex = musicController->machine->FindParameterIndex(MusicStateParameterName);
    muteSfxInternal = UserPrefs::GetBool(SettingsMuteSfxName);
    muteMusicInternal = UserPrefs::GetBool(SettingsMuteMusicName);
    // The saved mutes are applied with the instant flag, so that a muted game doesn't start with a
    // moment of sound.
    AudioMixerExtension::Mute(*mixer, MixerParamNameSfx, muteSfxInternal, true);
    AudioMixerExtension::Mute(*mixer, MixerParamNameMusic, muteMusicInternal, true);
    if (gameStateManager) gameStateManager->onStateEnter.Add(this, &GameAudioEventManager::OnStateEnter);
    AudioPlugin::ForceToSpeaker();
    if (runnerAudioForPreload) runnerAudioForPreload->PreloadAudio();
}

// The request for the speaker is repeated on each entered state and on each resume, so it doesn't
// rest on the one made in Init.
void GameAudioEventManager::OnStateEnter(BaseGameState*, Engine::Value) { AudioPlugin::ForceToSpeaker(); }
void GameAudioEventManager::OnAppResume() { AudioPlugin::ForceToSpeaker(); }

// Mutes ---------------------------------------------------------------------------------------------------------------

void GameAudioEventManager::SetMuteMusic(bool mute) {
    // The field holds the choice for SaveUserPrefs; nothing is stored on the device until that is
    // called.
    muteMusicInternal = mute;
    AudioMixerExtension::Mute(*mixer, MixerParamNameMusic, mute, false);
}

void GameAudioEventManager::SetMuteSfx(bool mute, bool instant) {
    muteSfxInternal = mute;
    AudioMixerExtension::Mute(*mixer, MixerParamNameSfx, mute, instant);
}

// Asks the mixer itself, since this mute has no field here. SaveUserPrefs doesn't store it either.
bool GameAudioEventManager::GameMuteSfxLoopable() const {
    return AudioMixerExtension::IsMuted(*mixer, MixerParamNameSfxGameLoopable);
}

void GameAudioEventManager::SetGameMuteSfxLoopable(bool mute) {
    AudioMixerExtension::Mute(*mixer, MixerParamNameSfxGameLoopable, mute, true);
}

// Writes the fields, not the mixer's state, so just the two choices set through SetMuteMusic and
// SetMuteSfx, or loaded by Init, are kept.
void GameAudioEventManager::SaveUserPrefs() const {
    UserPrefs::SetBool(SettingsMuteSfxName, muteSfxInternal);
    UserPrefs::SetBool(SettingsMuteMusicName, muteMusicInternal);
    UserPrefs::Save();
}

// Music ---------------------------------------------------------------------------------------------------------------

void GameAudioEventManager::SetMusicState(MusicState state) {
    constexpr float Nudge = 0.01f; // seconds: enough for the machine to take its transition now
    // Setting the same state again makes both fields equal: after Run and Run, the previous state
    // is Run, not the one before.
    previousMusicState = currentMusicState;
    musicController->machine->SetIntTriggerParameter(musicStateParameterIndex, static_cast<int>(state));
    // The machine steps inside this call. Whatever its states call meanwhile still finds the old
    // state in `currentMusicState`, which is set last.
    musicController->machine->CustomUpdate(Nudge);
    // Comes after the step, so it also ends listed sounds that were started during it.
    StopSoundsList();
    currentMusicState = state;
}

void GameAudioEventManager::PlayOutro() {
    // Clears a state that was set but not yet taken by the machine, so that it can't compete with
    // Outro.
    musicController->machine->ResetTriggerParameter(musicStateParameterIndex);
    SetMusicState(MusicState::Outro);
}

void GameAudioEventManager::RegisterDelegates(Engine::CallbackList<>& onCrash, Engine::CallbackList<>& onFall) {
    // The loop runs over pointers because an initializer list can't hold references. The lists
    // themselves stay with the caller.
    for (auto* event : {&onCrash, &onFall}) event->AddOnce(this, &GameAudioEventManager::PlayOutro);
}

void GameAudioEventManager::SetGadgetMusicAsNextActiveTrackAudio() {
    // Without gadget music neither step is done, so the active track and its music stay.
    if (!gadgetMusic) return;
    SetNextActiveTrackAudio(gadgetMusic);
    PlayMusicOnNextActiveTrack(false);
}

void GameAudioEventManager::SetNextActiveTrackAudio(AbstractAudioEventData* data) {
    // The loaded track isn't started here. PlayMusicOnNextActiveTrack or its immediate form must
    // follow before the active track changes, since the next track is counted from the active one.
    musicController->MusicSetTrackData(GetNextActiveMusicTrack(), data);
}

void GameAudioEventManager::PlayMusicOnNextActiveTrack(bool resetPlayBackMode) {
    // Stops the active track on its bar line and starts the next one there. The two levels of 1
    // have no effect in this call.
    musicController->MusicPlayOnMusicBeat(activeMusicTrack, true, false, GetNextActiveMusicTrack(), 1, 1,
                                          resetPlayBackMode);
    // Last, because both track numbers above are meant as they were before the switch.
    ChangeActiveMusicTrack();
}

void GameAudioEventManager::PlayMusicOnNextActiveTrackImmediately(bool /*resetPlayBackMode*/) {
    // A hard cut without waiting for a bar, so it also works for music without a tempo. Here
    // volume and pitch of 1 are really applied.
    musicController->MusicStop(activeMusicTrack, true);
    musicController->MusicPlay(GetNextActiveMusicTrack(), 1, 1);
    ChangeActiveMusicTrack();
}

void GameAudioEventManager::PlayOutroSting(AbstractAudioEventData* data) {
    // The other track is passed as the previous one: if the active track still waits for its start
    // while the other sounds, the sting takes its bar from the other and cancels the waiting one.
    musicController->StingPlayOnNextMusicBeat(data, activeMusicTrack, GetNextActiveMusicTrack(), true, false, 1, 1);
}

// Ambience and other loops --------------------------------------------------------------------------------------------

void GameAudioEventManager::SetBuilderData(int worldIndex, float upgradeProgress, bool restartAmbientSfxs) {
    // Kept for later calls of PlayBuilderSfx, which take no world of their own.
    builderWorldIndex = worldIndex;
    const auto volumeBy = [&](const Engine::Curve& curve) {
        // The curve turns progress into a share of the range in decibels. With a range from -40 to
        // 0 and a curve value of 0.25, the volume is -30.
        return Engine::Lerp(builderMinVolumeDb, builderMaxVolumeDb, curve.Evaluate(upgradeProgress));
    };
    // Both loops run together; two curves over the same progress set how the ruined world gives
    // way to the completed one.
    mixer->SetFloat(MixerParamNameSfxBuilderAmbientCompleteVolume, volumeBy(*builderAmbientCompleteVolumeCurve));
    mixer->SetFloat(MixerParamNameSfxBuilderAmbientIncompleteVolume, volumeBy(*builderAmbientIncompleteVolumeCurve));
    // Without a restart only the volumes change. Loops that are running stay those of the world
    // they were started for.
    if (!restartAmbientSfxs) return;
    StopBuilderSfx();
    PlayBuilderSfx();
}

void GameAudioEventManager::PlayBuilderSfx() {
    // The list needs an entry for each world that SetBuilderData may name, as the index is used
    // directly below.
    Assert::IsTrue(builderWorldIndex >= 0 && builderWorldIndex < builderAmbientSfxAudios.Count(),
                   "Audio clips for Builder Ambient SFXs not defined for BuilderWorldIndex={0}. Please link the "
                   "missing audio data on the audio manager's template.",
                   builderWorldIndex);
    StopBuilderSfx(); // loops that were forgotten could never be stopped
    const MusicBuilderTypeData& ambience = builderAmbientSfxAudios[static_cast<size_t>(builderWorldIndex)];
    builderAmbientIncompleteEvent = PlaySfx(ambience.ruinedWorldAudio);
    builderAmbientCompleteEvent = PlaySfx(ambience.completedWorldAudio);
}

void GameAudioEventManager::StopBuilderSfx() {
    AudioEventManager::DeleteAudioEvent(builderAmbientIncompleteEvent.Get());
    AudioEventManager::DeleteAudioEvent(builderAmbientCompleteEvent.Get());
}

void GameAudioEventManager::PlaySoundsList(const Engine::List<Engine::Ref<AbstractAudioEventData>>& sounds) {
    // Just one list sounds at a time: a new one replaces the old.
    StopSoundsList();
    // A sound that couldn't be started still gets its entry, so the buffer matches the list in
    // length and order.
    for (AbstractAudioEventData* sound : sounds) soundListBuffer.emplace_back(PlaySfx(sound));
}

void GameAudioEventManager::StopSoundsList() {
    for (const AudioEventHandle& sound : soundListBuffer) AudioEventManager::DeleteAudioEvent(sound.Get());
    // Emptied so that the next call doesn't delete the same sounds again.
    soundListBuffer.clear();
}

// The ids must match exactly, in lower case; others make no sound.
void GameAudioEventManager::PlaySpend(std::string_view currencyId) {
    if (currencyId == "coins") PlaySpendCoins();
    if (currencyId == "gems") PlaySpendGems();
    if (currencyId == "tokens") PlaySpendTokens();
}

// Null data is passed over silently, while an exhausted pool is logged. Both return null, so a
// caller that keeps the result must expect it.
AudioEvent* GameAudioEventManager::PlaySfx(AbstractAudioEventData* data) {
    if (!data) return nullptr;
    AudioEvent* instance = AudioEventManager::CreateAudioEvent(&data->GetAudioEventData());
    if (!instance) {
        KvLog::ErrorT(Tag,
                      "Audio pool exhausted. Make sure that AudioEvent instances are deleted or increase the pool.");
        return nullptr;
    }
    try {
        instance->Play();
    } catch (...) {
        // No caller has received the instance yet, so no one else could delete it. It is given
        // back here before the exception goes on, or its place in the pool would stay taken.
        AudioEventManager::DeleteAudioEvent(instance);
        throw;
    }
    return instance;
}

void GameAudioEventManager::Register() {
    using This = GameAudioEventManager;
    // Content names music states by these strings. A new MusicState needs an entry here before
    // content can use it.
    Engine::Enumeration<MusicState>("MusicState", {{"Ignore", MusicState::Ignore},
                                                   {"None", MusicState::None},
                                                   {"Hub", MusicState::Hub},
                                                   {"BuilderBad", MusicState::BuilderBad},
                                                   {"BuilderGood", MusicState::BuilderGood},
                                                   {"Run", MusicState::Run},
                                                   {"Outro", MusicState::Outro},
                                                   {"StopAll", MusicState::StopAll},
                                                   {"Rooftop", MusicState::Rooftop},
                                                   {"BossMusic", MusicState::BossMusic},
                                                   {"BossQte", MusicState::BossQte},
                                                   {"BossWin", MusicState::BossWin},
                                                   {"Portal", MusicState::Portal},
                                                   {"HubIntro", MusicState::HubIntro},
                                                   {"Go", MusicState::Go},
                                                   {"GoIntro", MusicState::GoIntro},
                                                   {"Gadget", MusicState::Gadget}});
    // The records name the clips of one world; PlayBuilderSfx reads the ruined and the completed
    // one from the entry at the world's index.
    Engine::RecordClass<MusicBuilderTypeData>("MusicBuilderTypeData")
        .Field("RuinedWorldAudio", &MusicBuilderTypeData::ruinedWorldAudio)
        .Field("CompletedWorldAudio", &MusicBuilderTypeData::completedWorldAudio);
    Engine::RecordClass<MusicWorldTypeData>("MusicWorldTypeData")
        .Field("IntroAudio", &MusicWorldTypeData::introAudio)
        .Field("RunnerAudio", &MusicWorldTypeData::runnerAudio)
        .Field("RooftopIntroAudio", &MusicWorldTypeData::rooftopIntroAudio)
        .Field("RooftopRunnerAudio", &MusicWorldTypeData::rooftopRunnerAudio)
        .Field("RooftopAdditionalRunnerAudio", &MusicWorldTypeData::rooftopAdditionalRunnerAudio);
    Engine::Class<PreloadAudioHolder, Engine::Asset>("PreloadAudioHolder")
        .Field("AudioForPreload", &PreloadAudioHolder::audioForPreload);
    // Fields are filled from content by these names, and the calls at the end are open to the
    // music machine's states. SetMusicState and PlaySfx aren't among them and are reached from
    // code.
    Engine::Class<This, Component>("GameAudioEventManager")
        .Field("MusicController", &This::musicController)
        .Field("Mixer", &This::mixer)
        .Field("CoinsSpendSound", &This::coinsSpendSound)
        .Field("CoinsGainSound", &This::coinsGainSound)
        .Field("GemsSpendSound", &This::gemsSpendSound)
        .Field("GemsGainSound", &This::gemsGainSound)
        .Field("TokensSpendSound", &This::tokensSpendSound)
        .Field("TokensGainSound", &This::tokensGainSound)
        .Field("RunnerAudioForPreload", &This::runnerAudioForPreload)
        .Field("BuilderAmbientIncompleteVolumeCurve", &This::builderAmbientIncompleteVolumeCurve)
        .Field("BuilderAmbientCompleteVolumeCurve", &This::builderAmbientCompleteVolumeCurve)
        .Field("BuilderMaxVolumeDb", &This::builderMaxVolumeDb)
        .Field("BuilderMinVolumeDb", &This::builderMinVolumeDb)
        .Field("WorldMusic", &This::worldMusic)
        .Field("WorldRooftopMusic", &This::worldRooftopMusic)
        .Field("GadgetMusic", &This::gadgetMusic)
        .Call("SetWorldMusicAsNextActiveTrackAudio", &This::SetWorldMusicAsNextActiveTrackAudio)
        .Call("SetWorldRooftopMusicAsNextActiveTrackAudio", &This::SetWorldRooftopMusicAsNextActiveTrackAudio)
        .Call("SetGadgetMusicAsNextActiveTrackAudio", &This::SetGadgetMusicAsNextActiveTrackAudio)
        .Call("SetNextActiveTrackAudio", &This::SetNextActiveTrackAudio)
        .Call("PlayMusicOnNextActiveTrack", &This::PlayMusicOnNextActiveTrack)
        .Call("PlayMusicOnNextActiveTrackImmediately", &This::PlayMusicOnNextActiveTrackImmediately)
        .Call("PlayOutroSting", &This::PlayOutroSting)
        .Call("PlayBuilderSfx", &This::PlayBuilderSfx)
        .Call("StopBuilderSfx", &This::StopBuilderSfx);
}

}
