#pragma once

#include <span>
#include <string_view>

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class CameraFollowPlayer;
class CharacterAnimationEvents;
class CharacterPathKinematics;
class MainCharacterAnimationController;
class PickUpsController;
class RunnerController;
class VqCharacterController;

/// Something that takes the run out of the player's hands for a while: a superpower, a climb, a portal. What it takes
/// from the run, it gives back when it ends, however that comes about.
///
/// Each class has a `Begin` of its own. `Interludes` holds one of each, and knows who ends whom.
class Interlude : public Engine::Object {
public:
    enum class Ending { Played, CutShort };

    explicit Interlude(RunnerController& runner) : run(runner) {}

    bool IsOn() const { return isOn; }
    /// Acts once for each beginning: the clip's event, another interlude, a crash and the run's end all come here.
    void End(Ending ending);
    /// Ends it for another one that begins now.
    virtual void MakeWay() { End(Ending::CutShort); }
    /// Another one that took the same things has ended before it.
    virtual void TakeAgain() {}

    /// Subscribes to what the hero's clips tell, or lets go of it.
    virtual void Listen(CharacterAnimationEvents& /*events*/, bool /*listen*/) {}
    /// The states of the hero's animation in which it plays. When they are left, it is over, with or without its event.
    /// One without states lasts until the track ends it.
    virtual std::span<const std::string_view> States() const { return {}; }
    /// The hero's animation has entered a state.
    void OnStateEntered(std::string_view state);

protected:
    /// Whether those that are on let it begin.
    bool MayBegin() const;
    /// Ends those that it can't play beside, and takes what it needs.
    void Begin();

    CharacterPathKinematics& Hero() const;
    CameraFollowPlayer& Camera() const;
    PickUpsController& PickUps() const;
    VqCharacterController& Model() const;
    MainCharacterAnimationController& Animation() const;

    RunnerController& run;

private:
    virtual void OnBegin() = 0;
    /// Gives back what `OnBegin` took.
    virtual void OnEnd(Ending ending) = 0;
    /// Its clip was left, and didn't tell.
    virtual void OnStatesLeft() { End(Ending::Played); }

    bool isOn = false;
    bool hasEnteredItsStates = false;
};

}
