#pragma once

#include <memory>

#include "engine/objects/Object.h"

namespace Engine {
class DrawList;
class Material;
}

namespace Brenvik::Velmora {

/// The soft change from one picture to the next: the old one stays on the display, and fades within a few frames. The
/// new screen works from its first frame. It keeps no copy: each frame paints over itself, fainter each time, what the
/// display still shows.
class Dissolve : public Engine::Object {
public:
    Dissolve();
    ~Dissolve() override;
    /// Before the first frame of what is new is drawn.
    void Start();

private:
    void AddTo(Engine::DrawList& list);

    std::unique_ptr<Engine::Material> material;
    float oldShare = 0; // of the old picture in what the display shows
};

}
