/*
 * Offers the single call that registers the builder's classes and checks.
 */
#pragma once

namespace Brenvik::Velmora {

void RegisterBuilder();

}
