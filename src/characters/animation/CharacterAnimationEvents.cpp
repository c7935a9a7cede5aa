/*
 * Carries out what a hero's clips and states call by name: a sound, or a new time or index for the
 * running state machine. Register binds each name either to a callback list that subscribers fill
 * or to a method. The methods work out a value and hand it to the controller, which writes it for
 * the layer being updated, so they need the pointer that the controller's Init stores here. Most
 * index methods share lastAnimationIndex as their memory; the one driven by probabilities neither
 * reads nor records it.
 */
#include "characters/animation/CharacterAnimationEvents.h"

#include "animation/AnimationStateMachine.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "core/util/StaticRandom.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "sound/AudioEventData.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The switch matches by name, so its order is free, but a caller must pass the sounds in the order
// of this signature, which differs from that of the cases.
void CharacterAnimationEvents::PlayCharacterAudioEvent(AudioEventData* kasimo, AudioEventData* dorvo,
                                                       AudioEventData* osker, AudioEventData* mirena,
                                                       AudioEventData* tibbo) {
    switch (static_cast<CharacterType>(characterAudioIndex)) {
    case CharacterType::Mirena:
        return PlayOneShotAudioEvent(mirena);
    case CharacterType::Dorvo:
        return PlayOneShotAudioEvent(dorvo);
    case CharacterType::Tibbo:
        return PlayOneShotAudioEvent(tibbo);
    case CharacterType::Osker:
        return PlayOneShotAudioEvent(osker);
    default:
        return PlayOneShotAudioEvent(kasimo);
    }
}

// Picks a point between the bounds: 0 to 4 with a draw of 0.6 gives 2.4, or 2 when rounded. With
// whole bounds, rounding leaves each end about half the share of a number in between. In the
// default rounding mode a tie goes to the even neighbour, so 2.5 becomes 2.
void CharacterAnimationEvents::SetAnimationTime(float min, float max, bool round) {
    const auto time = static_cast<float>(min + (max - min) * StaticRandom::NextDouble());
    mainCharacterAnimationController->SetAnimationTime(round ? std::nearbyint(time) : time);
}

// The draw has to come before the recording, since it is compared with the index chosen the time
// before.
void CharacterAnimationEvents::SetRandomAnimationIndex(int minimumIndex, int count) {
    ChooseAnimationIndex(GetNextRandomAnimationIndex(minimumIndex, count));
}

// Only proposes an index and changes nothing; ChooseAnimationIndex makes it the last one.
int CharacterAnimationEvents::GetNextRandomAnimationIndex(int minimumIndex, int count) const {
    constexpr int MostDraws = 10;
    // An empty range gives back its start, which also keeps the remainder below from dividing by
    // zero.
    if (count < 1) return minimumIndex;
    int index = lastAnimationIndex;
    // Starting from the last index forces at least one draw. With minimum 2 and count 3, a random
    // 7 gives 2 + 7 % 3 = 3, which is kept unless 3 was also the last. The bound on draws matters
    // when count is 1: each draw then gives the same index, and without it the loop would never
    // end.
    for (int draw = 0; draw < MostDraws && index == lastAnimationIndex; ++draw)
        index = minimumIndex + StaticRandom::Next() % count;
    return index;
}

// The initial -1 counts as 0, so the first call chooses 1 and further calls alternate 0, 1, 0. Any
// index above 1 goes back to 0.
void CharacterAnimationEvents::SwitchAnimationIndex() { ChooseAnimationIndex(lastAnimationIndex < 1 ? 1 : 0); }

// Keeps the memory and the machine in step, so a choice that the next one should take into account
// has to pass through here. There is one memory for both layers, though the controller writes a
// separate index parameter for each.
void CharacterAnimationEvents::ChooseAnimationIndex(int index) {
    lastAnimationIndex = index;
    mainCharacterAnimationController->SetAnimationIndex(index);
}

// The bounds are cumulative and should fall from the first to the last. With 0.9, 0.5 and 0.2,
// index 3 gets 20 percent, index 2 gets 30, index 1 gets 40 and index 0 the remaining 10. If they
// rose instead, the last would swallow the others.
void CharacterAnimationEvents::SetAnimationIndexWithProbability(float, float probability1, float probability2,
                                                                float probability3) {
    const double draw = StaticRandom::NextDouble();
    int index = 0;
    // The tests have no else, because a later match must replace an earlier one: a draw of 0.3
    // against 0.9, 0.5 and 0.2 sets 1, then 2, and stops there.
    if (draw < probability1) index = 1;
    if (draw < probability2) index = 2;
    if (draw < probability3) index = 3;
    mainCharacterAnimationController->SetAnimationIndex(index);
}

void CharacterAnimationEvents::InverseNormalizedTime() { mainCharacterAnimationController->InverseNormalizedTime(); }

void CharacterAnimationEvents::ContinueNormalizedTime() { mainCharacterAnimationController->ContinueNormalizedTime(); }

void CharacterAnimationEvents::Register() {
    using Self = CharacterAnimationEvents;
    // These strings are the contract with the content and often differ from the member's name:
    // SuperpowerForwardDash, for one, reaches onSuperpowerIntroEnd. Some are also listed in the
    // controller's Check, so a renamed event has to change there too.
    Class<Self, BaseAnimationEvents>("CharacterAnimationEvents")
        .Field("lastHeightAnimationIndex", &Self::lastHeightAnimationIndex)
        .Raises("IntroPreStart", &Self::onIntroPreStart)
        .Raises("IntroStart", &Self::onIntroStart)
        .Raises("IntroEnd", &Self::onIntroEnd)
        .Raises("OnRouletteCelebrationEnded", &Self::onRouletteCelebrationEnd)
        .Call("IdleAnimationChange", &Self::IdleAnimationChange)
        .Raises("SmackVfx", &Self::onSmackVfx)
        .Raises("HitVfx", &Self::onHitVfx)
        .Raises("FloorFallVfx", &Self::onFloorFallVfx)
        .Raises("RopeSlideStartVfx", &Self::onRopeSlideStartVfx)
        .Raises("RopeSlideEndVfx", &Self::onRopeSlideEndVfx)
        .Raises("RopeSlideEnd", &Self::onRopeSlideEnd)
        .Raises("CheckpointCharge", &Self::onCheckpointChargeVfx)
        .Raises("CheckpointChargeBroken", &Self::onCheckpointChargeBroken)
        .Raises("CheckpointHit", &Self::onCheckpointHitVfx)
        .Raises("CheckpointEnd", &Self::onCheckpointEndVfx)
        .Raises("SaveMeCharge", &Self::onSaveMeChargeVfx)
        .Raises("ReleaseKite", &Self::onKiteReleased)
        .Raises("EndKite", &Self::onKiteEnd)
        .Raises("EndSnowball", &Self::onSnowballEnd)
        .Raises("DisableJump", &Self::onDisableJump)
        .Raises("CrashEnd", &Self::onCrashEnd)
        .Raises("FallEnd", &Self::onFallEnd)
        .Raises("DuckStart", &Self::onDuckStart)
        .Raises("DuckEnd", &Self::onDuckEnd)
        .Raises("DisableShockwave", &Self::onDisableShockwave)
        .Raises("NearMissEnd", &Self::onNearMissEnd)
        .Raises("EndSuperpower", &Self::onSuperpowerEnd)
        .Raises("BurstSuperpower", &Self::onSuperpowerBurst)
        .Raises("SuperPowerTunnel", &Self::onSuperPowerTunnel)
        .Raises("SuperpowerForwardDash", &Self::onSuperpowerIntroEnd)
        .Raises("SuperpowerForwardDashEnd", &Self::onSuperpowerForwardEnd)
        .Raises("BlastSuperPower", &Self::onSuperpowerBlast)
        .Raises("SuperpowerTeleportIn", &Self::onSuperpowerTeleportIn)
        .Raises("SuperpowerTeleportOut", &Self::onSuperpowerTeleportOut)
        .Raises("DorvoSuperpowerDonutSmash", &Self::onDonutFloorSmash)
        .Raises("WaterSplash", &Self::onWaterSplash)
        .Raises("StartCelebrationVfx", &Self::onStartCelebrationVfx)
        .Raises("LoadRunner", &Self::onHomeToRunnerLoad)
        .Raises("StartLanding", &Self::onLandingStart)
        .Raises("EndLanding", &Self::onLandingEnd)
        .Raises("EnableInput", &Self::onEnableInput)
        .Raises("DisableInput", &Self::onDisableInput)
        .Raises("EndSaveMe", &Self::onSaveMeEnd)
        .Raises("TransitionStart", &Self::onTransitionStart)
        .Raises("TransitionUpEnd", &Self::onTransitionUpEnd)
        .Raises("TransitionUpPeak", &Self::onTransitionUpPeak)
        .Raises("TransitionDownEnd", &Self::onTransitionDownEnd)
        .Raises("TransitionGroundTouch", &Self::onTransitionGroundTouch)
        .Raises("ShowRunnerUI", &Self::onShowUI)
        .Raises("PrepareGadgetSelection", &Self::onPrepareGadgetSelection)
        .Raises("TriggerGadgetSelection", &Self::onTriggerGadgetSelection)
        .Raises("ShowGadgetSelectionUi", &Self::onShowHideGadgetSelectionUi)
        .Raises("IntroStoryTransformation", &Self::onIntroStoryTransformation)
        .Raises("IntroStoryCrystalTransitionStart", &Self::onIntroCrystalTransitionStart)
        .Raises("LandingBlast", &Self::onLandingBlast)
        .Raises("HomeToRunnerHideShip", &Self::onHomeToRunnerHideShip)
        .Raises("CharacterTutorialOutline", &Self::onCharacterTutorialOutline)
        .Raises("CharacterTutorialOutlineHide", &Self::onCharacterTutorialOutlineHide)
        .Raises("OnShowVideoBox", &Self::onShowBox)
        .Raises("OnLongJumpMidAir", &Self::onMidAirLongJump)
        .Raises("OnCraneJumpEnd", &Self::onEndCraneJump)
        .Raises("LandingAfterQTEEnd", &Self::onLandingAfterQTEEnd)
        .Raises("SetMusicState", &Self::onMusicStateChange)
        .Raises("SnapToCamera", &Self::onSnapToCamera)
        .Raises("DisableAnimatedCamera", &Self::onDisableAnimatedCamera)
        .Raises("EnableAnimatedCamera", &Self::onEnableAnimatedCamera)
        .Raises("EventEnd", &Self::onEventEndVfx)
        .Call("PlayCharacterAudioEvent", &Self::PlayCharacterAudioEvent)
        .Call("SetAnimationTime", &Self::SetAnimationTime)
        .Call("SetAnimationIndex", &Self::SetAnimationIndex)
        .Call("SetRandomAnimationIndex", &Self::SetRandomAnimationIndex)
        .Call("SetRandomAnimationIndex", &Self::SetAnimationIndex)
        .Call("SwitchAnimationIndex", &Self::SwitchAnimationIndex)
        .Call("SetAnimationIndexWithProbability", &Self::SetAnimationIndexWithProbability)
        .Call("RevertAnimationIndex", &Self::RevertAnimationIndex)
        .Call("InverseNormalizedTime", &Self::InverseNormalizedTime)
        .Call("ContinueNormalizedTime", &Self::ContinueNormalizedTime);

    // Lets the content check find a hero's state machine through the events component that stands
    // beside it.
    ContentCheck::Add(typeid(Self), [](Object& object, ContentCheck& check) {
        // The exact type is compared, so a derived class is skipped as well, and the cast below is
        // sure to fit.
        if (typeid(object) != typeid(Self)) return; // the machines of gadgets answer other actions
        const auto* machine = static_cast<Self&>(object).GetComponent<AnimationStateMachine>();
        if (machine) MainCharacterAnimationController::Check(*machine, check);
    });
}

}
