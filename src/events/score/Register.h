/*
 * Declares the one call that registers the score event's screens.
 */
#pragma once

namespace Brenvik::Velmora {

void RegisterScoreEvent();

}
