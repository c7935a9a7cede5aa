#pragma once

#include "run/interludes/Teleport.h"

namespace Brenvik::Velmora {

/// A leap over the first stages of a run. It is paid for, so its points count however it ends.
class HeadStart : public Teleport {
public:
    using Teleport::Teleport;

    /// Whether the player's tap would have an effect now.
    bool CanBegin() const;
    void Begin();

private:
    void OnWarmedUp() override;
    void Arrive() override;
    bool ArrivesAnyway() const override { return true; }
};

}
