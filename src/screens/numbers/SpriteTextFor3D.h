#pragma once

#include "engine/drawing/SpriteRenderer.h"

namespace Brenvik::Velmora {

/// A whole number that stands in the world, centred.
class SpriteTextFor3D : public Engine::Component {
public:
    Engine::List<Engine::Ref<Engine::Sprite>> digitSprites;   // 0 to 9
    Engine::List<Engine::Ref<Engine::SpriteRenderer>> digits; // the most significant first
    Engine::Ref<Engine::Transform> centerOfText;
    float digitsMargin = 0.1f; // from the middle of one digit to the next

    void SetText(int value);

    static void Register();
};

}
