#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class DmStarRouletteManager;
class SeasonalTokenEventManager;

/// Not built yet: the box beside the hero that offers the wheel.
class VideoBoxController : public Engine::Component {
public:
    void Enable(bool /*enable*/) {}
    void Shake() {}
    void PlayIntro() {}
    void Reset() {}
    void PlayGameOverIntro() {}
    bool ShowDMRouletteVideoBox(DmStarRouletteManager&, int /*tokenProxyPosition*/) { return false; }
    void TrySetUpTokenEventConfiguration(SeasonalTokenEventManager&, DmStarRouletteManager&) {}

    static void Register();
};

}
