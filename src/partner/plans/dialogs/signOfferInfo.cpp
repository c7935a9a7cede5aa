#include "partner/plans/dialogs/signOfferInfo.h"

#include "core/prefs/UserPrefs.h"
#include "economy/partner/skins/StoredDates.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"
#include "partner/plans/DromelOfferManager.h"
#include "partner/platform/DromelPluginBase.h"
#include "partner/platform/DromelUserPrefs.h"

namespace Dromel {

using namespace Engine;

namespace {

constexpr int DaysOfCalendar = 7;

}

void SignOffer_rewardInfo::changeState(SignOfferRewardInfoType state) {
    if (lock_img) lock_img->SetActive(state == SignOfferRewardInfoType::Rewarded);
    if (rewarded) rewarded->SetActive(state == SignOfferRewardInfoType::Rewarded);
    if (rewarding) rewarding->SetActive(state == SignOfferRewardInfoType::Rewarding);
    if (lock) lock->SetActive(state == SignOfferRewardInfoType::Lock);
}

void SignOffer_rewardInfo::setReward_count(int count) {
    if (reward_count) reward_count->SetText(std::to_string(count));
}

void SignOffer_rewardInfo::Register() {
    Class<SignOffer_rewardInfo, Component>("SignOffer_rewardInfo")
        .Field("Lock_img", &SignOffer_rewardInfo::lock_img)
        .Field("reward_count", &SignOffer_rewardInfo::reward_count)
        .Field("Rewarded", &SignOffer_rewardInfo::rewarded)
        .Field("Rewarding", &SignOffer_rewardInfo::rewarding)
        .Field("Lock", &SignOffer_rewardInfo::lock);
}

bool signOfferInfo::TransmissionData(const ActivityInput& input) {
    signOffer = std::dynamic_pointer_cast<DromelSignOfferData>(OfferOf(input));
    return signOffer && !signOffer->dromelOfferTypeDatas.empty();
}

void signOfferInfo::WhenStarted() {
    if (!signOffer || !signOffer->NowReadyToShow()) return CloseDialog();
    if (user_coins_info && user_diamonds_info) {
        user_coins_info->SetText(std::to_string(OfferManager().GetGameCurrencyData("coins")));
        user_diamonds_info->SetText(std::to_string(OfferManager().GetGameCurrencyData("diamonds")));
    }
    ChooseToday();
    SetUpVideoButton();
    OnTap(FindButton("SignButton"), [this] { SignToday(1); });
    for (int cell = 0; cell < DaysOfCalendar; ++cell) Guarded("day of the calendar", [&] { ShowDay(cell); });
    DromelPluginManage::Instance().AddKvBQEvents({.groupId = "dromel-Sign",
                                                  .eventId = "show",
                                                  .p1 = signOffer->key,
                                                  .p3 = DromelUserPrefs::GetInt(DromelSignOfferData::LoginDaysKey),
                                                  .p4 = reward_Pack.value,
                                                  .p5 = reward_Pack.id});
}

void signOfferInfo::ChooseToday() {
    const auto& rewards = signOffer->dromelOfferTypeDatas;
    const int days = std::min(rewards.Count(), 2 * DaysOfCalendar);
    // The list may have become shorter since the last signing.
    day_Index = std::clamp(DromelUserPrefs::GetInt(DromelSignOfferData::DayIndexKey), 0, days - 1);
    const bool hasSigned = DromelUserPrefs::GetInt(DromelSignOfferData::LastSignDayKey) != 0;
    if (hasSigned && ++day_Index == days) day_Index = days > DaysOfCalendar ? DaysOfCalendar : 0;

    reward_Pack = rewards[day_Index];
    if (OfferManager().IsOwnedItem(reward_Pack.id))
        reward_Pack = OfferManager().returnDromelofferTypeData(reward_Pack.id);
    // A day that can't be signed would be the calendar's last.
    if (!OfferManager().CanGrant(reward_Pack)) reward_Pack = signOffer->defaultRewardItem;
}

void signOfferInfo::SetUpVideoButton() {
    Button* button = FindButton("WatchVideoBtn");
    if (!button) return;
    const auto isIn = [this](const char* word) { return reward_Pack.id.find(word) != std::string::npos; };
    const bool canDouble = isIn("coins") || isIn("diamonds") || isIn("potion");
    button->GetObject().SetActive(canDouble && OfferManager().VideoAvalible());
    OnTap(button, [] { OfferManager().showVideoClip(); });
    videoSource = &OfferManager();
    videoSource->AddWatchVideoListener({this, &signOfferInfo::watchVideoComplete},
                                       {this, &signOfferInfo::watchVideoFailed});
}

void signOfferInfo::WhenDisabled() {
    if (!videoSource) return;
    videoSource->RemoveWatchVideoListener({this, &signOfferInfo::watchVideoComplete},
                                          {this, &signOfferInfo::watchVideoFailed});
}

void signOfferInfo::ShowDay(int cellIndex) {
    const Transform& cell = itemGroup->Child(cellIndex);
    const int day = day_Index / DaysOfCalendar * DaysOfCalendar + cellIndex;
    const auto& rewards = signOffer->dromelOfferTypeDatas;
    cell.GetObject().SetActive(day < rewards.Count());
    if (day >= rewards.Count()) return;

    const DromelOfferTypeData& planned = day == day_Index ? reward_Pack : rewards[day];
    const DromelOfferTypeData& reward = OfferManager().CanGrant(planned) ? planned : signOffer->defaultRewardItem;
    const Ref<SignOffer_rewardInfo> info = cell.GetComponent<SignOffer_rewardInfo>();
    info->setReward_count(reward.value);
    using enum SignOfferRewardInfoType;
    info->changeState(day < day_Index ? Rewarded : day == day_Index ? Rewarding : Lock);

    const Ref<Transform> icon = cell.FindDeep("Icon");
    const Ref<Image> image = icon->GetComponent<Image>();
    const auto known = std::ranges::find(rewardIcon, reward.id, &RewardIconType::type);
    image->SetEnabled(known != rewardIcon.end());
    if (known != rewardIcon.end()) image->SetSprite(known->icon);

    const Ref<Button> button = cell.GetComponent<Button>();
    button->SetInteractable(day == day_Index);
    if (day == day_Index) OnTap(button, [this] { SignToday(1); });
}

void signOfferInfo::SignToday(int factor) {
    if (IsLeaving() || !signOffer->IsOnOffer() || !OfferManager().CanGrant(reward_Pack)) return;
    const Brenvik::UserPrefs::OneSave dayAndReward;
    const int64_t loginDays = DromelUserPrefs::GetInt(DromelSignOfferData::LoginDaysKey);
    Brenvik::Velmora::StoredDates::StoreToday(DromelSignOfferData::LastSignDateKey,
                                              DromelSignOfferData::LastSignDayKey);
    DromelUserPrefs::SetInt(DromelSignOfferData::DayIndexKey, day_Index);
    DromelUserPrefs::SetInt(DromelSignOfferData::LoginDaysKey, static_cast<int>(loginDays + 1));
    Brenvik::UserPrefs::Save();
    actionShowEvent(*signOffer);
    Sign(signOffer->key, Format("{0},{1}", reward_Pack.id, reward_Pack.Times(factor)));
    OnExit();
}

void signOfferInfo::Register() {
    RecordClass<RewardIconType>("RewardIconType")
        .Field("Type", &RewardIconType::type)
        .Field("Icon", &RewardIconType::icon);
    Class<signOfferInfo, DMActionActivity>("SignOfferInfo") // in content, components begin with a capital
        .Field("ItemGroup", &signOfferInfo::itemGroup)
        .Field("user_coins_info", &signOfferInfo::user_coins_info)
        .Field("user_diamonds_info", &signOfferInfo::user_diamonds_info)
        .Field("RewardIcon", &signOfferInfo::rewardIcon);
}

}
