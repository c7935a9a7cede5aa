#pragma once

#include "engine/interface/Canvas.h"

namespace Brenvik {

/// Keeps the camera of the canvas beside it switched off while that canvas has nothing to draw.
class CanvasCameraEnabler : public Engine::Component {
public:
    void WhenCreated() override;
    void WhenDestroyed() override;

    static void Register();

private:
    void Check();
    Engine::Ref<Engine::Canvas> canvas;
};

}
