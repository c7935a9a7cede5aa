#include "economy/Register.h"

#include "economy/ads/InterstitialState.h"
#include "economy/boxes/BountyBoxesState.h"
#include "economy/boxes/BoxesRewardState.h"
#include "economy/boxes/ProbabilityInfoState.h"
#include "economy/boxes/Register.h"
#include "economy/coupons/EnterCouponState.h"
#include "economy/coupons/EnterCouponUIController.h"
#include "economy/offers/OfferPicture.h"
#include "economy/offers/SpecialOfferState.h"
#include "economy/offers/SpecialOfferUIController.h"
#include "economy/partner/offers/Register.h"
#include "economy/partner/roulette/Register.h"
#include "economy/partner/skins/Register.h"
#include "economy/rewards/BoostsIntroductionController.h"
#include "economy/rewards/RewardItem.h"
#include "economy/rewards/RewardPopupState.h"
#include "economy/rewards/ZavavoRewardState.h"
#include "economy/shop/NotEnoughCurrencyState.h"
#include "economy/shop/NotEnoughGemsState.h"
#include "economy/shop/Register.h"
#include "economy/shop/ShopState.h"
#include "economy/videos/Register.h"
#include "economy/videos/RouletteState.h"
#include "economy/videos/VideoState.h"
#include "screens/states/RegisterState.h"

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

    RegisterState<ShopState>("Shop");
    RegisterState<InterstitialState>("Interstitial");
    RegisterState<VideoState>("Video");
    RegisterState<RouletteState>("Reward");
    RegisterState<BountyBoxesState>("BountyBoxes");
    RegisterState<NotEnoughCurrencyState>("NotEnoughCurrency");
    RegisterState<ProbabilityInfoState>("ProbabilityInfo");
    RegisterState<BoxesRewardState>("BoxesReward");
    RegisterState<RewardPopupState>("RewardPopup");
    RegisterState<NotEnoughGemsState>("NotEnoughGems");
    RegisterState<EnterCouponState>("EnterCoupon");
    RegisterState<ZavavoRewardState>("ZavavoRewardState");
    RegisterState<SpecialOfferState>("SpecialOfferState");
    RegisterPartnerOffers();
    RegisterPartnerSkins();
    RegisterStarRoulette();
}

}
