#pragma once

#include <vector>

#include "engine/drawing/Renderer.h"
#include "engine/drawing/Vertex.h"

namespace Brenvik::Velmora {

/// Rings of sails that pour out of the sun and cover the world. The sun stays, so that the score can be read. It shows
/// only to the camera that it stands under.
///
/// The first material paints the rings: they take the left, middle and right third of its texture by turns. The second
/// paints the sun.
class TunnelRings : public Engine::Renderer {
public:
    // Both go from 0, at the sun's edge, to 1, beyond the screen. The rings show between them.
    float opening = 0;
    float clearing = 0;
    float pace = 4; // rings a second
    /// Radius of the round hole in them, which then has a rim of paper. Below 0 they clear sail by sail.
    float eyeRadius = -1;

    bool HasSun() const { return opening > 0 && clearing <= 0 && eyeRadius < 0; }
    bool Shows() const { return opening > clearing; }
    /// From which they have cleared the picture.
    float InnerRadius() const;

    Engine::Bounds WorldBounds() const override;
    void Draw(Engine::DrawList& list) override;
    void EachLateFrame() override;

    static void Register();

private:
    void AddRing(int number);
    void AddSun();
    void AddDisc(float radius, Engine::Colour given);
    void AddRim();
    Engine::Vector3 Outside(Engine::Vector3 corner) const;
    Engine::Vector3 OnEdge(int number, int step) const;

    float travelled = 0;                  // in rings
    std::vector<Engine::Vertex> vertices; // four for each quad
};

}
