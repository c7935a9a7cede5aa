/*
 * Turns reward packs into reward data, and hands reward data out. CreateRewardData refuses the
 * whole lot when one pack can't be sold, while CreateAllRewardData drops what it can't use and
 * keeps the rest. On the way out, skins and parts are queued for display and then unlocked, but
 * currencies are only queued: GiveBoughtReward credits them itself before it calls GiveReward.
 * Single skins, parts and purchase reports run under Guarded, so that an error in one doesn't keep
 * the next from its turn.
 */
#include "economy/rewards/VqRewardingHelper.h"

#include "characters/CharacterManager.h"
#include "core/prefs/UserPrefs.h"
#include "economy/rewards/RewardsManager.h"
#include "engine/base/Log.h"
#include "engine/maths/Maths.h"
#include "kinds/LiveEvents.h"
#include "monetisation/purchases/ProcessingPurchase.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using Engine::Guarded;

std::shared_ptr<IRewardData> VqRewardingHelper::CreateRewardData(const Engine::List<RewardPack>& rewardPacks) const {
    // A copy, because packs with an amount below 1 are removed from it. They don't block a sale;
    // if nothing else is left, CreateAllRewardData returns null for the empty list.
    Engine::List<RewardPack> sold = rewardPacks;
    std::erase_if(sold, [](const RewardPack& pack) { return pack.amount < 1; });
    const auto canSell = [this](const RewardPack& pack) { return CanSell(pack); };
    return std::ranges::all_of(sold, canSell) ? CreateAllRewardData(sold, false) : nullptr;
}

bool VqRewardingHelper::CanSell(const RewardPack& pack) const {
    if (pack.type != RewardPack::RewardType::Unlock) {
        // The next event begins by taking what is left of them.
        if (pack.id == VqCurrencyManager::SeasonalTokensCurrencyId)
            return tokenEvent->Enabled() || tokenEvent->IsWaitingForDownload();
        return std::ranges::count(VqCurrencyManager::BackendCurrencies, pack.id) > 0;
    }
    // An id without a hyphen names a whole skin, one with a hyphen a single part. A skin the game
    // doesn't know has a negative index.
    if (pack.id.find('-') == std::string::npos)
        return characterManager->GetSkinIndexById(pack.id) >= 0 && !characterManager->CharacterHasAllParts(pack.id);
    // Has to come before the parsing below, which throws for an id that isn't a part.
    if (!IsSkinPart(pack.id)) return false;
    const auto [skinId, part] = RewardItem::GetSkinPartFromString(pack.id, characterManager);
    return !characterManager->IsSkinPartUnlocked(skinId, part);
}

std::shared_ptr<Rewarding::RewardData>
VqRewardingHelper::CreateAllRewardData(const Engine::List<RewardPack>& rewardPacks, bool includeUnavailable) const {
    if (rewardPacks.empty()) return nullptr;
    auto data = std::make_shared<Rewarding::RewardData>();
    for (const RewardPack& pack : rewardPacks) {
        if (pack.amount < 1 || pack.type == RewardPack::RewardType::None) continue;
        if (pack.type != RewardPack::RewardType::Unlock) {
            // Packs of the same currency are added up: 100 and 50 make one entry of 150. Ids that
            // aren't backend currencies are left out.
            if (std::ranges::count(VqCurrencyManager::BackendCurrencies, pack.id) > 0)
                data->currencies[pack.id] = Engine::SaturatedSum(data->currencies[pack.id], pack.amount);
        } else if (pack.id.find('-') != std::string::npos) {
            // A part that the player has already is kept, whatever `includeUnavailable` says. For
            // things on sale, CanSell has turned it away before.
            if (IsSkinPart(pack.id)) data->skinParts.push_back(pack.id);
        } else if (characterManager->GetSkinIndexById(pack.id) >= 0 && !data->skins.Contains(pack.id)) {
            if (includeUnavailable || !characterManager->CharacterHasAllParts(pack.id)) data->skins.push_back(pack.id);
        }
    }
    // Not null even if every pack was left out; the data is then empty.
    return data;
}

// Parses the id only to see whether that throws. Errors other than ArgumentError pass through to
// the caller.
bool VqRewardingHelper::IsSkinPart(const std::string& id) const {
    try {
        RewardItem::GetSkinPartFromString(id, characterManager);
        return true;
    } catch (const Engine::ArgumentError&) {
        return false;
    }
}

void VqRewardingHelper::GiveReward(const Rewarding::RewardData& rewardData, const std::string& source) {
    const UserPrefs::OneSave oneSave;
    // The order of the three loops is the order of display: skins, then currencies, then parts.
    for (const std::string& skinId : rewardData.skins) Guarded("giving a skin", [&] { GiveSkin(skinId, source); });
    for (const auto& [currencyId, amount] : rewardData.currencies)
        rewardsManager->QueueReward(currencyId, amount, source);
    for (const std::string& partId : rewardData.skinParts)
        Guarded("giving a skin part", [&] { GiveSkinPart(partId, source); });
    UserPrefs::Save();
}

// Notes which parts the player had before this reward. It must therefore run before the unlocking,
// which is why GiveSkin and GiveSkinPart both queue first and unlock after.
void VqRewardingHelper::QueueSkinReward(const RewardItem& reward, const std::string& skinId,
                                        const std::string& source) {
    DisplayRewardItem item{reward, source};
    item.earlierParts = characterManager->GetCharacterUnlockedSkinData(skinId);
    rewardsManager->QueueReward(item);
}

void VqRewardingHelper::GiveSkin(const std::string& skinId, const std::string& source) {
    // The result isn't used. The call stands first so that an unknown skin is neither queued nor
    // unlocked.
    characterManager->GetSkinProgressionStateBySkinId(skinId); // throws
    if (!characterManager->CharacterHasAllParts(skinId)) QueueSkinReward(RewardItem(skinId), skinId, source);
    characterManager->UnlockFullSkin(skinId, source);
}

void VqRewardingHelper::GiveSkinPart(const std::string& skinPartId, const std::string& source) {
    // Throws for an unknown part before anything is queued; GiveReward calls this under Guarded
    // and goes on with the next part.
    const auto [skinId, part] = RewardItem::GetSkinPartFromString(skinPartId, characterManager);
    QueueSkinReward(RewardItem(RewardType::SkinPart, 1, 1, skinPartId), skinId, source);
    characterManager->UnlockSkinPart(skinId, part, source);
}

void VqRewardingHelper::GiveBoughtReward(const Rewarding::RewardData& rewardData, const std::string& source,
                                         const RewardingPurchase& purchase) {
    // GiveReward only queues currencies for display, so they are credited here, each in a call of
    // its own with the same receipt.
    for (const auto& [currencyId, amount] : rewardData.currencies) CreditBoughtCurrency(currencyId, amount, purchase);
    // No currency means that the loop above reported nothing, so the purchase is reported by
    // itself.
    if (rewardData.currencies.empty())
        Guarded("reporting a purchase",
                [&] { currencyManager->PurchasedNonCurrency(purchase.iapPack.id, purchase.receiptData, true); });
    GiveReward(rewardData, source);
    // Comes after GiveReward because NotePaidSkins reads the unlocked parts of each skin, which
    // should include those just bought.
    Guarded("noting what was paid for", [&] { NotePaidSkins(rewardData); });
}

void VqRewardingHelper::NotePaidSkins(const Rewarding::RewardData& rewardData) {
    for (const std::string& skinId : rewardData.skins)
        characterManager->NotePaidSkin(skinId, characterManager->GetCharacterUnlockedSkinData(skinId));
    for (const std::string& partId : rewardData.skinParts) {
        const auto [skinId, part] = RewardItem::GetSkinPartFromString(partId, characterManager);
        characterManager->NotePaidSkin(skinId, part);
    }
}

void VqRewardingHelper::CreditBoughtCurrency(const std::string& currencyId, int amount,
                                             const RewardingPurchase& purchase) {
    Guarded("crediting a purchase", [&] {
        currencyManager->PurchasedCurrency(currencyId, amount, purchase.iapPack.id, purchase.receiptData, true, true);
    });
}

}
