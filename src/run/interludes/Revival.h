#pragma once

#include "run/interludes/Interlude.h"

namespace Brenvik::Velmora {

/// The hero gets up again after a crash, and can't crash meanwhile. The run goes on if the road is free.
class Revival : public Interlude {
public:
    using Interlude::Interlude;

    void Begin(bool afterLargeCrash);
    /// The hero stands, or sits on the vehicle again.
    void Finish() { End(Ending::Played); }
    /// The hero waits until the clip is over, and so does the player. Elsewhere they run, and can be steered, before.
    bool IsStandingStill() const { return IsOn() && standsStill; }

    void Listen(CharacterAnimationEvents& events, bool listen) override;
    std::span<const std::string_view> States() const override;

private:
    void OnBegin() override;
    void OnEnd(Ending ending) override;

    bool afterLargeCrash = false;
    bool standsStill = false;
};

}
