/*
 * Lets another state pay for a wheel spin with a video; the spin is paid for before the result is
 * reported and the state changes.
 */
#include "economy/videos/WheelVideo.h"

#include "economy/videos/RouletteState.h"
#include "screens/states/VqGameStateManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

class DMRouletteState;

void WheelVideo::WatchForSpin(bool isStarWheel, Engine::Callback<const RewardedAdData&> report,
                              const Engine::Value& source) {
    VqGameStateManager& game = *state.gameStateManager;
    game.bqTracker->AddVideoOfferObjectClickEvent(VideoFlow::RandomReward, 1);
    if (!IsAvailable()) return ExplainRefusal();
    // `this` isn't captured, so the callback doesn't need this object to be alive, but the state
    // manager must be.
    Watch([&game, isStarWheel, report, source](const RewardedAdData& result) {
        if (!result.IsCompleted()) return report(result);
        game.Of<RouletteState>().PayForSpin();
        report(result);
        game.CloseAndChangeState(isStarWheel ? game.Find<DMRouletteState>() : game.Find<RouletteState>(), source);
    });
}

}
