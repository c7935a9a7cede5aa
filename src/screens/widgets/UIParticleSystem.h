#pragma once

#include "engine/interface/Graphic.h"
#include "engine/particles/Particles.h"

namespace Brenvik::Velmora {

/// Shows the particles beside it as a part of the interface: in its order, under its masks and fades. They stay with
/// it.
class UIParticleSystem : public Engine::Graphic {
public:
    void SetUp();
    void UpdateParticles() { MarkVertices(); }

    Engine::Texture* GetTexture() const override;
    void BuildMesh(Engine::InterfaceMesh& mesh) override;

private:
    Engine::Ref<Engine::Particles> particles;
};

}
