#include "partner/plans/dialogs/TextEffects.h"

#include "engine/interface/controls/ScrollRectangle.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Dromel {

using namespace Engine;

void TextScroll::EachFrame() {
    constexpr float StepsPerSecond = 50;
    auto* view = GetComponent<ScrollRectangle>();
    if (!view) return;
    const float next = view->HorizontalPosition() + speed * StepsPerSecond * Clock::FrameStep();
    view->SetHorizontalPosition(next > 1 ? 0 : next); // the view itself would hold it at the end
}

void TextScroll::Register() { Class<TextScroll, Component>("TextScroll").Field("speed", &TextScroll::speed); }

void TextVerticalGradientTwoColor::Change(InterfaceMesh& mesh) {
    for (auto& vertex : mesh.vertices) vertex.colour = ToColour32(White); // the base multiplies
    VerticalGradient::Change(mesh);
}

void TextVerticalGradientTwoColor::Register() {
    Class<TextVerticalGradientTwoColor, VertexEffect>("TextVerticalGradientTwoColor")
        .Field("topColor", &TextVerticalGradientTwoColor::top)
        .Field("bottomColor", &TextVerticalGradientTwoColor::bottom);
}

}
