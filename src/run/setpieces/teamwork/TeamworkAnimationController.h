#pragma once

#include "characters/CharacterType.h"
#include "engine/objects/Component.h"

namespace Engine {
class ClipPlayer;
}

namespace Brenvik::Velmora {

class AnimationStateMachine;
class TeamworkAnimationEvents;

enum class TeamworkAnimationAction : int { None, TeamworkIdle, TeamworkAlert, TeamworkAction };

/// Plays the clips of a teamwork checkpoint on a figure that it borrows: the friend, or the raccoon.
class TeamworkAnimationController : public Engine::Component {
public:
    static constexpr const char* ParameterAction = "Action";
    /// A machine that has this parameter is told which hero it moves.
    static constexpr const char* ParameterCharacterIndex = "CharacterIndex";

    Engine::Ref<AnimationStateMachine> animationStateMachinePrefab;
    std::string animationSet = "Default";

    /// Copies the machine and loads its clips, once. Call it before anything else.
    void OnAwake();
    TeamworkAnimationEvents& AnimationEvents() const { return *teamworkAnimationEvents; }

    void Init(Engine::ClipPlayer* animation, CharacterType characterType, Engine::Transform* transform);
    bool IsInitedAndActive() const;
    void TryUpdate(float deltaTime);
    void SetAnimationAction(TeamworkAnimationAction action);
    /// Lets go of the figure.
    void Reset();

    static void Register();

private:
    Engine::Ref<AnimationStateMachine> animationStateMachine;
    Engine::Ref<TeamworkAnimationEvents> teamworkAnimationEvents;
    int parameterActionIndex = -1;
};

}
