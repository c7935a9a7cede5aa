#include "effects/trails/TrailController.h"

#include "effects/trails/Trail.h"
#include "engine/drawing/TrailRenderer.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

namespace {

constexpr float HighestStreak = 1.5f; // of a fall: from a kite's height it would reach up to the sun

}

void TrailController::Init(Engine::Transform* body) {
    for (const TrailTypePair& pair : trailTypePairs) pair.trail->Init();
    baseTrailRenderer->GetObject().SetActive(true);
    bodyTransform = body;
}

void TrailController::StartEffect(TrailTypes type) {
    isActive = true;
    baseTrailRenderer->GetObject().SetActive(type == TrailTypes::Intro);
    for (const TrailTypePair& pair : trailTypePairs) {
        pair.trail->emit = pair.trailType == type;
        if (pair.trail->emit) pair.trail->GetObject().SetActive(true); // the others die away
    }
}

void TrailController::EndEffect() {
    isActive = false;
    baseTrailRenderer->GetObject().SetActive(false);
    for (const TrailTypePair& pair : trailTypePairs) pair.trail->GetObject().SetActive(false);
}

void TrailController::OnLateUpdate() {
    if (!isActive) return;
    const Engine::Vector3 position = bodyTransform->Position();
    const Engine::Vector3 moved = glm::abs(position - std::exchange(trailTransform, position));
    // The sharper the move across the way, the longer the streak.
    const float fallen = isOnRamp ? 0 : moved.y;
    float lifeTime = moved.z > 0 ? length * std::max(moved.x, fallen) / (6 * moved.z) : 0;
    if (lifeTime * fallen > HighestStreak * Engine::Clock::FrameStep())
        lifeTime = HighestStreak * Engine::Clock::FrameStep() / fallen;
    baseTrailRenderer->SetLifeTime(lifeTime);
    baseTrailRenderer->GetTransform().SetPosition(position);
    for (const TrailTypePair& pair : trailTypePairs) {
        if (!pair.trail->GetObject().ActiveSelf()) continue;
        pair.trail->GetTransform().SetPosition(position);
        pair.trail->OnUpdate();
        if (!pair.trail->emit && pair.trail->IsGone()) pair.trail->GetObject().SetActive(false);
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
