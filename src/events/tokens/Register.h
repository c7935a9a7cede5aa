/*
 * Declares the single call that registers the token event's classes.
 */
#pragma once

namespace Brenvik::Velmora {

void RegisterTokenEvent();

}
