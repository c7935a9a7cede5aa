#include "partner/ads/ClickRegion.h"

#include "engine/base/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Rectangle.h"

namespace Dromel::AD {

std::optional<ClickRegion> ClickRegion::Of(const Engine::Rectangle* rectangle, const Engine::Camera* camera) {
    if (!camera) Engine::Log::Error("the click region of an advert needs the UI camera");
    if (!camera || !rectangle) return std::nullopt;
    const auto corners = rectangle->WorldCorners();
    const auto topLeft = camera->WorldToPixel(corners[1]);
    const auto bottomRight = camera->WorldToPixel(corners[3]);
    return ClickRegion{static_cast<int>(topLeft.x), static_cast<int>(topLeft.y), static_cast<int>(bottomRight.x),
                       static_cast<int>(bottomRight.y)};
}

}
