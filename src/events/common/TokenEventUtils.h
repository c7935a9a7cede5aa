#pragma once

#include "engine/values/Json.h"
#include "events/common/ColorPairData.h"

namespace Engine {
class MeshRenderer;
}

/// Reads the colours and offsets in the configurations of both live events, and colours their tokens' flares.
namespace Brenvik::Velmora::TokenEventUtils {

/// Takes "#" and 3, 4, 6 or 8 hexadecimal digits. Any other text gives none.
std::optional<Engine::Colour> ParseHexColor(std::string_view text);
/// Reads "fCH" and "bCH". Gives none when neither is a colour.
std::optional<ColorPairData> ParseColorPairData(const Engine::Json& node);
/// Reads "x", "y" and "z"; a missing one is 0.
Engine::Vector3 JsonToVector3(const Engine::Json& node);
/// The entries of an array. A single object counts as a list of one, and anything else as none.
std::vector<Engine::Json> AsList(const Engine::Json& node);

constexpr float FlareIntensity = 1.25f;

// These change that renderer alone. The intensity multiplies alpha too.
void SetUberShaderMultColors(Engine::MeshRenderer& renderer, Engine::Colour primary, Engine::Colour secondary,
                             float intensity);
void SetUnlitMaterialColor(Engine::MeshRenderer& renderer, Engine::Colour colour);

}
