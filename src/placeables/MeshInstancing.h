#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Not built yet: draws many copies of one mesh at once.
class MeshInstancing : public Engine::Component {
public:
    void OnAwake() {}
    void OnLateUpdate() {}

    static void Register();
};

}
