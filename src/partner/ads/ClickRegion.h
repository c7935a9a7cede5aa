#pragma once

#include <optional>

namespace Engine {
class Camera;
class Rectangle;
}

namespace Dromel::AD {

/// The top left and the bottom right corner of an advert, in pixels from the bottom left of the screen.
struct ClickRegion {
    int x1, y1, x2, y2;

    /// None without a rectangle or a camera. A missing camera is logged as an error.
    static std::optional<ClickRegion> Of(const Engine::Rectangle* rectangle, const Engine::Camera* camera);

    bool operator==(const ClickRegion&) const = default;
};

}
