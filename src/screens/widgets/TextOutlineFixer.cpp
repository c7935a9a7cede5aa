#include "screens/widgets/TextOutlineFixer.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void TextOutlineFixer::Init(std::string_view languageCode) {
    struct Script {
        std::string_view code;
        float size;
        bool breaksAnywhere;
    };
    const Script scripts[]{{"ja", japaneseOutlineSize, true},
                           {"ko", koreanOutlineSize, false},
                           {"zh", chineseOutlineSize, true},
                           {"zh-hant", chineseTraditionalOutlineSize, true},
                           {"ar", arabicOutlineSize, false}};
    for (auto& [code, size, breaksAnywhere] : scripts) {
        if (code != languageCode) continue;
        outline->distance = Engine::Vector2(size);
        outline->MarkVertices();
        if (!breaksAnywhere || !disableAutomaticLineBreaksForChineseAndJapan) continue;
        text->across = Engine::TextOverflow::Overflow;
        text->MarkAll();
    }
}

void TextOutlineFixer::Register() {
    using This = TextOutlineFixer;
    Engine::Class<This, Engine::Component>("TextOutlineFixer")
        .Field("Outline", &This::outline)
        .Field("Text", &This::text)
        .Field("JapaneseOutlineSize", &This::japaneseOutlineSize)
        .Field("KoreanOutlineSize", &This::koreanOutlineSize)
        .Field("ChineseOutlineSize", &This::chineseOutlineSize)
        .Field("ChineseTraditionalOutlineSize", &This::chineseTraditionalOutlineSize)
        .Field("ArabicOutlineSize", &This::arabicOutlineSize)
        .Field("DisableAutomaticLineBreaksForChineseAndJapan", &This::disableAutomaticLineBreaksForChineseAndJapan);
}

}
