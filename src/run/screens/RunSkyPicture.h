#pragma once

#include "engine/interface/Graphic.h"

namespace Brenvik::Velmora {

/// The sky under which the hero runs, as a picture in a dialog: each island has its own peaks, colours and sun.
class RunSkyPicture : public Engine::Graphic {
public:
    Engine::Vector2 sun{0}; // its centre, from the middle of the picture

    void EachLateFrame() override;
    Engine::Texture* GetTexture() const override { return sky.get(); }
    void BuildMesh(Engine::InterfaceMesh& mesh) override;

    static void Register();

private:
    std::shared_ptr<Engine::Texture> sky;
};

}
