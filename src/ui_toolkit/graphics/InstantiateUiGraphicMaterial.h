#pragma once

#include "engine/drawing/Material.h"
#include "engine/objects/Component.h"

namespace Brenvik {

/// Gives the graphic beside it a copy of its material, so that changes concern it alone. This component owns the copy.
class InstantiateUiGraphicMaterial : public Engine::Component {
public:
    enum class InstantiatePhase : int { Created, Started };
    InstantiatePhase materialInstantiatePhase = InstantiatePhase::Created;

    void InstantiateMaterial();
    void WhenCreated() override;
    void WhenStarted() override;

    static void Register();

private:
    std::unique_ptr<Engine::Material> copy;
};

}
