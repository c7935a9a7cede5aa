#pragma once

#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {
class CharacterInstance;
class CharacterPathKinematics;
class HapticManager;
enum class CollideType : int;
}

namespace Brenvik::Velmora::Runner::Animations {

/// Joins the running hero's movement to their animation: it turns crashes and hits into clips, shakes and haptics, and
/// keeps lane changes in step with the speed. All but `SetCharacter` and `EndRun` throw while no hero is bound.
class CharacterAnimationController : public Engine::Component {
public:
    using Action = MainCharacterAnimationController::Action;

    Engine::Ref<CharacterPathKinematics> characterPathKinematics;
    float minAnimationChangeLaneSpeed = 0.8f, maxAnimationChangeLaneSpeed = 1.1f; // at running speeds 12 and 36
    Engine::Ref<MainCharacterAnimationController> mainCharacterAnimationController;
    Engine::Ref<CharacterInstance> characterInstance;

    /// None unbinds.
    void SetCharacter(CharacterInstance* instance);
    void StartRun(CharacterInstance* instance, bool withIntro);
    /// Without the intro the hero runs at once. With it, the intro's own actions are at work already.
    void Reset(bool withIntro);
    /// Already in this frame, or the end of the leap from home would be seen in the light of the run.
    void ShowLanding();
    void ResetToStartPosition() { Reset(false); }
    void OnUpdate();
    void EndRun() { HideAllProps(); }
    void HideAllProps();

    void SetAnimationAction(Action action);
    void OnCrash(HapticManager* hapticManager);
    void OnSideHitLeft(HapticManager* hapticManager);
    void OnSideHitRight(HapticManager* hapticManager);
    void OnWobbleStart(bool shakeCamera);
    void OnWobbleEnd();
    void OnLaneChange(int laneIndex);
    void OnNearMissStart(CollideType collideType);
    void OnPortalStart();

    static void Register();

private:
    using HitAction = MainCharacterAnimationController::HitAction;
    void Hit(HitAction hitAction);
    void ShakeCamera(float intensity);
    void OnPostStateChangeEvent(int layerIndex, int previousStateIndex, int newStateIndex);
};

}
