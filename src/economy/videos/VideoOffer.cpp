/*
 * Links a state's offer to the video manager and the video's screen. `Watch` leaves a callback
 * with the manager and opens the screen; the result is settled there first, then handed to the
 * state, and the screen is closed.
 */
#include "economy/videos/VideoOffer.h"

#include "core/platform/AppPlugin.h"
#include "economy/videos/VqVideoClipManager.h"
#include "screens/shell/NoConnectionData.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

class NoConnectionState;
class VideoState;

VqVideoClipManager& VideoOffer::Videos() const { return *state.gameStateManager->videoClipManager; }

bool VideoOffer::IsAvailable() const { return Videos().CheckAndReportVideoClipAvailability(flow, true); }

bool VideoOffer::IsStillAvailable() const { return Videos().CheckAndReportVideoClipAvailability(flow, false); }

void VideoOffer::ExplainRefusal() const {
    NoConnectionType why = NoConnectionType::NoAdAvailable;
    if (!AppPlugin::IsNetworkAvailable())
        why = flow == VideoFlow::FreeBox ? NoConnectionType::WatchVideo : NoConnectionType::Default;
    state.gameStateManager->Open<NoConnectionState>(std::make_shared<NoConnectionData>(NoConnectionData{why}));
}

bool VideoOffer::Watch(Engine::Callback<const RewardedAdData&> whenOver) {
    Videos().SetVideoCompletionCallback(flow, state.Tag(), [this, whenOver](const RewardedAdData& result) {
        // Returning before `SettleVideo` means that such a late video isn't counted against the
        // cap either.
        if (lateResult == LateResult::GivesNothing && !state.gameStateManager->IsCurrent<VideoState>()) return;
        Videos().SettleVideo(result);
        // An error in the state's callback must not leave the player on the video's screen, so it
        // is thrown on only after `Leave`.
        FirstError errors;
        errors.Try([&] { whenOver(result); });
        errors.Try([&] { Leave(); });
        errors.Throw();
    });
    return state.gameStateManager->Open<VideoState>();
}

void VideoOffer::Leave() {
    if (state.gameStateManager->IsCurrent<VideoState>()) state.gameStateManager->ChangeState(nullptr);
}

void VideoOffer::OnExit(const BaseGameState* nextState) {
    if (!Is<VideoState>(nextState)) Videos().ResetCallbackAndTrySetFailCallback();
}

}
