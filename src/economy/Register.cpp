#include "economy/Register.h"

#include "economy/boxes/Register.h"
#include "economy/coupons/EnterCouponUIController.h"
#include "economy/offers/OfferPicture.h"
#include "economy/offers/SpecialOfferUIController.h"
#include "economy/rewards/BoostsIntroductionController.h"
#include "economy/rewards/RewardItem.h"
#include "economy/shop/Register.h"
#include "economy/videos/Register.h"

namespace Brenvik::Velmora {

void RegisterEconomy() {
    RegisterVideos();

    RegisterShop();
    OfferPicture::Register();
    SpecialOfferUIController::Register();

    RewardItem::Register();
    BoostsIntroductionController::Register();
    EnterCouponUIController::Register();
    RegisterBoxes();
}

}
