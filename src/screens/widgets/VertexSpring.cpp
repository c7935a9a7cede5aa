#include "screens/widgets/VertexSpring.h"

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

void VertexSpring::OnAwake() { frameTime = 1.0f / static_cast<float>(frameRate); }

void VertexSpring::OnLateUpdate() {
    if (std::exchange(resetPosition, false)) {
        currentPosition = GetTransform().Position();
        velocity = Zero;
        currentFrameTime = frameTime;
        SetDirectionAndSpeed(Vector4(0));
    } else {
        currentFrameTime += Clock::FrameStep();
    }
    currentPosition += std::exchange(force, Zero);
    for (int i = 0; i < maxSubFrameIteration && currentFrameTime >= frameTime; ++i) Step();
}

void VertexSpring::Step() {
    currentFrameTime -= frameTime;
    const Vector3 acceleration =
        ((GetTransform().Position() - currentPosition) * springConstant - velocity * springDamp) / springMass;
    velocity += acceleration * frameTime;
    currentPosition += velocity * frameTime;
    if (Clock::FrameStep() > 0) ShowVelocity();
}

void VertexSpring::ShowVelocity() {
    const float speed = std::min(Length(velocity) * blend, maxVelocity);
    if (squashDirection != Zero) {
        SetDirectionAndSpeed({GetTransform().DirectionToLocal(Normalised(squashDirection)), -speed});
        if (speed < 0.001f) squashDirection = Zero;
    } else {
        SetDirectionAndSpeed({GetTransform().DirectionToLocal(Normalised(velocity)), speed});
    }
}

void VertexSpring::SetDirectionAndSpeed(Vector4 value) {
    static const ValueId DirectionAndSpeed("_DirectionAndSpeed");
    for (auto& renderer : renderers)
        if (renderer) renderer->OwnMaterial().values.SetVector(DirectionAndSpeed, value);
}

void VertexSpring::AddSpringForce(Vector3 by) {
    force += by;
    squashDirection = Zero;
}

void VertexSpring::SetSquashForce(Vector3 by) {
    force = by;
    squashDirection = Normalised(by);
}

void VertexSpring::Register() {
    Class<VertexSpring, Component>("VertexSpring")
        .Field("SpringConstant", &VertexSpring::springConstant)
        .Field("SpringDamp", &VertexSpring::springDamp)
        .Field("SpringMass", &VertexSpring::springMass)
        .Field("MaxVelocity", &VertexSpring::maxVelocity)
        .Field("FrameRate", &VertexSpring::frameRate)
        .Field("Blend", &VertexSpring::blend)
        .Field("MaxSubFrameIteration", &VertexSpring::maxSubFrameIteration)
        .Field("Renderers", &VertexSpring::renderers);
}

}
