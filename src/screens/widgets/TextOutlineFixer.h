#pragma once

#include "engine/interface/Text.h"
#include "engine/interface/VertexEffect.h"

namespace Brenvik::Velmora {

/// Gives texts in some scripts another outline.
class TextOutlineFixer : public Engine::Component {
public:
    Engine::Ref<Engine::Outline> outline;
    Engine::Ref<Engine::Text> text;
    float japaneseOutlineSize = 1, koreanOutlineSize = 1, chineseOutlineSize = 1, chineseTraditionalOutlineSize = 1,
          arabicOutlineSize = 1;
    bool disableAutomaticLineBreaksForChineseAndJapan = false;

    void Init(std::string_view languageCode);

    static void Register();
};

}
