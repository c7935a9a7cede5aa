#pragma once

#include "engine/interface/controls/ScrollRectangle.h"

namespace Brenvik::Velmora {

/// Scrolls a list from its end to its beginning by itself. A sequence begins it; an owner calls `OnUpdate`.
class AutoScroll : public Engine::Component {
public:
    float scrollSpeed = 2; // world units a second
    float minScroll = 0;

    void Init();
    void OnUpdate();
    void EnableScrolling(bool enable) { scrollingEnabled = enable; }

    static void Register();

private:
    Engine::Ref<Engine::ScrollRectangle> scrollRect;
    Engine::Ref<Engine::Rectangle> content;
    bool scrollingEnabled = false;
};

}
