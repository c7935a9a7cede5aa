/*
 * Reads colours, vectors and lists out of JSON nodes, and writes colours into a renderer's own
 * material. The readers report missing input through an empty optional, a zero or an empty list.
 * ParseColorPairData builds on ParseHexColor, while the two setters work apart from the readers.
 */
#include "events/common/TokenEventUtils.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/maths/Maths.h"

namespace Brenvik::Velmora {

using namespace Engine;

std::optional<Colour> TokenEventUtils::ParseHexColor(std::string_view text) { return ColourFromText(text); }

std::optional<ColorPairData> TokenEventUtils::ParseColorPairData(const Json& node) {
    const ColorPairData pair{ParseHexColor(node["fCH"].AsText()), ParseHexColor(node["bCH"].AsText())};
    // One valid colour is enough to keep the pair. The other then stays empty, so a user has to
    // test both.
    if (!pair.foreground && !pair.background) return std::nullopt;
    return pair;
}

Vector3 TokenEventUtils::JsonToVector3(const Json& node) {
    return {node["x"].AsFloat(), node["y"].AsFloat(), node["z"].AsFloat()};
}

std::vector<Json> TokenEventUtils::AsList(const Json& node) {
    std::vector<Json> entries;
    if (node.IsObject()) entries.push_back(node);
    if (node.IsArray())
        for (const Json& entry : node.Items()) entries.push_back(entry);
    return entries;
}

void TokenEventUtils::SetUberShaderMultColors(MeshRenderer& renderer, Colour primary, Colour secondary,
                                              float intensity) {
    static const ValueId Primary("_MultColor0"), Secondary("_MultColor1");
    ShaderValues& values = renderer.OwnMaterial().values;
    // With FlareIntensity at 1.25, a channel of 0.8 is written as 1.0.
    values.SetColour(Primary, primary * intensity);
    values.SetColour(Secondary, secondary * intensity);
}

void TokenEventUtils::SetUnlitMaterialColor(MeshRenderer& renderer, Colour colour) {
    static const ValueId Id("_Color");
    renderer.OwnMaterial().values.SetColour(Id, colour);
}

}
