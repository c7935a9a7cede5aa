/*
 * Reads the partner's plans and decides which of them the player can have now. ParseOfferData
 * reads what the kinds share and leaves the rest to the virtual ParseData, whose result becomes
 * `ready`. Later IsOnOffer first lets CheckCanShow bring `enable` up to date, and then asks
 * whether it is the plan's turn. For groups, owned items and the list of dialogs the plans ask
 * their manager, so its group table must be current before they are asked.
 */
#include "partner/plans/DromelOfferData.h"

#include "core/prefs/UserPrefs.h"
#include "core/util/Wait.h"
#include "economy/partner/skins/StoredDates.h"
#include "engine/time/Clock.h"
#include "engine/values/Numbers.h"
#include "engine/values/Text.h"
#include "monetisation/channel/DMDebug.h"
#include "partner/plans/DromelOfferManager.h"
#include "partner/platform/DromelUserPrefs.h"

namespace Dromel {

using namespace Engine;

DromelActivityTypEnum DromelActivityType(std::string_view text) {
    if (text == "StoreEnter") return DromelActivityTypEnum::StoreEnter;
    if (text == "OfferDialog") return DromelActivityTypEnum::OfferDialog;
    if (text == "SignDialog") return DromelActivityTypEnum::SignDialog;
    return DromelActivityTypEnum::None;
}

DromelActivityPayEnum DromelActivityPay(std::string_view id) {
    if (id == "coins") return DromelActivityPayEnum::Coins;
    if (id == "diamonds") return DromelActivityPayEnum::Diamonds;
    if (id == "rmb") return DromelActivityPayEnum::Rmb;
    return DromelActivityPayEnum::None;
}

std::optional<DateTime> OfferExpiry::Find(const std::string& offerKey) {
    const int64_t ticks = ParseInt64(Preferences::GetText(offerKey + "time")).value_or(0);
    // A missing or unreadable text counts as 0 and gives no date, as does a number beyond what
    // DateTime can hold.
    if (ticks <= 0 || ticks > DateTime::Most.Ticks()) return std::nullopt;
    return DateTime(ticks, DateTime::Kind::Local);
}

DateTime OfferExpiry::Start(const std::string& offerKey, int days) {
    const DateTime now = Clock::LocalNow();
    const TimeSpan whole = TimeSpan::FromDays(days);
    const auto known = Find(offerKey);
    Brenvik::Wait wait = known ? Brenvik::Wait(*known) : Brenvik::Wait::For(whole, now);
    // With 3 days and nothing stored, the end is three days from now and is stored below. Later
    // calls return that same moment while Limit has nothing to cut, so opening the dialog again
    // doesn't prolong the offer.
    if (known && !wait.Limit(whole, now)) return *known;
    Preferences::SetText(offerKey + "time", std::to_string(wait.End().Ticks()));
    Brenvik::UserPrefs::SaveDelayed();
    return wait.End();
}

// Any plan

void DromelOfferDataBase::ParseOfferData(const DromelActivityData& activity) {
    const Json& node = activity.params_Config;
    key = node["key"].AsText();
    path = node["Path"].AsText();
    panelPath = node["PanelPath"].AsText();
    type = DromelActivityType(node["activityType"].AsText());
    priority = node["Priority"].AsInt();
    version = node["Version"].AsText();
    // Needs `key`, which is part of the flag's name.
    enable = IsStoredAsEnabled();

    // Cleared first, so that an early return or an exception leaves the plan unusable.
    ready = false;
    if (type == DromelActivityTypEnum::None || key.empty() || (path.empty() && panelPath.empty())) return;
    try {
        ready = ParseData(node);
    } catch (const std::exception& error) {
        DMDebug::LogError(key + ": " + error.what());
    }
}

std::string DromelOfferDataBase::EnableKey() const { return manager.dromelGameKey + "DMPlanKey-" + key; }

// A plan whose flag was never stored counts as enabled.
bool DromelOfferDataBase::IsStoredAsEnabled() const { return DromelUserPrefs::GetBool(EnableKey(), true); }

void DromelOfferDataBase::SetEnable(bool value) {
    enable = value;
    DromelUserPrefs::SetInt(EnableKey(), value ? 1 : 0);
}

bool DromelOfferDataBase::IsOnOffer() {
    CheckCanShow();
    return CanShow() && NowReadyToShow();
}

// Offers

bool DromelOfferData::ParseData(const Json& node) {
    // Stricter than ParseOfferData, which is content with one of the two paths: here both
    // templates must load.
    if (!DromelOfferManager::LoadTemplate(panelPath) || !DromelOfferManager::LoadTemplate(path)) return false;
    payID = node["PayID"].AsText();
    isGroup = node.Has("Group");
    group = node["Group"].AsText();
    groupIndex = isGroup ? node["GroupIndex"].AsInt() : 0;
    discount = node["Discount"].AsBool();
    discountText = discount ? node["DiscountText"].AsText() : "";
    time = node.Has("Day") && node["Time"].AsBool();
    day = time ? node["Day"].AsInt() : 0;

    const auto isWhole = [](const Json& item) { return item.Has("id") && item.Has("value"); };
    // A price that lacks its id or value drops the plan silently. An unknown currency or a
    // negative value throws instead, so that ParseOfferData logs it with the key. A price of 0 is
    // accepted.
    if (!isWhole(node["Pay"])) return false;
    payTypeData = {node["Pay"]["id"].AsText(), node["Pay"]["value"].AsInt()};
    if (DromelActivityPay(payTypeData.id) == DromelActivityPayEnum::None || payTypeData.value < 0)
        throw FormatError("there is no such price");

    if (!node.Has("reward")) throw FormatError("it has no reward");
    const std::vector<Json> rewards = node["reward"].Items();
    for (const Json& item : rewards)
        if (isWhole(item)) dromelOfferTypeDatas.push_back({Trim(item["id"].AsText()), item["value"].AsInt()});
    for (const Json& line : node["Descriptions"].Items()) descriptionList.push_back(line["Descript"].AsText());
    return !rewards.empty();
}

void DromelOfferData::CheckCanShow() {
    const auto expiry = OfferExpiry::Find(key);
    // An offer whose countdown was never started has no expiry and can't be over.
    const bool isOver = expiry && *expiry < Clock::LocalNow();
    const auto isOwned = [this](const DromelOfferTypeData& item) { return manager.IsOwnedItem(item.id); };
    // One owned item is enough to void the pack. Currencies never count as owned, so a pack of
    // coins and a skin depends on the skin alone.
    enable = IsStoredAsEnabled() && !isOver && manager.OfferItemIsBuy(dromelOfferTypeDatas) &&
             std::ranges::none_of(dromelOfferTypeDatas, isOwned);
}

bool DromelOfferData::NowReadyToShow() const { return !isGroup || manager.NowOffReadyToShow(group, groupIndex); }

// The calendar

bool DromelSignOfferData::ParseData(const Json& node) {
    // Read as text and parsed, so that a missing or malformed number makes the calendar not ready
    // instead of passing as 0.
    const auto defaultValue = ParseInt(node["DefaultReward"]["value"].AsText());
    defaultRewardItem = {node["DefaultReward"]["id"].AsText(), defaultValue.value_or(0)};
    return DromelOfferData::ParseData(node) && defaultValue.has_value();
}

bool DromelSignOfferData::NowReadyToShow() const {
    return !Brenvik::Velmora::StoredDates::IsToday(LastSignDateKey, LastSignDayKey);
}

// Entry buttons

std::shared_ptr<DromelOfferData> DromelOfferStoreData::OwnOffer() const {
    // Offers may share a dialog: the first that can be had counts.
    std::shared_ptr<DromelOfferData> own;
    // If offers A and B share the dialog and only B can be had, B is returned. If neither can, the
    // last match is returned all the same: it tells the callers that the button belongs to an
    // offer and not to the store.
    for (const auto& offer : manager.DromelOfferDialogList()) {
        if (offer->panelPath != panelPath) continue;
        if (offer->IsOnOffer()) return offer;
        own = offer;
    }
    return own;
}

void DromelOfferStoreData::CheckCanShow() {
    // A button with an offer of its own is judged in NowReadyToShow instead. One that is switched
    // off stays off until InitDromelOffer enables it again.
    if (!CanShow() || OwnOffer()) return;
    const auto isInStore = [](const std::shared_ptr<DromelOfferData>& offer) {
        offer->CheckCanShow();
        // Sign-in calendars don't keep the store's button alive, and an offer counts even when it
        // isn't its group's turn.
        return offer->type == DromelActivityTypEnum::OfferDialog && offer->CanShow();
    };
    if (!manager.OpensStore(*this) || std::ranges::none_of(manager.DromelOfferDialogList(), isInStore))
        SetEnable(false);
}

bool DromelOfferStoreData::NowReadyToShow() const {
    const auto own = OwnOffer();
    return !own || own->IsOnOffer();
}

}
