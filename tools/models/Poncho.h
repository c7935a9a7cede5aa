#pragma once

#include "Figure.h"
#include "Shape.h"

namespace Models {

/// A cloth with a hole for the head: at rest a bell with one ink band and a sail sign, in a jump a sail from hand to
/// hand.
void AddPoncho(Figure& figure, Shape& shape, Colour32 colour);

}
