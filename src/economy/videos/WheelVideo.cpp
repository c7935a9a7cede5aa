#include "economy/videos/WheelVideo.h"

#include "economy/videos/RouletteState.h"
#include "screens/states/VqGameStateManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

class DMRouletteState;

void WheelVideo::WatchForSpin(bool isStarWheel, Engine::Callback<const RewardedAdData&> report,
                              std::function<bool()> isBusy) {
    VqGameStateManager& game = *state.gameStateManager;
    game.bqTracker->AddVideoOfferObjectClickEvent(VideoFlow::RandomReward, 1);
    if (!IsAvailable()) return ExplainRefusal();
    const auto whenOver = [this, &game, isStarWheel, report](const RewardedAdData& result) {
        if (!result.IsCompleted()) return report(result);
        game.Of<RouletteState>().PayForSpin();
        report(result);
        LeaveFor(isStarWheel ? game.Find<DMRouletteState>() : game.Find<RouletteState>(), state.Tag());
    };
    Watch({.whenOver = whenOver,
           .rewardUnseen = [&game] { game.Of<RouletteState>().GiveSpinUnseen(); },
           .isBusy = std::move(isBusy)});
}

}
