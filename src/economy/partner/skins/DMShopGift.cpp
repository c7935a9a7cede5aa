/*
 * Runs a gift that can be taken again after each wait. InitShopGift must come first, as it
 * supplies the manager and loads the end of the wait. RefreshShopGiftTime then swaps button and
 * timer, and a click pays out and starts the next wait. The amount and the length of the wait come
 * from DMSkinPartManager; the end alone is stored here.
 */
#include "economy/partner/skins/DMShopGift.h"

#include "economy/partner/skins/DMSkinPartManager.h"
#include "economy/partner/skins/StoredDates.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/rewards/RewardsManager.h"
#include "engine/registry/Class.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/TimerTextHelper.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMShopGift::WhenCreated() { btnShopGift->onClick.Add(this, &DMShopGift::ClickShopGift); }

void DMShopGift::InitShopGift(VqGameStateManager& game) {
    gameStateManager = &game;
    const DMSkinPartManager& skinParts = *game.dmSkinPartManager;
    GetObject().SetActive(skinParts.isOpenShopGift);
    amountText->SetText(Format("+{0}", skinParts.shopGiftRewardAmount));
    gift = Wait(StoredDates::Load(ShopGiftFinishTimeKey, DateTime::Most));
    RefreshShopGiftTime();
}

void DMShopGift::RefreshShopGiftTime() {
    gift.Limit(TimeSpan::FromMinutes(gameStateManager->dmSkinPartManager->shopGiftCdTime), Clock::LocalNow());
    const TimeSpan left = gift.Left(Clock::LocalNow());
    const bool isAvailable = left.ticks < 0;
    btnShopGift->GetObject().SetActive(isAvailable);
    shopGiftTimer->GetObject().SetActive(!isAvailable);
    const int seconds = ToInt(left.TotalSeconds());
    // The text is built only when the whole second changes. After a claim with a wait of 480
    // minutes the value jumps to about 28800, so the new countdown appears at once.
    if (!isAvailable && std::exchange(secondsShown, seconds) != seconds)
        shopGiftTimer->SetText(TimerTextHelper::GetFormattedTimerText(left));
}

void DMShopGift::ClickShopGift() {
    // Checked again, because the button shows only what the last refresh found.
    if (!gift.IsOver(Clock::LocalNow())) return;
    VqGameStateManager& game = *gameStateManager;
    const DMSkinPartManager& skinParts = *game.dmSkinPartManager;
    const UserPrefs::OneSave oneSave;
    gift = Wait::For(TimeSpan::FromMinutes(skinParts.shopGiftCdTime), Clock::LocalNow());
    // The new end is stored before the chips are given, and the save below follows both.
    StoredDates::Store(ShopGiftFinishTimeKey, gift.End());
    game.purchaseHelper->GiveEarnedSkinPart(skinParts.shopGiftRewardAmount, "shop-gift", "", true);
    UserPrefs::Save();

    game.eventBus->FireEvent(PartnerEvent::SkinPartBought);
    game.rewardsManager->QueueReward(RewardItem(RewardType::DMSkinPart, skinParts.shopGiftRewardAmount, 1), "shopgift");
    RefreshShopGiftTime();
}

void DMShopGift::Register() {
    using This = DMShopGift;
    Class<This, Component>("DMShopGift")
        .Field("BtnShopGift", &This::btnShopGift)
        .Field("AmountText", &This::amountText)
        .Field("ShopGiftTimer", &This::shopGiftTimer);
}

}
