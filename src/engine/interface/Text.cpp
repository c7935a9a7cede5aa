/*
 * Lays out a string in its style and adds the resulting vertices to an interface mesh. Setters
 * mark vertices and layout; measured sizes are remembered until MarkLayout forgets them. BuildMesh
 * notes the canvas scale version, which IsOutdated later compares.
 */
#include "engine/interface/Text.h"

namespace Engine {

void Text::SetText(std::string value) {
    if (value == text) return;
    text = std::move(value);
    MarkVertices();
    MarkLayout();
}

void Text::SetFontSize(int value) {
    if (value == size) return;
    size = value;
    MarkVertices();
    MarkLayout();
}

float Text::PixelsPerUnit() const {
    const Canvas* canvas = GetCanvas();
    return canvas ? canvas->ScaleFactor() : 1;
}

TextSettings Text::SettingsFor(Vector2 area) const {
    TextSettings result{*this};
    result.colour = GetColour();
    result.area = area;
    result.pivot = GetRectangle().Pivot();
    result.pixelsPerUnit = PixelsPerUnit();
    return result;
}

void Text::MarkLayout() {
    // A negative size means not measured yet; PreferredSize fills it in on demand.
    preferredWidth = preferredHeight = -1;
    Graphic::MarkLayout();
}

float Text::PreferredSize(int axis) const {
    if (axis == 0) {
        if (preferredWidth < 0) preferredWidth = TextLayout::PreferredWidth(text, SettingsFor(Vector2(0)));
        return preferredWidth;
    }
    const float width = GetRectangle().SizeAlong(0);
    // The height belongs to one width: going from 200 to 150 measures again even without
    // MarkLayout.
    if (preferredHeight < 0 || heightFor != width) {
        heightFor = width;
        preferredHeight = TextLayout::PreferredHeight(text, SettingsFor({width, 0}));
    }
    return preferredHeight;
}

Texture* Text::GetTexture() const { return &(font ? *font : Font::Default()).Glyphs(); }

bool Text::IsOutdated() const {
    // Either a new font version or a new canvas scale makes the built vertices stale.
    return (font ? *font : Font::Default()).Version() != layout.FontVersion() || scaledAt != Canvas::ScaleVersion();
}

void Text::BuildMesh(InterfaceMesh& mesh) {
    layout.Build(text, SettingsFor(GetRectangle().Size()));
    scaledAt = Canvas::ScaleVersion();
    mesh.vertices.insert(mesh.vertices.end(), layout.Vertices().begin(), layout.Vertices().end());
}

}
