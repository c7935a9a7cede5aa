#pragma once

#include <set>

#include "economy/videos/VideoOffer.h"
#include "kinds/GadgetType.h"
#include "run/screens/GadgetSelectionData.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

class CharacterAnimationEvents;
class GadgetSelectionController;
class GadgetSelectionUIController;
enum class VideoEventType : int;

/// The choice of a gadget in the middle of a run. The player takes one that they own, earns one by a video or buys one,
/// or goes back to the run without. The run state opens it with a `GadgetSelectionData`.
class GadgetSelectionState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnLoad(BaseGameState* previousState, Engine::Value entryData) override;
    void OnEnter(BaseGameState* previousState, Engine::Value entryData) override;
    void OnExit(BaseGameState* nextState, Engine::Value exitData) override;
    void OnAction(GameAction gameAction, Engine::Value actionData) override;
    void OnAppPause() override;

private:
    bool IsRun(const BaseGameState* state) const;
    GadgetType SelectedGadget() const;
    void ShowUi(bool show);
    void ScrollThroughGadgets(bool next);

    void Leave();
    void ReturnToRunState();
    void ReturnWithGadget(bool afterVideo);
    void HandleStateExit(bool withGadget);

    void Claim();
    void TryPurchaseGadget();
    void WatchVideo();
    void VideoClipCompletionCallback(const RewardedAdData& adData);

    void OnVideoAvailabilityChanged(bool available);
    void RefreshVideoOffer();
    void TryReportVideoOffer();
    Engine::Json GetOfferEventData() const;
    void ReportVideoOfferEvent(VideoEventType type, const RewardedAdData& adData);

    Engine::Ref<GadgetSelectionController> gadgetSelectionController;
    Engine::Ref<GadgetSelectionUIController> gadgetSelectionUiController;

    struct Progress {
        Engine::Ref<CharacterAnimationEvents> heroEvents;
        GadgetSelectionData gadgetSelectionData;
        std::set<GadgetType> gadgetOffersDisplayed; // those that were shown with a video on offer
        bool isVideoAvailable = false;
        bool isLeaving = false; // the picture dips to white, and nothing can be chosen any more
        bool stateExitHandled = true;
    };
    Visit<Progress> now{*this};
    VideoOffer gadgetVideo{*this, VideoFlow::InstantGadget};
};

}
