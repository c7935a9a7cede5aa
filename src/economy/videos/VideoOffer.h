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
/// Its result counts while the video's screen is open: what the phone tells after the player has left it gives nothing.
class VideoOffer {
public:
    /// The flow is a `VideoFlow`, or the score event's name.
    VideoOffer(BaseGameState& state, std::string flow) : state(state), flow(std::move(flow)) {}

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

protected:
    BaseGameState& state;

private:
    VqVideoClipManager& Videos() const;

    const std::string flow;
};

}
