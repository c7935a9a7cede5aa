#include "animation/AnimationStateMachine.h"
#include "run/movement/animation/CharacterAnimationController.h"
#include "support/PlayedRun.h"

using namespace Brenvik::Velmora;

namespace {

using Bridge = Runner::Animations::CharacterAnimationController;

void ExpectLaneChangesInStep(Bridge& bridge, Animation::Layer& layer) {
    MainCharacterAnimationController& hero = *bridge.mainCharacterAnimationController;
    bridge.characterPathKinematics->currentSpeed = 24;
    bridge.SetAnimationAction(Bridge::Action::Left);
    hero.OnUpdate(0.1f);
    hero.OnUpdate(0.1f);
    EXPECT_FLOAT_EQ(layer.currentState->speed, 0.95f);
    const float interrupted = layer.currentNormalizedTime;
    bridge.SetAnimationAction(Bridge::Action::Right);
    hero.OnUpdate(0.01f);
    EXPECT_FLOAT_EQ(layer.currentNormalizedTime, 1 - interrupted);
}

void ExpectAClipForEachCrash(Bridge& bridge, Animation::Layer& layer) {
    const std::pair<CrashMode, const char*> cases[]{
        {CrashMode::Small, "Trip"},       {CrashMode::Large, "Splat"},        {CrashMode::FallWater, "Plunge"},
        {CrashMode::Left, "SpinOutLeft"}, {CrashMode::Right, "SpinOutRight"}, {static_cast<CrashMode>(9), "Crash"}};
    for (const auto [mode, state] : cases) {
        bridge.Reset(false);
        bridge.characterPathKinematics->currentCrashMode = mode;
        bridge.OnCrash(nullptr);
        bridge.mainCharacterAnimationController->OnUpdate(0.01f);
        EXPECT_EQ(layer.currentState->name, state);
    }
}

TEST(AnimationBridge, LaneChangesKeepPaceAndEveryCrashHasItsClip) {
    PlayedRun::Play([](PlayedRun& run) {
        Bridge& bridge = *run.Controller().characterAnimationController;
        AnimationStateMachine& machine = *bridge.mainCharacterAnimationController->animationStateMachine;
        const int subscribers = machine.callbacks.onPostStateChangeEvent.Count();
        bridge.SetCharacter(bridge.characterInstance);
        EXPECT_EQ(machine.callbacks.onPostStateChangeEvent.Count(), subscribers);
        ExpectLaneChangesInStep(bridge, machine.layers[0]);
        ExpectAClipForEachCrash(bridge, machine.layers[0]);
    });
}

}
