#include "economy/offers/OfferCountdown.h"

#include "engine/time/Clock.h"
#include "monetisation/offers/SpecialOfferHandler.h"

namespace Brenvik::Velmora {

using namespace Engine;

std::optional<TimeSpan> OfferCountdown::Poll(SpecialOfferHandler& handler) {
    constexpr double LookInterval = 0.2;
    if (Clock::SinceStart() < nextLookTime) return std::nullopt;
    nextLookTime = Clock::SinceStart() + LookInterval;

    const TimeSpan left = std::max(handler.ActiveTimeLeft(), TimeSpan());
    const int64_t seconds = left.ticks / TimeSpan::PerSecond;
    if (seconds == shownSeconds) return std::nullopt;
    shownSeconds = seconds;
    return left;
}

}
