/*
 * Starts the sequence anew whenever it has run out while breathing is on. Switching it off lets
 * the current breath finish instead of cutting it short.
 */
#include "partner/offers/SpecialOfferButtonAnimationController.h"

#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SpecialOfferButtonAnimationController::EachFrame() {
    if (isBreathing && !sequence->Playing()) sequence->Play(true, false);
}

void SpecialOfferButtonAnimationController::Register() {
    using This = SpecialOfferButtonAnimationController;
    Class<This, Component>("SpecialOfferButtonAnimationController").Field("Sequence", &This::sequence);
}

}
