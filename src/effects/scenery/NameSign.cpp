/*
 * Paints the name into a texture of its own at the exact size in pixels, then shows it on one
 * quad. Each BuildMesh replaces the texture, which GetTexture hands out.
 */
#include "effects/scenery/NameSign.h"

#include "effects/scenery/GameName.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void NameSign::BuildMesh(InterfaceMesh& mesh) {
    constexpr std::string_view Name = "VELMORA";
    const Rect place = GetRectangle().GetRect();
    const float scale = place.width / GameName::Width(Name) / OnePixel(), height = GameName::LetterHeight * scale;
    // Adds no quad if the name would be less than a pixel high or too wide for a texture.
    if (height < 1 || place.width / OnePixel() > Texture::LargestSide) return;
    Painter painter(CeilToInt(place.width / OnePixel()), CeilToInt(height));
    const Vector2 middle = GameName::Paint(painter, Name, {0, 0}, scale, GetColour());
    painter.Fill(FlatShape::Disc(middle, GameName::SunRadius * scale), sun);
    Picture picture = painter.Finish();
    painted = Texture::FromPixels(picture.width, picture.height, std::move(picture.pixels));

    // Measured from the texture, whose sides were rounded up, so that each of its pixels meets one
    // of the screen. White leaves the colours as painted.
    const Vector2 size = Vector2(painted->Width(), painted->Height()) * OnePixel();
    mesh.AddQuad({place.x, place.Centre().y - size.y / 2, size.x, size.y}, {0, 0, 1, 1}, White);
}

void NameSign::Register() { Class<NameSign, Graphic>("NameSign").Field("sun", &NameSign::sun); }

}
