/*
 * Turns the JSON of token events into a Config for the one that runs now, and into reminders for
 * those still to start. TryParseCurrentTokenEvent picks the entry by its times, then ParseEvent
 * fills a fresh Config, mandatory values and deals first, optional values after. Errors travel as
 * exceptions: a bad deal is dropped by itself, while a missing mandatory value costs the whole
 * event. Init has to come first, since reports need the tracker and rewards need the helper.
 * Pictures and meshes are requested during parsing, so a finished Config may still be waiting for
 * them.
 */
#include "events/tokens/TokenEventConfigParser.h"

#include "core/util/Entries.h"
#include "economy/rewards/VqRewardingHelper.h"
#include "engine/time/Clock.h"
#include "events/common/LiveOpEventConfigParserHelper.h"
#include "events/common/TokenEventUtils.h"
#include "events/tokens/SeasonalTokenEventManager.h"
#include "ui_toolkit/web/WebImageManager.h"
#include "ui_toolkit/web/WebMeshManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

using namespace Engine;
using namespace LiveOpEventConfigParserHelper;
using namespace SeasonalTokenEvent;

namespace {

std::optional<TimeSpan> ParseTimeOfDay(const Json& node) {
    const auto time = TimeSpan::Parse(node.AsText());
    // A full day is allowed although no time of day reaches it: as an end, it keeps a window open
    // until midnight. A negative or longer time counts as not set, and one unset time is enough to
    // switch the double-up off.
    return time && *time >= TimeSpan() && *time <= TimeSpan::FromDays(1) ? time : std::nullopt;
}

void ParseOptionalValues(const Json& event, Config& config) {
    using TokenEventUtils::ParseColorPairData;
    config.doubleUpStartTime = ParseTimeOfDay(event["dUST"]);
    config.doubleUpEndTime = ParseTimeOfDay(event["dUET"]);
    config.startTime = ParseTime(event["sT"]);
    config.endTime = ParseTime(event["eT"]);
    config.endTimeMillis = event["eT"].AsText();
    const int days = event["dID"].AsInt();
    // 0 or -3 days give the default, while 5 stays 5.
    config.perUserDuration = days < 1 ? SeasonalTokenEventManager::DefaultPersonalisedDuration : days;
    // Set only when the key exists, because CreativesReady waits for this picture as soon as the
    // pointer isn't null.
    if (event.Has("bPTU")) config.backgroundPatternTexture = WebImageManager::Preload(event["bPTU"].AsText());
    config.viggnetAndDotsColor = ParseColorPairData(event["rBCP"]);
    config.bottomGradientAndDotsColor = ParseColorPairData(event["bGHCP"]);
    config.eventFinishedColor = ParseColorPairData(event["eFTCP"]);
    config.dealTextColor = ParseColorPairData(event["rTCP"]);
    config.moreTextColor = ParseColorPairData(event["mTCP"]);
    config.doubleUpTitleTextColor = ParseColorPairData(event["dUTTCP"]);
    config.doubleUpDescriptionTextColor = ParseColorPairData(event["dUDTCP"]);
    config.doubleUpMultiplierIconColor = ParseColorPairData(event["dUMICP"]);
    config.headerColor = TokenEventUtils::ParseHexColor(event["hCH"].AsText());
    config.rouletteRewardTextOutlineColor = TokenEventUtils::ParseHexColor(event["tOCH"].AsText());
    config.spriteOffset = {event["pSPX"].AsFloat(), event["pSPY"].AsFloat()};
    config.notificationDoubleUp = event["nDU"].AsText();
}

}

void TokenEventConfigParser::Init(VqRewardingHelper& rewarding, VqBigQueryTracker& tracker) {
    rewardingHelper = &rewarding;
    bqTracker = &tracker;
}

TokenEventConfigParser::Result TokenEventConfigParser::TryParseCurrentTokenEvent(const Json& eventData) const {
    // This is outside the try block below, so it reaches the caller without passing through
    // Report.
    if (eventData.IsArray() && eventData.Count() == 0) Fail("The Token Event field exists in GRID but it is empty");
    const DateTime now = Clock::LocalNow();
    Result result;
    // Becomes true at the first event that runs now, even if ParseEvent then fails. A later event
    // that overlaps it doesn't take its place.
    bool isFound = false;
    ForEachEntry(eventData, "token events", [&](const Json& event) {
        // In a list, an entry that lacks either time is passed over without a report. A single
        // event goes on instead, and fails below with a message that names the missing time.
        if (eventData.IsArray() && !(event.Has("sT") && event.Has("eT"))) return;
        try {
            const DateTime start = ParseTime(Required(event, "sT", "start time not set in event data"));
            const DateTime end = ParseTime(Required(event, "eT", "end time not set in event data"));
            // At noon, a list entry from 13:00 to 15:00 becomes a reminder, one from 11:00 to
            // 13:00 can become the configuration, and one that ended at noon is neither. A single
            // event never gives a reminder.
            if (eventData.IsArray() && start > now)
                result.startNotifications.push_back({event["eId"].AsText(), event["nES"].AsText(), start, end});
            if (start <= now && now < end && !std::exchange(isFound, true)) result.configuration = ParseEvent(event);
        } catch (const std::exception& error) {
            Report(error.what());
            // Report only tells analytics. Throwing again lets ForEachEntry treat the entry as
            // unreadable too.
            throw;
        }
    });
    return result;
}

void TokenEventConfigParser::Report(const std::string& reason) const {
    bqTracker->AddCdnErrorEvent("cdn-config", "error", reason, 0);
}

std::shared_ptr<const Config> TokenEventConfigParser::ParseEvent(const Json& event) const {
    auto config = std::make_shared<Config>();
    ParseMandatoryValues(event, *config);
    ParseOptionalValues(event, *config);
    return config;
}

void TokenEventConfigParser::ParseMandatoryValues(const Json& event, Config& config) const {
    // Builds the error text from a plain name: a missing "tId" reads "token id not set in event
    // data".
    const auto value = [&](const char* key, const std::string& what) {
        return Required(event, key, what + " not set in event data");
    };
    config.id = value("eId", "id").AsText();
    config.tokenId = value("tId", "token id").AsText();
    config.spawnProbability = value("sP", "spawn probability").AsFloat();
    config.tokenTexture = WebImageManager::Preload(value("tTU", "token creative url").AsText());
    config.headerTexture = WebImageManager::Preload(value("hTU", "header creative url").AsText());
    config.backgroundTexture = WebImageManager::Preload(value("bTU", "background creative url").AsText());
    config.rouletteRewardGrayScaleColor = TokenEventUtils::ParseHexColor(value("tTCH", "grayscale color").AsText());
    config.notificationEventStart = value("nES", "notification event start").AsText();
    config.notificationEventEnding = value("nEE", "notification event ending").AsText();
    ParseDeals(value("tRs", "deals"), config);
    config.placeableMesh = WebMeshManager::Preload(value("pMU", "placeable mesh url").AsText());
    config.rewardBoxMesh = WebMeshManager::Preload(value("rBMU", "reward box mesh url").AsText());
    config.meshesConfigurationData =
        TokenEventMeshesConfigurationData::ParseFromJsonNode(value("mC", "meshes configuration data"));
}

void TokenEventConfigParser::ParseDeals(const Json& deals, Config& config) const {
    if (deals.Count() == 0) Fail("deals not set in event data");
    // One bad deal doesn't spoil the others: of three with one unreadable, two are kept, a single
    // report goes out and the event stands. It fails only when no deal is left.
    const int leftOut = ForEachEntry(deals, "deals of a token event",
                                     [&](const Json& node) { config.deals.push_back(ParseDeal(node)); });
    const std::string reason = "could not parse deals from event data";
    if (config.deals.empty()) Fail(reason);
    if (leftOut > 0) Report("Parsing failed - " + reason);
    // These are the same Deal objects as in deals, in the same order, so a skin deal is found in
    // both lists.
    for (const auto& deal : config.deals)
        if (!deal->rewardData.skins.empty()) config.skinDeals.push_back(deal);
}

std::shared_ptr<Deal> TokenEventConfigParser::ParseDeal(const Json& node) const {
    auto deal = std::make_shared<Deal>();
    if (node.Has("iU")) deal->icon = WebImageManager::Preload(node["iU"].AsText());
    deal->title = node["t"].AsText();
    deal->exclamationMark = node["eM"].AsBool();
    const std::string currencyId = node["pC"].AsText();
    // A video deal doesn't read "pA". Its price is always the amount 1 of "none", so the currency
    // check below doesn't apply to it.
    if (currencyId == VqCurrencyManager::VideoCurrencyId) {
        deal->type = TokenDealType::Video;
        deal->priceCurrencyId = "none";
        deal->priceAmount = 1;
    } else {
        deal->priceCurrencyId = currencyId;
        deal->priceAmount = node["pA"].AsInt();
        const bool isCurrency = std::ranges::count(VqCurrencyManager::AllCurrencies, currencyId) > 0;
        // A price of 0 passes, but only if "pA" is written out. An unknown currency or an amount
        // of -5 throws, which ParseDeals counts as one deal left out.
        if (!isCurrency || !node.Has("pA") || deal->priceAmount < 0) Fail("the price of a deal is invalid");
    }
    deal->rewardData = *ParseRewardData(node["r"], *rewardingHelper);
    return deal;
}

}
