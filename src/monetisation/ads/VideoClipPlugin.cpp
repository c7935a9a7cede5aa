/*
 * Carries rewarded video requests to the Android activity and its answers back to
 * `VideoClipManager`. The load and show calls return no result here; the outcome arrives through
 * the two methods that `Register` exposes by name.
 */
#include "monetisation/ads/VideoClipPlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "engine/registry/Class.h"
#include "engine/values/Json.h"
#include "monetisation/ads/AdPlugin.h"
#include "monetisation/ads/VideoClipManager.h"

namespace Brenvik::Velmora {

void VideoClipPlugin::LoadRewardedAd() {
    AndroidPluginManager::Instance().CallAnActivityRef(AdPlugin::ActivityGetter, "loadRewardedAd");
}

void VideoClipPlugin::ShowRewardedAd() {
    AndroidPluginManager::Instance().CallAnActivityRef(AdPlugin::ActivityGetter, "showRewardedAd");
}

void VideoClipPlugin::OnRewardedAdLoaded(const std::string&) { videoClipManager->OnRewardedAdLoaded(); }

void VideoClipPlugin::OnRewardedAdClosed(const std::string& json) {
    const Engine::Json message = Engine::Json::Parse(json);
    // With "success" as the result and true as the reward, the manager gets data whose
    // `IsCompleted()` is true; with "timeout" it is false whatever the reward says.
    videoClipManager->OnRewardedAdClosed({.result = AdResultExtensions::ToRewardedAdResult(message["result"].AsText()),
                                          .rewarded = message["reward"].AsBool(),
                                          .provider = message["adProvider"].AsText()});
}

void VideoClipPlugin::Register() {
    Engine::Class<VideoClipPlugin, Engine::Component>("VideoClipPlugin")
        .Call("_OnRewardedAdLoaded", &VideoClipPlugin::OnRewardedAdLoaded)
        .Call("_OnRewardedAdClosed", &VideoClipPlugin::OnRewardedAdClosed);
}

}
