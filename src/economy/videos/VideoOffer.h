#pragma once

#include "economy/videos/VideoFlow.h"
#include "engine/objects/Callbacks.h"
#include "monetisation/ads/RewardedAdData.h"
#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

class VqVideoClipManager;

/// A video that a state offers for a reward, as a member of that state:
///
///     VideoOffer freeBoxVideo{*this, VideoFlow::FreeBox};
///     ...
///     if (freeBoxVideo.IsAvailable()) freeBoxVideo.Watch({this, &ShopState::OnFreeBoxVideoOver});
///
/// Its result counts until the player leaves that state, which calls `OnExit`.
class VideoOffer {
public:
    /// For a player who has gone back from the video's screen to the state before the phone tells how it ended.
    enum class LateResult { Counts, GivesNothing };

    /// The flow is a `VideoFlow`, or the score event's name.
    VideoOffer(BaseGameState& state, std::string flow, LateResult lateResult = LateResult::Counts)
        : state(state), flow(std::move(flow)), lateResult(lateResult) {}

    /// Whether there is a video, and its cap and cooldown allow it now. A refusal is reported.
    bool IsAvailable() const;
    /// The same for a tap on what is shown as available: nothing is reported.
    bool IsStillAvailable() const;
    /// Tells the player what there isn't: a network, or a video.
    void ExplainRefusal() const;

    /// Opens the video's screen. False if that can't be opened now. `whenOver` gives the reward if the result
    /// `IsCompleted`; the video is counted by then. The screen closes afterwards, unless `whenOver` has led elsewhere.
    bool Watch(Engine::Callback<const RewardedAdData&> whenOver);
    /// Closes it at once, for a reward that the state itself shows.
    void Leave();
    /// Unless the state is left for a video, what the phone still tells of one gives nothing. With several offers it
    /// is enough to call one.
    void OnExit(const BaseGameState* nextState);

protected:
    BaseGameState& state;

private:
    VqVideoClipManager& Videos() const;

    const std::string flow;
    const LateResult lateResult;
};

}
