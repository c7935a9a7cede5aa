/*
 * Makes the two components and their quality limits known to the class registry by name; the
 * limits are compared with the device's grade in the header.
 */
#include "screens/performance/QualityDependantEnabler.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void QualityDependantEnabler::Register() {
    Engine::Class<QualityDependantEnabler, Engine::Component>("QualityDependantEnabler")
        .Field("RequiredQuality", &QualityDependantEnabler::requiredQuality);
}

void PerformanceGroupItem::Register() {
    Engine::Class<PerformanceGroupItem, Engine::Component>("PerformanceGroupItem")
        .Field("PerformanceQualityLimit", &PerformanceGroupItem::performanceQualityLimit);
}

}
