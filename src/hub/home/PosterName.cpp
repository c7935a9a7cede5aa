/*
 * Paints the game's name into a texture of its own and shows it as one quad. BuildMesh repaints
 * when the pixel scale has changed, and Paint also records where the sun lies, which PutOnSun
 * reads. SetOneLine changes the form by fading out, forcing a repaint and fading in.
 */
#include "hub/home/PosterName.h"

#include "effects/scenery/GameName.h"
#include "engine/registry/Class.h"
#include "screens/kit/Palette.h"

namespace Brenvik::Velmora {

using namespace Engine;

void PosterName::SetOneLine(bool value) {
    // With nothing painted yet there is nothing to fade, and the first BuildMesh takes up the new
    // form.
    if (std::exchange(oneLine, value) == value) return;
    changing.Stop();
    if (painted) changing = StartRoutine(ChangeForm());
}

Routine PosterName::ChangeForm() {
    constexpr float Leaving = 0.12f, Coming = 0.2f;
    FadeTint(Colour(1, 1, 1, 0), Leaving);
    co_await Seconds(Leaving);
    // No real scale is near 0, so the next BuildMesh sees a difference above 0.01 and paints
    // again.
    paintedScale = 0;
    MarkAll();
    FadeTint(White, Coming);
}

void PosterName::PutOnSun(Rectangle& other) const {
    const Rect place = GetRectangle().GetRect();
    // The sun is measured down from the top, but the rectangle's y runs upwards: with a height of
    // 344, a sun.y of 100 lies 244 above the lower edge. Before the first Paint, sun and radius
    // are still 0.
    const Vector3 middle(place.x + sun.x, place.y + place.height - sun.y, 0);
    other.SetPosition(Vector3(GetRectangle().LocalToWorld() * Vector4(middle, 1)));
    other.SetSize(Vector2(2 * sunRadius));
}

void PosterName::BuildMesh(InterfaceMesh& mesh) {
    const Rect place = GetRectangle().GetRect();
    const float scale = 1 / OnePixel();
    if (place.height * scale < 1 || place.width * scale > Texture::LargestSide) return;
    if (std::abs(scale - paintedScale) > 0.01f) Paint(scale);
    mesh.AddQuad(place, {0, 0, 1, 1}, White);
}

void PosterName::Paint(float scale) {
    const Rect place = GetRectangle().GetRect();
    Painter painter(CeilToInt(place.width * scale), CeilToInt(place.height * scale), scale);
    // One line is stretched to the full width; two lines keep size 1 and are centred by the width
    // of the second.
    const float size = oneLine ? place.width / GameName::Width("VELMORA") : 1;
    const auto paintLetters = [&](Colour colour) {
        if (oneLine) return GameName::Paint(painter, "VELMORA", {0, 52}, size, colour);
        const Vector2 corner((place.width - GameName::Width("MORA")) / 2, 40);
        GameName::Paint(painter, "VEL", corner, size, colour);
        return GameName::Paint(painter, "MORA", corner + Vector2(0, GameName::LineHeight), size, colour);
    };
    sun = paintLetters({});
    sunRadius = GameName::SunRadius * size;
    const Colour light = Palette::Sun;
    for (float radius : {136.0f, 96.0f})
        painter.Fill(FlatShape::Disc(sun, radius * size), Colour{light.r, light.g, light.b, 0.14f});
    paintLetters(light);
    painter.Fill(FlatShape::Disc(sun, sunRadius), light);

    Picture picture = painter.Finish();
    painted = Texture::FromPixels(picture.width, picture.height, std::move(picture.pixels));
    paintedScale = scale;
}

void PosterName::Register() { Class<PosterName, Graphic>("PosterName"); }

}
