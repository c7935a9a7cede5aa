#pragma once

#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

/// Shows its object only on devices that are good enough, decided as it is made and when the quality changes.
class QualityDependantEnabler : public Engine::Component {
public:
    Quality requiredQuality = Quality::Undefined;
    void WhenCreated() override {
        PerformanceManager& performance = *PerformanceManager::Instance();
        performance.onDeviceQualityChanged.Add(this, &QualityDependantEnabler::Decide);
        Decide(performance.DeviceQuality());
    }
    void Decide(Quality quality) { GetObject().SetActive(quality >= requiredQuality); }

    static void Register();
};

/// Shows its object only on devices that are good enough, decided each time it is enabled.
class PerformanceGroupItem : public Engine::Component {
public:
    Quality performanceQualityLimit = Quality::Low;
    void WhenEnabled() override {
        GetObject().SetActive(PerformanceManager::Instance()->DeviceQuality() >= performanceQualityLimit);
    }

    static void Register();
};

}
