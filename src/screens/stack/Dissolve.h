#pragma once

#include <memory>

#include "engine/objects/Object.h"

namespace Engine {
class DrawList;
class Material;
class Texture;
}

namespace Brenvik::Velmora {

/// The soft change from one picture to the next: a copy of the old one stays on the display, and fades within a few
/// frames. The new screen works, and may move, from its first frame.
class Dissolve : public Engine::Object {
public:
    Dissolve();
    ~Dissolve() override;
    /// Before the first frame of what is new is drawn.
    void Start();

private:
    void AddTo(Engine::DrawList& list);

    std::unique_ptr<Engine::Material> material;
    std::unique_ptr<Engine::Texture> old;
    int64_t startFrame = -1;
    float oldShare = 0; // in what the display shows
};

}
