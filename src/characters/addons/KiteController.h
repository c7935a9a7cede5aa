#pragma once

#include "characters/addons/AddOnController.h"

namespace Brenvik::Velmora {

/// The paper sail that a hero flies under.
class KiteController : public AddOnController {
public:
    Engine::Ref<Pentaro::Orrin::OrrinSequence> kiteSequence;

    void EnableKite(bool enable);

    static void Register();
};

}
