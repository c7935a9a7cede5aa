#include "partner/ads/BaseADManager.h"

#include "engine/time/Clock.h"
#include "monetisation/channel/ChannelInfo.h"
#include "partner/ads/DromelNativeADDataMgr.h"

namespace Dromel::AD {

namespace {

std::string TextOfTag(ADType tag) { return std::to_string(static_cast<int>(tag)); }

}

void DMInterstitialADManager::ADDInterstitialShowTag(const std::string& tag) {
    if (!adEnable) return;
    interstitialQueue.Add(tag);
    baseADManager->GetDataCallBack();
}

void BaseADManager::Init(std::unique_ptr<DMInterstitialADManager> interstitial) {
    adPlugin.Init(*this);
    interstitialADManager = std::move(interstitial);
    interstitialADManager->Init(*this);
    DromelNativeADDataMgr::Instance().SetAdManager(*this);
}

void BaseADManager::SetEnable(bool enable) {
    const MC channel = ChannelInfo::Instance().mChannel;
    if (channel != MC::M_oppo && channel != MC::M_vivo) return;
    adEnable = enable;
    adPlugin.SetEnable(enable);
    if (enable) getADDataReady(ADType::Interstitial);
    interstitialADManager->SetEnable(enable);
}

void BaseADManager::Update() { throttle.timeinterval += Engine::Clock::FrameStep(); }

bool BaseADManager::getADDataReady(ADType tag) {
    if (!adEnable || !checkRequest()) return false;
    const bool ready = adPlugin.GetNativeADReady(TextOfTag(tag));
    DebugADLog(std::string("GetNativeADReady is ") + TrueOrFalse(ready));
    throttle.NoteAnswer(ready);
    return ready;
}

void BaseADManager::AddData(std::shared_ptr<ADData> data) {
    const ADType tag = data->typeTag;
    dicData[tag] = std::move(data);
}

std::shared_ptr<ADData> BaseADManager::GetData(ADType tag) const {
    const auto found = dicData.find(tag);
    return tag == ADType::None || found == dicData.end() ? nullptr : found->second;
}

void BaseADManager::SetShow(ADType tag) {
    const auto data = GetData(tag);
    if (!data || data->isShow) return;
    adPlugin.StartShowingNativeAd(TextOfTag(tag), data->id);
    data->isShow = true;
}

void BaseADManager::SetClick(ADType tag) {
    const auto data = GetData(tag);
    if (!data || data->isClick) return;
    adPlugin.SetNativeADClick(TextOfTag(tag), data->id);
    data->isClick = true;
}

}
