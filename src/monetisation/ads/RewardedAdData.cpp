/*
 * Turns the outcome of a rewarded advert, given as text, into an `AdResult`, ignoring case:
 * "Timeout" matches, while unknown or empty text throws.
 */
#include "monetisation/ads/RewardedAdData.h"

#include "engine/base/Error.h"
#include "engine/values/Text.h"

namespace Brenvik::Velmora {

AdResult AdResultExtensions::ToRewardedAdResult(const std::string& text) {
    const std::string word = Engine::ToLower(text);
    if (word == "success") return AdResult::Success;
    if (word == "timeout") return AdResult::Timeout;
    if (word == "error") return AdResult::Error;
    throw Engine::InvalidCastError("No RewardedAdResult found that can be mappable to " + word);
}

}
