#pragma once

#include <span>

#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/objects/Component.h"

namespace Engine {
class ClipPlayer;
}

namespace Brenvik::Velmora {

class AnimationStateMachine;
class BaseAnimationEvents;

/// Owns a copy of a state machine, and plays it on the clip player that it is given between `Init` and `Reset`.
///
/// The triggers "Action", "HitAction" and "FightAction" get an action's position in the supported list, not its value.
/// An action that isn't in the list is ignored.
class BaseAnimationController : public Engine::Component {
public:
    using Action = MainCharacterAnimationController::Action;
    using HitAction = MainCharacterAnimationController::HitAction;
    using FightAction = MainCharacterAnimationController::FightAction;

    Engine::Ref<AnimationStateMachine> animationStateMachinePrefab;
    std::string animationSet = "Default";
    Engine::Ref<BaseAnimationEvents> baseAnimationEvents; // if content names none, the one beside the machine
    Engine::Ref<AnimationStateMachine> animationStateMachine;

    virtual std::span<const Action> SupportedActions() const { return {}; }
    virtual std::span<const HitAction> SupportedHitActions() const { return {}; }
    virtual std::span<const FightAction> SupportedFightActions() const { return {}; }
    /// Makes the machine and loads its clips, once.
    virtual void OnAwake();

    /// The character type chooses the voice, and the variant of clips that each hero has.
    void Init(Engine::ClipPlayer& animation, CharacterType characterType, Engine::Transform& soundEmitter);
    bool IsInitedAndActive() const;
    void TryUpdate(float deltaTime);
    /// Lets go of the clip player, stops the sounds and switches the object off.
    void Reset();

    void TrySetAnimationAction(Action action);
    void TrySetHitAnimationAction(HitAction hitAction);
    void TrySetFightAction(FightAction fightAction);

    static void Register();

protected:
    int FindParameter(std::string_view name) const;
    void SetParameter(int index, int value);

private:
    int parameterActionIndex = -1;
    int parameterHitActionIndex = -1;
    int parameterFightActionIndex = -1;
    bool needsReset = false;
};

}
