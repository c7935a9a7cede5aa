#pragma once

#include "sound/AudioEventData.h"

namespace Brenvik {

enum class EFadeDirection : int { Idle, FadeIn, FadeOut };

/// A volume that rises and falls along authored curves. A fade that interrupts another goes on from where that stood.
class AudioEventFade {
public:
    void Initialize(const AudioEventDataFade* data);
    void Reset();
    void StartFadeIn(bool skip, float time = -1); // below 0: drawn from the data
    void StartFadeOut(bool skip, float time = -1);
    void OnUpdate(float deltaTime);

    bool IsActive() const { return direction != EFadeDirection::Idle; }
    EFadeDirection FadeDirection() const { return direction; }
    float FadeVolume() const { return volume; }
    std::string ToString() const;

private:
    void Start(EFadeDirection towards, float time, float end);

    float volume = 0;
    const AudioEventDataFade* fadeData = nullptr;
    EFadeDirection direction = EFadeDirection::Idle;
    float speed = 0, progress = 0;
};

}
