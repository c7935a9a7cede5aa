#include "partner/activities/ActivityRecords.h"

#include "engine/time/Clock.h"
#include "engine/values/Text.h"
#include "monetisation/channel/ChannelInfo.h"
#include "monetisation/channel/DMDebug.h"
#include "partner/activities/DromelUsersCenterManage.h"
#include "partner/platform/DromelGrid.h"
#include "partner/platform/DromelPluginBase.h"
#include "partner/platform/DromelUserPrefs.h"

namespace Dromel {

using namespace Engine;

namespace {

DateTime ReadActivityDate(const Json& parameters, const char* name) {
    const auto date = DateTime::ParseExact(std::to_string(parameters[name].AsInt()), "yyyyMMdd");
    if (!date) throw FormatError(std::string(name) + " is no date");
    return *date;
}

}

void ActivityRecord::Init() {
    if (std::exchange(bLoad, true)) return;
    const DromelUsersCenterManage* list = DromelUsersCenterManage::Instance();
    const DromelActivityData* activity = list ? list->GetDromelActivityData(key) : nullptr;
    if (!activity) return;
    bDataReady = true;
    try {
        Load(*activity);
    } catch (const std::exception&) {
        bDataReady = false;
        DMDebug::LogError(activity->activity_Name + activity->activity_Content + "ERROR!");
    }
}

void DatedActivityRecord::Load(const DromelActivityData& activity) {
    const Json& parameters = activity.params_Config;
    bActivity = DromelGrid::GridBool(parameters, "Activity", false);
    bTaskActivity = DromelGrid::GridBool(parameters, "TaskActivity", false);
    startTime = ReadActivityDate(parameters, "StartTime");
    endTime = ReadActivityDate(parameters, "EndTime");
    const DateTime now = Clock::LocalNow();
    if (now < startTime || now > endTime) bTaskActivity = false;
}

void DromelGameBGDataConfig::Load(const DromelActivityData& activity) {
    dromelGameBGDataList = {activity.params_Config["MgID"].AsText(), activity.params_Config["PAID"].AsText()};
    if (dromelGameBGDataList.miniGameID.empty()) DataNoReady();
}

DromelVideoRewardDay::DromelVideoRewardDay() : currentDay(Clock::UtcNow().DayOfYear()) {
    if (DromelUserPrefs::GetInt("VideoRewardDay") != currentDay) {
        DromelUserPrefs::SetInt("VideoRewardDay", currentDay);
        DromelUserPrefs::SetInt("RewardTimes", 0);
    }
    rewardTimes = DromelUserPrefs::GetInt("RewardTimes");
}

void DromelVideoRewardData::Load(const DromelActivityData& activity) {
    constexpr int RowsOfWheel = 16;
    const Json& parameters = activity.params_Config;
    bActivity = activity.activity_Enable;
    videoRewardContext = activity.activity_Content;
    times = DromelGrid::GridInt(parameters, "Times", 0);
    qelWheelTimes = DromelGrid::GridInt(parameters, "WheelTimes", 0);
    if (!parameters.Has("Reward")) return DataNoReady();

    for (const Json& row : parameters["Reward"].Items()) {
        if (!row.IsObject()) {
            DMDebug::LogError(row.ToText() + "DromelVideoRewardsData  ERROR!");
            continue;
        }
        dromelVideoRewardsDataList.push_back({.groupID = row["GroupID"].AsText(),
                                              .type = row["Type"].AsText(),
                                              .rewardsID = row["RewardsID"].AsText(),
                                              .amount = row["Amount"].AsInt(),
                                              .qelAmount = row["a"].AsInt()});
    }
    if (dromelVideoRewardsDataList.Count() >= RowsOfWheel) {
        DromelPluginManage::Instance().CreateVideoReward(
            std::make_shared<List<DromelVideoRewardsData>>(dromelVideoRewardsDataList));
        bHaveVideoRerward = true;
    }
    finishData();
}

void DromelWechatDialogDataMgr::Load(const DromelActivityData& activity) {
    const Json& parameters = activity.params_Config;
    bActivity = activity.activity_Enable;
    dromelWechatDialogDataList = {parameters["Enable"].AsBool(), parameters["ChannelName"].AsText()};
    SetWechatDialogEnable(dromelWechatDialogDataList.enable, dromelWechatDialogDataList.channelName);
}

void DromelWechatDialogDataMgr::SetWechatDialogEnable(bool enable, const std::string& channels) {
    if (!enable) return;
    for (const std::string& channel : Split(channels, ','))
        if (Trim(channel) == ChannelInfo::Instance().GetChannelName()) wechatDialogEnable = true;
}

}
