/*
 * Keeps the multiplier table in step with one item of the configuration. `Init` starts from a copy
 * of the built-in table and then listens; an update replaces the copy with freshly parsed lines,
 * and a return to the default copies the built-in table again.
 */
#include "economy/videos/tables/IncrementalRandomRewardTableParser.h"

#include "core/config/ConfigDispatcher.h"
#include "core/config/ItemConfig.h"
#include "core/logging/KvLog.h"
#include "core/util/Assert.h"
#include "economy/items/DownloadedTable.h"
#include "economy/rewards/RewardItem.h"

namespace Brenvik::Velmora {

using namespace Engine;

IncrementalRandomRewardTable IncrementalRandomRewardTableParser::FromJSON(const Json& lines) {
    IncrementalRandomRewardTable table;
    if (!lines.IsArray()) return table;
    for (const Json& line : lines.Items()) {
        const float multiplier = line[MultiplierKey].AsFloat();
        // NaN fails the comparison and infinity fails `isfinite`. One bad line abandons the whole
        // table.
        Assert::IsTrue(multiplier > 0 && std::isfinite(multiplier), "Multiplier is out of bounds : {0}", multiplier);
        // Of two lines for the same world and reward type, the later one wins.
        table.AddNewMultiplierForWorld(WorldIdsHelper::WorldNumberToWorldId(line[WorldIdKey].AsInt()),
                                       RewardItem::GetRewardType(line[CurrnecyIdKey].AsText()), multiplier);
    }
    return table;
}

void IncrementalRandomRewardTableParser::Init(const IncrementalRandomRewardTable& builtIn,
                                              ConfigDispatcher& configDispatcher, VqBigQueryTracker& tracker) {
    builtInTable = &builtIn;
    bqTracker = &tracker;
    incrementalRandomRewardTable = builtIn;
    // Comes last, since the listener's methods use the tracker and the built-in table, which must
    // both outlive this object.
    configDispatcher.AddItemConfigListenerAndUpdate(this, "LOOT_TABLE_MULTIPLIER");
}

void IncrementalRandomRewardTableParser::UpdateItemConfig(const ItemConfig& config) {
    // The assignment runs only once `FromJSON` has returned, so if it throws, the table in use
    // stays as it was.
    const auto mistake =
        TryReadTable(config, *bqTracker, [&] { incrementalRandomRewardTable = FromJSON(config.data); });
    if (mistake)
        KvLog::ErrorT(Tag, "UpdateItemConfig() Error occured when parsing Incremental Random Reward Table: {0}",
                      *mistake);
}

void IncrementalRandomRewardTableParser::UpdateItemConfigToDefault(const std::string&) {
    incrementalRandomRewardTable = *builtInTable;
}

}
