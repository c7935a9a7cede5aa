/*
 * Declares the single call that registers the HUD's component classes.
 */
#pragma once

namespace Brenvik::Velmora {

void RegisterHud();

}
