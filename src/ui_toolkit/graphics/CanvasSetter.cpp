#include "ui_toolkit/graphics/CanvasSetter.h"

#include "engine/drawing/Window.h"
#include "engine/interface/Canvas.h"
#include "engine/registry/Class.h"

namespace Brenvik {

using namespace Engine;

void CanvasSetter::UpdateCanvas() {
    const Ref canvas(GetComponent<Canvas>());
    const float screen = static_cast<float>(Window::Width()) / static_cast<float>(Window::Height());
    canvas->match = screen > 0.6666666f ? fatMatch : tallMatch;
    canvas->Fit();
}

void CanvasSetter::Register() {
    Class<CanvasSetter, Component>("CanvasSetter")
        .Field("FatMatch", &CanvasSetter::fatMatch)
        .Field("TallMatch", &CanvasSetter::tallMatch);
}

}
