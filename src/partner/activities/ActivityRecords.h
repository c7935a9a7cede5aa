#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/List.h"
#include "engine/values/DateTime.h"
#include "monetisation/channel/PartnerContext.h"
#include "partner/activities/DromelActivityData.h"
#include "partner/activities/IDromelData.h"

namespace Dromel {

/// Reads the activity of its key once; a later list changes nothing. If the activity is missing or wrong, the record
/// is not ready, and nothing is thrown.
class ActivityRecord : public IDromelData {
public:
    void Init() final;
    bool DataReady() const override { return bDataReady; }
    void DataNoReady() { bDataReady = false; }

protected:
    explicit ActivityRecord(const char* key) : key(key) {}
    /// What it throws is logged.
    virtual void Load(const DromelActivityData& activity) = 0;

private:
    const char* key;
    bool bLoad = false, bDataReady = false;
};

/// An activity of a season, with tasks that run between two dates.
class DatedActivityRecord : public ActivityRecord {
public:
    bool bActivity = false;
    bool bTaskActivity = false;          // false if it was read outside the dates
    Engine::DateTime startTime, endTime; // local, each the midnight that begins its day

    bool DataReady() const override { return ActivityRecord::DataReady() && bActivity; }

protected:
    using ActivityRecord::ActivityRecord;
    void Load(const DromelActivityData& activity) override;
};

class DromelDragonBoatFestivalData : public DatedActivityRecord, public DromelSingleton<DromelDragonBoatFestivalData> {
public:
    static constexpr const char* DMDragonBoatFestivalKey = "DMDragonBoatFestival";
    DromelDragonBoatFestivalData() : DatedActivityRecord(DMDragonBoatFestivalKey) {}
};

class DromelSummerPuzzleData : public DatedActivityRecord, public DromelSingleton<DromelSummerPuzzleData> {
public:
    static constexpr const char* DMSummerPuzzleKey = "DMSummerPuzzle";
    DromelSummerPuzzleData() : DatedActivityRecord(DMSummerPuzzleKey) {}
};

class DromelSummerScratchData : public DatedActivityRecord, public DromelSingleton<DromelSummerScratchData> {
public:
    static constexpr const char* DMSummerScratchKey = "DMSummerScratch";
    DromelSummerScratchData() : DatedActivityRecord(DMSummerScratchKey) {}
};

struct DromelGameBGData {
    std::string miniGameID, publicAccountID;
};

/// Points to the partner's mini-game and public account.
class DromelGameBGDataConfig : public ActivityRecord, public DromelSingleton<DromelGameBGDataConfig> {
public:
    static constexpr const char* GameConfigKey = "WMGC";
    DromelGameBGData dromelGameBGDataList;

    DromelGameBGDataConfig() : ActivityRecord(GameConfigKey) {}

private:
    void Load(const DromelActivityData& activity) override;
};

struct DromelVideoRewardsData {
    std::string groupID, type, rewardsID;
    int amount = 0, qelAmount = 0;
};

/// Counts the video rewards of a day. Making one on a new UTC day resets the stored count.
struct DromelVideoRewardDay {
    int currentDay = 0; // of the year
    int rewardTimes = 0;

    DromelVideoRewardDay();
};

/// The table of rewards for videos. The plug-in gets it if it has enough rows for a wheel.
class DromelVideoRewardData : public ActivityRecord, public DromelSingleton<DromelVideoRewardData> {
public:
    static constexpr const char* VideoRewardKey = "VideoReward";
    DromelVideoRewardDay dromelVideoRewardDay;
    Engine::List<DromelVideoRewardsData> dromelVideoRewardsDataList;
    bool bActivity = false;
    bool bHaveVideoRerward = false; // the plug-in has got the table
    Engine::Callback<> finishData;
    int times = 5, qelWheelTimes = 0;
    std::string videoRewardContext;

    DromelVideoRewardData() : ActivityRecord(VideoRewardKey) {}
    bool DataReady() const override { return ActivityRecord::DataReady() && bActivity; }

private:
    void Load(const DromelActivityData& activity) override;
};

struct DromelWechatDialogData {
    bool enable = false;
    std::string channelName; // several, with commas between them
};

/// Switches the dialog about the partner's public account on for some channels.
class DromelWechatDialogDataMgr : public ActivityRecord, public DromelSingleton<DromelWechatDialogDataMgr> {
public:
    static constexpr const char* WechatDialogKey = "WechatDialog";
    DromelWechatDialogData dromelWechatDialogDataList;
    bool bActivity = false;
    bool wechatDialogEnable = false;

    DromelWechatDialogDataMgr() : ActivityRecord(WechatDialogKey) {}
    bool DataReady() const override { return ActivityRecord::DataReady() && bActivity; }
    /// Never switches it off.
    void SetWechatDialogEnable(bool enable, const std::string& channels);

private:
    void Load(const DromelActivityData& activity) override;
};

}
