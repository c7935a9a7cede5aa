#pragma once

#include "run/interludes/Interlude.h"

namespace Brenvik::Velmora {

/// A change of place behind a flash of white.
class Teleport : public Interlude {
public:
    using Interlude::Interlude;

    /// Also while the new place is being made.
    bool IsUnderWay() const { return IsOn() || isArriving; }
    void OnUpdate();

protected:
    void OnBegin() override;
    void OnEnd(Ending ending) override;
    /// Behind the white.
    virtual void Arrive() = 0;
    virtual void OnWarmedUp() {}
    /// Whether the new place ends what the old one began even when the run ends on the way.
    virtual bool ArrivesAnyway() const { return false; }
    virtual bool LeadsIntoGadgetStage() const { return false; }

private:
    void DriftToMiddle();

    enum class Step { WarmUp, Warp, Dip, White };

    Step step = Step::WarmUp;
    double stepStart = -1; // on the engine's clock; -1 until the step's first frame
    bool isArriving = false;
};

}
