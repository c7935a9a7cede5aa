/*
 * Ties the event names in the clips to the callback lists that the stage subscribes to, and picks
 * the sound of a slide. A clip raises a name, the list under that name calls its listeners, and so
 * the stage learns how far an animation has come.
 */
#include "run/setpieces/gadgets/animation/GadgetAnimationEvents.h"

#include "engine/registry/Class.h"
#include "sound/AudioEventData.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SupersonicBoardAnimationEvents::PlaySlideAudioLoop(int slot, AudioEventData* slideStone,
                                                        AudioEventData* slideWater) {
    // One flag is enough for water, while stone needs both to be false, as in a side lane before
    // the flood.
    PlayLoopAudioEvent(slot, isFlooded || isMiddleLane ? slideWater : slideStone);
}

void RegisterGadgetAnimationEvents() {
    using Rider = GadgetAnimationEvents;
    // The names differ from the members: OnCrashGadget runs onGadgetCrash. A name changed here has
    // to change in the clips too, and in the animation checker where it is listed.
    Class<Rider, CharacterAnimationEvents>("GadgetAnimationEvents")
        .Raises("OnStartGadgetAppear", &Rider::onGadgetAppearStart)
        .Raises("OnEndGadgetAppear", &Rider::onGadgetAppearEnd)
        .Raises("OnSetRandomJumpIndex", &Rider::setRandomJumpIndex)
        .Raises("OnCrashGadget", &Rider::onGadgetCrash)
        .Raises("OnRestartGadget", &Rider::onGadgetRestart);
    // Adds no event of its own and relies on the rider's.
    Class<JetbikeAnimationEvents, Rider>("JetbikeAnimationEvents");
    Class<LasershipAnimationEvents, Rider>("LasershipAnimationEvents")
        .Raises("OnLasershipIntroEnd", &LasershipAnimationEvents::onEndLasershipIntro);

    using Board = SupersonicBoardAnimationEvents;
    Class<Board, Rider>("SupersonicBoardAnimationEvents")
        .Raises("OnFailedGrind", &Board::onGrindFailed)
        .Raises("OnLoopingTunnelStart", &Board::onStartLoopingTunnel)
        .Raises("OnLoopingTunnelEnd", &Board::onEndLoopingTunnel)
        .Raises("OnBoardHitBoss", &Board::onBossBoardContact)
        .Raises("OnBoardHoverForwardStart", &Board::onHoverForwardStart)
        .Raises("OnBoardHoverForwardEnd", &Board::onHoverForwardEnd)
        .Raises("OnBossFightWowEffect", &Board::onBossFightWowMoment)
        .Call("PlaySlideAudioLoop", &Board::PlaySlideAudioLoop);

    using Thief = JetpackBossAnimationEvents;
    // Built on the plain animation events and not on the rider's, so this registers no mounting or
    // crash events.
    Class<Thief, BaseAnimationEvents>("JetpackBossAnimationEvents")
        .Raises("OnIntroEnd", &Thief::onBossIntroEnd)
        .Raises("OnDefeatEnd", &Thief::onBossDefeatEnd)
        .Raises("OnHitEnd", &Thief::onBossHitEnd)
        .Raises("OnBoxRelease", &Thief::onBoxReleased)
        .Raises("OnChaseEnd", &Thief::onBossChaseEnd)
        .Raises("OnHitVFXSpawned", &Thief::onCheckpointVFXHit)
        .Raises("OnBoxAvailableToCollect", &Thief::onBoxReadyToCollect);
}

}
