#pragma once

#include "engine/objects/Component.h"
#include "events/tokens/meshes/TokenEventMeshesConfigurationData.h"
#include "kinds/Worlds.h"

namespace Engine {
class MeshRenderer;
}

namespace Brenvik::Velmora {

/// For authors: tries offsets and colours on a token, as it would stand in the hub or on the track.
class MeshConfigurationModuleHelper : public Engine::Component {
public:
    enum class Type : int { Home, Runner };

    Type tokenType = Type::Home;
    Engine::Ref<Engine::MeshRenderer> backgroundFlare, backgroundGlow;
    Engine::Ref<Engine::Transform> tokenTransform;
    Worlds world = Worlds::None; // of the track; for none only an entry for all worlds applies

    /// The three lists are parallel. On the track, the first entry for this world or for all worlds applies.
    void SetValues(Engine::Vector3 homeOffset, Engine::Vector3 runnerOffset, const ColorPairData& homeFlare,
                   const Engine::List<Worlds>& worlds, const Engine::List<Engine::Colour>& foregrounds,
                   const Engine::List<Engine::Colour>& backgrounds);

    static void Register();
};

}
