#pragma once

#include "run/placeables/obstacles/TransformTransformation.h"

namespace Brenvik::Velmora {

/// A play that waits, and then starts from the pose that its transform has by then.
struct TimedTransformation {
    /// The seconds that it waits.
    float triggerTime = 0;
    TransformTransformation transformation;

    void OnUpdate(float deltaTime);
    void Reset();

private:
    bool triggered = false;
    float currentTime = 0;
};

/// All that a timeline does to one transform.
struct TimelineTransformation {
    Engine::Ref<Engine::Transform> transform;
    Engine::List<TimedTransformation> timedTransformations;

    void SetStartValues();
    void OnUpdate(float deltaTime);
    /// Puts the transform back where `SetStartValues` found it.
    void Reset();

private:
    LocalPose start;
};

/// Something that a timeline does once, at its time.
struct TimelineAction {
    enum class Methods : int { Play, Stop, Enable, Disable };

    /// A sequence, a particle system, or a sound, which can only be played. Anything else is left alone.
    Engine::Ref<Engine::Object> component;
    /// The bookmark from which a sequence plays.
    std::string parameters;
    Methods method = Methods::Play;
    float triggerTime = 0;

    void Execute() const;
    void OnUpdate(float deltaTime);
    void Reset();

private:
    float currentTime = 0;
    bool executed = false;
};

/// Moves the parts of an obstacle, on the run's clock. For each placement: `Init`, `OnTrigger` to start it, `OnUpdate`
/// in every frame, and `ResetAll`. It never stops by itself.
struct Timeline {
    Engine::List<TimelineTransformation> timelineTransformations;
    Engine::List<TimelineAction> timelineActions;

    void Init();
    void OnTrigger() { triggered = true; }
    void OnUpdate(float deltaTime);
    void ResetAll();

    static void Register();

private:
    bool triggered = false;
};

}
