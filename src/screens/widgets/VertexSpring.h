#pragma once

#include "engine/drawing/Renderer.h"

namespace Brenvik::Velmora {

/// A point that trails its object on a spring. How fast it goes, and where to, bends the renderers' meshes. An owner
/// calls `OnAwake` and `OnLateUpdate`.
class VertexSpring : public Engine::Component {
public:
    float springConstant = 15, springDamp = 50, springMass = 10, maxVelocity = 1000;
    int frameRate = 60; // steps a second
    float blend = 1;
    int maxSubFrameIteration = 2;
    Engine::List<Engine::Ref<Engine::Renderer>> renderers;

    void OnAwake();
    void OnLateUpdate();
    void Reset() { resetPosition = true; }
    void AddSpringForce(Engine::Vector3 by);
    void SetSquashForce(Engine::Vector3 by);

    void WhenEnabled() override { Reset(); }
    void WhenDisabled() override { SetDirectionAndSpeed(Engine::Vector4(0)); }

    static void Register();

private:
    void Step();
    void ShowVelocity();
    void SetDirectionAndSpeed(Engine::Vector4 value);

    float frameTime = 1.0f / 60, currentFrameTime = 0;
    Engine::Vector3 currentPosition{0}, velocity{0}, force{0}, squashDirection{0};
    bool resetPosition = false;
};

}
