#pragma once

#include <atomic>

#include "engine/drawing/Camera.h"

namespace Brenvik::Velmora {

/// Stands beside a camera and keeps the whole picture of 540 x 960 on every screen. It lies at the bottom, in the
/// middle: taller screens show more sky, wider ones more at the sides. Where the screen's foot is paper, which keeps
/// clear of a home indicator, the world stands on the paper.
///
/// Places in the picture count from its upper left corner.
class PictureLens : public Engine::Component {
public:
    static constexpr float Width = 540, Height = 960;

    float length = 1078;              // units that something 1 wide and 1 away fills
    Engine::Vector2 centre{270, 480}; // where the camera looks straight ahead
    bool followsCamera = false;       // the length follows the camera's field of view, as that of the picture's height
    bool standsOnPaper = false;

    /// How many pixels a unit of the picture is on a screen of that size.
    static float Scale(Engine::Vector2 pixels) { return std::min(pixels.x / Width, pixels.y / Height); }
    /// How much sky a tall screen shows above the picture.
    static float SkyAbove(Engine::Vector2 pixels) { return pixels.y / Scale(pixels) - Height; }
    /// How much more a wide screen shows on each side.
    static float Beside(Engine::Vector2 pixels) { return (pixels.x / Scale(pixels) - Width) / 2; }

    /// How many pixels it takes at the lower edge, for all lenses.
    static void SetHomeIndicator(float pixels) { homeIndicator = pixels; }
    /// How much higher the paper begins for it.
    static float PaperRise(Engine::Vector2 pixels) { return homeIndicator / Scale(pixels); }

    /// Turns places in the picture into places in the world, on the plane that lies so far ahead.
    Engine::Matrix PlaneAt(float distance) const;
    /// Takes over from another camera without a jump: the world glides to where this one shows it.
    void GoOnFrom(const PictureLens& other) { raised = other.raised; }

    void WhenEnabled() override;
    void EachLateFrame() override;

    static void Register();

private:
    float WantedRise() const;

    static inline std::atomic<float> homeIndicator = 0; // painters on workers ask too
    Engine::Vector2 seenSize{0};
    float raised = 0; // units that the world stands above its place in the picture
};

}
