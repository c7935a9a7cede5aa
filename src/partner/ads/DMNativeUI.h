#pragma once

#include "partner/ads/ADData.h"
#include "screens/stack/UIController.h"

namespace Dromel::AD {
class NativeADBaseUIControll;
}

namespace Brenvik::Velmora {

/// Shows the advert that is waiting when it starts, and stays empty without one. It may be a screen or a part of one.
class DMNativeUI : public UIController {
public:
    // The templates of the two layouts.
    Engine::Ref<Dromel::AD::NativeADBaseUIControll> genaralUIControll;
    Engine::Ref<Dromel::AD::NativeADBaseUIControll> bigUIControll;
    Dromel::AD::ADType adTag = Dromel::AD::ADType::Interstitial;

    void WhenStarted() override;
    void EachLateFrame() override;
    void WhenDestroyed() override;

    static void Register();

protected:
    /// The view is taken away by its own close button.
    virtual void OnClose() {}
    virtual void OnConfirm();
    virtual void OnShow();

private:
    void RiseAboveHomeIndicator();
    void SetUIControll(const std::shared_ptr<Dromel::AD::ADData>& data);
    void InstantiateControll(const Dromel::AD::NativeADBaseUIControll& layout,
                             const std::shared_ptr<Dromel::AD::ADData>& data);

    bool isShowing = false;
    float risen = 0; // units
};

}
