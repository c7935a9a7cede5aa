#pragma once

#include <memory>

#include "engine/maths/Curve.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

/// The camera's height: a base, and a chain of blends that each lead from the result so far to a new height.
class CameraBlendingController {
public:
    static constexpr int MaxNumberOfBlendingStates = 11;

    /// The curve maps a blend's progress, 0 to 1, to its weight.
    explicit CameraBlendingController(std::shared_ptr<Engine::Curve> blendingCurve);

    /// A blend that finds the chain full is dropped in release builds, and throws in others.
    void AddBlendState(float height, float blendTime);
    void HardReset(float height);
    /// Advances the blends by the step of the run's clock, and returns the height.
    float UpdateBlendStep();

    int BlendStatesCount() const { return activeBlendStates.Count(); }
    float CurrentHeight() const { return currentHeight; }
    /// The height that the camera is heading for.
    float LastHeight() const { return activeBlendStates.back().height; }

private:
    struct BlendState {
        float height = 0;
        float blendTime = 0; // seconds
        float progress = 0;
    };

    Engine::List<BlendState> activeBlendStates; // the base comes first
    std::shared_ptr<Engine::Curve> blendingAC;
    float currentHeight = 0;
};

}
