#include "engine/drawing/VectorPicture.h"

#include <map>
#include <string>

#include "engine/base/Error.h"
#include "engine/drawing/Painter.h"
#include "engine/maths/Maths.h"

namespace Engine {
namespace {

struct VectorTag {
    std::string name;
    std::map<std::string, std::string, std::less<>> values;

    const std::string& Text(std::string_view value) const {
        static const std::string none;
        const auto found = values.find(value);
        return found == values.end() ? none : found->second;
    }
    float Number(std::string_view value) const {
        const std::string& text = Text(value);
        if (text.empty()) return 0;
        char* end = nullptr;
        const float number = std::strtof(text.c_str(), &end);
        if (*end || !std::isfinite(number))
            throw FormatError("no number: " + name + " " + std::string(value) + " \"" + text + "\"");
        return number;
    }
};

/// The next tag of the text, which loses it; an empty name at the end.
VectorTag TakeTag(std::string_view& text) {
    VectorTag tag;
    for (;;) {
        const size_t start = text.find('<');
        if (start == text.npos) {
            text = {};
            return tag;
        }
        text.remove_prefix(start + 1);
        if (text.starts_with("!--"))
            text.remove_prefix(std::min(text.find("-->"), text.size()));
        else if (!text.empty() && text[0] != '/' && text[0] != '?' && text[0] != '!')
            break;
    }
    auto take = [&](std::string_view ends) {
        const size_t length = std::min(text.find_first_of(ends), text.size());
        std::string part(text.substr(0, length));
        text.remove_prefix(length);
        return part;
    };
    tag.name = take(" \t\r\n/>");
    for (;;) {
        while (!text.empty() && (std::isspace(static_cast<unsigned char>(text[0])) || text[0] == '/'))
            text.remove_prefix(1);
        if (text.empty()) throw FormatError("the file ends inside <" + tag.name + ">");
        if (text[0] == '>') return tag;
        std::string value = take("= \t\r\n>");
        if (text.size() < 2 || text[0] != '=' || (text[1] != '"' && text[1] != '\''))
            throw FormatError("<" + tag.name + "> has \"" + value + "\" without a text");
        const char quote = text[1];
        text.remove_prefix(2);
        tag.values[value] = take({&quote, 1});
        if (!text.empty()) text.remove_prefix(1);
    }
}

FlatShape ShapeOf(const VectorTag& tag) {
    if (tag.name == "path") return FlatShape(tag.Text("d"));
    if (tag.name == "circle") return FlatShape::Disc({tag.Number("cx"), tag.Number("cy")}, tag.Number("r"));
    if (tag.name == "rect")
        return FlatShape::Box({tag.Number("x"), tag.Number("y"), tag.Number("width"), tag.Number("height")},
                              tag.Number("rx"));
    throw FormatError("a vector file can't have <" + tag.name + ">");
}

}

Picture PaintVectorFile(std::string_view text, float scale, int largestSide) {
    const VectorTag file = TakeTag(text);
    if (file.name != "svg") throw FormatError("no vector file");
    const float width = file.Number("width") * scale, height = file.Number("height") * scale,
                most = static_cast<float>(largestSide);
    if (!(width >= 1 && height >= 1 && width <= most && height <= most))
        throw FormatError("a vector file needs a width and a height that fit");
    Painter painter(CeilToInt(width), CeilToInt(height), scale);
    for (VectorTag tag = TakeTag(text); !tag.name.empty(); tag = TakeTag(text)) {
        if (tag.name == "title") continue;
        for (const char* value : {"transform", "style", "stroke"})
            if (!tag.Text(value).empty()) throw FormatError("<" + tag.name + "> can't have \"" + value + "\"");
        const auto colour = ColourFromText(tag.Text("fill").empty() ? "#000000" : tag.Text("fill"));
        if (!colour) throw FormatError("no colour: \"" + tag.Text("fill") + "\"");
        painter.Fill(ShapeOf(tag), *colour);
    }
    return painter.Finish();
}

}
