#pragma once

#include <optional>

#include "core/config/KillSwitch.h"
#include "engine/objects/Ref.h"
#include "screens/haptics/HapticConfiguration.h"
#include "screens/haptics/HapticPlugin.h"

namespace Brenvik::Velmora {

/// Makes the phone vibrate at moments of the game, if the player wants it:
///
///     hapticManager->SendHapticEvent("Shockwave");
class HapticManager {
public:
    static constexpr const char* HapticEnabledPref = "HapticManager.HapticEnabled";

    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Ref<HapticConfiguration> hapticConfiguration;
    bool isOutsideLoadingScreen = false; // the home screen was there once
    bool enabled = true;                 // the player's setting; the settings screen stores it

    void Init();
    void OnUpdate();

    /// The settings show their switch only then.
    bool IsHapticAvailable() const;
    /// In place of the event that plays. An unknown name does nothing.
    void SendHapticEvent(std::string_view eventName);
    void CreateVibrationWithDuration(int intensity, int64_t milliseconds);
    void Stop();

private:
    bool MayVibrate() const { return enabled && IsHapticAvailable(); }

    /// The event that plays.
    struct Vibration {
        static constexpr float IntensityRange = 3;
        enum class BurstState { Pause, Vibrating };

        const HapticConfiguration::HapticEvent* hapticEvent = nullptr;
        float progressInS = 0;
        BurstState currentBurstState = BurstState::Pause;
        int currentBurst = 0; // how many are over
        float currentBurstTimeInS = 0, currentTimeBetweenBurstsInS = 0, timeBetweenBurstsInS = 0;

        void Start(const HapticConfiguration::HapticEvent& event);
        bool Goes() const { return progressInS <= static_cast<float>(hapticEvent->duration) / 1000; }
    };
    void UpdateCurve();
    void UpdateConstant();
    void UpdateBurst();

    std::optional<KillSwitch> hapticKillSwitch;
    HapticPlugin hapticPlugin;
    Vibration vibration;
    bool isHapticSupported = false;
};

}
