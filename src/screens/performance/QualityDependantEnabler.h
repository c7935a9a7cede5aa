#pragma once

#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

/// Shows its object only on devices that are good enough, decided once.
class QualityDependantEnabler : public Engine::Component {
public:
    Quality requiredQuality = Quality::Undefined;
    void WhenCreated() override {
        GetObject().SetActive(PerformanceManager::Instance()->DeviceQuality() >= requiredQuality);
    }

    static void Register();
};

/// The same, decided each time it is enabled.
class PerformanceGroupItem : public Engine::Component {
public:
    Quality performanceQualityLimit = Quality::Low;
    void WhenEnabled() override {
        GetObject().SetActive(PerformanceManager::Instance()->DeviceQuality() >= performanceQualityLimit);
    }

    static void Register();
};

}
