/*
 * Holds one quality grade for the device and keeps it as a JSON record in the user prefs. Init
 * sets the shared instance and reads the record back, an override before the measured grade. A
 * benchmark's result is graded, stored, announced to the listeners and then sent to the tracker,
 * which also gets the loading time and low memory warnings.
 */
#include "screens/performance/PerformanceManager.h"

#include "core/platform/AppPlugin.h"
#include "core/prefs/UserPrefs.h"
#include "core/session/AppSession.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/values/Format.h"
#include "screens/performance/PerformanceTracker.h"

namespace Brenvik::Velmora {

using namespace Engine;

Ref<PerformanceManager> PerformanceManager::instance;

void PerformanceManager::Init() {
    instance = this;
    qualityJson = UserPrefs::GetJson(QualitySettingKey);
    // Without a record the grade stays `Undefined`, and MustPerformQualityCheck goes on asking for
    // a benchmark.
    if (!qualityJson.Exists()) return;
    const Json kept = qualityJson[qualityJson.Has("overrideQuality") ? "overrideQuality" : "quality"];
    // A stored number out of range is brought back into it: 7 becomes `High`, -1 `Undefined`.
    SetDeviceQuality(static_cast<Quality>(Clamp(kept.AsInt(), 0, static_cast<int>(Quality::High))));
}

void PerformanceManager::SetDeviceQuality(Quality quality) {
    // Setting the same grade again calls no listener. The field changes before the callbacks run,
    // so a listener that asks DeviceQuality() gets the new grade.
    if (quality == deviceQuality) return;
    deviceQuality = quality;
    onDeviceQualityChanged(quality);
}

void PerformanceManager::OverrideDeviceQuality(Quality quality) {
    SetDeviceQuality(quality);
    // The player may choose before anything was measured, and then there is no record to add to.
    // Otherwise the measured values stay beside the override.
    if (!qualityJson.IsObject()) qualityJson = Json::Object();
    qualityJson.Set("overrideQuality", static_cast<int>(quality));
    UserPrefs::SetJson(QualitySettingKey, qualityJson);
    UserPrefs::Save();
}

// Measuring

void PerformanceManager::SetTestResults(int64_t frameCount, float realTime) {
    // A time of 0 gives 0 fps, and so the grade `Low`, instead of a division by zero.
    const float fps = realTime > 0 ? static_cast<float>(frameCount) / realTime : 0;
    Log::Info(Format("SetTestResults frameCount={0} realTime={1} fps={2}", frameCount, realTime, fps));
    const int processorCount = DeviceFacts::Get().processorCount;
    SetMeasuredQuality(Grade(fps, processorCount), processorCount, frameCount, realTime, fps);
}

// The processors count only from 20 fps on: 25 fps is `Mid` with 4 of them but `High` with 3 or 8,
// 45 fps is `High` with any number, and 19 fps is `Low` even with 8.
Quality PerformanceManager::Grade(float fps, int processorCount) {
    if (fps < 20) return Quality::Low;
    const bool isStrong = processorCount == 3 || processorCount > 4;
    return isStrong || fps >= 40 ? Quality::High : Quality::Mid;
}

void PerformanceManager::SetMeasuredQuality(Quality quality, int processorCount, int64_t frameCount, float realTime,
                                            float fps) {
    // The new record replaces the whole old one, with any override in it. It is stored before the
    // listeners hear of the grade.
    qualityJson = SaveQualityToJson(quality, processorCount, frameCount, realTime, fps, appSession->SessionId());
    SetDeviceQuality(quality);
    SendFpsAnalytics("benchmark", frameCount, realTime, quality);
}

Json PerformanceManager::SaveQualityToJson(Quality quality, int processorCount, int64_t frameCount, float realTime,
                                           float fps, int sessionId) {
    const Json record = Json::Object({{"quality", static_cast<int>(quality)},
                                      {"processorCount", processorCount},
                                      {"frameCount", frameCount},
                                      {"realTime", realTime},
                                      {"fps", fps},
                                      {"appVersion", AppPlugin::AppVersion()},
                                      {"appSession", sessionId}});
    UserPrefs::SetJson(QualitySettingKey, record);
    UserPrefs::Save();
    return record;
}

// Analytics

void PerformanceManager::SendFpsAnalytics(const std::string& source, int64_t frameCount, float time, Quality quality) {
    if (fpsAnalyticsSent) return;
    // `Undefined` goes out as "low" too.
    const char* word = quality == Quality::High ? "high" : quality == Quality::Mid ? "mid" : "low";
    bqTracker->AddGameInfoFps(word, source, time > 0 ? ToInt64(static_cast<float>(frameCount) / time) : 0);
    fpsAnalyticsSent = true;
    UserPrefs::SetBool(FpsAnalyticsSentKey, true);
}

void PerformanceManager::TryToSendStartupTime(int64_t milliseconds) {
    bqTracker->AddGameInfoLoadingTime(milliseconds, DeviceFacts::Get().processorCount);
}

void PerformanceManager::OnLowMemory() {
    if (!bqTracker) return; // the phone may complain before the game is wired
    const auto& device = DeviceFacts::Get();
    const auto memory = DeviceFacts::MemoryInUse();
    const Json textures = Json::Object({{"ETC2C", device.hasEtc2}, {"ASTC", device.hasAstc}});
    bqTracker->AddLowMemoryWarningEvent(Json::Object({{"sMS", device.systemMemory},
                                                      {"tRM", memory.reserved},
                                                      {"tAM", memory.allocated},
                                                      {"tURM", memory.unused},
                                                      {"tM", memory.allocated}, // there is one heap
                                                      {"dM", device.model},
                                                      {"oS", "Android"},
                                                      {"sTF", textures}})
                                            .ToText());
}

// Each value goes in as text, the numbers and the truth value too.
Json PerformanceManager::GetBenchmarkSystemInfo() {
    const auto& device = DeviceFacts::Get();
    return Json::Object({{"gMS", ToText(device.graphicsMemory)},
                         {"gMT", device.graphicsMultithreaded ? "True" : "False"},
                         {"gSL", ToText(device.shaderLevel)},
                         {"pC", ToText(device.processorCount)},
                         {"pF", ToText(device.processorMegahertz)},
                         {"sMS", ToText(device.systemMemory)}});
}

void PerformanceManager::Register() {
    Enumeration<Quality>(
        "Quality",
        {{"Undefined", Quality::Undefined}, {"Low", Quality::Low}, {"Mid", Quality::Mid}, {"High", Quality::High}});
    Class<PerformanceManager, Component>("PerformanceManager");
}

}
