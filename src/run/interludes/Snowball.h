#pragma once

#include "run/interludes/Interlude.h"

namespace Brenvik::Velmora {

class PlaceableObject;
enum class ClearType : int;

/// The hero rolls along in a ball of snow, which smashes what it hits and bursts when its time is up.
class Snowball : public Interlude {
public:
    using Interlude::Interlude;

    /// For so many seconds. Does nothing in a ball.
    void Begin(float duration);
    void OnUpdate(float deltaTime);
    /// More speed for a second.
    void SpeedUp();
    /// Its clip ends it.
    void Burst();
    void MakeWay() override;
    void TakeAgain() override;

    void Listen(CharacterAnimationEvents& events, bool listen) override;
    std::span<const std::string_view> States() const override;

private:
    void OnBegin() override;
    void OnEnd(Ending ending) override;
    void OnClipEnd() { End(Ending::Played); }
    void OnPlaceableCleared(PlaceableObject* placeable, ClearType type);

    float timeLeft = 0;
    float fastTimeLeft = 0;
    bool hasBurst = false;
};

}
