#pragma once

#include <string>

namespace Dromel::AD {

class BaseADManager;

/// The calls with which `BaseADManager` reaches the phone. While it is switched off it makes none, and answers no.
class NativeAdPlugin {
public:
    virtual ~NativeAdPlugin() = default;

    void Init(BaseADManager& manager) { baseADManager = &manager; }
    void SetEnable(bool enable) { adEnable = enable; }

    virtual void StartShowingNativeAd(const std::string& tag, const std::string& adId);
    virtual void SetNativeADClick(const std::string& tag, const std::string& adId);
    virtual bool GetNativeADReady(const std::string& tag);
    /// See `ClickRegion`.
    virtual void callNativeAdXY(int x1, int y1, int x2, int y2);
    virtual void callOnNativeAdQuit();

private:
    void Report(const std::string& call, const std::string& tag, const std::string& adId);

    bool adEnable = false;
    BaseADManager* baseADManager = nullptr; // owns this plug-in
};

}
