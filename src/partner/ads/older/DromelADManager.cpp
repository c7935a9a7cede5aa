/*
 * Asks the phone for adverts, reads what it sends and keeps the newest record for each tag.
 * `getADDataReady` asks through a throttle; the advert comes separately as text to
 * `getADDataFromPlugin`, and `setADData` stores it and announces it through `onADReturn`. Shows
 * and clicks are marked on the stored record and reported to the phone. The class also remembers
 * whether a click region is set and steps through the order of interstitial kinds.
 */
#include "partner/ads/older/DromelADManager.h"

#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"
#include "engine/values/Json.h"
#include "monetisation/channel/AndroidManager.h"
#include "monetisation/channel/ChannelInfo.h"
#include "monetisation/channel/DMDebug.h"
#include "partner/ads/AdPicture.h"
#include "partner/plans/framework/DromelCommonMain.h"
#include "partner/platform/DromelPluginBase.h"

namespace Dromel::AD {

namespace {

bool ChannelWantsNativeRegions() { return ChannelInfo::Instance().mChannel == MC::M_uc; }

bool ChannelWantsOrdinaryRegions() {
    const MC channel = ChannelInfo::Instance().mChannel;
    return channel == MC::M_meizu || channel == MC::M_m4399 || channel == MC::M_uc;
}

void TellPhoneOfAd(const std::string& call, const std::string& tag, const std::string& adId) {
    DMDebug::Log(call + ",tag:" + tag + ",ADID:" + adId);
    AndroidManager::Instance().ActivityCall(call, {tag, adId});
}

void TellPhoneOfRegion(const std::string& call, int x1, int y1, int x2, int y2) {
    DMDebug::Log(Engine::Format("{0}:{1},{2},{3},{4}", call, x1, y1, x2, y2));
    AndroidManager::Instance().ActivityCall(call, {x1, y1, x2, y2});
}

void WithdrawRegion(const std::string& call) {
    DMDebug::Log(call);
    AndroidManager::Instance().ActivityCall(call);
}

}

std::string DromelADData::ToString() const {
    return Engine::Format("ID:{0},Tag:{1},Content:{2},Url:{3},BtnText:{4},IconName:{5},Type:{6},BigUrl:{7})", id, tag,
                          content, url, btnText, iconName, type, bigUrl);
}

void DromelADManager::WhenCreated() {
    instance = this;
    Init();
}

void DromelADManager::EachFrame() { throttle.timeinterval += Engine::Clock::FrameStep(); }

bool DromelADManager::ADEnable() const {
    if (!adEnable) return false;
    const DromelCommonMain* root = DromelPluginManage::Instance().GetDromelCommonMain();
    // Paying users get no adverts. Without a root object the user counts as not paying.
    return !root || !root->dromelPaidUser;
}

bool DromelADManager::getADDataReady(const std::string& tag) {
    // False can also mean that it is too early to ask. Only real answers from the phone reach
    // `NoteAnswer`.
    if (!ADEnable() || !throttle.MayAsk()) return false;
    const bool ready = GetNativeADReady(tag);
    DMDebug::Log(std::string("flag===") + TrueOrFalse(ready));
    throttle.NoteAnswer(ready);
    return ready;
}

// Asks at once, without the throttle that `getADDataReady` applies.
bool DromelADManager::GetNativeADReady(const std::string& tag) {
    if (!ADEnable()) return false;
    DMDebug::Log("getNativeAdReady,tag:" + tag);
    return AndroidManager::Instance().ActivityCall<bool>("getNativeAdReady", {tag});
}

// Expects JSON, tag and id with bars between them, and splits from the end. From
// {"des":"a|b"}|food|17 the last bar gives the id 17, the one before it the tag food, and the bar
// inside the text stays in the JSON.
void DromelADManager::getADDataFromPlugin(const std::string& text) {
    if (!ADEnable()) return;
    DMDebug::Log("GetNativeAd: " + text);
    // The advert's own texts may hold bars.
    const size_t beforeId = text.rfind('|');
    // The test for 0 matters: 0 - 1 would wrap to the largest position, and the next search would
    // find the same bar again.
    if (beforeId == std::string::npos || beforeId == 0) return;
    const size_t beforeTag = text.rfind('|', beforeId - 1);
    if (beforeTag == std::string::npos) return;
    // Nothing stands before the tag, as in "|food|17". Only `adData` is blanked; the records by
    // tag stay, and no listener is called.
    if (beforeTag == 0) {
        adData = std::make_shared<DromelADData>();
        return;
    }
    const Engine::Json json = Engine::Json::TryParse(text.substr(0, beforeTag));
    // Text that doesn't parse to an object is dropped, and the stored records stay as they are.
    if (json.IsObject())
        setADData(json, text.substr(beforeTag + 1, beforeId - beforeTag - 1), text.substr(beforeId + 1));
}

void DromelADManager::setADData(const Engine::Json& json, const std::string& tag, const std::string& id) {
    const auto data = std::make_shared<DromelADData>();
    data->id = id;
    data->tag = tag;
    data->content = json["des"].AsText();
    data->url = json["iconUrl"].AsText();
    data->bigUrl = json["imgUrl"].AsText();
    data->btnText = json["clickBntext"].AsText();
    data->iconName = json["titil"].AsText();
    data->type = json["adType"].AsText();
    adData = data;
    AddData(tag, data);
    // Other kinds are announced without a picture, and the listener has to load it.
    if (tag != InterstitialTag) return onADReturn(data);

    // The record is already stored, so `GetData` can return it before it has a picture. The
    // handler holds the record itself, so a newer advert with the same tag can't receive this
    // picture.
    StartRoutine(AdPicture::Download(data->PictureAddress(), [this, data](std::shared_ptr<AdPicture> picture) {
        DMDebug::Log("the download of the interstitial's picture is done");
        data->adTex = std::move(picture);
        // Set even if the download brought no picture. Listeners are called then too, and tell the
        // failure by the empty `adTex`.
        data->isAnnounced = true;
        onADReturn(data);
    }));
}

void DromelADManager::AddData(const std::string& tag, std::shared_ptr<DromelADData> data) {
    // The old record's show and click marks go with it, so a new advert starts unclicked.
    dicData[tag] = std::move(data);
}

std::shared_ptr<DromelADData> DromelADManager::GetData(const std::string& tag) const {
    const auto found = dicData.find(tag);
    // An empty tag never finds a record.
    return tag.empty() || found == dicData.end() ? nullptr : found->second;
}

bool DromelADManager::HasFreshData(const std::string& tag, const char* logLine) {
    if (!ADEnable()) return false;
    const auto data = GetData(tag);
    // Here true means only that the phone has an advert ready; its record may not have arrived
    // yet.
    if (!data || !data->IsFresh()) return getADDataReady(tag);
    DMDebug::Log(logLine);
    return true;
}

bool DromelADManager::DataExist(const std::string& tag) { return HasFreshData(tag, "WheelDataExist is true"); }

bool DromelADManager::WheelDataExist() {
    if (!ADEnable()) DMDebug::Log("WheelDataExist().ADEnable===false");
    return DataExist(WheelTag);
}

bool DromelADManager::InterstitialDataExist() { return HasFreshData(InterstitialTag, "InterstitialDataExist is true"); }

void DromelADManager::StartShowingNativeAd(const std::string& tag, const std::string& adId) {
    if (!ADEnable()) return;
    // The mark is set only while adverts are enabled, together with the report to the phone.
    SetShow(tag);
    TellPhoneOfAd("showNativeAd", tag, adId);
}

void DromelADManager::SetNativeADClick(const std::string& tag, const std::string& adId) {
    if (!ADEnable()) return;
    SetClick(tag);
    TellPhoneOfAd("NativeAdClick", tag, adId);
}

void DromelADManager::SetShow(const std::string& tag) {
    if (const auto data = GetData(tag)) data->isShow = true;
}

void DromelADManager::SetClick(const std::string& tag) {
    if (const auto data = GetData(tag)) data->isClick = true;
}

bool DromelADManager::GetClickStatus(const std::string& tag) const {
    const auto data = GetData(tag);
    return data && data->isClick;
}

void DromelADManager::callNativeAdXY(int x1, int y1, int x2, int y2) {
    // Only one region is set at a time. A second call is ignored until `callOnNativeAdQuit` clears
    // the flag, so a moved region needs that call first.
    if (!ADEnable() || !ChannelWantsNativeRegions() || showFoodAndroidADRegion) return;
    showFoodAndroidADRegion = true;
    TellPhoneOfRegion("NativeAdXY", x1, y1, x2, y2);
}

void DromelADManager::callOnNativeAdQuit() {
    if (ADEnable() && std::exchange(showFoodAndroidADRegion, false)) WithdrawRegion("OnNativeAdQuit");
}

void DromelADManager::callOrdinaryAdXY(int x1, int y1, int x2, int y2) {
    // Ordinary adverts have their own flag and don't depend on `ADEnable`, so both kinds of region
    // can be set side by side.
    if (!ChannelWantsOrdinaryRegions() || showFoodAndroidAD) return;
    showFoodAndroidAD = true;
    TellPhoneOfRegion("OrdinaryAdXY", x1, y1, x2, y2);
}

void DromelADManager::callOnOrdinaryAdQuit() {
    // Reads and clears the flag in one step, so repeated calls withdraw the region once.
    if (std::exchange(showFoodAndroidAD, false)) WithdrawRegion("OnOrdinaryAdQuit");
}

void DromelADManager::ADDInterstitialShowTag(const std::string& tag) {
    // Tags that come while adverts are off are lost, not kept for later.
    if (!ADEnable()) return;
    DMDebug::Log("ADDInterstitialShowTag is value: " + tag);
    interstitialQueue.Add(tag);
}

void DromelADManager::SetInterstitialShowTag() {
    // May step past the end; `CurrectInterstitialTag` brings it back.
    if (ADEnable()) ++currectInterstitialIndex;
}

std::string DromelADManager::CurrectInterstitialTag() {
    const auto& tags = interstitialQueue.Tags();
    if (tags.empty()) return {};
    // With the tags Y, Y, P the index runs 0, 1, 2, and 3 becomes 0 again. Wrapping here, when the
    // tag is read, takes in tags that were added after the last step.
    if (currectInterstitialIndex >= tags.size()) currectInterstitialIndex = 0;
    return tags[currectInterstitialIndex];
}

bool DromelADManager::CanshowInterstitialByNative(bool showTemplate) {
    // Refuses when it is the turn of `IPTag`. An empty queue gives an empty tag, which passes this
    // test.
    return interstitialNativeShow && CurrectInterstitialTag() != IPTag && CanshowInterstitial(showTemplate);
}

bool DromelADManager::CanshowInterstitialByGeneral(bool showTemplate) {
    // Unlike the native check, this one doesn't look at whose turn it is.
    return interstitialNativeFull && CanshowInterstitial(showTemplate);
}

void DromelADManager::Register() {
    Engine::Class<DromelADManager, Engine::Component>("DromelADManager")
        .Field("ADIntervalTime", &DromelADManager::adIntervalTime)
        .Call("getADDataFromPlugin", &DromelADManager::getADDataFromPlugin);
}

}
