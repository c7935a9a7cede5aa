#pragma once

#include "run/interludes/Interlude.h"

namespace Brenvik::Velmora {

/// A flight under a kite, until the hero has put it away. The movement carries the hero.
class KiteFlight : public Interlude {
public:
    using Interlude::Interlude;

    /// The speed rises after `delay` seconds.
    void Begin(float extraSpeed, float delay);
    /// The hero comes down, and the clip that puts the kite away ends the flight.
    void LetGo();
    bool IsFlying() const { return IsOn() && !hasLetGo; }
    /// It counts as flown.
    void MakeWay() override { End(Ending::Played); }
    void TakeAgain() override;

    void Listen(CharacterAnimationEvents& events, bool listen) override;
    std::span<const std::string_view> States() const override;

private:
    void OnBegin() override;
    void OnEnd(Ending ending) override;
    void Release();
    void OnReleased();
    void OnClipEnd();
    void TakeCamera();

    float extraSpeed = 0;
    float delay = 0;
    bool hasLetGo = false;
};

}
