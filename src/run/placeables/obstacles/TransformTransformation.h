#pragma once

#include "engine/objects/List.h"
#include "engine/objects/Transform.h"
#include "run/placeables/obstacles/Transformation.h"

namespace Brenvik::Velmora {

/// Where a transform stands in its parent.
struct LocalPose {
    Engine::Vector3 position{0};
    Engine::Rotation rotation = Engine::NoRotation;
    Engine::Vector3 scale{1};

    static LocalPose Of(const Engine::Transform& transform);
    void ApplyTo(Engine::Transform& transform) const;
};

/// Plays transformations on one transform: once, in a loop, or back and forth.
struct TransformTransformation {
    Engine::Ref<Engine::Transform> transform;
    LoopType loopType = LoopType::None;
    /// The seconds of one pass.
    float duration = 1;
    /// Of several with one type, the last wins.
    Engine::List<Transformation> transformations;

    /// Takes the pose from which the transformations count. Call it before the first update.
    void SetStartValues() { start = LocalPose::Of(*transform); }
    void UpdateTransform(float deltaTime);
    /// Shows the pose at the beginning, and starts over.
    void Reset();
    bool IsFinished() const { return finished; }

    static void Register();

private:
    void Show(float t) const;

    LocalPose start;
    float elapsedTime = 0;
    float direction = 1;
    bool isFirstFrame = false; // the next update doesn't advance
    bool finished = false;
};

}
