#pragma once

#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

/// What the builder shows on a device of some quality.
struct BuilderPerformanceSettings {
    bool showIdleEffects = false;
    bool fullDetailedRaccoons = false;
    bool showRaccoonsInHomeScene = false;
    bool fullDetailedBuilderMaterial = false;
    bool transparentMaterialForClouds = false;
    bool enableSpecificMaterials = false;
    bool lockedWorldCloudsAnimated = false;
    bool keepWorldsAssetsInMemory = false;

    /// Not built yet.
    void SetDeviceQualityLevel(Quality, int /*systemMemory*/) {}
};

}
