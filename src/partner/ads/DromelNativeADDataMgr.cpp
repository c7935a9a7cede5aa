/*
 * Turns the parameters of one activity into switches on two managers, the older `DromelADManager`
 * and `adManager`, which may be absent. `Init` runs `Load` once, `Read` copies the JSON values
 * into strings, and `Apply` acts on them. The order in `Apply` matters: the older manager ignores
 * show tags while it is switched off, and the show order is read only after the allowed kinds are
 * known. `SetAdManager` has to come before `Init`, because a manager that is set later gets none
 * of these switches.
 */
#include "partner/ads/DromelNativeADDataMgr.h"

#include <algorithm>

#include "engine/values/Json.h"
#include "engine/values/Numbers.h"
#include "engine/values/Text.h"
#include "monetisation/channel/ChannelInfo.h"
#include "monetisation/channel/DMDebug.h"
#include "partner/activities/DromelUsersCenterManage.h"
#include "partner/ads/BaseADManager.h"
#include "partner/ads/older/DromelADManager.h"

namespace Dromel::AD {

namespace {

const std::string& OwnPlatformId() { return ChannelInfo::Instance().trackSdkConfig.platform_id; }

// Compares whole entries, so "6,13" lists platforms 6 and 13 but not 1 or 3.
bool ListsOwnPlatform(const std::string& platformIds) {
    return std::ranges::count(Engine::Split(platformIds, ',', false), OwnPlatformId()) > 0;
}

}

// Two of the keys end in the platform's id: for platform 6 the order of kinds is under
// "InterstitialDisplayRule6". The reward list has no such ending, as it names the platforms in its
// value.
DromelNativeADData DromelNativeADData::Read(const Engine::Json& parameters, const std::string& platformId) {
    const bool isUnreadable = !parameters.IsObject();
    if (isUnreadable) DMDebug::LogError(parameters.ToText() + "DromelVideoRewardsData  ERROR!");
    return {.platformArray = parameters["platform_id"].AsText(),
            .interstitialDisplayRule = parameters["InterstitialDisplayRule"].AsText(),
            .interstitialShowInterval = parameters["InterstitialShowInterval"].AsText(),
            .interstitialDisplayRuleByChannel = parameters["InterstitialDisplayRule" + platformId].AsText(),
            .interstitialRuleByChannel = parameters["InterstitialRule" + platformId].AsText(),
            .rewardAdEnableByChannel = parameters["RewardAdEnable"].AsText(),
            .bError = isUnreadable};
}

void DromelNativeADDataMgr::Init() {
    // The mark is set before loading, so a load that fails is not tried again by a later call.
    if (std::exchange(bLoad, true)) return;
    bDataReady = Load();
}

bool DromelNativeADDataMgr::Load() {
    const DromelActivityData* activity = DromelUsersCenterManage::Instance()->GetDromelActivityData(NativeADKey);
    if (!activity) return false;
    try {
        Apply(DromelNativeADData::Read(activity->params_Config, OwnPlatformId()));
    } catch (const std::exception& error) {
        DMDebug::LogError(NativeADKey + activity->params_Config.ToText() + "ERROR! " + error.what());
        return false;
    }
    // `Apply` stops early on the same condition, so true means that the switches were really set.
    return !dromelNativeADDataList.platformArray.empty();
}

void DromelNativeADDataMgr::Apply(DromelNativeADData configuration) {
    dromelNativeADDataList = std::move(configuration);
    if (dromelNativeADDataList.platformArray.empty()) return;
    rewardAdEnable = ListsOwnPlatform(dromelNativeADDataList.rewardAdEnableByChannel);
    DMDebug::Log(std::string("RewardAdEnable is ") + TrueOrFalse(rewardAdEnable));

    DromelADManager& older = *DromelADManager::Instance();
    ApplyNativeSwitch(older);
    ApplyInterstitialRules(older);
    if (older.interstitialNativeShow) ApplyDisplayRule(older);
}

void DromelNativeADDataMgr::ApplyNativeSwitch(DromelADManager& older) {
    const bool isListed = ListsOwnPlatform(dromelNativeADDataList.platformArray);
    DMDebug::Log(std::string("ADEnable is ") + TrueOrFalse(isListed));
    // The older manager follows the list both ways, while `adManager` is only ever switched on
    // here.
    older.SetADEnable(isListed);
    if (isListed && adManager) adManager->SetEnable(true);
}

void DromelNativeADDataMgr::ApplyInterstitialRules(DromelADManager& older) {
    for (const std::string& rule :
         Engine::Split(Engine::ToUpper(dromelNativeADDataList.interstitialRuleByChannel), '^')) {
        if (rule == DromelADManager::IYTag) {
            if (adManager) adManager->interstitialADManager->setNativeYConfig(true);
            older.interstitialNativeShow = true;
            DMDebug::Log("InterstitialNativeShow is true ");
        } else if (rule == DromelADManager::IPTag) {
            if (adManager) adManager->interstitialADManager->setNativeFullPConfig(true);
            older.interstitialNativeFull = true;
            DMDebug::Log("InterstitialNativeFull is true");
        }
    }
}

// Writes the order out tag by tag: "Y:2^P:1" queues Y, Y, P. The limit is shared by all items, so
// with room for three, "Y:5^P:1" queues three Y and no P. Items without exactly one colon, or with
// another tag, are skipped and use no room.
void DromelNativeADDataMgr::ApplyDisplayRule(DromelADManager& older) {
    int room = InterstitialRules::MostTags;
    for (const std::string& item : Engine::Split(dromelNativeADDataList.interstitialDisplayRuleByChannel, '^', false)) {
        DMDebug::Log("InterstitialDisplayRuleByChannel is platformConfig: " + item);
        const auto pieces = Engine::Split(Engine::ToUpper(item), ':');
        if (pieces.size() != 2) continue;
        const std::string& tag = pieces[0];
        if (tag != DromelADManager::IPTag && tag != DromelADManager::IYTag) continue;
        // A count that is negative or no number becomes 0. `room` can't fall below 0, which keeps
        // the bounds of the clamp in order.
        const int count = std::clamp(Engine::ParseInt(pieces[1]).value_or(0), 0, room);
        room -= count;
        for (int i = 0; i < count; ++i) {
            older.ADDInterstitialShowTag(tag);
            if (adManager) adManager->interstitialADManager->ADDInterstitialShowTag(tag);
        }
    }
}

}
