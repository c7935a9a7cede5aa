#pragma once

#include <vector>

#include "engine/drawing/Renderer.h"
#include "engine/drawing/Vertex.h"

namespace Brenvik::Velmora {

/// A sun that swells in the place of a run's until its turning rays fill the picture of the camera that it stands
/// under. Its object's scale says how far: from 0, nothing, to 1, beyond the corners.
class SunburstVeil : public Engine::Renderer {
public:
    Engine::Bounds WorldBounds() const override;
    void Draw(Engine::DrawList& list) override;

    static void Register();

private:
    std::vector<Engine::Vertex> vertices; // four for each quad
};

}
