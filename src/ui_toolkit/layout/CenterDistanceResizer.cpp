#include "ui_toolkit/layout/CenterDistanceResizer.h"

#include "engine/frame/Frame.h"
#include "engine/registry/Class.h"

namespace Brenvik {

using namespace Engine;

void CenterDistanceResizer::WhenCreated() {
    constexpr float Widest = 0.66667f;
    maxDistance = maxDistanceFactor * (Camera::All().empty() ? Widest : std::min(Camera::All()[0]->Aspect(), Widest));
}

void CenterDistanceResizer::WhenEnabled() {
    Frame::OnCanvasesAboutToDraw().Add(this, &CenterDistanceResizer::BeforeDrawing);
}

void CenterDistanceResizer::WhenDisabled() {
    Frame::OnCanvasesAboutToDraw().Remove(this, &CenterDistanceResizer::BeforeDrawing);
}

void CenterDistanceResizer::WhenStarted() {
    text = GetComponentInChildren<Text>();
    UpdateScale(true);
}

void CenterDistanceResizer::UpdateScale(bool force) {
    if (!parent) return;
    const float distance = Distance(GetTransform().Position(), parent->GetTransform().Position());
    if (std::exchange(diffDistance, distance) == distance && !force) return;
    float scale = Clamp01((maxDistance - distance) / maxDistance);
    if (animationCurve) scale = animationCurve->Evaluate(scale);
    GetTransform().SetLocalScale(Vector3(scale));

    if (!text) return;
    Colour colour = colorLerp ? Lerp(toLerp, fromLerp, scale) : text->GetColour();
    if (!colorLerp) colour.a = scale;
    if (scale < 0.3f && !animationCurve) colour.a = 0;
    text->SetColour(colour);
}

void CenterDistanceResizer::Register() {
    Class<CenterDistanceResizer, Component>("CenterDistanceResizer")
        .Field("MaxDistanceFactor", &CenterDistanceResizer::maxDistanceFactor)
        .Field("Parent", &CenterDistanceResizer::parent)
        .Field("FromLerp", &CenterDistanceResizer::fromLerp)
        .Field("ToLerp", &CenterDistanceResizer::toLerp)
        .Field("ColorLerp", &CenterDistanceResizer::colorLerp)
        .Field("AnimationCurve", &CenterDistanceResizer::animationCurve);
}

}
