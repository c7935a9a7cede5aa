/*
 * Declares the one call that registers the gadget stages' classes.
 */
#pragma once

namespace Brenvik::Velmora {

void RegisterGadgets();

}
