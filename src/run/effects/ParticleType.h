#pragma once

#include <string>

#include "engine/maths/Vectors.h"

namespace Brenvik::Velmora {

/// The one-shot bursts that `VfxManager` plays on the track.
enum class ParticleType : int {
    None,
    Destruction,
    DestructionWithCoins,
    CoinPickup,
    Teleport,
    CheckpointDestruction,
    LandingBlast,
    DisappearPuff,
    HitSparks,
    BrickWallDestruction
};

/// A shader colour for one burst. An empty name means that the burst keeps its colours.
struct ColorSetting {
    std::string propertyName;
    Engine::Colour colorValue = Engine::White;
};

}
