#pragma once

#include <map>
#include <memory>

#include "engine/objects/Object.h"
#include "partner/ads/ADData.h"
#include "partner/ads/AdRules.h"
#include "partner/ads/NativeAdPlugin.h"

namespace Dromel::AD {

/// The rules for interstitials, as the partner's configuration gives them.
class DMInterstitialADManager {
public:
    virtual ~DMInterstitialADManager() = default;

    InterstitialRules interstitialQueue;
    bool adEnable = false;
    bool interstitialNativeFull = false;
    bool interstitialNativeShow = false;

    void Init(BaseADManager& manager) { baseADManager = &manager; }
    void SetEnable(bool enable) { adEnable = enable; }
    void setNativeYConfig(bool on) { interstitialNativeShow = on; }
    void setNativeFullPConfig(bool on) { interstitialNativeFull = on; }
    /// Does nothing while adverts are off.
    void ADDInterstitialShowTag(const std::string& tag);

private:
    BaseADManager* baseADManager = nullptr; // owns these rules
};

/// Keeps one native advert for each place, and reports its first show and its first click to the phone.
class BaseADManager : public Engine::Object {
public:
    NativeAdPlugin adPlugin;
    std::unique_ptr<DMInterstitialADManager> interstitialADManager;

    /// Also makes it the manager that `DromelNativeADDataMgr` switches on.
    virtual void Init(std::unique_ptr<DMInterstitialADManager> interstitial);
    /// Does nothing on other channels than oppo and vivo.
    virtual void SetEnable(bool enable);
    bool ADEnable() const { return adEnable; }
    virtual void Update();

    /// Answers no without asking the phone while the last question is too recent.
    virtual bool getADDataReady(ADType tag);
    bool checkRequest() const { return throttle.MayAsk(); }
    void resetTimeinterval() { throttle.timeinterval = 0; }

    /// Takes the place of the advert with the same tag.
    void AddData(std::shared_ptr<ADData> data);
    std::shared_ptr<ADData> GetData(ADType tag) const;
    void SetShow(ADType tag);
    virtual void SetClick(ADType tag);

    virtual void DebugADLog(const std::string&) {}
    /// Called for each rule that is added.
    virtual void GetDataCallBack() {}

private:
    bool adEnable = false;
    std::map<ADType, std::shared_ptr<ADData>> dicData;
    ReadyThrottle throttle;
};

}
