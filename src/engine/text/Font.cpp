#include "engine/text/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_TRUETYPE_TABLES_H

#include "engine/base/Log.h"
#include "engine/maths/Maths.h"
#include "engine/storage/Files.h"
#include "engine/text/SystemFonts.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

constexpr int LargestGlyph = 320; // pixels; larger letters are stretched
constexpr float LeastLineHeight = 1.15f;
constexpr int FirstSheet = 1024, LargestSheet = Texture::LargestSide;
constexpr int FramesToFillAgain = 30;

/// What stands in for missing letters, each only if it is installed.
constexpr const char* OtherFonts[]{"DejaVuSans-Bold.ttf",      "NotoSansCJK-Bold.ttc",    "NotoSans-Bold.ttf",
                                   "DejaVuSans.ttf",           "NotoSansCJK-Regular.ttc", "NotoSansCJKsc-Bold.otf",
                                   "DroidSansFallbackFull.ttf"};

FT_Library FreeType() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made)) throw InvalidOperationError("FreeType doesn't start");
        return made;
    }();
    return library;
}

uint32_t BigEndian(const std::vector<uint8_t>& file, size_t at, int bytes) {
    uint32_t value = 0;
    for (int i = 0; i < bytes; ++i) value = value << 8 | (at + size_t(i) < file.size() ? file[at + size_t(i)] : 0u);
    return value;
}

/// FreeType opens files whose end is missing, and letters are missing later.
bool IsWhole(const std::vector<uint8_t>& file) {
    const uint32_t kind = BigEndian(file, 0, 4);
    const bool isOpenType = kind == 0x00010000 || kind == 0x4F54544F /* OTTO */ || kind == 0x74727565 /* true */;
    if (!isOpenType) return file.size() > 4; // another format, or none: FreeType knows
    const size_t tables = BigEndian(file, 4, 2);
    for (size_t i = 0; i < tables; ++i) {
        const size_t entry = 12 + i * 16;
        if (size_t(BigEndian(file, entry + 8, 4)) + BigEndian(file, entry + 12, 4) > file.size()) return false;
    }
    return tables > 0 && file.size() >= 12 + tables * 16;
}

}

struct Font::Face {
    std::vector<uint8_t> file;
    FT_Face handle = nullptr;
    float unitsPerSize = 1000;

    ~Face() {
        if (handle) FT_Done_Face(handle);
    }
    static std::unique_ptr<Face> Adopt(FT_Error error, std::unique_ptr<Face> face) {
        if (error || !FT_IS_SCALABLE(face->handle) || face->handle->units_per_EM == 0) return nullptr;
        face->unitsPerSize = face->handle->units_per_EM;
        return face;
    }
    static std::unique_ptr<Face> FromMemory(std::vector<uint8_t> file) {
        auto face = std::make_unique<Face>();
        face->file = std::move(file);
        const FT_Error error = FT_New_Memory_Face(FreeType(), face->file.data(),
                                                  static_cast<FT_Long>(face->file.size()), 0, &face->handle);
        return Adopt(error, std::move(face));
    }
    static std::unique_ptr<Face> FromSystem(const char* name) {
        const std::string path = FindSystemFont(name);
        if (path.empty()) return nullptr;
        auto face = std::make_unique<Face>();
        const FT_Error error = FT_New_Face(FreeType(), path.c_str(), 0, &face->handle);
        return Adopt(error, std::move(face));
    }
};

namespace {

/// White letters: a pixel is one byte, its alpha.
class LetterTexture : public Texture {
public:
    LetterTexture(int width, int height) { Fill(width, height, std::vector<uint8_t>(size_t(width) * size_t(height))); }
};

}

/// The texture, filled row by row.
struct Font::Sheet {
    std::unordered_map<char32_t, Outline> outlines;
    std::unordered_map<uint64_t, Glyph> glyphs;
    std::unique_ptr<Texture> texture;
    std::vector<uint8_t> pixels;          // of one glyph
    int x = 1, y = 1, rowHeight = 0;      // the first pixel stays empty
    std::optional<int64_t> startedOverAt; // a frame

    void Clear(int width, int height) {
        texture = std::make_unique<LetterTexture>(width, height);
        glyphs.clear();
        x = y = 1;
        rowHeight = 0;
    }
    /// Most of a full sheet is letters of screens long gone. Only one that is full again at once is too small.
    void StartOver() {
        const bool isTooSmall = startedOverAt && Clock::FrameCount() - *startedOverAt < FramesToFillAgain;
        startedOverAt = Clock::FrameCount();
        int width = texture->Width(), height = texture->Height();
        if (isTooSmall) (width > height ? height : width) *= 2;
        Clear(std::min(width, LargestSheet), std::min(height, LargestSheet));
    }
    bool MakeRoom(int width, int height) {
        if (x + width + 1 > texture->Width()) {
            x = 1;
            y += rowHeight + 1;
            rowHeight = 0;
        }
        return x + width + 1 <= texture->Width() && y + height + 1 <= texture->Height();
    }
};

Font::Font() : sheet(std::make_unique<Sheet>()) {}
Font::~Font() = default;

std::unique_ptr<Font> Font::Read(std::vector<uint8_t> file, std::string_view name) {
    auto face = IsWhole(file) ? Face::FromMemory(std::move(file)) : nullptr;
    if (!face) throw ContentError(std::string(name) + " is no whole font file");
    auto font = std::make_unique<Font>();
    font->SetName(std::string(name));
    const FT_Face handle = face->handle;
    // Lines of other scripts and capitals with accents need room, however tight the typeface is.
    font->lineHeight = std::max(static_cast<float>(handle->height) / face->unitsPerSize, LeastLineHeight);
    auto* table = static_cast<const TT_OS2*>(FT_Get_Sfnt_Table(handle, FT_SFNT_OS2));
    if (table && table->version >= 2 && table->sCapHeight > 0)
        font->capitalHeight = static_cast<float>(table->sCapHeight) / face->unitsPerSize;
    font->ascent =
        (font->lineHeight + font->capitalHeight) / 2; // capitals and digits stand in the middle of their line
    font->face = std::move(face);
    return font;
}

static std::string& DefaultFontFile() {
    static auto& name = *new std::string;
    return name;
}

void Font::SetDefault(std::string file) { DefaultFontFile() = std::move(file); }

Font& Font::Default() {
    static Font& font = *[] {
        const std::string& name = DefaultFontFile();
        if (name.empty()) return new Font;
        if (auto file = Files::ReadBytes(FindSystemFont(name))) return Read(std::move(*file), name).release();
        Log::Warning(name + " isn't installed: texts show in another type");
        return new Font;
    }();
    return font;
}

/// Opened one after the other: the first has most letters, and the larger ones take memory.
Font::Face* Font::SystemFace(size_t place) {
    static auto& faces = *new std::vector<std::unique_ptr<Face>>;
    static size_t tried = 0;
    while (faces.size() <= place && tried < std::size(OtherFonts))
        if (auto other = Face::FromSystem(OtherFonts[tried++])) faces.push_back(std::move(other));
    return place < faces.size() ? faces[place].get() : nullptr;
}

const Font::Outline& Font::Find(char32_t character) {
    auto [place, isNew] = sheet->outlines.try_emplace(character);
    Outline& outline = place->second;
    if (!isNew) return outline;
    auto lookIn = [&](Face& candidate) {
        const FT_UInt index = FT_Get_Char_Index(candidate.handle, character);
        if (index == 0 || FT_Load_Glyph(candidate.handle, index, FT_LOAD_NO_SCALE)) return false;
        outline = {&candidate, index,
                   static_cast<float>(candidate.handle->glyph->metrics.horiAdvance) / candidate.unitsPerSize};
        return true;
    };
    if (face && lookIn(*face)) return outline;
    for (size_t i = 0; Face* other = SystemFace(i); ++i)
        if (lookIn(*other)) return outline;
    outline.advance = 0.6f;
    return outline;
}

float Font::Advance(char32_t character) { return Find(character).advance; }

Font::Glyph Font::Draw(const Outline& outline, int pixels, bool bold) {
    int width = 0, height = 0, left = 0, top = 0;
    auto& picture = sheet->pixels;
    picture.clear();
    if (outline.face) {
        const FT_Face handle = outline.face->handle;
        FT_Set_Pixel_Sizes(handle, 0, static_cast<FT_UInt>(pixels));
        if (FT_Load_Glyph(handle, outline.index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return {};
        if (bold && handle->glyph->format == FT_GLYPH_FORMAT_OUTLINE)
            FT_Outline_Embolden(&handle->glyph->outline, pixels * 64 / 48);
        if (FT_Render_Glyph(handle->glyph, FT_RENDER_MODE_NORMAL)) return {};
        const FT_Bitmap& bitmap = handle->glyph->bitmap;
        width = static_cast<int>(bitmap.width);
        height = static_cast<int>(bitmap.rows);
        left = handle->glyph->bitmap_left;
        top = handle->glyph->bitmap_top;
        if (std::max(width, height) > FirstSheet / 2) return {}; // a mangled font may ask for any size
        picture.reserve(size_t(width) * size_t(height));
        for (int row = height - 1; row >= 0; --row) // the lowest row first
            picture.insert(picture.end(), bitmap.buffer + row * bitmap.pitch,
                           bitmap.buffer + row * bitmap.pitch + width);
    } else {
        width = std::max(3, pixels / 2);
        height = std::max(3, pixels * 7 / 10);
        left = std::max(1, pixels / 20);
        top = height;
        const int line = std::max(1, pixels / 16);
        picture.assign(size_t(width) * size_t(height), 255);
        for (int y = line; y < height - line; ++y)
            for (int x = line; x < width - line; ++x) picture[size_t(y) * size_t(width) + size_t(x)] = 0;
    }
    if (width == 0 || height == 0) return {};

    if (!sheet->texture) sheet->Clear(FirstSheet, FirstSheet);
    if (!sheet->MakeRoom(width, height)) {
        sheet->StartOver();
        ++version;
        if (!sheet->MakeRoom(width, height)) return {};
    }
    sheet->texture->SetPixels(sheet->x, sheet->y, width, height, picture.data());
    auto part = [&](int x, int y, int wholeWidth, int wholeHeight) {
        const auto across = static_cast<float>(wholeWidth), up = static_cast<float>(wholeHeight);
        return Rect{static_cast<float>(x) / across, static_cast<float>(y) / up, static_cast<float>(width) / across,
                    static_cast<float>(height) / up};
    };
    Glyph glyph{part(left, top - height, pixels, pixels),
                part(sheet->x, sheet->y, sheet->texture->Width(), sheet->texture->Height())};
    sheet->x += width + 1;
    sheet->rowHeight = std::max(sheet->rowHeight, height);
    return glyph;
}

const Font::Glyph& Font::Get(char32_t character, int pixels, bool bold) {
    pixels = Clamp(pixels, 1, LargestGlyph);
    const uint64_t key = uint64_t(character) << 32 | uint64_t(pixels) << 1 | uint64_t(bold);
    if (auto found = sheet->glyphs.find(key); found != sheet->glyphs.end()) return found->second;
    const Glyph glyph = Draw(Find(character), pixels, bold); // may clear the others
    return sheet->glyphs[key] = glyph;
}

Texture& Font::Glyphs() {
    if (!sheet->texture) sheet->Clear(FirstSheet, FirstSheet);
    return *sheet->texture;
}

}
