#pragma once

#include "economy/videos/WheelVideo.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

class SeasonalTokenEventManager;
class SeasonalTokenEventUiController;

namespace SeasonalTokenEvent {
struct Config;
struct Deal;
}

struct SeasonalTokenEventData {
    bool isAutoTriggered = false; // the game has opened the screen, not the player
    std::string previousScreen;
    bool scrollToBottom = false;
};

/// The deals of the seasonal token event. Each is paid and given in one save, and shown afterwards. An event that ends
/// while the screen is open keeps its deals until the player leaves.
class SeasonalTokenEventState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    /// False until there has been an event.
    bool CanBeEntered() const override;
    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnUnload() override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnUpdate() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    using Deal = SeasonalTokenEvent::Deal;

    SeasonalTokenEventManager& Event() const;
    void PrepareAndGenerateList();
    void Close();
    void OpenShop();

    /// Otherwise it shows the player where to get more.
    bool EnsurePrice(const Deal& deal);
    void BuyCurrencies(const Deal& deal);
    void BuyBox(const Deal& deal);
    void BuySkin(const Deal& deal);

    void OnVideoAvailabilityChanged(bool) { RefreshVideoOffer(); }
    void RefreshVideoOffer();
    void ActionWatchVideo();
    void VideoClipCompletionCallback(const RewardedAdData& adData);

    struct Progress {
        Engine::Ref<SeasonalTokenEventUiController> seasonalTokenUiController;
        bool previousVideoOffer = false; // there was a video to offer
        int videoOfferSequence = 1;
    };
    Visit<Progress> now{*this};
    WheelVideo wheelVideo{*this};
    std::shared_ptr<const SeasonalTokenEvent::Config> config; // the last one still shows when its event is over
};

}
