#pragma once

#include <optional>

#include "figures/Figure.h"
#include "shapes/Shape.h"

namespace Models {

struct PonchoCloth {
    Colour32 colour;
    std::optional<Colour32> chequers{}; // their colour; without them it has a band
    Colour32 mark = Ink;                // of the band and the sail sign
};

/// A cloth with a hole for the head: at rest a bell with one ink band and a sail sign, in a jump a sail from hand to
/// hand.
void AddPoncho(Figure& figure, Shape& shape, const PonchoCloth& cloth);

}
