#include "characters/animation/CharacterAnimationEvents.h"

#include "animation/AnimationStateMachine.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "core/util/StaticRandom.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "sound/AudioEventData.h"

namespace Brenvik::Velmora {

using namespace Engine;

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

void CharacterAnimationEvents::SetAnimationTime(float min, float max, bool round) {
    const auto time = static_cast<float>(min + (max - min) * StaticRandom::NextDouble());
    mainCharacterAnimationController->SetAnimationTime(round ? std::nearbyint(time) : time);
}

void CharacterAnimationEvents::SetRandomAnimationIndex(int minimumIndex, int count) {
    ChooseAnimationIndex(GetNextRandomAnimationIndex(minimumIndex, count));
}

int CharacterAnimationEvents::GetNextRandomAnimationIndex(int minimumIndex, int count) const {
    constexpr int MostDraws = 10;
    if (count < 1) return minimumIndex;
    int index = lastAnimationIndex;
    for (int draw = 0; draw < MostDraws && index == lastAnimationIndex; ++draw)
        index = minimumIndex + StaticRandom::Next() % count;
    return index;
}

void CharacterAnimationEvents::SwitchAnimationIndex() { ChooseAnimationIndex(lastAnimationIndex < 1 ? 1 : 0); }

void CharacterAnimationEvents::ChooseAnimationIndex(int index) {
    lastAnimationIndex = index;
    mainCharacterAnimationController->SetAnimationIndex(index);
}

void CharacterAnimationEvents::SetAnimationIndexWithProbability(float, float probability1, float probability2,
                                                                float probability3) {
    const double draw = StaticRandom::NextDouble();
    int index = 0;
    if (draw < probability1) index = 1;
    if (draw < probability2) index = 2;
    if (draw < probability3) index = 3;
    mainCharacterAnimationController->SetAnimationIndex(index);
}

void CharacterAnimationEvents::InverseNormalizedTime() { mainCharacterAnimationController->InverseNormalizedTime(); }

void CharacterAnimationEvents::ContinueNormalizedTime() { mainCharacterAnimationController->ContinueNormalizedTime(); }

void CharacterAnimationEvents::Register() {
    using Self = CharacterAnimationEvents;
    Class<Self, BaseAnimationEvents>("CharacterAnimationEvents")
        .Field("lastHeightAnimationIndex", &Self::lastHeightAnimationIndex)
        .Call("IntroPreStart", &Self::IntroPreStart)
        .Call("IntroStart", &Self::IntroStart)
        .Call("IntroEnd", &Self::IntroEnd)
        .Call("OnRouletteCelebrationEnded", &Self::OnRouletteCelebrationEnded)
        .Call("IdleAnimationChange", &Self::IdleAnimationChange)
        .Call("SmackVfx", &Self::SmackVfx)
        .Call("HitVfx", &Self::HitVfx)
        .Call("FloorFallVfx", &Self::FloorFallVfx)
        .Call("RopeSlideStartVfx", &Self::RopeSlideStartVfx)
        .Call("RopeSlideEndVfx", &Self::RopeSlideEndVfx)
        .Call("RopeSlideEnd", &Self::RopeSlideEnd)
        .Call("CheckpointCharge", &Self::CheckpointCharge)
        .Call("CheckpointChargeBroken", &Self::CheckpointChargeBroken)
        .Call("CheckpointHit", &Self::CheckpointHit)
        .Call("CheckpointEnd", &Self::CheckpointEnd)
        .Call("SaveMeCharge", &Self::SaveMeCharge)
        .Call("ReleaseKite", &Self::ReleaseKite)
        .Call("EndKite", &Self::EndKite)
        .Call("EndSnowball", &Self::EndSnowball)
        .Call("DisableJump", &Self::DisableJump)
        .Call("CrashEnd", &Self::CrashEnd)
        .Call("FallEnd", &Self::FallEnd)
        .Call("DuckStart", &Self::DuckStart)
        .Call("DuckEnd", &Self::DuckEnd)
        .Call("DisableShockwave", &Self::DisableShockwave)
        .Call("NearMissEnd", &Self::NearMissEnd)
        .Call("EndSuperpower", &Self::EndSuperpower)
        .Call("BurstSuperpower", &Self::BurstSuperpower)
        .Call("SuperPowerTunnel", &Self::SuperPowerTunnel)
        .Call("SuperpowerForwardDash", &Self::SuperpowerForwardDash)
        .Call("SuperpowerForwardDashEnd", &Self::SuperpowerForwardDashEnd)
        .Call("BlastSuperPower", &Self::BlastSuperPower)
        .Call("SuperpowerTeleportIn", &Self::SuperpowerTeleportIn)
        .Call("SuperpowerTeleportOut", &Self::SuperpowerTeleportOut)
        .Call("DorvoSuperpowerDonutSmash", &Self::DorvoSuperpowerDonutSmash)
        .Call("WaterSplash", &Self::WaterSplash)
        .Call("StartCelebrationVfx", &Self::StartCelebrationVfx)
        .Call("LoadRunner", &Self::LoadRunner)
        .Call("StartLanding", &Self::StartLanding)
        .Call("EndLanding", &Self::EndLanding)
        .Call("EnableInput", &Self::EnableInput)
        .Call("DisableInput", &Self::DisableInput)
        .Call("EndSaveMe", &Self::EndSaveMe)
        .Call("TransitionStart", &Self::TransitionStart)
        .Call("TransitionUpEnd", &Self::TransitionUpEnd)
        .Call("TransitionUpPeak", &Self::TransitionUpPeak)
        .Call("TransitionDownEnd", &Self::TransitionDownEnd)
        .Call("TransitionGroundTouch", &Self::TransitionGroundTouch)
        .Call("ShowRunnerUI", &Self::ShowRunnerUI)
        .Call("PrepareGadgetSelection", &Self::PrepareGadgetSelection)
        .Call("TriggerGadgetSelection", &Self::TriggerGadgetSelection)
        .Call("ShowGadgetSelectionUi", &Self::ShowGadgetSelectionUi)
        .Call("IntroStoryTransformation", &Self::IntroStoryTransformation)
        .Call("IntroStoryCrystalTransitionStart", &Self::IntroStoryCrystalTransitionStart)
        .Call("LandingBlast", &Self::LandingBlast)
        .Call("HomeToRunnerHideShip", &Self::HomeToRunnerHideShip)
        .Call("CharacterTutorialOutline", &Self::CharacterTutorialOutline)
        .Call("CharacterTutorialOutlineHide", &Self::CharacterTutorialOutlineHide)
        .Call("OnShowVideoBox", &Self::OnShowVideoBox)
        .Call("OnLongJumpMidAir", &Self::OnLongJumpMidAir)
        .Call("OnCraneJumpEnd", &Self::OnCraneJumpEnd)
        .Call("LandingAfterQTEEnd", &Self::LandingAfterQTEEnd)
        .Call("SetMusicState", &Self::SetMusicState)
        .Call("SnapToCamera", &Self::SnapToCamera)
        .Call("DisableAnimatedCamera", &Self::DisableAnimatedCamera)
        .Call("EnableAnimatedCamera", &Self::EnableAnimatedCamera)
        .Call("EventEnd", &Self::EventEnd)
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

    ContentCheck::Add(typeid(Self), [](Object& object, ContentCheck& check) {
        if (typeid(object) != typeid(Self)) return; // the machines of gadgets answer other actions
        const auto* machine = static_cast<Self&>(object).GetComponent<AnimationStateMachine>();
        if (machine) MainCharacterAnimationController::Check(*machine, check);
    });
}

}
