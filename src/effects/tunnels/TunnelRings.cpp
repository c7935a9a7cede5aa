#include "effects/tunnels/TunnelRings.h"

#include "effects/scenery/Landscape.h"
#include "effects/scenery/PictureLens.h"
#include "engine/drawing/DrawList.h"
#include "engine/registry/Class.h"
#include "engine/time/ObjectClock.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr int TunnelColours = 3;
constexpr float RingsToTheCorners = 9; // from the sun's edge to beyond the corners of the widest screen
constexpr float RingGrowth = 1.28f;
constexpr int SailsInRing = 9;
constexpr int StepsInSail = 7;
constexpr int RingSteps = SailsInRing * StepsInSail;
constexpr float SailDepth = 0.8f; // in rings
constexpr int TwistSteps = 3;     // from one ring to the next
/// After so many rings colours and sails are where they began.
constexpr float TunnelRound = TunnelColours * RingSteps;

Vector3 AroundTheSun(float steps, float radius) {
    const float turn = 2 * Pi * steps / RingSteps;
    return {RunLandscape::SunCentre + Vector2(std::cos(turn), std::sin(turn)) * radius, 0};
}

}

Bounds TunnelRings::WorldBounds() const { return {Zero, Vector3(1e6f)}; }

void TunnelRings::EachLateFrame() {
    travelled = std::fmod(travelled + pace * ObjectClock::FrameStep(*this), TunnelRound);
}

void TunnelRings::Draw(DrawList& list) {
    const Camera* camera = list.GetCamera();
    if (!Shows() || !camera || camera != GetComponentInParent<Camera>()) return;
    // It lies far away and writes its depth, so that nothing of the world hides the hero, who is drawn next.
    const Matrix plane = camera->GetComponent<PictureLens>()->PlaneAt(camera->far * 0.9f);

    vertices.clear();
    const int newest = static_cast<int>(travelled) + 1;
    for (int number = newest - static_cast<int>(RingsToTheCorners) - 1; number <= newest; ++number) AddRing(number);
    list.Add({.vertices = vertices, .material = SharedMaterials()[0], .place = plane});

    vertices.clear();
    if (eyeRadius >= 0)
        AddRim();
    else if (HasSun() && WorldLook::Shown())
        AddSun();
    if (vertices.empty()) return;
    list.Add({.vertices = vertices, .material = SharedMaterials()[1], .place = plane});
}

/// Rings are numbered as they come, so the next number lies inside.
void TunnelRings::AddRing(int number) {
    const int colour = (number % TunnelColours + TunnelColours) % TunnelColours;
    const Vector2 uv((static_cast<float>(colour) + 0.5f) / TunnelColours, 0.5f);
    for (int step = 0; step < RingSteps; ++step)
        for (const Vector3 corner :
             {OnEdge(number + 1, step), OnEdge(number, step), OnEdge(number, step + 1), OnEdge(number + 1, step + 1)})
            vertices.push_back({Outside(corner), ToColour32(White), uv, uv});
}

/// Moved to the edge of the eye if it lies within.
Vector3 TunnelRings::Outside(Vector3 corner) const {
    if (eyeRadius < 0) return corner;
    const Vector2 away = Vector2(corner) - RunLandscape::SunCentre;
    return {RunLandscape::SunCentre + away * std::max(1.0f, eyeRadius / Length(away)), 0};
}

void TunnelRings::AddRim() {
    constexpr float Thickness = 0.045f; // of the radius
    constexpr Colour32 Paper{255, 246, 228, 255};
    for (int step = 0; step < RingSteps; ++step) {
        const auto from = static_cast<float>(step);
        const float outer = eyeRadius * (1 + Thickness);
        for (const Vector3 corner : {AroundTheSun(from, eyeRadius), AroundTheSun(from, outer),
                                     AroundTheSun(from + 1, outer), AroundTheSun(from + 1, eyeRadius)})
            vertices.push_back({corner, Paper, Vector2(0), Vector2(0)});
    }
}

/// Its edge has the colour of the score, or it would run into pale sails.
void TunnelRings::AddSun() {
    constexpr float Edge = 5;
    AddDisc(RunLandscape::SunRadius, WorldLook::Shown()->score);
    AddDisc(RunLandscape::SunRadius - Edge, WorldLook::Shown()->sun);
}

void TunnelRings::AddDisc(float radius, Colour given) {
    const Colour32 colour = ToColour32(given);
    for (int step = 0; step < RingSteps; ++step) {
        const float from = static_cast<float>(step) + travelled;
        for (const Vector3 corner :
             {AroundTheSun(from, 0), AroundTheSun(from, radius), AroundTheSun(from + 1, radius), AroundTheSun(from, 0)})
            vertices.push_back({corner, colour, Vector2(0), Vector2(0)});
    }
}

float TunnelRings::InnerRadius() const {
    return RunLandscape::SunRadius * std::pow(RingGrowth, clearing * (RingsToTheCorners + SailDepth));
}

/// A point on the outer edge of a ring.
Vector3 TunnelRings::OnEdge(int number, int step) const {
    const int inSail = ((step + number * TwistSteps) % StepsInSail + StepsInSail) % StepsInSail;
    const float sail = SailDepth * std::sin(Pi / 2 * static_cast<float>(inSail) / (StepsInSail - 1));
    const float reach = RingsToTheCorners + SailDepth;
    const float rings = Clamp(travelled - static_cast<float>(number) + sail, clearing * reach, opening * reach);
    return AroundTheSun(static_cast<float>(step) + travelled, RunLandscape::SunRadius * std::pow(RingGrowth, rings));
}

void TunnelRings::Register() {
    Class<TunnelRings, Renderer>("TunnelRings")
        .Field("opening", &TunnelRings::opening)
        .Field("clearing", &TunnelRings::clearing)
        .Field("pace", &TunnelRings::pace);
}

}
