#pragma once

#include <array>
#include <vector>

#include "engine/maths/Maths.h"

/// Flat outlines and smooth paths.
namespace Models {

using namespace Engine;

using Outline = std::vector<Vector2>;

Outline Oval(Vector2 centre, Vector2 radius, int points = 16);
/// A smooth closed line through the given points.
Outline Blob(const Outline& through, int steps = 4);
/// An outline that turns counterclockwise, with a margin of the same width all round.
Outline Widened(const Outline& outline, float margin);
/// The sign of Velmora: one curved edge, one straight.
Outline Sail(Vector2 centre, float size);
/// A line of changing width: a smile, a brow.
Outline Stroke(const Outline& through, float width, int steps = 4);
Outline Mirrored(Outline outline); // left and right exchanged

std::vector<std::array<int, 3>> Triangulate(const Outline& outline);

/// A smooth path through the given points, `steps` pieces between each two.
std::vector<Vector3> Path(const std::vector<Vector3>& through, int steps);
/// The same path in pieces of equal length.
std::vector<Vector3> EvenPath(const std::vector<Vector3>& through, int pieces);

}
