#pragma once

#include "characters/addons/AddOnController.h"

namespace Brenvik::Velmora {

/// The paper sail that a hero flies under.
class KiteController : public AddOnController {
public:
    Engine::Ref<Pentaro::Orrin::OrrinSequence> kiteSequence;

    /// It unfolds and folds, unless that is to be over at once.
    void EnableKite(bool enable, bool instantly = false);

    static void Register();
};

}
