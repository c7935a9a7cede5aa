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
    FollowObstructions();
}

/// Some phones tell late what cuts into their display.
void ScreenOffsetAdjuster::FollowObstructions() {
    const bool isClear = statusBar == uiManager->StatusBar() && homeIndicator == uiManager->HomeIndicator();
    if (inited == uiManager->HasObstructions() && (!inited || isClear)) return;
    if (inited) Resize(false);
    statusBar = uiManager->StatusBar();
    homeIndicator = uiManager->HomeIndicator();
    inited = uiManager->HasObstructions();
    if (inited) Resize(true);
}

void ScreenOffsetAdjuster::DeInit() {
    inited = false;
    previousBannerHeight = 0;
}

float ScreenOffsetAdjuster::ScreenToCanvas(float pixels) const {
    return rootRect->Size().y * pixels / static_cast<float>(Window::Height());
}

void ScreenOffsetAdjuster::Resize(bool enable) {
    const float sign = enable ? 1.0f : -1.0f;
    MoveTops(sign * ScreenToCanvas(statusBar));
    const Vector2 bottom(0, sign * (addedBottomOffset + ScreenToCanvas(homeIndicator)));
    for (auto& content : contentsRect) content->SetOffsetMin(content->OffsetMin() + bottom);
    for (auto& [rect, backgroundMode] : footersRect) {
        if (!rect) continue;
        if (backgroundMode)
            rect->SetOffsetMin(rect->OffsetMin() - bottom);
        else
            rect->SetSizeDelta(rect->SizeDelta() + bottom);
    }
}

void ScreenOffsetAdjuster::MoveTops(float down) {
    const Vector2 by(0, down);
    for (auto& content : contentsRect) content->SetOffsetMax(content->OffsetMax() - by);
    for (auto& header : headersRect) header->SetOffsetMax(header->OffsetMax() + by);
}

void ScreenOffsetAdjuster::OnLateUpdate() {
    FollowObstructions();
    const float banner = bannerSpace->BannerHeightInPxNormalized(rootRect->Size().y);
    if (banner != previousBannerHeight) {
        MoveTops(banner - previousBannerHeight);
        previousBannerHeight = banner;
        onOffsetChanged();
    }
    if (refreshTimer > refreshTime) {
        refreshTimer = 0;
        bannerSpace->ForceRefreshBanners();
    } else {
        refreshTimer += Clock::FrameStep();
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
