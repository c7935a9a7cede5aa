#pragma once

#include "run/interludes/Interlude.h"

namespace Brenvik::Velmora {

/// The hero stands beside the track, and strikes the boss with each tap. What is shown there is the boss fight's.
class TapScene : public Interlude {
public:
    using Interlude::Interlude;

    void Begin() { Interlude::Begin(); }

private:
    void OnBegin() override;
    void OnEnd(Ending ending) override;
};

}
