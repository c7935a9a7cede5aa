#include "screens/fitting/UiAspectRatioFitter.h"

#include "engine/drawing/Window.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void UiAspectRatioFitter::Init() {
    if (!std::exchange(startPositionSet, true)) startPosition = GetTransform().LocalPosition();
    Fit(static_cast<float>(Window::Width()) / static_cast<float>(Window::Height()));
}

void UiAspectRatioFitter::Fit(float aspect) {
    struct Shape {
        float aspect;
        Vector3 scale, offset;
    };
    const Shape x{aspectX, scaleX, offsetX}, s916{aspect916, scale916, offset916}, s23{aspect23, scale23, offset23},
        s34{aspect34, scale34, offset34}, s45{aspect45, scale45, offset45};
    auto between = [&](const Shape& from, const Shape& to) {
        const float t = (aspect - from.aspect) / (to.aspect - from.aspect); // blends clamp it
        if (scalingEnabled) GetTransform().SetLocalScale(Engine::Lerp(from.scale, to.scale, t));
        if (positionOffset) GetTransform().SetLocalPosition(startPosition + Engine::Lerp(from.offset, to.offset, t));
    };
    if (aspect <= aspect916)
        between(x, s916);
    else if (aspect < aspect23)
        between(s916, s23);
    else if (aspect <= aspect34)
        between(s23, s34);
    else if (aspect > aspect34)
        between(s34, s45);
}

void UiAspectRatioFitter::Register() {
    using This = UiAspectRatioFitter;
    Class<This, Component>("UiAspectRatioFitter")
        .Field("ScalingEnabled", &This::scalingEnabled)
        .Field("Scale23", &This::scale23)
        .Field("Scale34", &This::scale34)
        .Field("Scale45", &This::scale45)
        .Field("Scale916", &This::scale916)
        .Field("ScaleX", &This::scaleX)
        .Field("PositionOffset", &This::positionOffset)
        .Field("Offset23", &This::offset23)
        .Field("Offset34", &This::offset34)
        .Field("Offset45", &This::offset45)
        .Field("Offset916", &This::offset916)
        .Field("OffsetX", &This::offsetX);
}

}
