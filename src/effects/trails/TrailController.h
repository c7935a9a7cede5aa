#pragma once

#include "effects/vfx/FXController.h"
#include "engine/objects/List.h"

namespace Engine {
class TrailRenderer;
}

namespace Brenvik::Velmora {

class Trail;

enum class TrailTypes : int { Intro, Superpower, Rooftop, TeamworkDash };

/// The streak behind a hero who changes lanes or jumps, and the ribbons of special moments.
class TrailController : public FXController {
public:
    struct TrailTypePair {
        TrailTypes trailType = TrailTypes::Intro;
        Engine::Ref<Trail> trail;
    };
    Engine::Ref<Engine::TrailRenderer> baseTrailRenderer;
    Engine::List<TrailTypePair> trailTypePairs;
    float length = 1;

    bool isOnRamp = false; // the run sets it every frame: climbing a ramp leaves no streak

    void Init(Engine::Transform* body);
    void StartEffect(TrailTypes type);
    void EndEffect() override;
    void OnLateUpdate();
    void OffsetWorld(Engine::Vector3 shift);

    static void Register();

private:
    bool isActive = false;
    Engine::Ref<Engine::Transform> bodyTransform;
    Engine::Vector3 trailTransform{0}; // where the body was at the last update
};

}
