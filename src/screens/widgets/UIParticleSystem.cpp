#include "screens/widgets/UIParticleSystem.h"

namespace Brenvik::Velmora {

using namespace Engine;

void UIParticleSystem::SetUp() {
    particles = GetComponent<Particles>();
    particles->local = true;
    particles->SetShown(false); // cameras would draw them a second time
}

Texture* UIParticleSystem::GetTexture() const {
    const Engine::Material* look = particles ? particles->SharedMaterial() : nullptr;
    return look ? look->values.GetTexture("_MainTex") : nullptr;
}

void UIParticleSystem::BuildMesh(InterfaceMesh& mesh) {
    if (!particles) return;
    for (auto& particle : particles->Living()) {
        const Colour32 tint = ToColour32(particle.colour * GetColour());
        const Vector2 x = Turn(Vector2(particle.size / 2, 0), particle.rotation),
                      y = Turn(Vector2(0, particle.size / 2), particle.rotation);
        auto corner = [&](Vector2 by, Vector2 uv) {
            return Vertex{particle.position + Vector3(by, 0), tint, uv, {0, 0}};
        };
        mesh.AddQuad({corner(y - x, {0, 1}), corner(x + y, {1, 1}), corner(x - y, {1, 0}), corner(-x - y, {0, 0})});
    }
}

}
