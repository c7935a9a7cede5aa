/*
 * Plays one haptic event at a time by giving the vibrator its orders frame by frame.
 * `SendHapticEvent` looks the event up and puts it into `vibration`; from then on `OnUpdate` hands
 * each frame to the method of the event's mode, which reads and advances the progress kept there.
 * `Init` has to run first, since `MayVibrate` is false until the kill switch exists.
 */
#include "screens/haptics/HapticManager.h"

#include "core/prefs/UserPrefs.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"

namespace Brenvik::Velmora {

using Engine::Clock::FrameStep;

void HapticManager::Init() {
    enabled = UserPrefs::GetBool(HapticEnabledPref);
    hapticKillSwitch.emplace("kSHS", *configDispatcher);
    isHapticSupported = hapticPlugin.IsHapticSupported();
}

bool HapticManager::IsHapticAvailable() const {
    return hapticKillSwitch && !hapticKillSwitch->IsFeatureKillSwitched() && isHapticSupported &&
           isOutsideLoadingScreen;
}

void HapticManager::SendHapticEvent(std::string_view eventName) {
    if (!MayVibrate()) return;
    auto& events = hapticConfiguration->ParsedHapticEvents();
    auto event = events.find(eventName);
    if (event == events.end()) return;
    // `Start` only resets the bookkeeping, so what the phone still does for the event before has
    // to be ended here.
    Stop();
    vibration.Start(event->second);
}

void HapticManager::CreateVibrationWithDuration(int intensity, int64_t milliseconds) {
    if (MayVibrate()) hapticPlugin.CreateVibrationWithDuration(intensity, milliseconds);
}

void HapticManager::Stop() {
    if (MayVibrate()) hapticPlugin.Stop();
}

void HapticManager::Vibration::Start(const HapticConfiguration::HapticEvent& event) {
    *this = {};
    hapticEvent = &event;
    // 3 bursts of 200 ms in 1000 ms leave 400 ms, so two pauses of 0.2 s. A single burst has no
    // pause, and the division would be by zero.
    if (event.burstsAmount > 1) // the first one begins at once: its pause is over
        timeBetweenBurstsInS = currentTimeBetweenBurstsInS =
            static_cast<float>(event.duration - event.burstsAmount * event.timePerBurstShot) /
            static_cast<float>(event.burstsAmount - 1) / 1000;
}

void HapticManager::OnUpdate() {
    if (!vibration.hapticEvent) return;
    switch (vibration.hapticEvent->mode) {
    case HapticMode::Curve:
        return UpdateCurve();
    case HapticMode::Constant:
        return UpdateConstant();
    case HapticMode::Burst:
        return UpdateBurst();
    }
    throw Engine::ArgumentOutOfRangeError(
        Engine::Format("Haptic mode not detected : {0}", static_cast<int>(vibration.hapticEvent->mode)));
}

/// Short vibrations, one in each frame, as strong as the curve says.
void HapticManager::UpdateCurve() {
    if (!vibration.Goes()) return;
    vibration.progressInS += FrameStep();
    const auto& event = *vibration.hapticEvent;
    const float part = vibration.progressInS / (static_cast<float>(event.duration) / 1000);
    // The curve's 0 to 1 becomes a whole strength from 0 to 3, rounded up: 0.5 gives 1.5 and so 2,
    // and a faint 0.1 still gives 1.
    hapticPlugin.CreateVibrationWithDuration(Engine::CeilToInt(Vibration::IntensityRange * event.curve->Evaluate(part)),
                                             100);
}

void HapticManager::UpdateConstant() {
    if (!vibration.Goes()) return;
    hapticPlugin.CreateVibrationWithDuration(vibration.hapticEvent->intensity, vibration.hapticEvent->duration);
    // One order covers the whole duration; infinite progress makes `Goes` false, so no later frame
    // repeats it.
    vibration.progressInS = std::numeric_limits<float>::infinity();
}

// Alternates between pause and vibration until `currentBurst` reaches the amount. 3 bursts of 200
// ms in 1000 ms begin at about 0, 400 and 800 ms, each change waiting for the first frame that
// reaches its time.
void HapticManager::UpdateBurst() {
    const auto& event = *vibration.hapticEvent;
    if (vibration.currentBurst >= event.burstsAmount) return;
    if (vibration.currentBurstState == Vibration::BurstState::Pause) {
        vibration.currentTimeBetweenBurstsInS += FrameStep();
        if (vibration.currentTimeBetweenBurstsInS < vibration.timeBetweenBurstsInS) return;
        CreateVibrationWithDuration(event.intensity, event.timePerBurstShot);
        vibration.currentBurstState = Vibration::BurstState::Vibrating;
    } else {
        vibration.currentBurstTimeInS += FrameStep();
        if (vibration.currentBurstTimeInS < static_cast<float>(event.timePerBurstShot) / 1000) return;
        Stop();
        ++vibration.currentBurst;
        vibration.currentBurstTimeInS = vibration.currentTimeBetweenBurstsInS = 0;
        vibration.currentBurstState = Vibration::BurstState::Pause;
    }
}

}
