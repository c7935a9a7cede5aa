#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "monetisation/channel/PartnerContext.h"
#include "partner/activities/IDromelData.h"

namespace Engine {
class Json;
}

namespace Dromel::AD {

class BaseADManager;
class DromelADManager;

/// The parameters of the "NativeAD" activity that concern this phone's platform. Missing ones are empty.
struct DromelNativeADData {
    std::string platformArray; // "6,13": the platforms that show native adverts
    std::string interstitialDisplayRule;
    std::string interstitialShowInterval;
    std::string interstitialDisplayRuleByChannel; // "Y:2^P:1": two native ones, then one full-screen
    std::string interstitialRuleByChannel;        // "Y^P": the kinds that are allowed
    std::string rewardAdEnableByChannel;          // a list of platforms
    bool bError = false;

    static DromelNativeADData Read(const Engine::Json& parameters, const std::string& platformId);
};

/// Switches both advert managers as the "NativeAD" activity says.
class DromelNativeADDataMgr : public IDromelData, public DromelSingleton<DromelNativeADDataMgr> {
public:
    static constexpr const char* NativeADKey = "NativeAD";

    DromelNativeADData dromelNativeADDataList;
    bool bActivity = false; // nothing sets it, so `DataReady` answers no
    bool bDataReady = false;
    bool rewardAdEnable = false;

    /// Only the first call reads the activity. The `DromelADManager` has to exist by then.
    void Init() override;
    bool DataReady() const override { return bDataReady && bActivity; }
    void LoadVideoReward() { Init(); }
    void SetAdManager(BaseADManager& manager) { adManager = &manager; }
    void DataNoReady() { bDataReady = false; }

    /// Switches the managers. Throws without a `DromelADManager`.
    void Apply(DromelNativeADData configuration);

private:
    bool Load();
    void ApplyNativeSwitch(DromelADManager& older);
    void ApplyInterstitialRules(DromelADManager& older);
    void ApplyDisplayRule(DromelADManager& older);

    bool bLoad = false;
    Engine::Ref<BaseADManager> adManager;
};

}
