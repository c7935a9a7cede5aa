#include "screens/fitting/ScreenOffsetAdjuster.h"

#include "engine/drawing/Window.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "screens/buttons/UIManager.h"
#include "screens/fitting/BannerSpace.h"

namespace Brenvik::Velmora {

using namespace Engine;

void ScreenOffsetAdjuster::Init(UIManager& manager, BannerSpace& adverts) {
    uiManager = &manager;
    bannerSpace = &adverts;
    KeepClear(kept.banner);
}

bool ScreenOffsetAdjuster::OnLateUpdate() {
    const bool moved = KeepClear(bannerSpace->BannerHeightInPxNormalized(rootRect->Size().y));
    if (refreshTimer > refreshTime) {
        refreshTimer = 0;
        bannerSpace->ForceRefreshBanners();
    } else {
        refreshTimer += Clock::FrameStep();
    }
    return moved;
}

/// Asked each frame: some phones tell late what cuts into their display, and some unfold.
bool ScreenOffsetAdjuster::KeepClear(float banner) {
    const float addedBelow = uiManager->HasObstructions() ? addedBottomOffset : 0;
    const Margins wanted{ScreenToCanvas(uiManager->StatusBar()), banner,
                         ScreenToCanvas(uiManager->HomeIndicator()) + addedBelow};
    if (wanted == kept) return false;
    MoveTops(wanted.top + wanted.banner - kept.top - kept.banner);
    MoveBottoms(wanted.bottom - kept.bottom);
    kept = wanted;
    onOffsetChanged();
    return true;
}

float ScreenOffsetAdjuster::ScreenToCanvas(float pixels) const {
    return rootRect->Size().y * pixels / static_cast<float>(Window::Height());
}

void ScreenOffsetAdjuster::MoveTops(float down) {
    const Vector2 by(0, down);
    for (auto& content : contentsRect) content->SetOffsetMax(content->OffsetMax() - by);
    for (auto& header : headersRect) header->SetOffsetMax(header->OffsetMax() + by);
}

void ScreenOffsetAdjuster::MoveBottoms(float up) {
    const Vector2 by(0, up);
    for (auto& content : contentsRect) content->SetOffsetMin(content->OffsetMin() + by);
    for (auto& [rect, backgroundMode] : footersRect) {
        if (!rect) continue;
        if (backgroundMode)
            rect->SetOffsetMin(rect->OffsetMin() - by);
        else
            rect->SetSizeDelta(rect->SizeDelta() + by);
    }
}

void ScreenOffsetAdjuster::Register() {
    RecordClass<FootersRectMode>("FootersRectMode")
        .Field("Rect", &FootersRectMode::rect)
        .Field("BackgroundMode", &FootersRectMode::backgroundMode);
    Class<ScreenOffsetAdjuster, Component>("ScreenOffsetAdjuster")
        .StandsOn<Rectangle>()
        .Field("RootRect", &ScreenOffsetAdjuster::rootRect)
        .Field("HeadersRect", &ScreenOffsetAdjuster::headersRect)
        .Field("ContentsRect", &ScreenOffsetAdjuster::contentsRect)
        .Field("FootersRect", &ScreenOffsetAdjuster::footersRect)
        .Field("AddedBottomOffset", &ScreenOffsetAdjuster::addedBottomOffset)
        .Field("RefreshTime", &ScreenOffsetAdjuster::refreshTime);
}

}
