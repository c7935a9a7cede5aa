#pragma once

#include "characters/addons/AddOnController.h"

namespace Brenvik::Velmora {

/// The paper sail that a hero flies under.
class KiteController : public AddOnController {
public:
    Engine::Ref<Pentaro::Orrin::OrrinSequence> kiteSequence;

    /// It unfolds and folds, unless that is to be over at once.
    void EnableKite(bool enable, bool instantly = false);
    /// From the place of the road's sail, which it has taken over, into the hero's hands.
    void GlideFrom(Engine::Vector3 place);
    void EachLateFrame() override;

    static void Register();

private:
    Engine::Vector3 way{0}; // from its own place to the road's sail
    float wayLeft = 0;      // part of it
};

}
