#pragma once

#include "run/placeables/base/CollidableObject.h"

namespace Brenvik::Velmora {

enum class SupersonicBoardWorldState : int;

/// An obstacle with a ring of foam while the board's canal is flooded. It follows the flood also while it is pooled.
class ObstacleWithFoam : public CollidableObject {
public:
    Engine::Ref<Engine::MeshRenderer> foamRenderer;

    void OnInstantiate() override;
    void WhenDestroyed() override;

    static void Register();

private:
    void OnWorldStateChange(SupersonicBoardWorldState state);
};

}
