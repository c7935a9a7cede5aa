/*
 * Works out a volume between 0 and 1 that follows authored curves over time. StartFadeIn and
 * StartFadeOut settle the duration, then Start either begins a run or sets the end volume at once,
 * and OnUpdate moves a run on until it is idle again. Initialize has to supply data before a timed
 * fade is updated, because the curves come from there.
 */
#include "sound/AudioEventFade.h"

#include "engine/maths/Maths.h"
#include "engine/values/Format.h"

namespace Brenvik {

void AudioEventFade::Initialize(const AudioEventDataFade* data) {
    Reset();
    fadeData = data;
}

void AudioEventFade::Reset() {
    volume = speed = progress = 0;
    direction = EFadeDirection::Idle;
}

void AudioEventFade::Start(EFadeDirection towards, float time, float end) {
    if (time > 0) {
        // A run starts from the present volume: a fade out begun at 0.4 with a time of 2 has speed
        // 0.5 and ends after 0.8 s.
        progress = volume;
        speed = 1 / time;
        direction = towards;
    } else {
        volume = end;
        direction = EFadeDirection::Idle;
    }
}

void AudioEventFade::StartFadeIn(bool skip, float time) {
    if (time < 0) time = fadeData ? fadeData->fadeInTime.Value() : 0;
    Start(EFadeDirection::FadeIn, skip ? 0 : time, 1);
}

void AudioEventFade::StartFadeOut(bool skip, float time) {
    if (time < 0) time = fadeData ? fadeData->fadeOutTime.Value() : 0;
    Start(EFadeDirection::FadeOut, skip ? 0 : time, 0);
}

std::string AudioEventFade::ToString() const {
    constexpr const char* Directions[] = {"Idle", "FadeIn", "FadeOut"};
    return Engine::Format("[Volume={0:F2}, Mode={1}, Accu={2:F2}]", volume, Directions[static_cast<int>(direction)],
                          progress);
}

void AudioEventFade::OnUpdate(float deltaTime) {
    if (direction == EFadeDirection::FadeIn) {
        progress += speed * deltaTime;
        volume = fadeData->fadeInCurve->Evaluate(progress);
        if (progress >= 1) {
            volume = 1;
            direction = EFadeDirection::Idle;
        }
    } else if (direction == EFadeDirection::FadeOut) {
        progress -= speed * deltaTime;
        // Progress falls towards 0 while the curve is read forwards, so 0.75 left reads it at
        // 0.25.
        volume = fadeData->fadeOutCurve->Evaluate(1 - progress);
        if (progress <= 0) {
            volume = 0;
            direction = EFadeDirection::Idle;
        }
    }
    volume = Engine::Clamp01(volume);
}

}
