#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class AdManager;
class InterstitialAdManager;

/// Not built yet: the phone's side of adverts.
class AdPlugin : public Engine::Component {
public:
    Engine::Wired<AdManager> adManager;
    Engine::Wired<InterstitialAdManager> interstitialAdManager;

    static void Register();
};

}
