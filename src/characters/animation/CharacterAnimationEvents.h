#pragma once

#include "animation/BaseAnimationEvents.h"
#include "engine/objects/Callbacks.h"

namespace Brenvik::Velmora {

class MainCharacterAnimationController;
class VqCharacterController;
enum class MusicState : int;

/// Hears the events of a hero's clips and states, and hands them on to whoever subscribed: the movement, the run, the
/// hub. It stands beside the hero's state machine.
class CharacterAnimationEvents : public BaseAnimationEvents {
public:
    Engine::Ref<VqCharacterController> characterController;
    Engine::Ref<MainCharacterAnimationController> mainCharacterAnimationController;
    int lastAnimationIndex = -1;       // the variant chosen last
    int lastHeightAnimationIndex = -1; // the one that `RevertAnimationIndex` goes back to

    // Clips and states raise these by the names in `Register`.
    Engine::CallbackList<> onIntroPreStart;
    Engine::CallbackList<> onIntroStart;
    Engine::CallbackList<> onIntroEnd;
    Engine::CallbackList<> onRouletteCelebrationEnd;
    Engine::CallbackList<> onSmackVfx;
    Engine::CallbackList<> onHitVfx;
    Engine::CallbackList<> onFloorFallVfx;
    Engine::CallbackList<> onRopeSlideStartVfx;
    Engine::CallbackList<> onRopeSlideEndVfx;
    Engine::CallbackList<> onRopeSlideEnd;
    Engine::CallbackList<> onCheckpointChargeVfx;
    Engine::CallbackList<> onCheckpointChargeBroken;
    Engine::CallbackList<> onCheckpointHitVfx;
    Engine::CallbackList<> onCheckpointEndVfx;
    Engine::CallbackList<> onSaveMeChargeVfx;
    Engine::CallbackList<> onKiteReleased;
    Engine::CallbackList<> onKiteEnd;
    Engine::CallbackList<> onSnowballEnd;
    Engine::CallbackList<> onDisableJump;
    Engine::CallbackList<> onCrashEnd;
    Engine::CallbackList<> onFallEnd;
    Engine::CallbackList<> onDuckStart;
    Engine::CallbackList<> onDuckEnd;
    Engine::CallbackList<> onDisableShockwave;
    Engine::CallbackList<> onNearMissEnd;
    Engine::CallbackList<> onSuperpowerEnd;
    Engine::CallbackList<> onSuperpowerBurst;
    Engine::CallbackList<> onSuperPowerTunnel;
    Engine::CallbackList<> onSuperpowerIntroEnd;
    Engine::CallbackList<> onSuperpowerForwardEnd;
    Engine::CallbackList<> onSuperpowerBlast;
    Engine::CallbackList<> onSuperpowerTeleportIn;
    Engine::CallbackList<> onSuperpowerTeleportOut;
    Engine::CallbackList<> onWaterSplash;
    Engine::CallbackList<> onStartCelebrationVfx;
    Engine::CallbackList<> onHomeToRunnerLoad;
    Engine::CallbackList<> onLandingStart;
    Engine::CallbackList<> onLandingEnd;
    Engine::CallbackList<> onEnableInput;
    Engine::CallbackList<> onDisableInput;
    Engine::CallbackList<> onSaveMeEnd;
    Engine::CallbackList<> onTransitionStart;
    Engine::CallbackList<> onTransitionUpEnd;
    Engine::CallbackList<> onTransitionUpPeak;
    Engine::CallbackList<> onTransitionDownEnd;
    Engine::CallbackList<> onTransitionGroundTouch;
    Engine::CallbackList<> onShowUI;
    Engine::CallbackList<> onPrepareGadgetSelection;
    Engine::CallbackList<> onTriggerGadgetSelection;
    Engine::CallbackList<> onIntroStoryTransformation;
    Engine::CallbackList<> onIntroCrystalTransitionStart;
    Engine::CallbackList<> onLandingBlast;
    Engine::CallbackList<> onHomeToRunnerHideShip;
    Engine::CallbackList<> onCharacterTutorialOutline;
    Engine::CallbackList<> onCharacterTutorialOutlineHide;
    Engine::CallbackList<> onShowBox;
    Engine::CallbackList<> onMidAirLongJump;
    Engine::CallbackList<> onEndCraneJump;
    Engine::CallbackList<> onLandingAfterQTEEnd;
    Engine::CallbackList<> onDisableAnimatedCamera;
    Engine::CallbackList<> onEventEndVfx;
    Engine::CallbackList<MainCharacterAnimationController&> onIdleAnimationChange;
    Engine::CallbackList<bool> onDonutFloorSmash;
    Engine::CallbackList<bool> onShowHideGadgetSelectionUi;
    Engine::CallbackList<MusicState> onMusicStateChange;
    Engine::CallbackList<float, float, float> onSnapToCamera;
    Engine::CallbackList<float, float> onEnableAnimatedCamera;

    // Clips and states call these by name.

    void IdleAnimationChange() { onIdleAnimationChange(*mainCharacterAnimationController); }

    /// Plays the sound of this hero; Kasimo's stands in for an unknown one.
    void PlayCharacterAudioEvent(AudioEventData* kasimo, AudioEventData* dorvo, AudioEventData* osker,
                                 AudioEventData* mirena, AudioEventData* tibbo);

    // These write the time and index parameters of the layer that is being updated.
    void SetAnimationTime(float min, float max, bool round);
    void SetAnimationIndex(int count) { SetRandomAnimationIndex(0, count); }
    /// One of `count` indices from `minimumIndex` on, and hardly ever the same twice in a row.
    void SetRandomAnimationIndex(int minimumIndex, int count);
    void SwitchAnimationIndex();
    /// The highest index whose bound lies above one draw from 0 to 1; index 0 needs no bound.
    void SetAnimationIndexWithProbability(float probability0, float probability1, float probability2,
                                          float probability3);
    void RevertAnimationIndex() { ChooseAnimationIndex(lastHeightAnimationIndex); }
    void InverseNormalizedTime();
    void ContinueNormalizedTime();

    static void Register();

private:
    int GetNextRandomAnimationIndex(int minimumIndex, int count) const;
    void ChooseAnimationIndex(int index);
};

}
