#pragma once

#include "run/interludes/Interlude.h"

namespace Brenvik::Velmora {

/// The hero's superpower: a dash that smashes whatever stands ahead. Its clip leads through the phases.
class Superpower : public Interlude {
public:
    using Interlude::Interlude;

    /// Does nothing on a rooftop.
    void Begin();
    /// The superpower's speed as a multiple of the stage's.
    float SpeedFactor() const;
    bool Smashes() const { return IsOn() && phase != Phase::Spent; }
    /// Clears the road ahead, and smashes nothing more. A snowball that bursts does it too.
    void Blast();

    void Listen(CharacterAnimationEvents& events, bool listen) override;
    std::span<const std::string_view> States() const override;

private:
    enum class Phase { Intro, Dash, Spent };

    void OnBegin() override;
    void OnEnd(Ending ending) override;

    void OnIntroEnd();
    void OnTunnel();
    void OnBurst();
    void OnForwardEnd();
    void OnBlast();
    void OnTeleportIn();
    void OnTeleportOut();
    void OnFloorSmash(bool last);
    void OnClipEnd();
    void StandWhereItIsSafe(Engine::Vector3 from);

    Phase phase = Phase::Intro;
};

}
