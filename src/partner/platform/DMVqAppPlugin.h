#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class VqEventBus;

/// Not built yet: the partner's side of the phone.
class DMVqAppPlugin : public Engine::Component {
public:
    Engine::Wired<VqEventBus> eventBus;

    static void Register();
};

}
