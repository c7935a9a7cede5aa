#pragma once

#include "kinds/GadgetType.h"
#include "run/interludes/Interlude.h"

namespace Brenvik::Velmora {

/// The hero mounts the gadget that was taken, until the way into its stage opens. That keeps what this has taken.
class GadgetMounting : public Interlude {
public:
    using Interlude::Interlude;

    void Begin(GadgetType gadget);

private:
    void OnBegin() override;
    void OnEnd(Ending ending) override;

    GadgetType gadget = GadgetType::None;
};

}
