#pragma once

#include "engine/interface/Graphic.h"

namespace Brenvik::Velmora {

/// The game's name in one line, as wide as its rectangle. `sun` is the colour of its O.
class NameSign : public Engine::Graphic {
public:
    Engine::Colour sun = Engine::White;

    Engine::Texture* GetTexture() const override { return painted.get(); }
    void BuildMesh(Engine::InterfaceMesh& mesh) override;

    static void Register();

private:
    std::unique_ptr<Engine::Texture> painted;
};

}
