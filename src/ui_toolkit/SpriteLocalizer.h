#pragma once

#include "engine/interface/Image.h"
#include "engine/objects/List.h"

namespace Brenvik {

/// Shows the picture of the player's language; the authored one where there is none.
class SpriteLocalizer : public Engine::Component {
public:
    Engine::List<std::string> languageCodes;
    Engine::List<Engine::Ref<Engine::Sprite>> sprites; // one for each code
    Engine::Ref<Engine::Image> image;                  // found beside it when missing

    void LocalizeStatic();
    void WhenEnabled() override { LocalizeStatic(); }
    void WhenStarted() override { LocalizeStatic(); }

    static void Register();
};

}
