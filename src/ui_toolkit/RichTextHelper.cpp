#include "ui_toolkit/RichTextHelper.h"

#include "engine/interface/Text.h"

namespace Brenvik {

float RichTextHelper::FontSizeOf(const Engine::Text& label, const std::string& shown) {
    if (!label.bestFit) return static_cast<float>(label.size);
    const Engine::TextSettings settings = label.SettingsFor(label.GetRectangle().Size());
    Engine::TextLayout measured;
    measured.Build(shown, settings);
    return static_cast<float>(measured.FoundSize()) / settings.pixelsPerUnit;
}

RichTextHelper::Cut RichTextHelper::FixUnformattedStringWithUnicodeCharacters(std::u32string text,
                                                                              std::u32string_view openingKey,
                                                                              std::u32string_view closingKey, int start,
                                                                              int end) {
    const size_t from = static_cast<size_t>(start) - openingKey.size();
    text.erase(from, static_cast<size_t>(end - start) + openingKey.size() + closingKey.size());
    for (size_t i = 0; i < text.size(); ++i) {
        if (text.compare(i, openingKey.size(), openingKey) == 0) {
            const size_t close = text.find(closingKey, i);
            if (close != text.npos) i = close;
        }
        if (text[i] == U' ') text[i] = U'\u205F';
    }
    return {std::move(text), start, end};
}

}
