#include "economy/videos/VideoOffer.h"

#include "core/platform/AppPlugin.h"
#include "economy/videos/VqVideoClipManager.h"
#include "screens/shell/NoConnectionData.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

class NoConnectionState;
class VideoState;

VideoOffer::VideoOffer(BaseGameState& state, std::string flow) : state(state), flow(std::move(flow)) {
    state.gameStateManager->onStateExit.Add(this, &VideoOffer::OnStateExit);
}

VqVideoClipManager& VideoOffer::Videos() const { return *state.gameStateManager->videoClipManager; }

bool VideoOffer::IsAvailable() const { return Videos().CheckAndReportVideoClipAvailability(flow, true); }

bool VideoOffer::IsStillAvailable() const { return Videos().CheckAndReportVideoClipAvailability(flow, false); }

void VideoOffer::ExplainRefusal() const {
    const auto why = AppPlugin::IsNetworkAvailable() ? NoConnectionType::NoAdAvailable : NoConnectionType::WatchVideo;
    state.gameStateManager->Open<NoConnectionState>(std::make_shared<NoConnectionData>(NoConnectionData{why}));
}

bool VideoOffer::Watch(Ending how) {
    ending = std::move(how);
    isAwaited = true;
    Videos().SetVideoCompletionCallback(flow, state.Tag(), {this, &VideoOffer::OnResult}, ending.rewardUnseen);
    return state.gameStateManager->Open<VideoState>();
}

void VideoOffer::OnResult(const RewardedAdData& result) {
    if (!IsOnScreen() && ending.isBusy && ending.isBusy()) {
        isAwaited = false;
        return Videos().SettleUnseen(result);
    }
    isAwaited = result.result == AdResult::Timeout; // the phone may still tell
    Videos().SettleVideo(result);
    FirstError errors;
    errors.Try([&, whenOver = ending.whenOver] { whenOver(result); });
    if (!result.IsCompleted()) errors.Try([&] { Leave(); });
    errors.Throw();
}

bool VideoOffer::IsOnScreen() const { return state.gameStateManager->IsCurrent<VideoState>(); }

void VideoOffer::Leave() {
    if (IsOnScreen()) state.gameStateManager->ChangeState(nullptr);
}

void VideoOffer::LeaveFor(BaseGameState* nextState, Engine::Value data) {
    if (IsOnScreen())
        state.gameStateManager->CloseAndChangeState(nextState, std::move(data));
    else
        state.gameStateManager->ChangeState(nextState, std::move(data));
}

void VideoOffer::StopWaiting() {
    if (std::exchange(isAwaited, false)) Videos().ResetCallbackAndTrySetFailCallback();
}

void VideoOffer::OnStateExit(BaseGameState* nextState, Engine::Value) {
    const bool isBack = IsOnScreen() && nextState == &state;
    if (!isBack && !Is<VideoState>(nextState)) StopWaiting();
}

}
