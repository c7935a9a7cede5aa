/*
 * Scales, shifts and lights a year by its distance from the middle of the picker, checked in each
 * late frame. SetData hands the controller the container to measure from, and until then a frame
 * has no effect. WhenEnabled forgets the last distance and light, so that a reused cell is drawn
 * afresh.
 */
#include "settings/gates/AgeGateCellView.h"

#include "engine/drawing/Window.h"
#include "engine/interface/Text.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/values/Numbers.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void AgeGateCellViewController::WhenCreated() {
    constexpr float WidestAspect = 0.66667f;
    const float aspect = static_cast<float>(Window::Width()) / static_cast<float>(std::max(Window::Height(), 1));
    // A window of 1080 by 2160 has an aspect of 0.5, so a factor of 1 gives a reach of half a
    // cell; wider windows stop at 0.66667.
    maxDistance = maxDistanceFactor * std::min(aspect, WidestAspect);
}

void AgeGateCellViewController::WhenEnabled() {
    diffDistance = -1;
    active.reset();
}

void AgeGateCellViewController::EachLateFrame() {
    constexpr float LitWithin = 0.3f;
    if (!container) return;
    const float distance = std::abs(container->PointToLocal(GetTransform().Position()).x) / AgeGateCellView::Width;
    // Skips cells that have not moved, and those far beyond the reach, whose closeness would be 0
    // anyway.
    if (std::abs(distance - diffDistance) <= 0.0001f || distance >= 3 * maxDistance) return;
    diffDistance = distance;

    // With a reach of 0.5, a distance of 0.125 gives 0.75, and one of 0.5 or more gives 0.
    const float closeness = Clamp01((maxDistance - distance) / maxDistance);
    Rectangle& label = yearText->GetRectangle();
    if (offsetCurve) label.SetAnchoredPosition({0, offsetCurve->Evaluate(closeness)});
    if (scaleCurve) label.SetLocalScale(Vector3(scaleCurve->Evaluate(closeness)));

    const bool isLit = distance < LitWithin;
    // An empty value equals neither true nor false, so a new cell plays its fade the first time;
    // after that only a change does.
    if (std::exchange(active, isLit) == isLit) return;
    fadeSequence->Stop();
    fadeSequence->Play(isLit ? "FadeIn" : "FadeOut", false);
}

void AgeGateCellViewController::Register() {
    using This = AgeGateCellViewController;
    Class<This, Component>("AgeGateCellViewController")
        .Field("YearText", &This::yearText)
        .Field("MaxDistanceFactor", &This::maxDistanceFactor)
        .Field("ScaleCurve", &This::scaleCurve)
        .Field("OffsetCurve", &This::offsetCurve)
        .Field("FadeSequence", &This::fadeSequence)
        .Uses({"FadeIn", "FadeOut"});
}

void AgeGateCellView::SetData(const AgeGateScrollerData& data, Transform& container) {
    controller->yearText->SetText(data.year < 0 ? "----" : ToText(data.year));
    controller->container = &container;
}

void AgeGateCellView::Register() {
    AgeGateCellViewController::Register();
    Class<AgeGateCellView, ListCell>("AgeGateCellView").Field("Controller", &AgeGateCellView::controller);
}

}
