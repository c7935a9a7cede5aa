#pragma once

#include "shapes/ModelFile.h"

namespace Models {

/// Between paints that lie on each other.
inline constexpr float PaintLayer = 0.006f;

/// An empty shape to draw in as a player sees it, right to the right and z towards the player.
Shape Facing();
/// What is left of an outline between two upright lines.
Outline Between(const Outline& outline, float left, float right);
/// The raccoons' mask, painted on a board: two sails that meet. Its eyes look where the runner must go.
void PaintMask(Shape& shape, Vector2 middle, Vector2 size, Vector2 gaze, float front);
void AddDrip(Shape& shape, float x, float top, float width, float length, float z);

/// What stands on the road. It faces whoever comes, so it looks along -z; boxes and ramps begin at the origin.
std::vector<Model> TrackThings();
/// The same in the colours of a world.
std::vector<Model> TrackThings(const WorldPalette& world);
/// A way into another world, and what one sees of it.
Model MakePortal(const WorldPalette& beyond);

}
