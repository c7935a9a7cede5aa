/*
 * Stages an attraction's upgrade as a chain of timed phases, from the payment through the heroes'
 * entrance, work and exit back to idle. RunUpgradeAnimationsCascade starts it; OnUpdate then
 * measures the time in the phase against its length and starts the next, which sets a new length
 * and raises an event for screen and camera. During the work, markers in the attraction's level
 * tell each hero what to play. Init has to come before the first upgrade.
 */
#include "hub/builder/world/AnimationDirector.h"

#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "core/logging/KvLog.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Content.h"
#include "engine/maths/Random.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/values/Text.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/world/AnimationsHelper.h"
#include "hub/builder/world/AttractionController.h"
#include "user/progress/BuilderStateModel.h"

namespace Brenvik::Velmora {

using namespace Engine;

void AnimationDirector::Init(BuilderData& builderData, CharacterManager& characters,
                             const Model::BuilderState& progress) {
    data = &builderData;
    characterManager = &characters;
    builderState = &progress;
}

// The phases

void AnimationDirector::RunUpgradeAnimationsCascade(const AttractionUpgradeData& upgrade, ClipPlayer& world,
                                                    const AttractionLevel& level) {
    // The upgrade's data is copied, but the level is kept by address and has to stay alive until
    // the show ends.
    attractionUpgradeData = upgrade;
    attractionLevel = &level;
    attractionAnimationComponent = &world;
    phase = Phase::Currency;
    phaseTime = 0;
    phaseLength = CurrencyUpdateAnimationTimeOffset;
    // The next level's pieces are shown already: the clip's first frame hides them.
    attractionClip = Content::Load<Clip>(level.upgradeAnimationPath);
    world.Sample(*attractionClip, 0);
    BuilderEvents::onAttractionUpgradeStart(upgrade);
    BuilderEvents::onAttractionUpgradeUiAnimationsStart(upgrade);
}

void AnimationDirector::OnUpdate() {
    if (phase == Phase::Idle) return;
    for (const Hero& hero : heroes) hero.model->OnUpdate(Clock::FrameStep());
    phaseTime += Clock::FrameStep();
    // Runs before the length is tested, so the last frame of the phase still gets its events. The
    // fallback for the zoom-out, set to the full length, depends on this.
    if (phase == Phase::Work) UpdateWork();
    if (phaseTime < phaseLength) return;
    // The excess is dropped: a phase of 1 second left at 1.02 starts the next at 0, not at 0.02.
    phaseTime = 0;
    switch (phase) {
    case Phase::Currency:
        return StartIntro();
    case Phase::Intro:
        return StartWork();
    case Phase::Work:
        return StartOutro();
    case Phase::Outro:
        return CancelAnimations();
    case Phase::Idle:
        return;
    }
}

void AnimationDirector::OnLateUpdate() {
    // Needs no test for Idle, as CancelAnimations empties the list.
    for (const Hero& hero : heroes) hero.model->OnLateUpdate();
}

void AnimationDirector::StartIntro() {
    phase = Phase::Intro;
    // Comes before the clips, which are chosen by the number of heroes.
    SpawnCharacters();
    phaseLength = PlayTeamClips(CharacterAnimationType::Intro);
    BuilderEvents::onAttractionUpgradeIntroStart(attractionUpgradeData);
}

void AnimationDirector::StartWork() {
    phase = Phase::Work;
    // Work does not wait for the clip's very end. EndAttractionClip samples the last frame, so the
    // world still reaches its final pose.
    phaseLength = attractionClip->length - RemovedMultiplierAnimationTimeOffset;
    multiplierVfxWasRaised = false;
    // Counted from the start of the work: an effect at 5 seconds and a lead of 2 put the zoom-out
    // at 3.
    cameraZoomOutFireEventTime =
        attractionLevel->multiplierVfxStartTime - data->cameraZoomOutEventTriggerTimeBeforeVfxMultiplier;
    if (*cameraZoomOutFireEventTime <= 0) {
        KvLog::ErrorT("AnimationDirector",
                      "The time when to trigger Camera Zoom Out event is negative. Check BuilderData properties.");
        // Without a usable time the camera returns as the work ends, rather than at its very
        // start.
        cameraZoomOutFireEventTime = phaseLength;
    }
    SpawnUpgradeEffects();
    // All begin with clip 0; UpdateWork moves them on from there.
    for (const Hero& hero : heroes) PlayClip(hero, data->characterUpgradeAnimationClips[0]);
    attractionAnimationComponent->Add(*attractionClip, "upgrade");
    attractionAnimationComponent->Play("upgrade");
    BuilderEvents::onAttractionUpgradeCharactersStart(attractionUpgradeData);
}

void AnimationDirector::UpdateWork() {
    constexpr int CleaningClip = 2;
    bool cleans = false;
    for (Hero& hero : heroes) {
        const AnimClipDataObj marker = AnimationsHelper::GetAnimClipData(hero.marker);
        if (marker.isVisible != hero.model->IsRenderersEnabled()) hero.model->EnableRenderers(marker.isVisible);
        // A hero only moves forwards. While clip 1 plays, a marker at 0 or 1 changes nothing and 2
        // starts the next clip; an index past the list is ignored.
        if (marker.clipIndex <= hero.clipIndex || marker.clipIndex >= data->characterUpgradeAnimationClips.Count())
            continue;
        hero.clipIndex = marker.clipIndex;
        PlayClip(hero, data->characterUpgradeAnimationClips[hero.clipIndex]);
        cleans = cleans || hero.clipIndex == CleaningClip;
    }
    // Raised once per upgrade, by the first hero to start cleaning, however many follow.
    if (cleans && !std::exchange(multiplierVfxWasRaised, true))
        BuilderEvents::onAttractionUpgradeMultiplierVfxStart(attractionUpgradeData);
    if (cameraZoomOutFireEventTime && phaseTime >= *cameraZoomOutFireEventTime) {
        // Emptied first, so the event comes once.
        cameraZoomOutFireEventTime.reset();
        BuilderEvents::onAttractionUpgradeCameraZoomOutStart(attractionUpgradeData);
    }
}

void AnimationDirector::StartOutro() {
    phase = Phase::Outro;
    EndAttractionClip();
    phaseLength = PlayTeamClips(CharacterAnimationType::Outro);
    BuilderEvents::onAttractionUpgradeOutroStart(attractionUpgradeData);
}

void AnimationDirector::EndAttractionClip() {
    // Called at the outro and again at the end. The second time there are neither effects nor a
    // clip, and it returns early.
    for (const auto& effect : std::exchange(upgradeEffectInstances, {})) Destroy(effect);
    if (!attractionClip) return;
    attractionAnimationComponent->Remove("upgrade");
    // Sampled after the clip has been removed, so that the last frame is what remains.
    attractionAnimationComponent->Sample(*attractionClip, attractionClip->length);
    attractionClip = {};
}

void AnimationDirector::CancelAnimations() {
    // Everything is put back before the event below, because a listener may start the next upgrade
    // from inside it.
    phase = Phase::Idle;
    EndAttractionClip();
    for (const Hero& hero : std::exchange(heroes, {})) Destroy(&hero.model->GetObject());
    // A copy, since a listener may start the next upgrade.
    BuilderEvents::onAttractionUpgradeFinish(AttractionUpgradeData(attractionUpgradeData));
}

// The heroes

/// The player's own comes first, then friends who have been freed, drawn at random.
void AnimationDirector::SpawnCharacters() {
    CharacterCustomizations& roster = *characterManager->characterCustomizations;
    const CharacterSkinGroup& own = *roster.GetSkinGroupBySkinId(characterManager->state.characterIdAtPosition[0]);
    SpawnCharacter(own);
    auto friends = roster.GetCharactersExceptType(own.characterType, builderState->currentWorldIndex);
    // The level's places limit the team: with three places and five friends, two join the player's
    // own; with one friend, the team is two. The own hero is not counted against the limit, so a
    // level needs at least one place.
    while (!friends.empty() && heroes.size() < attractionLevel->characterUpgradeCrms.size()) {
        const int drawn = Random::Range(0, friends.Count());
        SpawnCharacter(*friends[drawn]);
        // Taken out of the draw, so nobody appears twice.
        friends.RemoveAt(drawn);
    }
}

void AnimationDirector::SpawnCharacter(const CharacterSkinGroup& group) {
    // The number of heroes so far is the new one's place. It indexes both the places and the
    // markers, so a level needs as many of one as of the other.
    const size_t slot = heroes.size();
    const auto& skin = group.skins[characterManager->state.GetSelectedSkinIndexForCharacterType(group.characterType)];
    VqCharacterController& model = VqCharacterController::Load(*skin->character);
    model.skinData = skin;
    model.OnAwake();
    model.GetTransform().SetParent(attractionLevel->characterUpgradeCrms[slot], false);
    model.SetCharacterActive(true);
    model.EnableRenderers(true);
    model.ChangeToNormalMaterials();
    heroes.push_back({.model = &model,
                      .marker = attractionLevel->characterUpgradeAnimClips[slot],
                      .clipFile = "models/clips/friends/" + ToLower(NameOf(group.characterType))});
}

float AnimationDirector::PlayTeamClips(CharacterAnimationType type) {
    float duration = 0;
    // Fills in the duration, which becomes the length of the phase. The list needs a clip for each
    // hero in the team.
    const auto& clips = data->GetCharacterAnimationClips(static_cast<int>(heroes.size()), type, duration);
    for (size_t slot = 0; slot < heroes.size(); ++slot) PlayClip(heroes[slot], clips[slot]);
    return duration;
}

/// The data names the clips of one hero, and each plays the own clip of that name.
void AnimationDirector::PlayClip(const Hero& hero, const AssetReference<Clip>& clip) {
    // The '#' is kept: from "models/clips/a#wave" comes "#wave", which is then put behind the
    // hero's own file. A path without '#' would make substr throw.
    const std::string name = clip.path.substr(clip.path.find('#'));
    Clip* own = AssetReference<Clip>(hero.clipFile + name).Load();
    // A hero without a clip of that name goes on with what it was doing.
    if (!own) return;
    ClipPlayer& player = *hero.model->animation;
    // The first clip has nothing to fade from, so it starts directly. Later ones blend in over a
    // tenth of a second from the pose that Hold has kept.
    const bool isFirst = !player.IsPlaying();
    player.Add(*own, name).wrap = Clip::Wrap::Hold;
    if (isFirst)
        player.Play(name);
    else
        player.CrossFade(name, 0.1f);
}

void AnimationDirector::SpawnUpgradeEffects() {
    for (const auto& anchor : attractionLevel->upgradeEffectsCrms) {
        // The anchor's last character picks the effect, counting from one: a name ending in 3
        // takes entry 2. Names therefore have to end in a digit from 1 up to the number of
        // effects, 9 at most.
        const SceneObject& effect = *data->upgradeEffects[anchor->Name().back() - '1'];
        // Kept in the list for EndAttractionClip to destroy.
        upgradeEffectInstances.emplace_back(&Instantiate(effect, anchor.Get()));
    }
}

void AnimationDirector::Register() { Class<AnimationDirector, Component>("AnimationDirector"); }

}
