/*
 * Fills in the picture, name and flying images of a reward and, where its balance has a chip,
 * works out the two numbers between which the chip counts. Show has to run before
 * PlayCountToNumber, because it sets the game, the type and both balances that the count reads.
 * Only one count runs at a time: showing something new or starting another count stops the earlier
 * one.
 */
#include "economy/rewards/RewardView.h"

#include "core/localisation/L10n.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "economy/rewards/BoostsIntroductionController.h"
#include "economy/rewards/RewardsManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/Image.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "screens/buttons/UIManager.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/ImageTextController.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

// A type with a currency id is looked up under "reward." plus that id. Of the others,
// MultiplierBoost and Skin have keys of their own, and whatever is left is named as a part of an
// outfit.
std::string RewardView::NameOfReward(RewardType type) {
    const std::string currencyId = RewardsManager::TypeToCurrencyId(type);
    if (!currencyId.empty()) return L10n::GetText("reward." + currencyId);
    if (type == RewardType::MultiplierBoost) return L10n::GetText("reward.multiplier");
    return L10n::GetText(type == RewardType::Skin ? "reward.outfit" : "reward.outfit_part");
}

/// Whether the reward goes to a balance that shows on a chip. Boxes, gadgets and parts of outfits don't.
static bool IsCounted(const VqGameStateManager& game, RewardType type) {
    using enum RewardType;
    if (type == DMSkinPart) return game.dmSkinPartManager->isOpenSkinPart;
    // Shorter than the pop-up's list of what flies: RaccoonBox, JetBike, LaserShip and
    // SupersonicBoard fly too, but have no chip to count on.
    constexpr std::array counted{Coins, Gems, Tokens, HeadStartBoost, SeasonalTokens};
    return std::ranges::count(counted, type) > 0;
}

void RewardView::Show(VqGameStateManager& game, RewardType type, int amount) {
    // A count still running reads the balances anew at each frame, so it would mix the last reward
    // with this one.
    counting.Stop();
    gameStateManager = &game;
    rewardType = type;
    rewardAmount = amount;

    Sprite* single = game.uiManager->GetSpriteForRewardType(type);
    image->SetSprite(single);
    // Only the main picture changes for several; the flying images and the chip keep the single
    // sprite.
    if (amount > 1 && type == RewardType::Coins) image->SetSprite(coinsSprite);
    if (amount > 1 && type == RewardType::Tokens) image->SetSprite(tokensSprite);
    for (int i = 0; i < flyingCurrencyImages.Count(); ++i) {
        flyingCurrencyImages[i]->SetSprite(single);
        // One image for each unit, as far as the list goes: with 10 images, an amount of 3 enables
        // the first three and an amount of 50 enables all ten.
        flyingCurrencyImages[i]->SetEnabled(i < amount);
        flyingCurrencyImages[i]->GetTransform().SetLocalScale(Vector3(0)); // the last reward's may still be in the air
    }
    title->SetText(type == RewardType::HeadStartBoost ? "" : NameOfReward(type));
    boostsIntroduction->TryIntroduceBoost(type);

    const bool isCounted = IsCounted(game, type);
    chip->GetObject().SetActive(isCounted);
    // The balances of an earlier reward stay in the fields here. PlayCountToNumber doesn't use
    // them, since it returns when the chip is inactive.
    if (!isCounted) return;
    // Rewards still in the queue are in the balance too, but get a count of their own later. With
    // a balance of 100, 30 waiting and an amount of 20, this one counts from 50 to 70. That holds
    // only if the reward shown has already left the queue.
    const int64_t shownLater = game.rewardsManager->AmountWaiting(type);
    const int64_t balance = game.currencyManager->GetBalanceForCurrency(RewardsManager::TypeToCurrencyId(type));
    endBalance = std::max<int64_t>(0, balance - shownLater);
    // If the balance is smaller than the reward, the count rises by less than the amount: a
    // balance of 10 and an amount of 20 count from 0 to 10.
    startBalance = std::max<int64_t>(0, endBalance - rewardAmount);
    chip->SetIcon(single);
    counter->SetValue(startBalance, true);
}

void RewardView::ShowTitleOnly(const std::string& text) {
    counting.Stop();
    chip->GetObject().SetActive(false);
    title->SetText(text);
    boostsIntroduction->TryHideBoostIntroduction();
}

void RewardView::PlayCountToNumber(float seconds) {
    if (!chip->GetObject().ActiveInTree()) return;
    GameAudioEventManager& audio = *gameStateManager->gameAudioEventManager;
    if (rewardType == RewardType::Coins) audio.PlayGainCoins();
    if (rewardType == RewardType::Gems) audio.PlayGainGems();
    if (rewardType == RewardType::Tokens || rewardType == RewardType::SeasonalTokens) audio.PlayGainTokens();
    counting.Stop();
    counting = StartRoutine(CountUp(seconds));
}

Routine RewardView::CountUp(float seconds) {
    // With 0 seconds or fewer the body never runs, so nothing is divided by zero and the end
    // balance shows at once.
    for (float passed = 0; passed < seconds; passed += Clock::FrameStep()) {
        const double share = Clamp01(increaseCurve->Evaluate(passed / seconds));
        // Rounded up, so a share of 0.5 between 50 and 53 shows 52.
        counter->SetValue(startBalance + ToInt64(std::ceil(share * static_cast<double>(endBalance - startBalance))));
        co_await NextFrame();
    }
    // The last frame rarely falls on the exact end, and the curve needn't end at 1, so the final
    // number is set outright.
    counter->SetValue(endBalance);
}

void RewardView::Register() {
    using This = RewardView;
    Class<This, Component>("RewardView")
        .Field("Image", &This::image)
        .Field("FlyingCurrencyImages", &This::flyingCurrencyImages)
        .Field("CoinsSprite", &This::coinsSprite)
        .Field("TokensSprite", &This::tokensSprite)
        .Field("AmountText", &This::amountText)
        .Field("Title", &This::title)
        .Field("Chip", &This::chip)
        .Field("Counter", &This::counter)
        .Field("BoostsIntroduction", &This::boostsIntroduction)
        .Field("IncreaseCurve", &This::increaseCurve);
}

}
