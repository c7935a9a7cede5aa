/*
 * Declares the single call that registers the types of missions.
 */
#pragma once

namespace Brenvik::Velmora {

void RegisterMissions();

}
