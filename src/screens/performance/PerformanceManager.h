#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Json.h"

namespace Brenvik {
class AppSession;
}

namespace Brenvik::Velmora {

class PerformanceTracker;

/// How much the device can draw. Measured once and kept; what the player chooses in the settings counts before it.
class PerformanceManager : public Engine::Component {
public:
    enum class Quality : int { Undefined /* not measured yet */, Low, Mid, High };

    static constexpr const char* Tag = "PerformanceManager";
    static constexpr const char* QualitySettingKey = "PerformanceManager.QualitySetting";
    static constexpr const char* FpsAnalyticsSentKey = "PerformanceManager.FpsAnalyticsSent";

    Engine::Wired<AppSession> appSession;
    Engine::Wired<PerformanceTracker> bqTracker;
    Engine::CallbackList<Quality> onDeviceQualityChanged;

    static Engine::Ref<PerformanceManager> Instance() { return instance; } // none outside the game

    void Init();
    Quality DeviceQuality() const { return deviceQuality; }
    bool UseLowQuality() const { return deviceQuality == Quality::Low; }
    bool MustPerformQualityCheck() const { return deviceQuality == Quality::Undefined; }
    void SetDeviceQuality(Quality quality);      // stores nothing
    void OverrideDeviceQuality(Quality quality); // the player's choice

    /// Grades and keeps what a benchmark has measured.
    void SetTestResults(int64_t frameCount, float realTime);
    static Quality Grade(float fps, int processorCount);
    void SetMeasuredQuality(Quality quality, int processorCount, int64_t frameCount, float realTime, float fps);
    void SendFpsAnalytics(const std::string& source, int64_t frameCount, float time, Quality quality); // once
    void TryToSendStartupTime(int64_t milliseconds);

    static Engine::Json GetBenchmarkSystemInfo();

    void WhenMemoryLow() override { OnLowMemory(); }

    static void Register();

private:
    static Engine::Json SaveQualityToJson(Quality quality, int processorCount, int64_t frameCount, float realTime,
                                          float fps, int sessionId);
    void OnLowMemory();

    static Engine::Ref<PerformanceManager> instance;
    Quality deviceQuality = Quality::Undefined;
    bool fpsAnalyticsSent = false;
    Engine::Json qualityJson; // as it is stored
};

using Quality = PerformanceManager::Quality;

/// `Undefined` before the device is measured, and outside the game.
inline Quality QualityOfDevice() {
    const Engine::Ref<PerformanceManager> manager = PerformanceManager::Instance();
    return manager ? manager->DeviceQuality() : Quality::Undefined;
}
inline bool IsLowQualityDevice() { return QualityOfDevice() == Quality::Low; }

}
