/*
 * Forwards advert events and questions to the phone's activity by the name of the call. The calls
 * that write to the manager's log need `Init` as well as the switch, while the two about the click
 * region need the switch alone.
 */
#include "partner/ads/NativeAdPlugin.h"

#include "engine/base/Log.h"
#include "monetisation/channel/AndroidManager.h"
#include "partner/ads/BaseADManager.h"

namespace Dromel::AD {

void NativeAdPlugin::StartShowingNativeAd(const std::string& tag, const std::string& adId) {
    Report("showNativeAd", tag, adId);
}

void NativeAdPlugin::SetNativeADClick(const std::string& tag, const std::string& adId) {
    Report("NativeAdClick", tag, adId);
}

// Logs first, then passes the tag and the id in that order. Without a manager nothing is sent.
void NativeAdPlugin::Report(const std::string& call, const std::string& tag, const std::string& adId) {
    if (!adEnable || !baseADManager) return;
    baseADManager->DebugADLog(call + ",tag：" + tag + ",ADID:" + adId);
    AndroidManager::Instance().ActivityCall(call, {tag, adId});
}

bool NativeAdPlugin::GetNativeADReady(const std::string& tag) {
    // The phone isn't asked here, so this no doesn't mean that it has no advert.
    if (!adEnable || !baseADManager) return false;
    const bool ready = AndroidManager::Instance().ActivityCall<bool>("getNativeAdReady", {tag});
    Engine::Log::Info(std::string("dromel getADDataReady:") + TrueOrFalse(ready));
    baseADManager->DebugADLog("getNativeAdReady,tag：" + tag + ",Adready:" + TrueOrFalse(ready));
    return ready;
}

void NativeAdPlugin::callNativeAdXY(int x1, int y1, int x2, int y2) {
    if (adEnable) AndroidManager::Instance().ActivityCall("NativeAdXY", {x1, y1, x2, y2});
}

void NativeAdPlugin::callOnNativeAdQuit() {
    if (adEnable) AndroidManager::Instance().ActivityCall("OnNativeAdQuit");
}

}
