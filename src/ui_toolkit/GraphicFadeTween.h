#pragma once

#include "engine/interface/Graphic.h"
#include "ui_toolkit/BaseTween.h"

namespace Brenvik {

/// Fades a graphic in, or out with `Backward`.
class GraphicFadeTween : public BaseTween {
public:
    Engine::Ref<Engine::Graphic> image;

    void StartAnimation(Type type) override;
    void UpdateProgress(float progress) override;

    static void Register();

private:
    std::unique_ptr<Engine::Material> material; // a copy for this graphic
    Engine::Colour initialColor;
};

}
