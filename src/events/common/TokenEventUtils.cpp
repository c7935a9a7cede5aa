#include "events/common/TokenEventUtils.h"

#include "engine/maths/Maths.h"

namespace Brenvik::Velmora {

using namespace Engine;

std::optional<Colour> TokenEventUtils::ParseHexColor(std::string_view text) { return ColourFromText(text); }

std::optional<ColorPairData> TokenEventUtils::ParseColorPairData(const Json& node) {
    const ColorPairData pair{ParseHexColor(node["fCH"].AsText()), ParseHexColor(node["bCH"].AsText())};
    if (!pair.foreground && !pair.background) return std::nullopt;
    return pair;
}

Vector3 TokenEventUtils::JsonToVector3(const Json& node) {
    return {node["x"].AsFloat(), node["y"].AsFloat(), node["z"].AsFloat()};
}

}
