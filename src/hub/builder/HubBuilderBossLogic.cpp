/*
 * Puts the boss over the home screen or the builder's island and takes him through his clips:
 * welcome, close intro, a random loop, the outro, and far fly-bys now and then. Starting a clip
 * sets a state and the method that its end calls; that method raises a builder event, starts the
 * next clip or leaves a state for OnUpdate to act on. OnUpdate also keeps the figure on its anchor
 * and times the fly-bys. Without a boss, the intros and the outro still raise their events, so
 * that a listener waiting for them isn't stuck.
 */
#include "hub/builder/HubBuilderBossLogic.h"

#include "core/logging/KvLog.h"
#include "core/util/StaticRandom.h"
#include "engine/objects/Transform.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "kinds/BuilderEvents.h"
#include "run/setpieces/boss/BossCharacterManager.h"
#include "run/setpieces/boss/BossData.h"
#include "run/setpieces/boss/BossFightAnimationAction.h"

namespace Brenvik::Velmora {

using namespace Engine;

static constexpr const char* BossLogicTag = "BuilderBossLogic";

// The chances are weights and needn't add up to 1. With 3 and 1 the draw lies between 0 and 4, and
// below 3 it picks CloseLoop1, three times in four.
BossBuilderLoopAnimation BossAnimationsConfig::PickRandomHUBAnimation() const {
    const float drawn = StaticRandom::NextFloat(0, closeLoop1Chance + closeLoop2Chance);
    return drawn < closeLoop1Chance ? BossBuilderLoopAnimation::CloseLoop1 : BossBuilderLoopAnimation::CloseLoop2;
}

// One draw is held against running sums. With weights 2, 1 and 1, a draw of 1.5 gives CloseLoop1,
// 2.5 gives CloseLoop2 and 3.5 gives CloseAction1.
BossBuilderLoopAnimation BossAnimationsConfig::PickRandomBuilderAnimation() const {
    const float drawn = StaticRandom::NextFloat(0, closeLoop1Chance + closeLoop2Chance + closeAction1Chance);
    if (drawn < closeLoop1Chance) return BossBuilderLoopAnimation::CloseLoop1;
    if (drawn < closeLoop1Chance + closeLoop2Chance) return BossBuilderLoopAnimation::CloseLoop2;
    return BossBuilderLoopAnimation::CloseAction1;
}

// Spawning

void HubBuilderBossLogic::TrySpawnBoss(const BossData* data, int worldIndex, bool forBuilder, bool allBossesDefeated) {
    // Without data the call only logs, and a boss spawned earlier stays as he is.
    if (!data) {
        KvLog::ErrorT(BossLogicTag, "TrySpawnBoss() Cannot spawn the boss. BossData for World {0} is not set.",
                      worldIndex);
        return;
    }
    // For the same data the figure is kept and only placed, hidden and reset to Spawned. The flags
    // for materials and defeated bosses therefore count only when the boss changes.
    if (data != bossData.Get()) {
        TryDespawnBoss(); // the manager would keep the other boss's ship and captain
        constexpr auto Riding = BossCharacterManager::AttachnmentMode::Visibility;
        bossCharacterManager->SpawnBoss(*data, false, allBossesDefeated);
        if (data->HasCagedCharacter()) {
            bossCharacterManager->SpawnCagedNextWorldCharacter(worldIndex);
            bossCharacterManager->SetCagedCharacterAttachmentMode(Riding);
        } else {
            bossCharacterManager->DisableCage(data->type == BossData::SubType::BountyBox);
        }
        bossCharacterManager->TryToggleBuilderMaterials(forBuilder);
        bossCharacterManager->SetRaccoonAttachmentMode(Riding);
        bossData = data;
    }
    AnchorAt(RootAnchor(), true);
    HideBoss();
    currentState = State::Spawned;
}

void HubBuilderBossLogic::TryDespawnBoss() {
    // Reset even when no boss is there, which also drops an outro event that was waiting for the
    // next update.
    currentState = State::NotSpawned;
    if (!IsSpawned()) return;
    // Taken off before the figure goes, so that no clip's end calls back into this object during
    // or after the despawn.
    bossCharacterManager->SetBuilderSwitchCallback(BossCharacterManager::AnimationCallbackTarget::Ship, nullptr);
    bossCharacterManager->DespawnBossWithCagedCharacter();
    bossData = nullptr;
}

void HubBuilderBossLogic::HideBoss() {
    if (IsSpawned()) bossCharacterManager->SetBossVisible(false);
}

// Places

void HubBuilderBossLogic::SetCRMSource(IBossAnimationCRMSource* source) { crmSource = dynamic_cast<Object*>(source); }

// A missing source is logged and gives null. The anchor methods pass that null on, and
// FollowAnchor then leaves the figure where it last was.
HubBuilderBossLogic::IBossAnimationCRMSource* HubBuilderBossLogic::CRMSource() const {
    auto* source = dynamic_cast<IBossAnimationCRMSource*>(crmSource.Get());
    if (!source) KvLog::ErrorT(BossLogicTag, "Missing CRM Source");
    return source;
}

Transform* HubBuilderBossLogic::RootAnchor() const {
    IBossAnimationCRMSource* source = CRMSource();
    return source ? source->GetRoot() : nullptr;
}

Transform* HubBuilderBossLogic::FarAnchor(int farIndex) const {
    IBossAnimationCRMSource* source = CRMSource();
    if (!source) return nullptr;
    Transform* anchor = source->GetFarAnimationCRM(farIndex);
    // A source without an anchor for this fly-by lends its root instead.
    return anchor ? anchor : source->GetRoot();
}

/// The figure stays below this object and follows its anchor, which may go with its scene at any time.
void HubBuilderBossLogic::AnchorAt(Transform* transform, bool close) {
    anchor = transform;
    // Only a close clip in the builder's mode hangs below builderAnchor. Fly-bys, and everything
    // in the hub's mode, hang below the follower, which copies the anchor.
    const bool overIsland = close && loopMode == LoopModeType::Builder;
    bossCharacterManager->SetParent(overIsland ? builderAnchor : follower);
    // Done at once rather than in the next update, or the figure could be seen for a frame in its
    // old place.
    FollowAnchor();
}

void HubBuilderBossLogic::FollowAnchor() {
    if (!anchor) return;
    follower->SetPosition(anchor->Position());
    follower->SetWorldRotation(anchor->WorldRotation());
    // The anchor's world scale is set as a local one, so the sizes match only while the follower's
    // parents aren't scaled themselves.
    follower->SetLocalScale(anchor->WorldScale());
}

// Animations

void HubBuilderBossLogic::PlayAnimation(BossFightAnimationAction action) {
    bossCharacterManager->SetBossAnimation(action);
}

// The figure becomes visible last, when its materials and place are already right.
void HubBuilderBossLogic::ShowAt(Transform* transform, bool close, bool withBuilderMaterials) {
    bossCharacterManager->TryToggleBuilderMaterials(withBuilderMaterials);
    AnchorAt(transform, close);
    bossCharacterManager->SetBossVisible(true);
}

void HubBuilderBossLogic::Play(BossFightAnimationAction action, State state, void (HubBuilderBossLogic::*onEnd)()) {
    PlayAnimation(action);
    bossCharacterManager->SetBuilderSwitchCallback(BossCharacterManager::AnimationCallbackTarget::Ship, {this, onEnd});
    // The new state also ends a wait for a fly-by, since OnUpdate starts one only from
    // ShouldCheckFarAnimation. No fly-by can break into a clip started here.
    currentState = state;
}

void HubBuilderBossLogic::PlayWelcomeAnimation(bool onHub) {
    using Action = BossFightAnimationAction;
    // With no boss on the hub both events are raised, the welcome's and the fly-by's. With a boss,
    // the hub's intro raises only the second.
    if (!IsSpawned()) {
        OnWelcomeAnimationFinished();
        if (onHub) OnHUBIntroAnimationFinished();
        return;
    }
    ShowAt(RootAnchor(), true, onHub);
    if (onHub)
        Play(Action::HUBBossIntro, State::Welcome, &HubBuilderBossLogic::OnHUBIntroAnimationFinished);
    else
        Play(bossData->HasCagedCharacter() ? Action::BuilderWelcome : Action::BuilderWelcomeNoCage, State::Welcome,
             &HubBuilderBossLogic::OnWelcomeAnimationFinished);
}

void HubBuilderBossLogic::PlayCloseIntroAnimation() {
    if (!IsSpawned()) return OnBossCloseIntroAnimationFinished();
    ShowAt(RootAnchor(), true, false);
    Play(BossFightAnimationAction::BuilderCloseIntro, State::CloseIntro,
         &HubBuilderBossLogic::OnBossCloseIntroAnimationFinished);
}

// Names itself as the method for the clip's end, so each loop draws the next one until another
// clip or a despawn replaces that callback.
void HubBuilderBossLogic::PlayRandomCloseLoopAnimation() {
    if (!IsSpawned()) return;
    if (crmSource) ShowAt(RootAnchor(), true, false); // a pop-up over home has taken the source away
    const bool onHub = loopMode == LoopModeType::Hub;
    bossCharacterManager->SetBossBuilderLoopAnimation(onHub ? animationsConfig.PickRandomHUBAnimation()
                                                            : animationsConfig.PickRandomBuilderAnimation());
    Play(BossFightAnimationAction::BuilderCloseLoop, State::CloseLoop,
         &HubBuilderBossLogic::PlayRandomCloseLoopAnimation);
}

void HubBuilderBossLogic::PlayCloseOutroAnimation() {
    // Even without a boss the event isn't raised here but in the next OnUpdate, so listeners get
    // it in the same way in both cases.
    if (!IsSpawned()) return OnBossCloseOutroAnimationFinished();
    ShowAt(RootAnchor(), true, false);
    Play(BossFightAnimationAction::BuilderCloseOutro, State::CloseOutro,
         &HubBuilderBossLogic::OnBossCloseOutroAnimationFinished);
}

// Covers the gap between the clip's end and the update that raises the event, so the outro counts
// as playing until then.
bool HubBuilderBossLogic::IsPlayingOutroAnimation() const {
    return currentState == State::CloseOutro || currentState == State::ShouldCallCloseOutroCallbackNextFrame;
}

void HubBuilderBossLogic::OnWelcomeAnimationFinished() { BuilderEvents::onBossWelcomeAnimationFinished(); }

void HubBuilderBossLogic::OnHUBIntroAnimationFinished() { BuilderEvents::onIntroStoryFlyByFinished(); }

void HubBuilderBossLogic::OnBossCloseIntroAnimationFinished() { BuilderEvents::onBossCloseIntroAnimationFinished(); }

/// The listeners change the game's state and despawn the boss, which must not happen inside his own clip's event.
void HubBuilderBossLogic::OnBossCloseOutroAnimationFinished() {
    currentState = State::ShouldCallCloseOutroCallbackNextFrame;
}

// Fly-bys

void HubBuilderBossLogic::PlayFarAnimationsFromTimeToTime(bool firstEnter) {
    if (!IsSpawned()) return;
    const float chance = firstEnter ? animationsConfig.farAnimationInitialChance : animationsConfig.farAnimationChance;
    // With a chance of 0.3, a draw of 0.2 starts a fly-by and 0.5 waits for another interval. The
    // first entry has its own chance.
    if (chance > StaticRandom::NextDouble())
        PlayFarAnimation();
    else
        WaitToPlayFarAnimation();
}

void HubBuilderBossLogic::PlayFarAnimation() {
    if (!IsSpawned()) return;
    // Either 0 or 1. The same index chooses the anchor and the clip, which belong together.
    const int farIndex = StaticRandom::Next(2);
    ShowAt(FarAnchor(farIndex), false, true);
    bossCharacterManager->SetBuilderFarAnimationIndex(farIndex);
    Play(BossFightAnimationAction::BuilderFar, State::Far, &HubBuilderBossLogic::OnFarAnimationFinished);
}

void HubBuilderBossLogic::OnFarAnimationFinished() {
    // The state is no longer Far if the fly-bys were stopped during the clip. The boss is then
    // hidden for good instead of waiting for another turn.
    if (currentState == State::Far)
        WaitToPlayFarAnimation();
    else
        DisableAfterAnimation();
}

// Doesn't cut off a fly-by under way: only the state changes, and OnFarAnimationFinished hides the
// boss when the clip runs out.
void HubBuilderBossLogic::StopPlayingFarAnimationsFromTimeToTime() {
    if (IsSpawned()) currentState = State::Spawned;
}

// Only leaves a request. Hiding the boss and setting the time happen in the next OnUpdate, outside
// the clip's own event.
void HubBuilderBossLogic::WaitToPlayFarAnimation() {
    if (IsSpawned()) currentState = State::WaitToPlayFarAnimation;
}

void HubBuilderBossLogic::DisableAfterAnimation() {
    if (IsSpawned()) currentState = State::DisableAfterAnimation;
}

void HubBuilderBossLogic::OnUpdate() {
    const bool outroHasEnded = currentState == State::ShouldCallCloseOutroCallbackNextFrame;
    if (outroHasEnded) {
        // Set before the event, so that a state chosen by a listener, who may despawn the boss or
        // start a clip, isn't overwritten. The return is needed for the same reason: the boss may
        // be gone.
        currentState = IsSpawned() ? State::Spawned : State::NotSpawned;
        BuilderEvents::onBossCloseOutroAnimationFinished();
        return;
    }
    if (!IsSpawned()) return;
    FollowAnchor();
    bossCharacterManager->OnUpdate(Clock::FrameStep());

    if (currentState == State::ShouldCheckFarAnimation) {
        if (Clock::SinceStart() > timeToCheckFarAnimation) PlayFarAnimationsFromTimeToTime(false);
    } else if (currentState == State::WaitToPlayFarAnimation) {
        HideBoss();
        // The interval runs from the moment he is hidden. With 20 seconds, a boss hidden at 100
        // gets his next draw after 120, and a lost draw comes back here for another 20.
        timeToCheckFarAnimation = Clock::SinceStart() + animationsConfig.farAnimationInterval;
        currentState = State::ShouldCheckFarAnimation;
    } else if (currentState == State::DisableAfterAnimation) {
        HideBoss();
        currentState = State::Spawned;
    }
}

void HubBuilderBossLogic::Register() {
    using Config = BossAnimationsConfig;
    RecordClass<Config>("BossAnimationsConfig")
        .Field("FarAnimationInterval", &Config::farAnimationInterval)
        .Field("FarAnimationInitialChance", &Config::farAnimationInitialChance)
        .Field("FarAnimationChance", &Config::farAnimationChance)
        .Field("CloseLoop1Chance", &Config::closeLoop1Chance)
        .Field("CloseLoop2Chance", &Config::closeLoop2Chance)
        .Field("CloseAction1Chance", &Config::closeAction1Chance);
    // The follower is used without a null test whenever there is an anchor, so it must be set on
    // the object.
    Class<HubBuilderBossLogic, Component>("HubBuilderBossLogic")
        .Field("AnimationsConfig", &HubBuilderBossLogic::animationsConfig)
        .Field("Follower", &HubBuilderBossLogic::follower)
        .Field("BuilderAnchor", &HubBuilderBossLogic::builderAnchor);
}

}
