#pragma once

#include "engine/interface/VertexEffect.h"

namespace Dromel {

/// Scrolls the content of the scroll rectangle beside it sideways, again and again.
class TextScroll : public Engine::Component {
public:
    float speed = 0.005f; // the part of the way that it moves in a fiftieth of a second

    void EachFrame() override;
    static void Register();
};

/// Replaces the colour of a text by a gradient from its lowest edge to its highest.
class TextVerticalGradientTwoColor : public Engine::VerticalGradient {
public:
    TextVerticalGradientTwoColor() { bottom = {0, 0, 0, 1}; }

    void Change(Engine::InterfaceMesh& mesh) override;
    static void Register();
};

}
