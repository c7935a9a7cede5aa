#include "effects/trails/TrailController.h"

#include "effects/trails/Trail.h"
#include "engine/drawing/TrailRenderer.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void TrailController::Init(Engine::Transform* body) {
    for (const TrailTypePair& pair : trailTypePairs) pair.trail->Init();
    baseTrailRenderer->GetObject().SetActive(true);
    bodyTransform = body;
}

void TrailController::StartEffect(TrailTypes type) {
    isActive = true;
    baseTrailRenderer->GetObject().SetActive(type == TrailTypes::Intro);
    for (const TrailTypePair& pair : trailTypePairs) pair.trail->GetObject().SetActive(pair.trailType == type);
    currentActiveTrailType = type;
}

void TrailController::EndEffect() {
    isActive = false;
    baseTrailRenderer->GetObject().SetActive(false);
    for (const TrailTypePair& pair : trailTypePairs) pair.trail->GetObject().SetActive(false);
    currentActiveTrailType = TrailTypes::Intro;
}

void TrailController::OnLateUpdate() {
    if (!isActive) return;
    const Engine::Vector3 position = bodyTransform->Position();
    const Engine::Vector3 moved = glm::abs(position - std::exchange(trailTransform, position));
    // The sharper the move across the way, the longer the streak.
    const float across = std::max(moved.x, isOnRamp ? 0 : moved.y);
    baseTrailRenderer->SetLifeTime(moved.z > 0 ? length * across / (6 * moved.z) : 0);
    baseTrailRenderer->GetTransform().SetPosition(position);
    for (const TrailTypePair& pair : trailTypePairs) {
        pair.trail->GetTransform().SetPosition(position);
        if (pair.trailType == currentActiveTrailType) pair.trail->OnUpdate();
    }
}

void TrailController::OffsetWorld(Engine::Vector3 shift) {
    trailTransform += shift;
    baseTrailRenderer->OffsetWorld(shift);
    for (const TrailTypePair& pair : trailTypePairs) pair.trail->OffsetWorld(shift);
}

void TrailController::Register() {
    Engine::Enumeration<TrailTypes>("TrailTypes", {{"Intro", TrailTypes::Intro},
                                                   {"Superpower", TrailTypes::Superpower},
                                                   {"Rooftop", TrailTypes::Rooftop},
                                                   {"TeamworkDash", TrailTypes::TeamworkDash}});
    Engine::RecordClass<TrailTypePair>("TrailTypePair")
        .Field("TrailType", &TrailTypePair::trailType)
        .Field("Trail", &TrailTypePair::trail);
    Engine::Class<FXController, Component>("FXController");
    Engine::Class<TrailController, FXController>("TrailController")
        .Field("BaseTrailRenderer", &TrailController::baseTrailRenderer)
        .Field("TrailTypePairs", &TrailController::trailTypePairs)
        .Field("Length", &TrailController::length);
}

}
