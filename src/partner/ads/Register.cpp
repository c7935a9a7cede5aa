/*
 * Registers the component classes of the native adverts, first the current views and then the
 * older ones.
 */
#include "partner/ads/Register.h"

#include "partner/ads/DMNativeUI.h"
#include "partner/ads/NativeADViews.h"
#include "partner/ads/older/ADFoodStoreManager.h"
#include "partner/ads/older/DromelADManager.h"
#include "partner/ads/older/NativeADBase.h"
#include "partner/ads/older/NativeADUIControll.h"

namespace Brenvik::Velmora {

void RegisterPartnerAds() {
    // Goes before the big and the general view, because both name this class as their base when
    // they register.
    Dromel::AD::NativeADBaseUIControll::Register();
    Dromel::AD::NativeADBigUIControll::Register();
    Dromel::AD::NativeADGeneralUIControll::Register();
    DMNativeUI::Register();

    Dromel::AD::DromelADManager::Register();
    Dromel::AD::OlderAdView::Register();
    Dromel::AD::NativeADBase::Register();
    Dromel::AD::WheelNativeAD::Register();
    Dromel::AD::NativeADUIControll::Register();
    Dromel::AD::NativeADDialogControll::Register();
    Dromel::AD::ADFoodStoreCtrl::Register();
    Dromel::AD::ADFoodStoreManager::Register();
}

}
