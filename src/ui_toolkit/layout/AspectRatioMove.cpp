#include "ui_toolkit/layout/AspectRatioMove.h"

#include "engine/drawing/Window.h"
#include "engine/registry/Class.h"

namespace Brenvik {

using namespace Engine;

void AspectRatioMove::OnAwake() {
    const float screen = static_cast<float>(Window::Width()) / static_cast<float>(Window::Height());
    const auto nearest = std::ranges::min_element(aspectRationToPositions, {}, [&](const AspectRatioToPosition& entry) {
        return std::abs(entry.aspectRatio - screen);
    });
    objectToMove->SetPosition(nearest == aspectRationToPositions.end() ? Zero : nearest->position);
}

void AspectRatioMove::Register() {
    RecordClass<AspectRatioToPosition>("AspectRatioToPosition")
        .Field("AspectRatio", &AspectRatioToPosition::aspectRatio)
        .Field("Position", &AspectRatioToPosition::position);
    Class<AspectRatioMove, Component>("AspectRatioMove")
        .Field("ObjectToMove", &AspectRatioMove::objectToMove)
        .Field("AspectRationToPositions", &AspectRatioMove::aspectRationToPositions);
}

}
