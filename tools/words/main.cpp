// words: writes the praise of the run's combo pop-up as vector pictures into content/run/screens/words. Run it from the
// top of the repository.

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <fmt/format.h>

#include <fstream>
#include <stdexcept>
#include <string>

namespace {

constexpr const char* Latin = "/usr/share/fonts/opentype/league-spartan/LeagueSpartan-Bold.otf";
constexpr const char* Chinese = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc";
constexpr int SimplifiedChineseFace = 2;
constexpr int Size = 48, Height = 56; // of the letters, and of the picture

struct Word {
    const char* file;
    std::u32string text;
};

/// Collects outlines as the text of a path. Coordinates arrive in 64ths, with y up.
struct Pen {
    std::string path;
    double x = 2;
    double baseLine = 0;

    template <class... Points> static int Add(void* self, char command, Points... points) {
        Pen& pen = *static_cast<Pen*>(self);
        pen.path += command;
        for (const FT_Vector* point : {points...})
            pen.path += fmt::format("{:.1f} {:.1f} ", pen.x + static_cast<double>(point->x) / 64,
                                    pen.baseLine - static_cast<double>(point->y) / 64);
        return 0;
    }
};

void Write(FT_Library library, const Word& word) {
    using Point = const FT_Vector*;
    const FT_Outline_Funcs strokes{[](Point to, void* pen) { return Pen::Add(pen, 'M', to); },
                                   [](Point to, void* pen) { return Pen::Add(pen, 'L', to); },
                                   [](Point a, Point to, void* pen) { return Pen::Add(pen, 'Q', a, to); },
                                   [](Point a, Point b, Point to, void* pen) { return Pen::Add(pen, 'C', a, b, to); },
                                   0,
                                   0};
    const bool isLatin = word.text[0] < 0x80;
    FT_Face face = nullptr;
    if (FT_New_Face(library, isLatin ? Latin : Chinese, isLatin ? 0 : SimplifiedChineseFace, &face))
        throw std::runtime_error("a font is missing");
    FT_Set_Pixel_Sizes(face, 0, Size);
    Pen pen;
    pen.baseLine = isLatin ? 44 : 46;
    for (char32_t letter : word.text) {
        FT_Load_Char(face, letter, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP);
        FT_Outline_Decompose(&face->glyph->outline, &strokes, &pen);
        pen.x += static_cast<double>(face->glyph->advance.x) / 64;
    }
    FT_Done_Face(face);
    std::ofstream(fmt::format("content/run/screens/words/{}.svg", word.file))
        << fmt::format("<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"{:.0f}\" height=\"{}\">\n  <path "
                       "fill=\"#FFF6E4\" d=\"{}\"/>\n</svg>\n",
                       pen.x + 2, Height, pen.path);
}

}

int main() {
    const Word words[]{{"nice", U"NICE!"},        {"bravo", U"BRAVO!"},   {"neat", U"NEAT!"},    {"superb", U"SUPERB!"},
                       {"mighty", U"MIGHTY!"},    {"wow", U"WOW!"},       {"nice_zh", U"漂亮!"}, {"bravo_zh", U"真棒!"},
                       {"superb_zh", U"太强了!"}, {"mighty_zh", U"无敌!"}};
    FT_Library library = nullptr;
    if (FT_Init_FreeType(&library)) return 1;
    for (const Word& word : words) Write(library, word);
    FT_Done_FreeType(library);
}
