#pragma once

#include "engine/drawing/Painter.h"

namespace Brenvik::Velmora {

/// The game's name in its own letters, cut like sails; its O is the sun.
namespace GameName {

inline constexpr float LineHeight = 114, LetterHeight = 100;

/// Paints a part of "VELMORA", without the O: where its middle lies comes back if the part has one.
Engine::Vector2 Paint(Engine::Painter& painter, std::string_view letters, Engine::Vector2 upperLeft, float scale,
                      Engine::Colour colour);
float Width(std::string_view letters);
inline constexpr float SunRadius = 52;

}

}
