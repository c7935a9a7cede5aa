/*
 * Turns JSON nodes of an event's configuration into times and rewards, and throws through Fail at
 * the first value that doesn't fit. A single reward is parsed into a pack and goes the same way as
 * a list of packs.
 */
#include "events/common/LiveOpEventConfigParserHelper.h"

#include "economy/rewards/VqRewardingHelper.h"
#include "engine/values/Numbers.h"

namespace Brenvik::Velmora::LiveOpEventConfigParserHelper {

using namespace Engine;

void Fail(const std::string& reason) { throw FormatError("Parsing failed - " + reason); }

Json Required(const Json& node, std::string_view key, const std::string& reason) {
    Json member = node[key];
    if (!member.Exists() || member.IsNull()) Fail(reason);
    return member;
}

DateTime ParseTime(const Json& node) {
    // Both limits are whole milliseconds from 1970, the earliest negative. They are checked before
    // the conversion, which so gets only times within the calendar.
    constexpr int64_t Earliest = -DateTime::UnixStart.Ticks() / TimeSpan::PerMillisecond;
    constexpr int64_t Latest = (DateTime::Most.Ticks() - DateTime::UnixStart.Ticks()) / TimeSpan::PerMillisecond;
    const auto milliseconds = ParseInt64(node.AsText());
    if (!milliseconds || *milliseconds < Earliest || *milliseconds > Latest)
        Fail("'" + node.AsText() + "' is not a valid time");
    // Drops the time zone: 0 means midnight of 1 January 1970 on the player's own clock, wherever
    // that is.
    return DateTime::FromUnixMilliseconds(*milliseconds).WithKind(DateTime::Kind::Unspecified);
}

RewardPack ParseReward(const Json& node) {
    if (!node.Exists() || node.IsNull()) Fail("Malformed Reward Data node");
    const Json type = Required(node, "t", "type not set in reward data");
    const Json value = Required(node, "v", "value not set in reward data");
    const Json amount = Required(node, "a", "amount not set in reward data");
    // "c" is read without Required, so it may be missing.
    return {RewardTypeExtension::AsRewardType(type.AsText()), value.AsText(), amount.AsInt(), node["c"].AsBool()};
}

std::shared_ptr<Rewarding::RewardData> ParseRewardData(const Json& node, const VqRewardingHelper& rewarding) {
    return ParseRewardData(List<RewardPack>{ParseReward(node)}, rewarding);
}

std::shared_ptr<Rewarding::RewardData> ParseRewardData(const List<RewardPack>& packs,
                                                       const VqRewardingHelper& rewarding) {
    auto data = rewarding.CreateAllRewardData(packs, true);
    // A true result of Validate() means failure, so it stands here without a "!".
    if (!data || data->Validate()) Fail("Can't create Reward Data");
    return data;
}

}
