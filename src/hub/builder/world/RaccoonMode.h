/*
 * Names the ways in which a world's raccoons can be handled.
 */
#pragma once

namespace Brenvik::Velmora {

enum class RaccoonMode : int { Spawn, SpawnForIntroOnLow, Despawn };

}
