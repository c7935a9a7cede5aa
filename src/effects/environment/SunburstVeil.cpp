#include "effects/environment/SunburstVeil.h"

#include "effects/scenery/Landscape.h"
#include "effects/scenery/PictureLens.h"
#include "engine/drawing/DrawList.h"
#include "engine/registry/Class.h"
#include "engine/time/ObjectClock.h"

namespace Brenvik::Velmora {

using namespace Engine;

Bounds SunburstVeil::WorldBounds() const { return {Zero, Vector3(1e6f)}; }

void SunburstVeil::Draw(DrawList& list) {
    const Camera* camera = list.GetCamera();
    const WorldLook* look = WorldLook::Shown();
    const float opening = Clamp01(GetTransform().LocalScale().x);
    if (opening <= 0 || !look || !camera || camera != GetComponentInParent<Camera>() || !SharedMaterial()) return;

    constexpr int Rays = 18, StepsInRay = 4, Steps = Rays * 2 * StepsInRay;
    constexpr float BeyondTheCorners = 1100, TurnsInSecond = 1.0f / 18;
    const float radius = BeyondTheCorners * opening; // from nothing: the picture behind may have its sun elsewhere
    const auto turned = static_cast<float>(std::fmod(ObjectClock::SinceStart(*this) * TurnsInSecond, 1.0));
    const auto at = [&](int step, float distance) {
        const float turn = 2 * Pi * (static_cast<float>(step) / Steps + turned);
        return Vector3(RunLandscape::SunCentre + Vector2(std::cos(turn), std::sin(turn)) * distance, 0);
    };
    vertices.clear();
    const float inner = std::min(radius, RunLandscape::SunRadius);
    for (int step = 0; step < Steps; ++step) {
        const Colour ray = step / StepsInRay % 2 ? look->skyMiddle : look->horizon;
        const auto add = [&](float from, float to, Colour colour) {
            for (const Vector3 corner : {at(step, from), at(step, to), at(step + 1, to), at(step + 1, from)})
                vertices.push_back({corner, ToColour32(colour), Vector2(0), Vector2(0)});
        };
        add(0, inner, look->sun);
        add(inner, radius, ray);
    }
    list.Add({.vertices = vertices,
              .material = SharedMaterial(),
              .place = camera->GetComponent<PictureLens>()->PlaneAt(camera->far / 2),
              .sortingOrder = sortingOrder});
}

void SunburstVeil::Register() { Class<SunburstVeil, Renderer>("SunburstVeil"); }

}
