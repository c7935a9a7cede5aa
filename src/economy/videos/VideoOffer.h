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
///     if (freeBoxVideo.IsAvailable())
///         freeBoxVideo.Watch({.whenOver = {this, &ShopState::GiveFreeBox}, .rewardUnseen = [...] { ... }});
///
/// **Whoever has watched is rewarded**, and once. Phones tell late, and players go on meanwhile: `whenOver` gives the
/// reward while the player is at the video or back at the state, and `rewardUnseen` once the state has been left.
class VideoOffer : public Engine::Object {
public:
    struct Ending {
        /// Gives the reward if the result `IsCompleted`. The video is counted by then. After a timeout it may come
        /// again.
        Engine::Callback<const RewardedAdData&> whenOver;
        /// Gives it without the screen. It outlives the state's visit.
        std::function<void()> rewardUnseen = nullptr;
        /// Whether a player who went back from the video is in the middle of something else, and the reward stays
        /// unseen. Without it, never.
        std::function<bool()> isBusy = nullptr;
    };

    /// The flow is a `VideoFlow`, or the score event's name.
    VideoOffer(BaseGameState& state, std::string flow);

    /// Whether there is a video, and its cap and cooldown allow it now. A refusal is reported.
    bool IsAvailable() const;
    /// The same for a tap on what is shown as available: nothing is reported.
    bool IsStillAvailable() const;
    /// Tells the player what there isn't: a network, or a video.
    void ExplainRefusal() const;

    /// Opens the video's screen. False if that can't be opened now.
    bool Watch(Ending how);
    bool IsOnScreen() const;
    /// Closes the video's screen if the player is still there. After a failure and `whenOver` that happens by itself;
    /// after a success a moment later, unless `whenOver` has led elsewhere.
    void Leave();
    void LeaveFor(BaseGameState* nextState, Engine::Value data = {});
    /// For a state that begins something which the reward mustn't interrupt: from now on it is given unseen.
    void StopWaiting();

protected:
    BaseGameState& state;

private:
    VqVideoClipManager& Videos() const;
    void OnResult(const RewardedAdData& result);
    void OnStateExit(BaseGameState* nextState, Engine::Value);

    const std::string flow;
    Ending ending;
    bool isAwaited = false;
};

}
