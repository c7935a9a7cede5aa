#pragma once

#include "figures/Figure.h"
#include "shapes/ModelFile.h"

/// The boss fight's models and clips. In the tap scene all actors stand on one origin, and their clips carry them to
/// their places. Its camera looks along +z, so +x is the left of the picture.
namespace Models {

/// The middle of the Paint Tub: in its model, where the cage stands on the ground, and in the tap scene.
inline constexpr Vector3 TubMiddle{0, 3, 0}, TubInTapScene{0, 3.5f, 3.2f};

/// Seconds that the tub's and the heroes' clips share.
inline constexpr float LeapLength = 1.5f, HitLength = 0.2f, NextStageLength = 0.9f, CageOpenLength = 2.6f;

/// As the clips' names have them.
inline constexpr std::array<const char*, 4> FightStages{"engine1", "engine2", "boss", "cage"};

/// A smooth way through places or turns at given times.
Vector3 Way(float time, std::initializer_list<std::pair<float, Vector3>> keys);

std::vector<Model> BossThings();
std::vector<Clip> PaintTubClips(const Skeleton& skeleton);
/// A hero as the attacker, and as the captive.
std::vector<Clip> HeroFightClips(const Figure& figure);

/// A clip for a thing without a figure: `move` changes the frame at rest.
Clip Animate(const Skeleton& skeleton, std::string name, float length, bool loops,
             const std::function<void(float time, Frame& frame)>& move);

}
