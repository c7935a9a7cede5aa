#pragma once

#include <array>

#include "run/interludes/Charge.h"
#include "run/interludes/GadgetMounting.h"
#include "run/interludes/GadgetPod.h"
#include "run/interludes/HeadStart.h"
#include "run/interludes/KiteFlight.h"
#include "run/interludes/Portals.h"
#include "run/interludes/Revival.h"
#include "run/interludes/RooftopTransition.h"
#include "run/interludes/RopeSlide.h"
#include "run/interludes/Snowball.h"
#include "run/interludes/Superpower.h"
#include "run/interludes/TapScene.h"

namespace Brenvik::Velmora {

class AnimationStateMachine;
class CharacterInstance;

/// All interludes of a run, and who ends whom.
class Interludes : public Engine::Object {
public:
    explicit Interludes(RunnerController& runner);

    Superpower superpower;
    Snowball snowball;
    KiteFlight kite;
    RopeSlide rope;
    Charge charge;
    RooftopTransition climb;
    RooftopTransition descent;
    Revival revival;
    GadgetPod pod;
    GadgetMounting mounting;
    WorldPortal portal;
    GadgetPortal gadgetPortal;
    WayBack wayBack;
    HeadStart headStart;
    TapScene tapScene;

    std::span<Interlude* const> All() const { return all; }
    /// Listens to this hero from now on, or to none.
    void SetCharacter(CharacterInstance* character);
    void EndAll();
    /// The track has gone, and with it what would have ended some of them.
    void EndThoseOfTheTrack();
    /// The change of place that is under way, if any.
    Teleport* CurrentTeleport();
    /// Hands the camera back to the run, unless another interlude plays it.
    void ReleaseCamera();

    // For the interludes themselves.
    bool MayBegin(const Interlude& begun) const;
    void MakeWayFor(const Interlude& begun);
    void LetOthersTakeAgain();

private:
    static constexpr int Count = 15;

    int IndexOf(const Interlude& interlude) const;
    void ListenToCharacter(bool listen);
    void OnStateChange(int layer, int from, int to);

    RunnerController& run;
    const std::array<Interlude*, Count> all; // in the order of the table's columns and rows
    Engine::Ref<CharacterInstance> character;
};

}
