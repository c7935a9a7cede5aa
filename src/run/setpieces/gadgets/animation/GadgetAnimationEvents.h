#pragma once

#include "characters/animation/CharacterAnimationEvents.h"

namespace Brenvik::Velmora {

// Each stands beside a state machine. Its clips raise the lists by the names in `RegisterGadgetAnimationEvents`, and
// the stage listens.

/// Hears the clips of a hero who rides a gadget.
class GadgetAnimationEvents : public CharacterAnimationEvents {
public:
    Engine::CallbackList<> onGadgetAppearStart;
    Engine::CallbackList<> onGadgetAppearEnd;
    Engine::CallbackList<> setRandomJumpIndex;
    Engine::CallbackList<> onGadgetCrash;
    Engine::CallbackList<> onGadgetRestart;
};

class JetbikeAnimationEvents : public GadgetAnimationEvents {};

class LasershipAnimationEvents : public GadgetAnimationEvents {
public:
    Engine::CallbackList<> onEndLasershipIntro;
};

class SupersonicBoardAnimationEvents : public GadgetAnimationEvents {
public:
    Engine::CallbackList<> onGrindFailed;
    Engine::CallbackList<> onStartLoopingTunnel;
    Engine::CallbackList<> onEndLoopingTunnel;
    Engine::CallbackList<> onBossBoardContact;
    Engine::CallbackList<> onHoverForwardStart;
    Engine::CallbackList<> onHoverForwardEnd;
    Engine::CallbackList<> onBossFightWowMoment;
    // The stage sets these when a slide begins.
    bool isFlooded = false;
    bool isMiddleLane = false;

    /// Water runs in the middle lane, and everywhere after the flood.
    void PlaySlideAudioLoop(int slot, AudioEventData* slideStone, AudioEventData* slideWater);
};

/// Hears the clips of the thief with the jetpack.
class JetpackBossAnimationEvents : public BaseAnimationEvents {
public:
    Engine::CallbackList<> onBossIntroEnd;
    Engine::CallbackList<> onBossDefeatEnd;
    Engine::CallbackList<> onBossHitEnd;
    Engine::CallbackList<> onBoxReleased;
    Engine::CallbackList<> onBossChaseEnd;
    Engine::CallbackList<> onCheckpointVFXHit;
    Engine::CallbackList<> onBoxReadyToCollect;
};

void RegisterGadgetAnimationEvents();

}
