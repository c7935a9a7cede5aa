#pragma once

#include "engine/drawing/Renderer.h"
#include "engine/interface/InterfaceMesh.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

class WorldLook;

/// Bars of mist that drift slowly before the backdrop and behind everything else.
class MistBars : public Engine::Renderer {
public:
    struct Bar {
        Engine::Vector2 place{0}; // its middle, in the picture of the camera's PictureLens
        float length = 300, thickness = 14, strength = 0.6f;
        float drift = 30, period = 40; // so far to each side, in so many seconds
    };

    /// Adds bars where they are at that time, in a picture.
    static void AddTo(Engine::InterfaceMesh& mesh, const Engine::List<Bar>& bars, const WorldLook& look, float alpha,
                      double seconds);

    Engine::Ref<WorldLook> look;
    Engine::List<Bar> bars;

    Engine::Bounds WorldBounds() const override;
    void Draw(Engine::DrawList& list) override;

    static void Register();

private:
    std::unique_ptr<Engine::Material> material;
    Engine::InterfaceMesh mesh;
};

}
