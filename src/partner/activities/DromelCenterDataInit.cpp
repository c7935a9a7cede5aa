#include "partner/activities/DromelCenterDataInit.h"

#include "partner/activities/ActivityRecords.h"
#include "partner/ads/DromelNativeADDataMgr.h"

namespace Dromel {

namespace {

IDromelData* RecordOfKind(DataActivity kind) {
    switch (kind) {
    case DataActivity::VideoReward:
        return &DromelVideoRewardData::Instance();
    case DataActivity::NativeAD:
        return &AD::DromelNativeADDataMgr::Instance();
    case DataActivity::GameConfig:
        return &DromelGameBGDataConfig::Instance();
    case DataActivity::WechatDialog:
        return &DromelWechatDialogDataMgr::Instance();
    case DataActivity::DragonBoatFestival:
        return &DromelDragonBoatFestivalData::Instance();
    case DataActivity::SummerPuzzle:
        return &DromelSummerPuzzleData::Instance();
    case DataActivity::SummerScratch:
        return &DromelSummerScratchData::Instance();
    default:
        return nullptr;
    }
}

}

void DromelCenterDataInit::Init() {
    dataDics.insert({{DromelVideoRewardData::VideoRewardKey, {DataActivity::VideoReward}},
                     {"NativeAD", {DataActivity::NativeAD}},
                     {DromelGameBGDataConfig::GameConfigKey, {DataActivity::GameConfig}},
                     {"DoubleActivity", {DataActivity::DoubleActivity}},
                     {DromelWechatDialogDataMgr::WechatDialogKey, {DataActivity::WechatDialog}},
                     {DromelDragonBoatFestivalData::DMDragonBoatFestivalKey, {DataActivity::DragonBoatFestival}},
                     {DromelSummerPuzzleData::DMSummerPuzzleKey, {DataActivity::SummerPuzzle}},
                     {DromelSummerScratchData::DMSummerScratchKey, {DataActivity::SummerScratch}}});
}

void DromelCenterDataInit::InitCenterData(const std::string& key) {
    const auto found = dataDics.find(key);
    if (found == dataDics.end()) return;
    DromelCenterData& entry = found->second;
    entry.dromelData = RecordOfKind(entry.kind);
    if (entry.dromelData) entry.dromelData->Init();
}

bool DromelCenterDataInit::HaveCenterData(const std::string& key) const {
    const auto found = dataDics.find(key);
    return found != dataDics.end() && found->second.dromelData && found->second.dromelData->DataReady();
}

}
