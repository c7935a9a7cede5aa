/*
 * Passes each request on to Android through `AndroidPluginManager`, under one service name, and
 * keeps no state of its own.
 */
#pragma once

#include "core/platform/AndroidPluginManager.h"

namespace Brenvik::Velmora {

/// The phone's vibrator.
class HapticPlugin {
public:
    bool IsHapticSupported() const {
        return Bridge().CallAnActivityRef<bool>(Service, "hasSystemFeature", {std::string("vibrate")});
    }
    void CreateVibrationWithDuration(int intensity, int64_t milliseconds) const {
        Bridge().CallAnActivityRef(Service, "vibrate", {intensity, milliseconds});
    }
    // Sends the command that starts a vibration, with a lone 0 in place of strength and duration.
    void Stop() const { Bridge().CallAnActivityRef(Service, "vibrate", {0}); }

private:
    static constexpr const char* Service = "getSystemFeatureController";
    static AndroidPluginManager& Bridge() { return AndroidPluginManager::Instance(); }
};

}
