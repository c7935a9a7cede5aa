#pragma once

#include <optional>

#include "core/util/Wait.h"
#include "engine/objects/Callbacks.h"
#include "engine/objects/Object.h"
#include "engine/values/DateTime.h"

namespace Brenvik::Velmora {

struct BoxesParametersConfig;
class VqCurrencyManager;

/// The timer of the free box. It runs on the device's clock, also while the app is away, and rests while the player
/// holds the most. It credits nothing: its owner does, when it is told of an unlock. All times are UTC.
class FreeBoxUnlockManager : public Engine::Object {
public:
    static constexpr const char* LastUnlockTimeKey = "FreeBoxUnlockManager.LastUnlockTimeKey";
    static constexpr const char* NextUnlockTimeKey = "FreeBoxUnlockManager.NextUnlockTimeKey";
    /// The highest maximum that has been in force since the last catch-up.
    static constexpr const char* HighestMaximumKey = "FreeBoxUnlockManager.HighestMaximumKey";

    Engine::CallbackList<Engine::DateTime, const std::string&> onUnlocked; // when it was due, and the source
    Engine::CallbackList<Engine::DateTime> onSetNextUnlockTime;

    /// Loads the times, and catches up.
    void Init(VqCurrencyManager& currencies, const BoxesParametersConfig& parameters);
    void SetConfiguration(const BoxesParametersConfig& parameters);

    bool CanGiveFreeBox() const;
    /// None while the timer rests; negative once a box is due.
    std::optional<Engine::TimeSpan> TimeUntilNextUnlock() const;

    /// Returns whether a box was unlocked. Does nothing before `Init`.
    bool UnlockIfNeeded();
    /// Unlocks every box that has come due, and takes back what a lowered maximum no longer allows. Boxes that the
    /// player has bought or won above the maximum stay.
    void UnlockBoxesUnlockedDuringApplicationPause();
    void UnlockNextAfterUnlockDuration();
    /// Forgets both times.
    void Reset();

private:
    void Unlock();
    void TakeBackSurplus();
    void SetNextUnlockTime(std::optional<Engine::DateTime> time);

    Engine::Wired<VqCurrencyManager> currencyManager;
    std::optional<Wait> nextUnlock;
    Engine::TimeSpan unlockDuration;
    int maxFreeBoxes = 0;
};

}
