/*
 * Enters the currency skin of the result in the engine's class registry.
 */
#include "partner/skins/DMGameOverCurrencySkin.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void DMGameOverCurrencySkin::Register() {
    Engine::Class<DMGameOverCurrencySkin, Engine::Component>("DMGameOverCurrencySkin");
}

}
