#pragma once

#include <array>
#include <map>
#include <optional>

#include "kinds/RaccoonType.h"
#include "kinds/SeasonalConfigType.h"
#include "run/placeables/enemies/RaccoonLevel.h"
#include "run/setpieces/raccoons/RaccoonPropController.h"
#include "screens/performance/PerformanceManager.h"

namespace Engine {
class ClipPlayer;
class ContentCheck;
}

namespace Brenvik::Velmora {

class AnimationStateMachine;
class RaccoonAnimationEvents;

/// Drives a raccoon's clips through its own copy of the raccoons' state machine, and shows the prop that goes with its
/// idle clip. The copy stands under a shared root and is destroyed with this component. The setters throw before
/// `Preload` or `Init`.
class RaccoonAnimationController : public Engine::Component {
public:
    enum class AnimationState : int {
        None,
        Idle,
        Alert,
        AlertAction,
        Defeat,
        DefeatOnScreen,
        GameOver,
        Recover,
        Running,
        ChangingLane,
        SpawnFromSky
    };
    enum class AnimationType : int { Jumping, JackHammer, Baseball, Floatie };
    enum class ChangeLane : int { Left, Right };

    struct RaccoonPropConfig {
        SeasonalConfigType seasonalConfigType = SeasonalConfigType::Default;
        Engine::List<RaccoonPropData> raccoonProps;

        const RaccoonPropData* GetRandomProp() const;
    };
    struct AnimationPropPair {
        Engine::List<RaccoonPropConfig> raccoonPropConfigs;
        AnimationType animationType = AnimationType::Jumping;

        /// One of the season's props, else one of the last default ones, else none.
        const RaccoonPropData* GetRandomProp(SeasonalConfigType season) const;
    };

    Engine::Ref<Engine::ClipPlayer> animation;
    Engine::List<AnimationPropPair> animationPropPairs;
    Engine::Ref<AnimationStateMachine> animationStateMachine;
    Engine::Ref<RaccoonAnimationEvents> raccoonAnimationEvents;
    std::map<AnimationType, Engine::Ref<RaccoonPropController>> spawnedProps;

    static Engine::Transform& SharedASMParent();

    /// Both take the machine's template, and copy it once.
    void Preload(const AnimationStateMachine& machine);
    void Init(const AnimationStateMachine& machine, SeasonalConfigType season);
    void OnUpdate(float deltaTime);
    void Reset();

    void SetAnimationState(AnimationState state, std::optional<RaccoonType> raccoonType = {});
    void SetAnimationType(AnimationType animationType);
    void SetAnimationIndex(int index) { Set(Parameter::AnimationIndex, index); }
    void SetChangeLane(ChangeLane lane, RaccoonType raccoonType);
    void SetRaccoonLevel(RaccoonLevel level);
    void SetPerformanceQualityLevel(PerformanceManager::Quality quality);
    void SetVideoAvailable(bool available) { Set(Parameter::VideoAvailable, available); }

    /// Hides the other props. Throws if the chosen one names no joint to hold it.
    void TrySetProp(AnimationType animationType);
    void DisableProps();

    void WhenDestroyed() override;

    static void Register();

private:
    enum class Parameter {
        AnimType,
        State,
        RaccoonType,
        RaccoonLevel,
        PerformanceQuality,
        ChangeLane,
        AnimationIndex,
        VideoAvailable,
        Count
    };
    void InitializeASM(const AnimationStateMachine& machine);
    void Set(Parameter parameter, int value);
    static void Check(const AnimationStateMachine& machine, Engine::ContentCheck& check);

    std::array<int, static_cast<size_t>(Parameter::Count)> parameterIndices{};
    SeasonalConfigType seasonalConfigType = SeasonalConfigType::Default;
};

}
