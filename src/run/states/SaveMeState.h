#pragma once

#include "economy/videos/VideoOffer.h"
#include "engine/values/Json.h"
#include "run/screens/SaveMeData.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

class RunnerStateData;
class SaveMeUIController;
enum class VideoEventType : int;

/// Offers to go on after a crash, for tokens or a video. When the countdown is over, the run ends. Its data is a
/// `SaveMeData`.
class SaveMeState : public BaseGameState {
public:
    static constexpr float DefaultTimer = 4; // seconds

    using BaseGameState::BaseGameState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnUnload() override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    void OnUpdate() override;

    void ResetTimer() { now->timer = DefaultTimer; }
    /// Without enough tokens it opens an offer of more. `clickState` names the screen that was tapped, for analytics.
    void TryToPurchaseSaveMe(const std::string& clickState);
    void VideoClipCompletionCallback(const RewardedAdData& adData);

private:
    void HandleSaveMeAction(ObtainmentType type);
    void OfferTokens();
    void OpenShop();
    void OnSaveMeHandled(bool saved, int price, bool afterVideo);
    void RefreshVideoOffer();
    void OnVideoAvailabilityChanged(bool available);
    void OnPurchaseRewarded(Engine::Value) { ResetTimer(); }
    void ReportVideoOfferEvent(VideoEventType type, const RewardedAdData& adData);
    void ReportNoVideoOfferEvent(VideoEventType type, const std::string& screen);
    Engine::Json GetOfferEventData() const;
    RunnerStateData& Run() const;

    Engine::Ref<SaveMeUIController> saveMeUIController;

    struct Progress {
        SaveMeData saveMeData;
        std::optional<bool> previousVideoOffer; // whether it had a video: each change is reported once
        float timer = DefaultTimer;
        bool countDown = false;
        bool canShowTokenButton = false;
    };
    Visit<Progress> now{*this};
    VideoOffer saveMeVideo{*this, VideoFlow::ContinueRun, VideoOffer::LateResult::GivesNothing};
};

}
