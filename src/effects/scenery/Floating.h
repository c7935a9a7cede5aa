#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class PictureLens;

/// Keeps its object at a place of the picture, swaying about it: balloons, birds, whatever hangs in the sky.
class Floating : public Engine::Component {
public:
    Engine::Ref<PictureLens> lens; // left out: that of the camera that shows the world
    Engine::Vector2 place{0};      // in the lens's picture
    float distance = 10;           // ahead of the camera
    float rises = 0.6f;            // by this part of what a taller screen shows above
    Engine::Vector2 sways{10, 6};  // to each side
    float period = 24;             // seconds

    void EachLateFrame() override;
    static void Register();
};

}
