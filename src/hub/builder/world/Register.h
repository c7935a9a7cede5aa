/*
 * Declares the one call that registers the builder world's classes.
 */
#pragma once

namespace Brenvik::Velmora {

void RegisterBuilderWorld();

}
