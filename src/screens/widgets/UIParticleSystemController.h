#pragma once

#include "engine/objects/List.h"
#include "screens/widgets/UIParticleSystem.h"

namespace Brenvik::Velmora {

/// Keeps particles of a screen going.
class UIParticleSystemController : public Engine::Component {
public:
    Engine::List<Engine::Ref<UIParticleSystem>> particleSystems;

    void WhenCreated() override {
        for (auto& system : particleSystems) system->SetUp();
    }
    void EachFrame() override {
        for (auto& system : particleSystems) system->UpdateParticles();
    }
};

}
