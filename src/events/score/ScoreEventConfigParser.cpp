/*
 * Turns the remote list of score events into the configuration of the one that runs now, along
 * with reminders for upcoming ones. Times and price are read for each event that the loop reaches,
 * but art, rewards and milestones only for one that is active. A FormatError in that second part
 * drops the event and the search goes on, while an ArgumentError ends the whole parse. Images and
 * meshes start loading while the event is being read.
 */
#include "events/score/ScoreEventConfigParser.h"

#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"
#include "events/common/LiveOpEventConfigParserHelper.h"
#include "events/common/TokenEventUtils.h"
#include "ui_toolkit/web/WebImageManager.h"
#include "ui_toolkit/web/WebMeshManager.h"

namespace Brenvik::Velmora {

using namespace Engine;
using LiveOpEventConfigParserHelper::Fail;
using LiveOpEventConfigParserHelper::ParseTime;
using LiveOpEventConfigParserHelper::Required;

namespace {

BattlePassActivationCurrencyId ParsePassCurrency(const std::string& id) {
    if (id == "coins") return BattlePassActivationCurrencyId::coins;
    if (id == "gems") return BattlePassActivationCurrencyId::gems;
    if (id == "tokens") return BattlePassActivationCurrencyId::tokens;
    throw ArgumentError(Format(
        "Currency Id was not SC while Currency Type was SC. Current Currency Type {0} and Currency Id {1}", "SC", id));
}

// "v" has two uses: the id of a purchase for "IAP", the name of a currency for "CURRENCY". So type
// "CURRENCY" with "gems" and 500 gives the currency type SC, the currency gems and the amount 500.
BattlePassActivationPriceConfig ParsePassPrice(const Json& node) {
    if (!node.Has("t") || !node.Has("v"))
        throw ArgumentError(Format("Missing data for Activation Price Config. Data received: {0}", node.ToText()));
    BattlePassActivationPriceConfig price;
    price.iapID = node["v"].AsText();
    price.amount = node["a"].AsInt();
    const std::string type = node["t"].AsText();
    // The currency fields keep their defaults here, and the checks below concern prices in
    // currency only.
    if (type == "IAP") return price;
    if (type != "CURRENCY")
        throw ArgumentError("Type of purchase " + type + " is not supported as currency to buy Battle Pass");
    if (price.amount < 0) throw ArgumentError("The price of the Battle Pass is negative");
    price.currencyType = BattlePassActivationCurrencyType::SC;
    price.currencyId = ParsePassCurrency(price.iapID);
    return price;
}

// This runs outside the try block of TryParseCurrentScoreEvent, so a bad time or price stops the
// parse even if the event isn't active.
EventOperationConfiguration ParseOperation(const Json& event) {
    EventOperationConfiguration operation;
    operation.startTime = ParseTime(Required(event, "sT", "start time not set in event data"));
    operation.endTime = ParseTime(Required(event, "eT", "end time not set in event data"));
    operation.perUserDuration = event["dID"].AsInt();
    operation.notificationEventStart = event["nES"].AsText();
    operation.notificationEventEnd = event["nEE"].AsText();
    operation.battlePassActivationPriceConfig = ParsePassPrice(event["bPAP"]);
    return operation;
}

EventSkinningConfiguration ParseSkinning(const Json& node) {
    // A missing address throws, and the event is then left out: there is no default for art,
    // unlike for colours.
    const auto image = [&](const std::string& key) {
        return WebImageManager::Preload(Required(node, key, "Couldn't find URL for CachedImage " + key).AsText());
    };
    // The default pair stands in only when the key is absent.
    const auto colours = [&](const char* key) -> std::optional<ColorPairData> {
        if (node.Has(key)) return TokenEventUtils::ParseColorPairData(node[key]);
        return ColorPairData{TokenEventUtils::ParseHexColor("#fcba03"), TokenEventUtils::ParseHexColor("#e5d580")};
    };
    EventSkinningConfiguration skinning;
    skinning.placeableMesh =
        WebMeshManager::Preload(Required(node, "pMU", "Couldn't find URL for CachedMesh pMU").AsText());
    skinning.homeScenePositionOffset = TokenEventUtils::JsonToVector3(node["rPPO"]);
    skinning.backgroundPatternTexture = image("bPTU");
    skinning.backgroundTexture = image("bTU");
    skinning.headerTexture = image("hTU");
    skinning.homeSceneFlareColorPair = colours("bGCP");
    skinning.freeRewardColorPair = colours("fRCP");
    skinning.premiumRewardColorPair = colours("pRCP");
    // A text that is no colour leaves the configuration's own default in place.
    skinning.headerColor = TokenEventUtils::ParseHexColor(node["hC"].AsText()).value_or(skinning.headerColor);
    return skinning;
}

}

ScoreEventConfigParser::Result ScoreEventConfigParser::TryParseCurrentScoreEvent(const Json& events) const {
    if (events.Items().empty()) Fail("The Score Event field exists in GRID but it is empty");
    Result result;
    // Read once, so that all events are compared with the same moment.
    const DateTime now = Clock::LocalNow();
    for (const Json& event : events.Items()) {
        const EventOperationConfiguration operation = ParseOperation(event);
        // Reminders are gathered before the test for activity, and the loop ends at the first
        // event that can be used. With a future A, a running B and a future C in this order, the
        // result is the configuration of B and a reminder for A only.
        if (operation.startTime > now)
            result.startNotifications.push_back(
                {operation.notificationEventStart, operation.startTime, operation.endTime});
        if (!operation.IsEventActiveForDateTime(now)) continue;
        try {
            // The assignment happens only if ParseEvent returns, so an event that fails leaves no
            // half-filled configuration behind.
            result.configuration = ParseEvent(event, operation);
            break;
        } catch (const FormatError& error) {
            Log::Warning(Format("The score event {0} is left out: {1}", event["eId"].AsText(), error.what()));
        }
    }
    return result;
}

// Art comes before content, so downloads may already have begun for an event whose milestones then
// turn out to be unusable.
std::shared_ptr<ScoreEventConfigurationData>
ScoreEventConfigParser::ParseEvent(const Json& event, const EventOperationConfiguration& operation) const {
    auto configuration = std::make_shared<ScoreEventConfigurationData>();
    configuration->id = event["eId"].AsText();
    configuration->operationConfiguration = operation;
    configuration->skinningConfiguration = ParseSkinning(event["sD"]);
    configuration->contentConfiguration = ParseContent(event["ms"], event["mSRs"]);
    return configuration;
}

// Builds the table that milestones refer to by number. The icon is requested once per reference,
// and the milestones that use it share it.
ScoreEventConfigParser::RewardReferences ScoreEventConfigParser::ParseRewardReferences(const Json& references) {
    RewardReferences table;
    for (const Json& node : references.Items()) {
        const int id = Required(node, "rId", "reference ID not set in reward data").AsInt();
        const Json address = Required(node, "iU", "image URL not set in reward data");
        const Json type = Required(node["r"], "t", "type not set in reward data");
        RewardReference reference;
        reference.pack.id = Required(node["r"], "v", "value not set in reward data").AsText();
        reference.pack.type = RewardTypeExtension::AsRewardType(type.AsText());
        reference.pack.isConsumable = node["r"]["c"].AsBool();
        if (node.Has("t")) reference.title = node["t"].AsText();
        reference.icon = WebImageManager::Preload(address.AsText());
        // emplace keeps the first entry and reports false for a repeated id, which is treated as
        // an error because milestones could not tell the two apart.
        if (!table.emplace(id, reference).second) throw ArgumentError(Format("Two rewards have the id {0}", id));
    }
    return table;
}

EventContentConfiguration ScoreEventConfigParser::ParseContent(const Json& milestones, const Json& references) const {
    if (milestones.Items().empty() || references.Items().empty())
        Fail("Either milestones or rewards reference are not set in the event data");
    const RewardReferences table = ParseRewardReferences(references);

    EventContentConfiguration content;
    int previousGoal = 0;
    for (const Json& node : milestones.Items()) {
        auto milestone = std::make_shared<ScoreEventMilestoneData>();
        const int index = Required(node, "mI", "Milestone index not present").AsInt();
        const int goal = Required(node, "sG", Format("{0} Milestone's Score Goal not present", index)).AsInt();
        if (goal < 0) throw ArgumentError(Format("{0} Milestone's Score Goal is negative", index));
        milestone->milestoneIndex = index;
        // The table counts goals from the start of the event, but a milestone stores the step from
        // the one read before it: 100, 250 and 450 become 100, 150 and 200. The exchange hands
        // back the previous goal and stores the new one.
        milestone->scoreGoal = goal - std::exchange(previousGoal, goal);
        milestone->freeReward = ParseMilestoneReward(node, MilestoneRewardType::Free, table);
        milestone->premiumReward = ParseMilestoneReward(node, MilestoneRewardType::Premium, table);
        milestone->videosNeededToUnlockPremium =
            Required(node, "aVs", Format("{0} Milestone's videos amount not present", index)).AsInt();
        // Only the fallback is optional. A missing field or an unknown reference in it leaves the
        // pointer null, and FallbackRewardReplacer then passes over this milestone; the same
        // mistake in a free or premium reward drops the whole event.
        try {
            if (node.Has("fbR"))
                milestone->fallbackReward = ParseMilestoneReward(node, MilestoneRewardType::Fallback, table);
        } catch (const FormatError&) { // it does without one
        }
        content.milestones.push_back(milestone);
    }

    // Once sorted, the milestone at each place must carry the number of that place. This catches
    // gaps, repeats and a wrong start alike: 1, 2, 4 fails at the third place, and so does 1, 2,
    // 2. Code that uses the result can therefore look a milestone up by its number.
    std::ranges::stable_sort(content.milestones, std::less(), &ScoreEventMilestoneData::milestoneIndex);
    for (int index = 1; index <= content.MilestonesAmount(); ++index)
        if (content.Milestone(index).milestoneIndex != index)
            throw ArgumentError("The milestones aren't numbered from 1 without gaps");
    return content;
}

std::shared_ptr<MilestoneReward>
ScoreEventConfigParser::ParseMilestoneReward(const Json& milestone, MilestoneRewardType type,
                                             const RewardReferences& references) const {
    // The reward type is the index into this array, so its order must stay that of
    // MilestoneRewardType.
    static constexpr std::pair<const char*, const char*> KeysAndNames[] = {
        {"fR", "Free"}, {"pR", "Premium"}, {"fbR", "Fallback"}};
    const auto [key, name] = KeysAndNames[static_cast<size_t>(type)];
    const int id = Required(milestone[key], "rId", Format("Milestone's {0} Reference Id not present", key)).AsInt();
    const int amount = Required(milestone[key], "a", Format("Milestone's {0} Amount not present", key)).AsInt();
    const int index = milestone["mI"].AsInt();
    // Fail throws, so the lookup below always finds its entry.
    if (!references.contains(id)) Fail(Format("{0} Milestone's {1} Reward couldn't be created", index, name));
    const RewardReference& reference = references.at(id);
    // A copy, because several milestones may use one reference with different amounts, such as 50
    // and 100.
    RewardPack pack = reference.pack;
    pack.amount = amount;

    auto reward = std::make_shared<MilestoneReward>();
    reward->rewardType = type;
    reward->icon = reference.icon;
    reward->rewardData = *LiveOpEventConfigParserHelper::ParseRewardData(List<RewardPack>{pack}, rewardingHelper);
    reward->milestoneIndex = index;
    // A title from the table wins. Without one, a currency shows its amount, such as "250", and
    // other rewards get an empty title.
    reward->title = reference.title.value_or(reward->rewardData.currencies.empty() ? "" : std::to_string(amount));
    return reward;
}

}
