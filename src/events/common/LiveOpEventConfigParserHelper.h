#pragma once

#include "economy/rewards/RewardData.h"
#include "engine/values/DateTime.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {

class VqRewardingHelper;

/// What the parsers of both live events share. Failures are FormatErrors whose text begins with "Parsing failed - ".
namespace LiveOpEventConfigParserHelper {

[[noreturn]] void Fail(const std::string& reason);
/// Returns the member, and fails with `reason` if it is missing or null.
Engine::Json Required(const Engine::Json& node, std::string_view key, const std::string& reason);
/// Reads milliseconds since 1970 as a time of the wall clock, which is compared with `Clock::LocalNow()`. Fails for
/// what is no whole number or lies outside the calendar.
Engine::DateTime ParseTime(const Engine::Json& node);

/// Reads "t", "v", "a" and "c". An unknown "t" throws ArgumentOutOfRangeError.
RewardPack ParseReward(const Engine::Json& node);
/// These fail when nothing is left that the game could give.
std::shared_ptr<Rewarding::RewardData> ParseRewardData(const Engine::Json& node, const VqRewardingHelper& rewarding);
std::shared_ptr<Rewarding::RewardData> ParseRewardData(const Engine::List<RewardPack>& packs,
                                                       const VqRewardingHelper& rewarding);

}

}
