#pragma once

#include "engine/interface/Rectangle.h"
#include "ui_toolkit/BaseTween.h"

namespace Brenvik {

/// Moves a rectangle from one anchored position to another, or back with `Backward`.
class MoveTween : public BaseTween {
public:
    Engine::Ref<Engine::Rectangle> rectTransform;
    Engine::Vector2 from{0}, to{0};

    void UpdateProgress(float progress) override;

    static void Register();
};

}
