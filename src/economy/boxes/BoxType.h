#pragma once

#include <array>

namespace Brenvik::Velmora {

enum class BoxType : int { None, Free, Raccoon, Premium, Gadget };

inline constexpr std::array AllBoxTypes{BoxType::Free, BoxType::Raccoon, BoxType::Premium, BoxType::Gadget};

}
