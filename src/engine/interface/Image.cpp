/*
 * Builds the quads or the fan of triangles that show a sprite in a rectangle. BuildMesh settles
 * the place and the sprite's part of the texture, then the mode chooses how both are cut. Place
 * and uv are cut to match, so the picture stays aligned with the shape. Without a sprite or its
 * texture the uv is the whole unit square.
 */
#include "engine/interface/Image.h"

#include "engine/maths/Maths.h"

namespace Engine {
namespace {

constexpr int MostTiles = 4096;

Rect PartOf(Rect whole, float x, float y, float width, float height) {
    return {whole.x + whole.width * x, whole.y + whole.height * y, whole.width * width, whole.height * height};
}

/// Where a ray from a point of the unit square leaves it.
Vector2 LeaveSquare(Vector2 from, float degrees) {
    const Vector2 way{std::cos(degrees * ToRadians), std::sin(degrees * ToRadians)};
    // Longer than the diagonal, about 1.41, so that a side is nearer. From the middle at 45
    // degrees both axes give 0.707, and the ray ends in the corner (1, 1).
    float length = 2;
    for (int axis : {0, 1})
        if (std::abs(way[axis]) > 1e-6f)
            length = std::min(length, ((way[axis] > 0 ? 1.0f : 0.0f) - from[axis]) / way[axis]);
    return from + way * std::max(length, 0.0f);
}

}

void Image::SetSprite(Sprite* value) {
    if (sprite.Get() == value) return;
    sprite = value;
    MarkAll();
}

void Image::SetFillAmount(float value) {
    value = Clamp01(value);
    if (value == fillAmount) return;
    fillAmount = value;
    MarkVertices();
}

Vector2 Image::NativeSize() const {
    if (!sprite) return Vector2(0);
    const Rect pixels = sprite->PixelRect();
    return Vector2(pixels.width, pixels.height) * (100 / std::max(sprite->pixelsPerUnit, 0.01f));
}

Texture* Image::GetTexture() const {
    if (!sprite || !sprite->texture) return nullptr;
    // Here the width of the rectangle doesn't tell how large the sprite appears, so it can't
    // choose a size.
    if (mode == Mode::Sliced || mode == Mode::Tiled) return sprite->texture;
    // Asks with the width in pixels that the whole texture would have: 200 units at 0.5 units a
    // pixel, with a uv width of 0.25, give 1600.
    return &sprite->texture->SharpAt(GetRectangle().Size().x / OnePixel() / sprite->Uv().width);
}

void Image::BuildMesh(InterfaceMesh& mesh) {
    Rect place = GetRectangle().GetRect();
    const Rect uv = sprite && sprite->texture ? sprite->Uv() : Rect{0, 0, 1, 1};
    const Vector2 native = NativeSize();
    if (keepAspect && native.x > 0 && native.y > 0 && (mode == Mode::Simple || mode == Mode::Filled)) {
        // The smaller scale makes both sides fit, and the pivot shares out what is left. A sprite
        // of 100 by 100 in a place of 200 by 100 keeps its size and, with a pivot of 0.5, moves 50
        // to the right.
        const float scale = std::min(place.width / native.x, place.height / native.y);
        const Vector2 size = native * scale, pivot = GetRectangle().Pivot();
        place = {place.x + (place.width - size.x) * pivot.x, place.y + (place.height - size.y) * pivot.y, size.x,
                 size.y};
    }
    switch (mode) {
    case Mode::Simple:
        return mesh.AddQuad(place, uv, GetColour());
    case Mode::Sliced:
        return AddSliced(mesh, place, uv);
    case Mode::Tiled:
        return AddTiled(mesh, place, uv);
    case Mode::Filled:
        return AddFilled(mesh, place, uv);
    }
}

void Image::AddSliced(InterfaceMesh& mesh, Rect place, Rect uv) const {
    const Vector4 border = sprite ? sprite->border : Vector4(0);
    // Without a sprite the border is zero, so past this line there is a sprite to ask.
    if (border == Vector4(0)) return mesh.AddQuad(place, uv, GetColour());
    const Rect pixels = sprite->PixelRect();
    const float unitsPerPixel = 100 / std::max(sprite->pixelsPerUnit, 0.01f) * borderScale;
    auto cuts = [&](float from, float length, float first, float last, float scale) {
        // Borders that don't fit shrink together: two of 10 in a length of 10 give the cuts 0, 5,
        // 5, 10, and the empty middle is left out below.
        const float sum = (first + last) * scale, shrink = sum > length && sum > 0 ? length / sum : 1;
        return std::array<float, 4>{from, from + first * scale * shrink, from + length - last * scale * shrink,
                                    from + length};
    };
    const auto x = cuts(place.x, place.width, border.x, border.z, unitsPerPixel),
               y = cuts(place.y, place.height, border.y, border.w, unitsPerPixel);
    const auto u = cuts(uv.x, uv.width, border.x, border.z, uv.width / std::max(pixels.width, 1.0f));
    const auto v = cuts(uv.y, uv.height, border.y, border.w, uv.height / std::max(pixels.height, 1.0f));
    for (size_t row = 0; row < 3; ++row)
        for (size_t column = 0; column < 3; ++column) {
            const Rect part{x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]};
            if (part.width > 0 && part.height > 0)
                mesh.AddQuad(part, {u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]}, GetColour());
        }
}

void Image::AddTiled(InterfaceMesh& mesh, Rect place, Rect uv) const {
    const Vector2 tile = NativeSize() * borderScale;
    // Written with a negation so that NaN ends here too. The number of tiles is reckoned from the
    // areas, and above the limit one stretched quad takes their place.
    if (!(tile.x > 0 && tile.y > 0) || place.width / tile.x * place.height / tile.y > MostTiles)
        return mesh.AddQuad(place, uv, GetColour());
    for (float y = 0; y < place.height; y += tile.y)
        for (float x = 0; x < place.width; x += tile.x) {
            // The last tile is cut, not squeezed: a width of 250 with tiles of 100 leaves 50,
            // which show the left half of the sprite.
            const float width = std::min(tile.x, place.width - x), height = std::min(tile.y, place.height - y);
            mesh.AddQuad({place.x + x, place.y + y, width, height}, PartOf(uv, 0, 0, width / tile.x, height / tile.y),
                         GetColour());
        }
}

void Image::AddFilled(InterfaceMesh& mesh, Rect place, Rect uv) const {
    if (fillAmount <= 0) return;
    if (fillAmount >= 1) return mesh.AddQuad(place, uv, GetColour());
    // An origin other than 0 fills from the far end: an amount of 0.25 then starts at 0.75.
    const float start = fillOrigin == 0 ? 0 : 1 - fillAmount;
    if (fill == Fill::Horizontal)
        return mesh.AddQuad(PartOf(place, start, 0, fillAmount, 1), PartOf(uv, start, 0, fillAmount, 1), GetColour());
    if (fill == Fill::Vertical)
        return mesh.AddQuad(PartOf(place, 0, start, 1, fillAmount), PartOf(uv, 0, start, 1, fillAmount), GetColour());
    AddSector(mesh, place, uv);
}

void Image::AddSector(InterfaceMesh& mesh, Rect place, Rect uv) const {
    // The middle of the turn in the unit square, and the angle at which a clockwise turn begins.
    struct Turn {
        Vector2 middle;
        float from;
    };
    static constexpr Turn Corners[]{{{0, 0}, 90}, {{0, 1}, 0}, {{1, 1}, 270}, {{1, 0}, 180}};
    static constexpr Turn Edges[]{{{0.5f, 0}, 180}, {{0, 0.5f}, 90}, {{0.5f, 1}, 360}, {{1, 0.5f}, 270}};
    static constexpr Turn Middle[]{{{0.5f, 0.5f}, 270}, {{0.5f, 0.5f}, 180}, {{0.5f, 0.5f}, 90}, {{0.5f, 0.5f}, 0}};
    const auto origin = static_cast<size_t>(Clamp(fillOrigin, 0, 3));
    const Turn turn = fill == Fill::Radial90    ? Corners[origin]
                      : fill == Fill::Radial180 ? Edges[origin]
                                                : Middle[origin];
    const float whole = fill == Fill::Radial90    ? 90.0f
                        : fill == Fill::Radial180 ? 180.0f
                                                  : 360.0f,
                part = whole * fillAmount;
    // Angles grow anticlockwise, so a clockwise turn begins at its largest angle. Radial360 from
    // the bottom with an amount of 0.25 runs from 180 to 270, which is the lower left quarter.
    const float least = fillClockwise ? turn.from - part : turn.from - whole, most = least + part;

    mesh.MakeTriangles();
    const Colour32 tint = ToColour32(GetColour());
    const auto middle = static_cast<uint32_t>(mesh.vertices.size());
    auto add = [&](Vector2 at) {
        const Rect position = PartOf(place, at.x, at.y, 0, 0), texel = PartOf(uv, at.x, at.y, 0, 0);
        mesh.vertices.push_back({{position.x, position.y, 0}, tint, {texel.x, texel.y}, {0, 0}});
        const auto last = static_cast<uint32_t>(mesh.vertices.size() - 1);
        // A triangle needs the middle and two points of the rim, so the first one comes with the
        // third vertex. Naming last before its predecessor makes it clockwise, like the quads.
        if (last > middle + 1) mesh.triangles.insert(mesh.triangles.end(), {middle, last, last - 1});
    };
    add(turn.middle);
    add(LeaveSquare(turn.middle, least));
    // The square's corners that lie in between, in order of their angle.
    std::array<float, 4> angles{};
    size_t count = 0;
    for (Vector2 corner : {Vector2(0, 0), Vector2(0, 1), Vector2(1, 0), Vector2(1, 1)}) {
        const Vector2 way = corner - turn.middle;
        if (way == Vector2(0)) continue;
        // Brought into the one turn that follows least, so that angles can be compared. Between
        // 180 and 270 the corner (0, 0) starts as -135, becomes 225 and counts.
        float angle = std::atan2(way.y, way.x) * ToDegrees;
        while (angle <= least + 0.01f) angle += 360;
        while (angle > least + 360.01f) angle -= 360;
        if (angle >= most - 0.01f) continue;
        size_t at = count++;
        // Sorts while inserting, since the fan would fold over itself if its rim went back and
        // forth.
        for (; at > 0 && angles[at - 1] > angle; --at) angles[at] = angles[at - 1];
        angles[at] = angle;
    }
    for (size_t i = 0; i < count; ++i) add(LeaveSquare(turn.middle, angles[i]));
    add(LeaveSquare(turn.middle, most));
}

}
