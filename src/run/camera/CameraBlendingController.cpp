/*
 * Works out the camera's height by folding a chain of blends over a base entry. The constructor
 * and HardReset put the base in, AddBlendState appends to the chain, and UpdateBlendStep advances
 * it and drops what a finished blend hides. The base must stay, as it is read without a check.
 */
#include "run/camera/CameraBlendingController.h"

#include "animation/GameTime.h"
#include "core/util/BuildConfig.h"
#include "engine/maths/Maths.h"

namespace Brenvik::Velmora {

CameraBlendingController::CameraBlendingController(std::shared_ptr<Engine::Curve> blendingCurve)
    : blendingAC(std::move(blendingCurve)) {
    // The base takes one of the places, so ten blends can run beside it.
    activeBlendStates.reserve(MaxNumberOfBlendingStates);
    HardReset(0);
}

void CameraBlendingController::AddBlendState(float height, float blendTime) {
    if (BlendStatesCount() < MaxNumberOfBlendingStates)
        activeBlendStates.push_back({.height = height, .blendTime = blendTime});
    else if (BuildConfig::IsProdOrDevel())
        throw Engine::InvalidOperationError("MAX_NUMBER_OF_BLENDING_STATES was exceeded pool is low on objects!");
}

void CameraBlendingController::HardReset(float height) {
    activeBlendStates.clear();
    AddBlendState(height, 0);
}

float CameraBlendingController::UpdateBlendStep() {
    currentHeight = activeBlendStates[0].height;
    for (int i = 1; i < BlendStatesCount();) {
        BlendState& state = activeBlendStates[i];
        // A blend time of zero finishes at once, without a division by zero.
        state.progress =
            state.blendTime > 0 ? std::min(state.progress + GameTime::deltaTime / state.blendTime, 1.0f) : 1;
        // From a base of 0, a blend to 2 at weight 0.5 gives 1, and a next one to 4 at weight 0.25
        // gives 1.75.
        currentHeight = Engine::LerpUnclamped(currentHeight, state.height, blendingAC->Evaluate(state.progress));
        // A finished blend hides all before it. They go one in each step, until it has become the base.
        if (state.progress >= 1)
            activeBlendStates.RemoveAt(i - 1);
        else
            ++i;
    }
    return currentHeight;
}

}
