#pragma once

#include "engine/interface/Rectangle.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

class UIManager;
class BannerSpace;

/// Keeps a screen clear of what cuts into the display, above and below, and of the banner advert.
class ScreenOffsetAdjuster : public Engine::Component {
public:
    struct FootersRectMode {
        Engine::Ref<Engine::Rectangle> rect;
        bool backgroundMode = false; // reaches further down; otherwise it grows upwards
    };

    Engine::Ref<Engine::Rectangle> rootRect;                   // of the screen
    Engine::List<Engine::Ref<Engine::Rectangle>> headersRect;  // grow upwards
    Engine::List<Engine::Ref<Engine::Rectangle>> contentsRect; // shrink at both ends
    Engine::List<FootersRectMode> footersRect;
    float addedBottomOffset = 0;
    float refreshTime = 5;              // seconds between fresh decisions about the banner
    Engine::Callback<> onOffsetChanged; // the banner has another height

    void Init(UIManager& uiManager, BannerSpace& bannerSpace);
    void Resize(bool enable); // clear of what cuts into the display, or back
    float ScreenToCanvas(float pixels) const;
    void OnLateUpdate();
    void DeInit();

    static void Register();

private:
    void FollowObstructions();
    void MoveTops(float down);

    Engine::Wired<UIManager> uiManager;
    Engine::Wired<BannerSpace> bannerSpace;
    float refreshTimer = 0, previousBannerHeight = 0;
    float statusBar = 0, homeIndicator = 0; // those that the screen keeps clear of, in pixels
    bool inited = false;
};

}
