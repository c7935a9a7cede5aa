#pragma once

#include "engine/objects/Ref.h"
#include "monetisation/channel/PartnerContext.h"
#include "partner/ads/BaseADManager.h"

namespace Engine {
class Camera;
}

namespace Dromel {
class DMImageLoader;
}

namespace Dromel::AD {
struct DromelADData;
}

namespace Brenvik::Velmora {

class UIManager;
class VqEventBus;

class VqDMInterstitialADManager : public Dromel::AD::DMInterstitialADManager {};

/// The game's manager of native adverts. The phone hands adverts only to `DromelADManager`, so this one takes its
/// interstitials from there, and asks for the next once the last has been shown. See docs/native-adverts.md.
class VqDromelADManager : public Dromel::AD::BaseADManager, public Dromel::DromelSingleton<VqDromelADManager> {
public:
    Engine::Ref<Dromel::DMImageLoader> imageLoader;
    Engine::Wired<VqEventBus> eventBus;
    Engine::Wired<UIManager> uiManager;

    VqDromelADManager();

    void SetEnable(bool enable) override;
    void Update() override;
    void DebugADLog(const std::string& text) override;
    /// The camera that draws the screens now.
    Engine::Camera* GetUICamera() const;

    /// Between these two no advert is replaced, so that a click is reported for the one that the player sees.
    void BeginShowing() { ++openScreens; }
    void EndShowing() { --openScreens; }

private:
    void TakeAd(std::shared_ptr<Dromel::AD::DromelADData> arrived);

    int openScreens = 0;
    int failures = 0;    // pictures in a row that didn't come
    double waitLeft = 0; // seconds until the phone is asked again after one
};

}
