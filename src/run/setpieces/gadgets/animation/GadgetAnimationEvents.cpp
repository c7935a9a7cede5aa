#include "run/setpieces/gadgets/animation/GadgetAnimationEvents.h"

#include "engine/registry/Class.h"
#include "sound/AudioEventData.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SupersonicBoardAnimationEvents::PlaySlideAudioLoop(int slot, AudioEventData* slideStone,
                                                        AudioEventData* slideWater) {
    PlayLoopAudioEvent(slot, isFlooded || isMiddleLane ? slideWater : slideStone);
}

void RegisterGadgetAnimationEvents() {
    using Rider = GadgetAnimationEvents;
    Class<Rider, CharacterAnimationEvents>("GadgetAnimationEvents")
        .Call("OnStartGadgetAppear", &Rider::OnStartGadgetAppear)
        .Call("OnEndGadgetAppear", &Rider::OnEndGadgetAppear)
        .Call("OnSetRandomJumpIndex", &Rider::OnSetRandomJumpIndex)
        .Call("OnCrashGadget", &Rider::OnCrashGadget)
        .Call("OnRestartGadget", &Rider::OnRestartGadget);
    Class<JetbikeAnimationEvents, Rider>("JetbikeAnimationEvents");
    Class<LasershipAnimationEvents, Rider>("LasershipAnimationEvents")
        .Call("OnLasershipIntroEnd", &LasershipAnimationEvents::OnLasershipIntroEnd);

    using Board = SupersonicBoardAnimationEvents;
    Class<Board, Rider>("SupersonicBoardAnimationEvents")
        .Call("OnFailedGrind", &Board::OnFailedGrind)
        .Call("OnLoopingTunnelStart", &Board::OnLoopingTunnelStart)
        .Call("OnLoopingTunnelEnd", &Board::OnLoopingTunnelEnd)
        .Call("OnBoardHitBoss", &Board::OnBoardHitBoss)
        .Call("OnBoardHoverForwardStart", &Board::OnBoardHoverForwardStart)
        .Call("OnBoardHoverForwardEnd", &Board::OnBoardHoverForwardEnd)
        .Call("OnBossFightWowEffect", &Board::OnBossFightWowEffect)
        .Call("PlaySlideAudioLoop", &Board::PlaySlideAudioLoop);

    using Thief = JetpackBossAnimationEvents;
    Class<Thief, BaseAnimationEvents>("JetpackBossAnimationEvents")
        .Call("OnIntroEnd", &Thief::OnIntroEnd)
        .Call("OnDefeatEnd", &Thief::OnDefeatEnd)
        .Call("OnHitEnd", &Thief::OnHitEnd)
        .Call("OnBoxRelease", &Thief::OnBoxRelease)
        .Call("OnChaseEnd", &Thief::OnChaseEnd)
        .Call("OnHitVFXSpawned", &Thief::OnHitVFXSpawned)
        .Call("OnBoxAvailableToCollect", &Thief::OnBoxAvailableToCollect);
}

}
