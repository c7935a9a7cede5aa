/*
 * Declares the one call that registers the boss fight classes.
 */
#pragma once

namespace Brenvik::Velmora {

void RegisterBoss();

}
