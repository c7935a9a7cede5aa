#pragma once

#include "engine/values/Json.h"
#include "events/common/ColorPairData.h"

/// Reads the colours and offsets in the configurations of both live events. Nothing here throws.
namespace Brenvik::Velmora::TokenEventUtils {

/// Takes "#" and 3, 4, 6 or 8 hexadecimal digits. Any other text gives none.
std::optional<Engine::Colour> ParseHexColor(std::string_view text);
/// Reads "fCH" and "bCH". Gives none when neither is a colour.
std::optional<ColorPairData> ParseColorPairData(const Engine::Json& node);
/// Reads "x", "y" and "z"; a missing one is 0.
Engine::Vector3 JsonToVector3(const Engine::Json& node);

}
