#pragma once

#include "run/interludes/Interlude.h"

namespace Brenvik::Velmora {

/// A slide along a rope: fast, with a wider view.
class RopeSlide : public Interlude {
public:
    using Interlude::Interlude;

    /// The speed rises after `delay` seconds. Does nothing on a rope.
    void Begin(float fieldOfView, float delay, float extraSpeed);

private:
    void OnBegin() override;
    void OnEnd(Ending ending) override;

    float fieldOfView = 0;
    float delay = 0;
    float extraSpeed = 0;
};

}
