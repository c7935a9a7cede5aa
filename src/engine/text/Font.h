#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/drawing/Texture.h"
#include "engine/objects/Callbacks.h"

namespace Engine {

/// A typeface with one texture of glyphs. What it lacks comes from the system's fonts; what they lack too shows as a
/// box. All lengths are parts of the font's size.
class Font : public Asset {
public:
    struct Glyph {
        Rect place; // around the pen, y up; without extent for blanks
        Rect uv;
    };

    Font();
    ~Font() override;
    /// A font file that can't be read throws a ContentError with its name.
    static std::unique_ptr<Font> Read(std::vector<uint8_t> file, std::string_view name);
    /// For texts that name no font: the one that was set before it was first used, or else the system's.
    static Font& Default();
    static void SetDefault(std::string file); // of a font that the system has, such as "DejaVuSans.ttf"

    float Advance(char32_t character);
    float Ascent() const { return ascent; }
    float LineHeight() const { return lineHeight; }
    float CapitalHeight() const { return capitalHeight; }

    /// Drawn into the texture on first use, for letters so many pixels high.
    const Glyph& Get(char32_t character, int pixels, bool bold = false);
    Texture& Glyphs();
    /// Grows when the texture is built anew: coordinates in it from before are wrong then.
    uint32_t Version() const { return version; }

private:
    struct Face;
    struct Sheet;
    struct Outline {
        Face* face = nullptr; // none: a box
        unsigned index = 0;
        float advance = 0;
    };
    static Face* SystemFace(size_t place); // none behind the last
    const Outline& Find(char32_t character);
    Glyph Draw(const Outline& outline, int pixels, bool bold);

    std::unique_ptr<Face> face;
    std::unique_ptr<Sheet> sheet;
    float ascent = 0.95f, lineHeight = 1.2f, capitalHeight = 0.7f;
    uint32_t version = 0;
};

}
