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
    float refreshTime = 5; // seconds between fresh decisions about the banner
    Engine::Callback<> onOffsetChanged;

    void Init(UIManager& uiManager, BannerSpace& bannerSpace);
    /// Whether the screen has made room for something, or taken it back.
    bool OnLateUpdate();

    static void Register();

private:
    struct Margins {
        float top = 0, banner = 0, bottom = 0; // units
        bool operator==(const Margins&) const = default;
    };
    bool KeepClear(float banner);
    float ScreenToCanvas(float pixels) const;
    void MoveTops(float down);
    void MoveBottoms(float up);

    Engine::Wired<UIManager> uiManager;
    Engine::Wired<BannerSpace> bannerSpace;
    float refreshTimer = 0;
    Margins kept; // clear of the screen's own things
};

}
