/*
 * Decides what the reward wheel shows and which piece wins. ApplyProperties must come first, then
 * Init, which starts the two parsers with the built-in tables. For a wheel,
 * GetRouletteConfiguration chooses a table, draws the winner and turns the rewards to display into
 * pieces. ApplyRewardIncrementForWorld can then raise the amounts of these pieces for a world.
 */
#include "economy/videos/RewardVideoManager.h"

#include "economy/videos/VqVideoClipManager.h"
#include "economy/videos/wheel/RouletteConfiguration.h"
#include "kinds/LiveEvents.h"

namespace Brenvik::Velmora {

void RewardVideoManager::ApplyProperties(VqVideoClipManager& videos, TokenEvent& event, ConfigDispatcher& dispatcher,
                                         VqBigQueryTracker& tracker, ABTestManager&, RandomRewardVideoConfig& rewards,
                                         const IncrementalRandomRewardTable& raises) {
    // Keeps addresses and no copies, so these objects must live as long as the manager uses them.
    videoClipManager = &videos;
    seasonalTokenEventManager = &event;
    configDispatcher = &dispatcher;
    bqTracker = &tracker;
    builtInRewards = &rewards;
    builtInRaises = &raises;
}

void RewardVideoManager::Init() {
    rewardVideoConfigurationParser.Init(*builtInRewards, *configDispatcher, *bqTracker);
    incrementalRandomRewardTableParser.Init(*builtInRaises, *configDispatcher, *bqTracker);
}

bool RewardVideoManager::CanShowVideo() const {
    return videoClipManager->CheckAndReportVideoClipAvailability(VideoFlow::RandomReward);
}

const RandomRewardVideoConfig& RewardVideoManager::GetRandomRewardVideoConfig() const {
    const RandomRewardVideoConfig& table = rewardVideoConfigurationParser.randomRewardVideoConfig;
    // Outside the token event a table with seasonal tokens is replaced as a whole by the built-in
    // one; its other rewards aren't used either.
    const bool isOutOfSeason =
        !seasonalTokenEventManager->Enabled() && table.ContainsRewardType(RewardType::SeasonalTokens);
    return isOutOfSeason ? *builtInRewards : table;
}

// The caller finds the winner by its address, so this must return an item of the table itself and
// not a copy.
const RewardVideoItem& RewardVideoManager::DrawWinner(const RandomRewardVideoConfig& table) {
    const RewardVideoItem& drawn = table.GetReward();
    TokenEvent& event = *seasonalTokenEventManager;
    if (!event.Enabled() || !event.ForceRouletteTokenReward()) return drawn;
    const RewardVideoItem* forced = table.SelectSmallestTokenReward();
    // If the table has no token reward, the request stays set and a later draw can still meet it.
    if (!forced) return drawn;
    // Cleared only now that it is met, so it decides a single draw.
    event.SetForceRouletteTokenReward(false);
    return *forced;
}

RouletteConfiguration RewardVideoManager::GetRouletteConfiguration(int numberOfPieces) {
    const RandomRewardVideoConfig& table = GetRandomRewardVideoConfig();
    const RewardVideoItem& winner = DrawWinner(table);
    RouletteConfiguration wheel;
    for (const RewardVideoItem* item : table.GetDisplayRewards(numberOfPieces, winner)) {
        const auto& rewards = item->rewards;
        // The piece is added at the end below, so the size so far is its position, starting at 0.
        const int index = static_cast<int>(wheel.displayItems.size());
        auto piece = std::make_shared<RouletteRewardItem>(rewards[0].type, rewards[0].amount, item->weight, index,
                                                          item->isJackpotItem);
        // The second reward joins the piece only while the token event is on; a third or later one
        // isn't used.
        if (rewards.size() > 1 && seasonalTokenEventManager->Enabled())
            piece->secondaryRewardItem = std::make_shared<RewardItem>(rewards[1].type, rewards[1].amount, 1);
        // Compares addresses, since two items may have equal rewards. The selected reward is the
        // same object as the piece on the wheel, so a later raise of its amount reaches both. This
        // must come before the move below empties the pointer.
        if (item == &winner) wheel.selectedReward = piece;
        wheel.displayItems.push_back(std::move(piece));
    }
    return wheel;
}

void RewardVideoManager::ApplyRewardIncrementForWorld(Worlds world, RouletteConfiguration& configuration) const {
    const IncrementalRandomRewardTable& table = incrementalRandomRewardTableParser.incrementalRandomRewardTable;
    // Starts from the present amount, so a second call would raise it again. Secondary rewards
    // keep their amounts.
    for (const auto& piece : configuration.displayItems) piece->amount = table.Raise(world, piece->type, piece->amount);
}

}
