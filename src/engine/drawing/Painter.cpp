/*
 * Paints outlines into a picture in memory with FreeType's smooth rasterizer. Fill turns the
 * points of a shape into FreeType's fixed-point coordinates with y upwards, and the rasterizer
 * calls back with spans of covered pixels, which are blended over what is there already. Finish
 * spreads colours into unpainted pixels and gives the picture away, so it comes after the last
 * Fill.
 */
#include "engine/drawing/Painter.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <climits>
#include <cmath>
#include <memory>

#include "engine/base/Error.h"
#include "engine/maths/Maths.h"

namespace Engine {
namespace {

/// What fills letters fills any outline. Each thread that paints needs its own.
FT_Library OutlineFiller() {
    // FreeType doesn't allow one library object to be used by several threads at once, so each
    // thread makes its own at first use and frees it when it ends.
    thread_local const std::unique_ptr<FT_LibraryRec_, decltype(&FT_Done_FreeType)> library{
        [] {
            FT_Library made = nullptr;
            if (FT_Init_FreeType(&made)) throw InvalidOperationError("FreeType doesn't start");
            return made;
        }(),
        FT_Done_FreeType};
    return library.get();
}

// Colours are stored without being multiplied by alpha, hence the division by the sum. Red at half
// cover over an empty pixel stays 255, 0, 0 with alpha 128; over opaque blue it becomes 128, 0,
// 128 with alpha 255.
void PutOver(uint8_t* pixel, Colour colour, float cover) {
    const float alpha = Clamp01(colour.a) * cover, under = static_cast<float>(pixel[3]) / 255 * (1 - alpha),
                sum = alpha + under;
    // Both are transparent: there is nothing to mix, and the division below would be by zero.
    if (sum <= 0) return;
    const float parts[]{colour.r, colour.g, colour.b};
    for (int i = 0; i < 3; ++i)
        pixel[i] =
            static_cast<uint8_t>((Clamp01(parts[i]) * 255 * alpha + static_cast<float>(pixel[i]) * under) / sum + 0.5f);
    pixel[3] = static_cast<uint8_t>(sum * 255 + 0.5f);
}

}

/// What the filler hands back, row by row from below.
struct Painter::Row {
    Painter& painter;
    const std::function<Colour(float)>& colourAt;

    static void Take(int y, int count, const FT_Span* spans, void* user) {
        const Row& self = *static_cast<Row*>(user);
        Picture& picture = self.painter.picture;
        // Undoes what Fill does to a point, for the middle of the row. With a picture 100 high,
        // scale 2 and origin.y 10, the top row, y = 99, gives 0.5 / 2 - 10 = -9.75.
        const float height =
            (static_cast<float>(picture.height - y) - 0.5f) / self.painter.scale - self.painter.origin.y;
        const Colour colour = self.colourAt(height);
        const Colour32 whole = ToColour32(colour);
        for (const FT_Span& span : std::span(spans, static_cast<size_t>(count))) {
            uint8_t* pixel = &picture.pixels[(static_cast<size_t>(y) * static_cast<size_t>(picture.width) +
                                              static_cast<size_t>(span.x)) *
                                             4];
            for (int i = 0; i < span.len; ++i, pixel += 4) {
                // Full cover with an opaque colour replaces the pixel, so the blending can be
                // skipped.
                if (span.coverage == 255 && whole.a == 255) {
                    pixel[0] = whole.r;
                    pixel[1] = whole.g;
                    pixel[2] = whole.b;
                    pixel[3] = 255;
                } else
                    PutOver(pixel, colour, static_cast<float>(span.coverage) / 255);
            }
        }
    }
};

Painter::Painter(int width, int height, float scale, Vector2 origin) : scale(scale), origin(origin) {
    if (width < 1 || height < 1 || width > SHRT_MAX || height > SHRT_MAX) throw ArgumentError("no size for a picture");
    picture = {width, height, std::vector<uint8_t>(static_cast<size_t>(width) * static_cast<size_t>(height) * 4)};
}

void Painter::Fill(const FlatShape& shape, Colour colour) {
    Fill(shape, [&](float) { return colour; });
}

void Painter::Fill(const FlatShape& shape, const std::function<Colour(float)>& colourAt) {
    if (shape.Points().empty()) return;
    // The ends of the outlines are handed over as short, so an index must fit into one.
    if (shape.Points().size() > SHRT_MAX) throw ArgumentError("a shape has too many points");
    std::vector<FT_Vector> points;
    std::vector<char> tags;
    std::vector<short> ends;
    for (auto& point : shape.Points()) {
        // The sum is finite only if neither part is infinite or NaN, so one test does for both.
        if (!std::isfinite(point.place.x + point.place.y)) throw ArgumentError("a shape has a point nowhere");
        // Far outside the picture nothing shows, and the filler counts in small numbers.
        const Vector2 place = glm::clamp((point.place + origin) * scale, Vector2(-16000), Vector2(16000));
        // FreeType counts in 64ths of a pixel and upwards from the bottom: in a picture 100 high,
        // place.y = 10 becomes 90 * 64 = 5760.
        points.push_back({std::lround(place.x * 64), std::lround((static_cast<float>(picture.height) - place.y) * 64)});
        tags.push_back(static_cast<char>(point.kind));
    }
    for (size_t end : shape.Ends()) ends.push_back(static_cast<short>(end));

    FT_Outline outline{};
    outline.n_points = static_cast<decltype(outline.n_points)>(points.size());
    outline.n_contours = static_cast<decltype(outline.n_contours)>(ends.size());
    outline.points = points.data();
    outline.tags = reinterpret_cast<decltype(outline.tags)>(tags.data());
    outline.contours = reinterpret_cast<decltype(outline.contours)>(ends.data());
    // An outline inside another cuts a hole, whichever way round its points run.
    outline.flags = FT_OUTLINE_EVEN_ODD_FILL;
    Row row{*this, colourAt};
    FT_Raster_Params how{};
    // Direct mode calls Take instead of filling a bitmap. Take doesn't check its spans against the
    // picture, so it depends on the clip box to keep them inside.
    how.flags = FT_RASTER_FLAG_AA | FT_RASTER_FLAG_DIRECT | FT_RASTER_FLAG_CLIP;
    how.gray_spans = &Row::Take;
    how.user = &row;
    how.clip_box = {0, 0, picture.width, picture.height};
    if (const FT_Error error = FT_Outline_Render(OutlineFiller(), &outline, &how))
        throw ArgumentError("a shape can't be filled (" + std::to_string(error) + ")");
}

Picture Painter::Finish() {
    // Where nothing was painted the colour beside it goes on, or smooth edges would darken when the picture is scaled.
    const int width = picture.width;
    auto& pixels = picture.pixels;
    // Colours spread in place, so within a pass they can run far to the right and upwards, but
    // only one pixel to the left or down; the second pass adds another. Alpha stays 0, so these
    // pixels remain invisible.
    for (int pass = 0; pass < 2; ++pass)
        for (int i = 0, count = static_cast<int>(pixels.size() / 4); i < count; ++i) {
            uint8_t* pixel = &pixels[static_cast<size_t>(i) * 4];
            if (pixel[3] || pixel[0] || pixel[1] || pixel[2]) continue;
            for (int beside : {i - 1, i + 1, i - width, i + width})
                if (beside >= 0 && beside < count)
                    if (const uint8_t* other = &pixels[static_cast<size_t>(beside) * 4];
                        other[0] || other[1] || other[2]) {
                        std::copy(other, other + 3, pixel);
                        break;
                    }
        }
    return std::exchange(picture, {});
}

}
