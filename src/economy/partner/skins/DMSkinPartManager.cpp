/*
 * Turns the remote configuration and a few saved values into answers about earning and spending
 * skin chips. UpdateGridConfig fills the rules, the whole skins and the two part lists, so the
 * questions mean little before Init has registered for it. The start and pass rewards of gadgets
 * share one daily count, which RefreshGadgetDay resets. Prices and part choices rest on the unlock
 * progress that CharacterManager reports. Nothing here gives or takes chips: callers do that and
 * then report back through methods such as AddGadgetCanRewardTimes.
 */
#include "economy/partner/skins/DMSkinPartManager.h"

#include "characters/CharacterManager.h"
#include "characters/roster/CharacterCustomizations.h"
#include "core/config/ConfigDispatcher.h"
#include "core/logging/KvLog.h"
#include "economy/partner/skins/StoredDates.h"
#include "engine/values/Numbers.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// The saved values are found by these names, so a renamed key loses the player's count or day.
constexpr const char* GadgetTimesKey = "DMSkinPartManager_m_GadgetCanRewardTimes";
constexpr const char* GadgetDayKey = "DMSkinPartManager_m_GadgetCanRewardDatetime";
constexpr const char* FirstBoxDayKey = "DMSkinPartManager_FirstRcnBoxRewarded_Time";
constexpr const char* HandDayKey = "DMSkinPartManager_IsCanShowHand_Time";

// Each name is a skin id and its value the price as text. A price of 0 passes, but "-5" or "abc"
// throws. The entries are built apart, so the caller's old list survives a throw.
std::vector<DMSkinPartData> ReadSkinEntries(const Json& prices, DMSkinType type) {
    std::vector<DMSkinPartData> entries;
    for (const std::string& id : prices.Names()) {
        const std::optional<int> price = ParseInt(prices[id].AsText());
        if (!price || *price < 0) throw FormatError("the price of " + id + " is no number of chips");
        entries.push_back({id, type, *price});
    }
    return entries;
}

DateTime ReadSkinShopTime(const Json& text) {
    const std::optional<DateTime> time = DateTime::Parse(text.AsText());
    if (!time) throw FormatError("\"" + text.AsText() + "\" is no date");
    return *time;
}

}

void DMSkinPartManager::Init() { configDispatcher->AddGridListenerAndUpdate(this); }

void DMSkinPartManager::UpdateGridConfig(const Json& grid) {
    // While the feature is closed, each new grid is read again and may still open it. Once open,
    // it isn't closed here when the end passes; AcitveDuration turns negative instead.
    if (isOpenSkinPart) return;
    const Json settings = grid["ext"]["gE"];
    try {
        if (settings.Has("sKCHP")) {
            ReadRules(settings["sKCHP"]);
            skins = ReadSkinEntries(settings["sKNP"]["skins"], DMSkinType::Skin);
            ReadPartList(parts1, settings["sKNP"]["part1"]);
            ReadPartList(parts2, settings["sKNP"]["part2"]);
        }
        if (settings.Has("sBS")) {
            lookWatchStateConfig = settings["sBS"]["watch"].AsBool();
            handpointStateConfig = settings["sBS"]["handpoint"].AsBool();
            shopiconStateConfig = settings["sBS"]["shopicon"].AsBool();
        }
        if (settings.Has("sKSP")) {
            const DateTime beginTime = ReadSkinShopTime(settings["sKSP"]["bTime"]);
            const DateTime now = Clock::LocalNow();
            endTime = ReadSkinShopTime(settings["sKSP"]["eTime"]);
            // The beginning belongs to the period and the end doesn't.
            isOpenSkinPart = now >= beginTime && now < endTime;
        }
        RefreshPartReward(parts1);
        RefreshPartReward(parts2);
        firstRcnBoxRewardedTime = StoredDates::Load(FirstBoxDayKey);
        isCanShowHandTime = StoredDates::Load(HandDayKey);
    } catch (const std::exception& error) {
        // Whatever was read before the error stays. A bad price or date throws before
        // isOpenSkinPart is set, so the feature remains closed until a later grid can be read.
        KvLog::ErrorT(Tag, "Error parsing grid game configuration: {0}", error.what());
    }
}

void DMSkinPartManager::ReadRules(const Json& rules) {
    isOpenGadget = rules["gadget"].AsBool();
    gadgetStartRewardAmount = rules["start"].AsInt(gadgetStartRewardAmount);
    gadgetPassRewardAmount = rules["pass"].AsInt(gadgetPassRewardAmount);
    gadgetCanRewardTimesConfig = rules["times"].AsInt(gadgetCanRewardTimesConfig);
    // Day and count are loaded before RefreshGadgetDay, which judges the one and may set the other
    // to zero.
    gadgetCanRewardDateTime = StoredDates::Load(GadgetDayKey);
    gadgetCanRewardTimes = UserPrefs::GetInt(GadgetTimesKey);
    RefreshGadgetDay();

    isOpenFirstRcnBox = rules["1st-rcnbox"].AsBool();
    firstRcnBoxRewardAmount = rules["1st-rcnbox-reward"].AsInt(firstRcnBoxRewardAmount);
    isOpenShopGift = rules["shopgift"].AsBool();
    shopGiftRewardAmount = rules["gift-num"].AsInt(shopGiftRewardAmount);
    // Without a wait the gift would have no end.
    if (const int minutes = rules["gift-time"].AsInt(); minutes > 0) shopGiftCdTime = minutes;
}

// Earning

void DMSkinPartManager::RefreshGadgetDay() {
    // A clock that was set back gives an earlier day than the stored one and so brings no new
    // rewards.
    if (StoredDates::Today() <= gadgetCanRewardDateTime) return;
    gadgetCanRewardTimes = 0;
    UserPrefs::SetInt(GadgetTimesKey, 0);
    gadgetCanRewardDateTime = StoredDates::Store(GadgetDayKey, StoredDates::Today());
}

bool DMSkinPartManager::CheckIsCanGadgetStartReward() {
    RefreshGadgetDay();
    return isOpenGadget && gadgetStartRewardAmount > 0 && gadgetCanRewardTimes < gadgetCanRewardTimesConfig;
}

// Counts to one past the limit on purpose. With a limit of 3, the third start makes the count 3
// and its stage may still pay, as 3 <= 3. A fourth start makes it 4, which marks a stage that pays
// nothing. Further starts change nothing.
void DMSkinPartManager::AddGadgetCanRewardTimes() {
    if (gadgetCanRewardTimes > gadgetCanRewardTimesConfig) return;
    UserPrefs::SetInt(GadgetTimesKey, ++gadgetCanRewardTimes);
    UserPrefs::SaveDelayed();
}

bool DMSkinPartManager::CheckIsCanGadgetPassReward() const {
    return isOpenGadget && gadgetPassRewardAmount > 0 && gadgetCanRewardTimes <= gadgetCanRewardTimesConfig;
}

// Asks about a later stage, not the current one: at a count of 3 with a limit of 3, the current
// stage still pays but the next won't.
bool DMSkinPartManager::IsCanGadgetPassReward() const {
    return CheckIsCanGadgetPassReward() && gadgetCanRewardTimes < gadgetCanRewardTimesConfig;
}

bool DMSkinPartManager::CheckIsCanFirstRcnBoxReward() const {
    return StoredDates::Today() > firstRcnBoxRewardedTime && isOpenFirstRcnBox && firstRcnBoxRewardAmount > 0;
}

void DMSkinPartManager::SetFirstRcnBoxRewardedTime() {
    firstRcnBoxRewardedTime = StoredDates::Store(FirstBoxDayKey, StoredDates::Today());
}

bool DMSkinPartManager::IsCanShowGo() {
    // The start check comes first because it also refreshes the day. The pass check relies on that
    // count and doesn't refresh it.
    return CheckIsCanGadgetStartReward() || IsCanGadgetPassReward() || CheckIsCanFirstRcnBoxReward();
}

// Spending

const DMSkinPartData* DMSkinPartManager::PartList::Current() const {
    // The pointer leads into `entries`, so it must not be kept across a new reading of the list.
    const auto entry = std::ranges::find(entries, partRewardKey, &DMSkinPartData::id);
    return entry == entries.end() ? nullptr : &*entry;
}

void DMSkinPartManager::ReadPartList(PartList& list, const Json& prices) {
    const std::string text = prices.Exists() ? prices.ToText() : "";
    // The whole text is compared, so even a changed price drops the saved choice and lets
    // RefreshPartReward choose again.
    if (text != UserPrefs::GetString(list.textKey)) {
        UserPrefs::SetString(list.textKey, text);
        UserPrefs::SetString(list.rewardKeyKey, "");
    }
    list.partRewardKey = UserPrefs::GetString(list.rewardKeyKey);
    list.entries = ReadSkinEntries(prices, DMSkinType::Part);
}

/// Chooses the skin that is closest to being complete, and the earliest of equals.
void DMSkinPartManager::RefreshPartReward(PartList& list) const {
    // A saved choice stands even when its skin has become complete. It then costs 0, and CanBuy
    // refuses it.
    if (!list.partRewardKey.empty() || list.entries.empty()) return;
    float best = -1;
    for (const DMSkinPartData& entry : list.entries) {
        if (!IsInRoster(entry)) continue;
        const float progress = characterManager->GetCharacterSkinUnlockProgress(entry.id);
        // Starting from -1 lets a skin with no parts win, and `<=` keeps the earlier of equals: of
        // 0.2, 0.6, 0.6 and 1, the second is chosen. If all are complete or unknown, the key stays
        // empty and the next refresh tries again.
        if (progress <= best || progress >= 1) continue;
        best = progress;
        list.partRewardKey = entry.id;
    }
    UserPrefs::SetString(list.rewardKeyKey, list.partRewardKey);
}

bool DMSkinPartManager::IsInRoster(const DMSkinPartData& entry) const {
    return characterManager->GetCharacterSkinGroup(entry.id) != nullptr;
}

bool DMSkinPartManager::IsComplete(const DMSkinPartData& entry) const {
    return characterManager->GetCharacterSkinUnlockProgress(entry.id) >= 1;
}

bool DMSkinPartManager::CanBuy(const DMSkinPartData& entry) const {
    const int chips = gameStateManager->currencyManager->GetBalanceForCurrency(VqCurrencyManager::DMSkinPartCurrencyId);
    // A complete skin costs 0, so without the middle check everyone could afford it. The roster is
    // asked first, before any progress is looked up.
    return IsInRoster(entry) && !IsComplete(entry) && PriceOf(entry) <= chips;
}

int DMSkinPartManager::PriceOf(const DMSkinPartData& entry) const {
    // For a part entry, skinPrice is the price of a single part, whatever the progress. A whole
    // skin at 400 with a progress of 0.25 costs 0.75 * 400 = 300. A complete part entry falls
    // through to the same sum and gets 0.
    if (entry.type == DMSkinType::Part && !IsComplete(entry)) return entry.skinPrice;
    const float missing = 1 - characterManager->GetCharacterSkinUnlockProgress(entry.id);
    return RoundToInt(missing * static_cast<float>(entry.skinPrice));
}

SkinPartType DMSkinPartManager::GetSkinCurPartBySkinId(const std::string& skinId) const {
    const SkinPartType all = characterManager->characterCustomizations->GetSkinPartTypes(skinId);
    const SkinPartType owned = characterManager->GetCharacterUnlockedSkinData(skinId);
    // The order of AllSkinParts decides which missing part is sold next.
    for (const SkinPartType part : CharacterManager::AllSkinParts)
        if (HasParts(all, part) && !HasParts(owned, part)) return part;
    // This answer alone doesn't tell that a part is missing; IsComplete does.
    return SkinPartType::HandsAddon;
}

// Leading the player to the shop

void DMSkinPartManager::CheckIsCanShowHand() {
    if (StoredDates::Today() <= isCanShowHandTime) {
        isCanShowHand = false;
        return;
    }
    // Takes null as well, since a part list may have no current skin.
    const auto canBuy = [this](const DMSkinPartData* entry) { return entry && CanBuy(*entry); };
    for (const DMSkinPartData& skin : skins)
        if (canBuy(&skin)) isCanShowHand = true;
    if (canBuy(parts1.Current()) || canBuy(parts2.Current())) isCanShowHand = true;
}

void DMSkinPartManager::SetShowHandTime() {
    // The day is used up only if the hand was really on show, so a visit without it leaves today's
    // hint available.
    if (IsCanShowHand()) isCanShowHandTime = StoredDates::Store(HandDayKey, StoredDates::Today());
}

std::string DMSkinPartManager::GetSkinPartIntoShopType() const {
    // The same word that DMSKinPartTipsState sends to the tracker for this entrance.
    if (intoShopType == DMSkinPartIntoShopType::Popup) return "pop-up";
    return intoShopType == DMSkinPartIntoShopType::Icon ? "icon" : "accidently";
}

}
