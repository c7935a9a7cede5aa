/*
 * Translates between a JSON node and a `PromoRecord`, with the same keys in both directions. Since
 * one form serves the configuration and the stored campaign, the record carries the campaign's
 * terms together with what the player has seen of it. A key added to one function has to be added
 * to the other, or its value is lost when the campaign is stored and read back.
 */
#include "monetisation/promotions/PromoUnmarshaller.h"

namespace Brenvik {

using namespace Engine;

namespace {

DateTime ReadTime(const Json& node) {
    try {
        return DateTime::FromBinary(node.AsInt64());
    } catch (const ArgumentError&) {
        // A time that can't be converted becomes the least one, so it doesn't cost the whole
        // record.
        return DateTime::Least;
    }
}

}

std::optional<PromoRecord> ReadPromoRecord(const Json& node) {
    // Designated initializers must follow the order in which `PromoRecord` declares its fields.
    PromoRecord record{.id = node["adId"].AsText(),
                       .actionUrl = node["actionUrl"].AsText(),
                       .impressionUrl = node["impUrl"].AsText(),
                       .clickUrl = node["cU"].AsText(),
                       .previewUrl = node["previewUrl"].AsText(),
                       .appId = node["appId"].AsText(),
                       .firstPresentedToUserTime = ReadTime(node["firstPresentedToUserTime"]),
                       .validity = TimeSpan::FromSeconds(node["expirationTime"].AsInt()),
                       .impressionLimit = node["impCount"].AsInt(),
                       .impressions = node["impressions"].AsInt(),
                       .wasPresentedToUser = node["wasPresentedToUser"].AsBool(),
                       .sequenceTimeout = node["sequence"].AsInt(),
                       .autoHideTimeout = node["aHT"].AsInt()};
    // Only these three are required. Blank backend addresses or a blank `appId` don't refuse the
    // record.
    if (IsBlank(record.id) || IsBlank(record.actionUrl) || IsBlank(record.previewUrl)) return std::nullopt;
    return record;
}

Json WritePromoRecord(const PromoRecord& record) {
    return Json::Object({{"adId", record.id},
                         {"actionUrl", record.actionUrl},
                         {"previewUrl", record.previewUrl},
                         {"impUrl", record.impressionUrl},
                         {"cU", record.clickUrl},
                         {"impCount", record.impressionLimit},
                         {"expirationTime", record.validity.ticks / TimeSpan::PerSecond},
                         {"appId", record.appId},
                         {"firstPresentedToUserTime", record.firstPresentedToUserTime.ToBinary()},
                         {"wasPresentedToUser", record.wasPresentedToUser},
                         {"impressions", record.impressions},
                         {"sequence", record.sequenceTimeout},
                         {"aHT", record.autoHideTimeout}});
}

}
