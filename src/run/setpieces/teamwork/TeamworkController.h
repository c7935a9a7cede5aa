#pragma once

#include "engine/objects/Component.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class BigTeamworkRaccoonObstacle;
class CharacterInstance;
class CharacterManager;
class RunnerController;
class TeamworkAnimationController;
enum class TeamworkAnimationAction : int;

/// The checkpoint at which a big raccoon holds a friend. A hit sets the friend free, who knocks the raccoon out and
/// clears the lane ahead; without one, both are gone at once. From the hit on, the events of their clips lead the way.
class TeamworkController : public Engine::Component {
public:
    enum class State : int { Idle, Waiting, Freeing };

    Engine::Ref<TeamworkAnimationController> trappedAnimationController, raccoonAnimationController;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> raccoonScratchMarksSequenceReference, teamworkDashSequenceReference;

    /// Only the first call counts.
    void Init(CharacterManager& characters, RunnerController& runner);
    /// Gives the raccoon one of the other heroes to hold. If none is unlocked, the raccoon is taken away. What is left
    /// of the checkpoint before goes at once.
    void PrepareTeamwork(BigTeamworkRaccoonObstacle* bigTeamworkRaccoon);
    void OnUpdate(float deltaTime);
    void OnLateUpdate();
    void EndRun();

    State CurrentState() const { return state; }
    /// None between checkpoints.
    CharacterInstance* TrappedCharacter() const;

    static void Register();

private:
    void PrepareTrappedCharacter(Engine::Transform& raccoonTransform);
    void PrepareTrappedCharacterVfx();
    void PrepareRaccoon();
    void SetTeamworkAnimationAction(TeamworkAnimationAction action);
    void MoveWithPlayer();
    void TryDespawnRaccoon();
    void TryDespawnTrappedCharacter();
    void Dismiss();

    // The game's moments.
    void OnTeamworkAlert();
    void OnTeamworkCheckpointHit();
    void OnTeamworkExit();
    // Those of the clips.
    void OnRaccoonPushbackStart();
    void OnRaccoonPushbackEnd() { shouldClearWithRaccoon = false; }
    void OnRaccoonScratch(bool enable);
    void OnSlowMotionStart();
    void OnRaccoonKO();
    void OnRaccoonDisappear();
    void OnRaccoonDespawn();
    void OnFriendDashStart();
    void OnFriendDashEnd();
    void OnSequenceEnd() { shouldDespawnFriend = true; }

    Engine::Ref<RunnerController> runnerController;
    Engine::Ref<CharacterManager> characterManager;
    Engine::Ref<CharacterInstance> trappedCharacter;
    Engine::Ref<BigTeamworkRaccoonObstacle> raccoon;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> raccoonScratchMarksSequence;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> teamworkDashSequence; // it belongs to the friend
    State state = State::Idle;
    float distanceToCharacterOnImpact = 0;
    bool shouldDespawnRaccoon = false;
    bool shouldDespawnFriend = false;
    bool shouldClearWithDash = false;
    bool shouldClearWithRaccoon = false;
};

}
