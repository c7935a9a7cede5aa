#include "core/platform/DisplayObstructions.h"

#include "engine/device/Device.h"
#include "engine/values/Format.h"

namespace Brenvik {

std::string DisplayObstruction::ToText() const {
    return Engine::Format("Rect: (x:{0}, y:{1}, width:{2}, height:{3}), IsTransparent: {4}", rect.x, rect.y, rect.width,
                          rect.height, isTransparent);
}

DisplayObstructionsInfo::DisplayObstructionsInfo()
    : orientation(static_cast<ScreenOrientation>(Engine::DeviceFacts::Get().orientation)) {}

std::string DisplayObstructionsInfo::ToText() const {
    std::vector<std::string> parts;
    for (auto& obstruction : obstructions) parts.push_back(obstruction.ToText());
    return Engine::Format("Orientation: {0}, Obstructions: {1}", static_cast<int>(orientation), Engine::Join(parts, ","));
}

}
