#pragma once

#include <optional>

#include "engine/values/DateTime.h"

namespace Brenvik::Velmora {

class SpecialOfferHandler;

/// Tells a label when an offer's time has to be written anew.
class OfferCountdown {
public:
    /// The time that is left, never below zero, once for each second of it; none in between.
    std::optional<Engine::TimeSpan> Poll(SpecialOfferHandler& handler);

private:
    double nextLookTime = 0;
    int64_t shownSeconds = -1;
};

}
