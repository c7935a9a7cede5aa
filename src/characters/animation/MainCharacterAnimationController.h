/*
 * Turns typed calls from the game into integer parameters of a hero's animation state machine.
 * Init connects the controller to a machine and its events, and the setters come after it. The
 * inline setters show the path: a value becomes an int and goes with a Parameter to Set, while
 * IndexOf translates a Parameter into a number through parameterIndices. Actions are also tracked
 * over time: unseenAction holds what was sent since an update began, and OnPreUpdate clears it
 * when the next one starts.
 */
#pragma once

#include <array>
#include <memory>

#include "characters/CharacterType.h"
#include "engine/objects/Object.h"

namespace Engine {
class ContentCheck;
}

namespace Brenvik::Velmora {

class AnimationStateMachine;
class CharacterAddOnsController;
class CharacterAnimationEvents;
class HeroFollower;

/// The one place where the game addresses a hero's state machine: a setter for each meaning. Actions also go to the
/// hero's animated add-ons and, in a run, to the gadgets. The setters throw before `Init`.
class MainCharacterAnimationController : public Engine::Object {
public:
    // The numbers follow from the position in the list: None is 0, Jump is 5 and
    // PortalTransitionStart is 53. A new action belongs at the end, because one inserted in the
    // middle shifts all that follow, and content that compares the old numbers would then react to
    // the wrong action.
    enum class Action : int {
        None,
        Start,
        GameOver,
        Left,
        Right,
        Jump,
        Duck,
        Hit,
        Boost,
        Fall,
        Portal,
        GameOverPrepare,
        GameOverForce,
        Superpower,
        HomeToRunner,
        RooftopIn,
        RooftopOut,
        SaveMe,
        TeleportIn,
        TeleportOut,
        HomeToCharacterScreen,
        CharacterScreenToHome,
        SaveMeLarge,
        SaveMeFall,
        SelectCharacterToHub,
        SuperJump,
        CraneJump,
        SlideIn,
        LandingAfterQTE,
        Roulette,
        RouletteSpin,
        RouletteCelebrate,
        LongJumpAnticipation,
        HighLight,
        OutfitSwitch,
        HUBWelcomeIntro,
        GameoverToRunner,
        StartKiting,
        EndKiting,
        OnEventEnd,
        Restore,
        IntroStoryToRunner,
        StartRoping,
        EndRoping,
        UnlockSkin,
        IntroStoryIdle,
        StartSnowball,
        EndSnowball,
        RunCheer,
        TeamworkLookBack,
        GadgetStart,
        GadgetEnd,
        GadgetSelectionStart,
        PortalTransitionStart
    };
    // Numbered by position like Action, but on its own scale: Left is 3 here as it is there, while
    // Right is 4 and WallSlam is 10. The two must not be mixed once they are ints.
    enum class HitAction : int {
        None,
        Crash,
        Feet,
        Left,
        Right,
        CrashSmall,
        CrashLarge,
        CrashLeft,
        CrashRight,
        FallDown,
        WallSlam
    };
    enum class FightAction : int { None, Kick, CheckpointImpact, CheckpointCharge, CheckpointChargeLoop, BossHit };
    // SetJumpType casts this to int, so the machine sees 0 for Normal, 1 for Super and 2 for
    // Crane.
    enum class JumpType : int { Normal, Super, Crane };
    enum class LookBackSide : int { Left, Right };

    // SetDefaultIdleAnimationPicker writes this number to the IdleAnimationPicker parameter, so it
    // has to fit the values that the machine's idle transitions expect.
    static constexpr int DefaultIdleAnimation = 2;

    CharacterType characterType = CharacterType::None;
    Engine::Ref<AnimationStateMachine> animationStateMachine;
    Engine::Ref<CharacterAnimationEvents> characterAnimationEvents;
    // The pointer is const, so the add-ons controller stays the same one for the whole life of
    // this object, though its own state may change. It also keeps this class from being moved.
    const std::unique_ptr<CharacterAddOnsController> characterAddonsController;
    Engine::Ref<HeroFollower> runnerGadgetsController; // only while this hero runs
    bool enabled = true;                               // set pieces that move the hero themselves clear it

    // Both are defined out of line because the add-ons controller is only forward declared here,
    // and a unique_ptr needs the complete class to delete it.
    MainCharacterAnimationController();
    ~MainCharacterAnimationController() override;

    void Init(AnimationStateMachine& machine, CharacterAnimationEvents& events, CharacterType type);
    void Reset();
    void OnUpdate(float deltaTime);
    void EndRun();

    /// An action that is sent from one of the machine's own events counts for its next update.
    void SetAnimationAction(Action action);
    void SetAnimationHitAction(HitAction hitAction);
    void SetFightAction(FightAction fightAction);
    void SetFightActionWithoutFight(FightAction fightAction);
    void SetTeamworkLookBackAnimation(LookBackSide lookBackSide);
    void SetKiting(bool enable);
    void SetAnimationInAir(bool enable);
    void SetAnimationInSaveMe(bool enable);
    void SetAnimationRandomTeleportInAnimation();
    void SetDefaultIdleAnimationPicker() { SetParameterIdleAnimationPicker(DefaultIdleAnimation); }
    // This setter only turns the parameter on; it takes no argument to turn it off.
    void SetOutfitFull() { Set(Parameter::OutfitFull, true); }
    void SetJumpType(JumpType type) { Set(Parameter::JumpType, static_cast<int>(type)); }
    // Set takes an int, so the bool setters write 1 for true and 0 for false.
    void SetBossPresent(bool enable) { Set(Parameter::BossPresent, enable); }
    void SetLaneIndex(int laneIndex) { Set(Parameter::LaneIndex, laneIndex); }
    void SetAnimationWobble(bool enable) { Set(Parameter::Wobble, enable); }
    void SetCharacterIndex(int index) { Set(Parameter::CharacterIndex, index); }
    void SetIsSpecialEventEnding(bool enable) { Set(Parameter::IsSpecialEventEnding, enable); }
    void SetAnimationInSnowball(bool enable) { Set(Parameter::InSnowball, enable); }
    void SetAnimationInKiting(bool enable) { Set(Parameter::Kiting, enable); }
    void SetAnimationOnRope(bool enable) { Set(Parameter::OnRope, enable); }
    void SetAnimationInSuperpower(bool enable) { Set(Parameter::InSuperpower, enable); }
    void SetAnimationInTransition(bool enable) { Set(Parameter::InTransition, enable); }
    void SetAnimationIntroAnimationIndex(int index) { Set(Parameter::IntroAnimationIndex, index); }
    void SetOutfitIdleAnimationAction(bool enable) { Set(Parameter::OutfitIdle, enable); }
    void SetSkinPartType(int skinPartType) { Set(Parameter::SkinPartType, skinPartType); }
    void SetVideoAvailable(bool available) { Set(Parameter::VideoReward, available); }
    void SetSpecialEvent(bool specialEvent) { Set(Parameter::SpecialEvent, specialEvent); }
    void SetParameterIdleAnimationPicker(int index) { Set(Parameter::IdleAnimationPicker, index); }

    // For clip events: they act on the layer that is being updated, or was last. Only layers 0 and 1 have a time and an
    // index parameter.
    void SetAnimationTime(float time);
    void SetAnimationIndex(int index);
    void SetAnimationIndexForLayer(int index, int layer);
    void InverseNormalizedTime();
    void ContinueNormalizedTime();

    /// Finds what a hero's machine lacks of the parameters that code writes and the events that it waits for.
    static void Check(const AnimationStateMachine& machine, Engine::ContentCheck& check);
    static void Register();

private:
    // A position in parameterIndices, not the machine's own index. Count has to stay last, since
    // it gives the array its size of 33; a new parameter goes before it.
    enum class Parameter {
        Action,
        HitAction,
        InAir,
        InSnowball,
        OnRope,
        Wobble,
        CharacterIndex,
        BaseLayerAttributes,
        IntroAnimationIndex,
        LookBackIndex,
        Fight,
        FightAction,
        InSuperpower,
        RandomTeleportInAnimation,
        InSaveMe,
        InTransition,
        VideoReward,
        IdleAnimationPicker,
        JumpType,
        OutfitFull,
        OutfitIdle,
        SkinPartType,
        Kiting,
        CrashIndex,
        LaneIndex,
        SpecialEvent,
        BossPresent,
        GenericChance,
        IsSpecialEventEnding,
        AnimationTime0,
        AnimationTime1,
        AnimationIndex0,
        AnimationIndex1,
        Count
    };
    // JumpType, for example, is 18, so this reads slot 18 of the array. Count is no valid
    // argument: it would read one past the end.
    int IndexOf(Parameter parameter) const { return parameterIndices[static_cast<size_t>(parameter)]; }
    void Set(Parameter parameter, int value);
    void SetOwnCharacterIndex();
    void OnPostStateChangeEvent(int layerIndex, int previousStateIndex, int newStateIndex);
    void OnMachineReset();
    // The clearing happens at the start of an update and not at its end, so an action that an
    // event sends during the update is still known when the update is over.
    void OnPreUpdate() { unseenAction = Action::None; }
    void OnPostUpdate();

    // One slot for each Parameter before Count, in the order of the enum.
    std::array<int, static_cast<size_t>(Parameter::Count)> parameterIndices;
    Action unseenAction = Action::None; // sent since the last update began
};

}
