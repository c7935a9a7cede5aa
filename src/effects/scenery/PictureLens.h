#pragma once

#include "engine/drawing/Camera.h"

namespace Brenvik::Velmora {

/// Stands beside a camera and keeps the picture's width on every screen: the picture of 540 x 960 lies at the bottom,
/// and taller screens show more sky.
///
/// Places in the picture count from its upper left corner, in units that are a 540th of the screen's width.
class PictureLens : public Engine::Component {
public:
    static constexpr float Width = 540, Height = 960;

    float length = 1078;              // units that something 1 wide and 1 away fills
    Engine::Vector2 centre{270, 480}; // where the camera looks straight ahead

    /// How much sky a screen shows above the picture.
    static float SkyAbove(Engine::Vector2 pixels) { return pixels.y / pixels.x * Width - Height; }

    /// From places in the picture to the world, on the plane that lies so far ahead.
    Engine::Matrix PlaneAt(float distance) const;

    void WhenEnabled() override { seenSize = {}; }
    void EachLateFrame() override;

    static void Register();

private:
    Engine::Vector2 seenSize{0};
};

}
