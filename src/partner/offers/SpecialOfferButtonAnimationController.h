#pragma once

#include "engine/objects/Component.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

/// Lets the tab of an offer breathe. Its sequence rests at the end of each breath, where it is at its own size.
class SpecialOfferButtonAnimationController : public Engine::Component {
public:
    Engine::Ref<Pentaro::Orrin::OrrinSequence> sequence;

    void EnableSeq(bool enable) { isBreathing = enable; }
    void EachFrame() override;

    static void Register();

private:
    bool isBreathing = false;
};

}
