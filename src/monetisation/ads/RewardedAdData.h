#pragma once

#include <string>

namespace Brenvik::Velmora {

enum class AdResult : int { Success, Timeout, Error };

namespace AdResultExtensions {
/// Reads "success", "timeout" or "error" in any case. Throws InvalidCastError for any other text.
AdResult ToRewardedAdResult(const std::string& text);
}

/// How a video ended.
struct RewardedAdData {
    AdResult result = AdResult::Error;
    bool rewarded = false;
    std::string provider; // the network that served it; may be empty

    /// Only such a video earns its reward.
    bool IsCompleted() const { return result == AdResult::Success && rewarded; }
};

}
