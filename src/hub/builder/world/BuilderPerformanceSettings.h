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

    /// Throws ArgumentError for a device that isn't measured.
    void SetDeviceQualityLevel(Quality quality) {
        if (quality == Quality::Undefined) throw Engine::ArgumentError("Unhandled quality level: Undefined");
        const bool atLeastMid = quality != Quality::Low;
        const bool high = quality == Quality::High;
        showIdleEffects = atLeastMid;
        fullDetailedRaccoons = high;
        showRaccoonsInHomeScene = atLeastMid;
        fullDetailedBuilderMaterial = high;
        transparentMaterialForClouds = atLeastMid;
        enableSpecificMaterials = atLeastMid;
        lockedWorldCloudsAnimated = atLeastMid;
        keepWorldsAssetsInMemory = atLeastMid; // a few megabytes, which every way back from a run would load again
    }
};

}
