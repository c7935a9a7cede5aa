#pragma once

#include <map>

#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"
#include "partner/ads/ADData.h"
#include "partner/ads/AdRules.h"

namespace Engine {
class Camera;
class Json;
}

namespace Dromel::AD {

/// One native advert, as the phone has handed it over.
struct DromelADData {
    std::string id;
    std::string tag;
    std::string content;
    std::string url;    // of the icon
    std::string bigUrl; // of the large picture
    std::string btnText;
    std::string iconName; // the title
    std::string type;     // see `IsDetailsAd`
    bool isShow = false;
    bool isClick = false;
    std::shared_ptr<AdPicture> adTex; // only interstitials come with their picture
    bool isAnnounced = false;         // its picture is no longer on its way

    const std::string& PictureAddress() const { return url.empty() ? bigUrl : url; }
    bool IsFresh() const { return !isShow && !isClick; }
    std::string ToString() const;
};

/// Receives native adverts from the phone, keeps the last of each tag, and reports shows and clicks. The phone finds
/// it by the name of its object, "DromelADManager".
class DromelADManager : public Engine::Component {
public:
    static constexpr const char* FoodTag = "1001";
    static constexpr const char* InterstitialTag = "1002";
    static constexpr const char* WheelTag = "1003";
    static constexpr const char* IPTag = "P"; // a full-screen interstitial
    static constexpr const char* IYTag = "Y"; // a native one

    /// None while no such component exists.
    static Engine::Ref<DromelADManager> Instance() { return instance; }

    float adIntervalTime = 15;            // seconds for which a food-store advert stays
    std::shared_ptr<DromelADData> adData; // the last that came
    /// An interstitial is announced when its download has ended, and has no picture if that failed.
    Engine::CallbackList<std::shared_ptr<DromelADData>> onADReturn;

    /// Adverts are off for players who have paid.
    bool ADEnable() const;
    void SetADEnable(bool enable) { adEnable = enable; }

    /// Answers no without asking the phone while the last question is too recent.
    virtual bool getADDataReady(const std::string& tag);
    virtual bool GetNativeADReady(const std::string& tag);
    /// The phone's message: "JSON|tag|id". One of another form is dropped.
    virtual void getADDataFromPlugin(const std::string& text);
    void AddData(const std::string& tag, std::shared_ptr<DromelADData> data);
    std::shared_ptr<DromelADData> GetData(const std::string& tag) const;
    /// Whether a fresh advert is here, or the phone has one ready.
    bool DataExist(const std::string& tag);
    virtual bool WheelDataExist();
    bool InterstitialDataExist();

    // These three report to the phone, each time they are called.
    virtual void StartShowingNativeAd(const std::string& tag, const std::string& adId);
    virtual void SetNativeADClick(const std::string& tag, const std::string& adId);
    virtual void ADOnClick(const std::string& tag, const std::string& adId) { SetNativeADClick(tag, adId); }
    // These only mark the record.
    void SetShow(const std::string& tag);
    virtual void SetClick(const std::string& tag);
    virtual bool GetClickStatus(const std::string& tag) const;

    // Click regions go to the phone only on the channels that want them, and one of each kind at a time.
    virtual void callNativeAdXY(int x1, int y1, int x2, int y2);
    virtual void callOnNativeAdQuit();
    virtual void callOrdinaryAdXY(int x1, int y1, int x2, int y2);
    virtual void callOnOrdinaryAdQuit();

    bool interstitialNativeFull = false;
    bool interstitialNativeShow = false;
    InterstitialRules interstitialQueue;
    void ADDInterstitialShowTag(const std::string& tag);
    /// Goes on to the next rule.
    void SetInterstitialShowTag();
    /// The queue begins again at its end. Empty without rules.
    std::string CurrectInterstitialTag();
    virtual bool CanshowInterstitialByNative(bool showTemplate);
    virtual bool CanshowInterstitialByGeneral(bool showTemplate);

    // A subclass decides these.
    virtual Engine::Camera* GetUICamera() const { return nullptr; }
    virtual bool CanshowInterstitial(bool /*showTemplate*/) { return false; }
    virtual bool CanshowAD(bool /*showTemplate*/, const std::string& /*tag*/, const std::string& /*templateName*/) {
        return false;
    }

    void WhenCreated() override;
    void EachFrame() override;

    static void Register();

protected:
    virtual void Init() {}
    virtual void setADData(const Engine::Json& json, const std::string& tag, const std::string& id);

private:
    bool HasFreshData(const std::string& tag, const char* logLine);

    static inline Engine::Ref<DromelADManager> instance;
    bool adEnable = false;
    size_t currectInterstitialIndex = 0;
    std::map<std::string, std::shared_ptr<DromelADData>> dicData;
    bool showFoodAndroidAD = false;       // the phone knows an ordinary region
    bool showFoodAndroidADRegion = false; // the phone knows a native region
    ReadyThrottle throttle;
};

}
