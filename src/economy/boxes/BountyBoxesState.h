#pragma once

#include "economy/boxes/BoxType.h"
#include "economy/videos/VideoOffer.h"
#include "engine/values/DateTime.h"
#include "screens/states/StateDataPair.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

struct CurrencyBalanceChangeEvent;
class BountyBoxesController;
class BountyBoxesTutorialController;
class BountyBoxesUIController;
enum class VideoEventType : int;

struct BountyBoxesStateData {
    bool init = false; // the screen plays its entrance
    bool fromReward = false;
    Engine::Ref<BaseGameState> returnState; // where closing it leads; none: the state below, or else home
    Engine::Value returnStateData;

    /// For opening the screen anew, with its entrance.
    static std::shared_ptr<BountyBoxesStateData> Entrance(BaseGameState* returnState = nullptr) {
        auto data = std::make_shared<BountyBoxesStateData>();
        data->init = true;
        data->returnState = returnState;
        return data;
    }
};

/// Where the player buys, cracks and opens boxes. Entered first with a BountyBoxesStateData. The offers of videos are
/// in BountyBoxesStateVideos.cpp.
class BountyBoxesState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUpdate() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnUnload() override;

private:
    void SetUpScene();
    void ShowUi();
    void ShowRaccoons();
    void OnBalanceChange(const CurrencyBalanceChangeEvent& change);
    void OnRaccoonBoxReady();
    void ShowCollectHand();
    void Close();
    void GoToShop(bool scrollToTokens);
    void ShowChances();

    void BuyRaccoonBox();
    void OpenPremiumBox();
    void OnOpenPressed();
    void OpenRaccoonBoxForTokens();
    void OpenCrackedBox();
    void OpenBox(BoxType type, const std::string& source);

    void WatchFreeBoxVideo();
    void OnFreeBoxVideoEnd(const RewardedAdData& adData);
    void WatchRaccoonBoxVideo();
    void OnRaccoonBoxVideoEnd(const RewardedAdData& adData);
    void ReportVideoEnd(const std::string& offer, const RewardedAdData& adData);
    void OnVideoAvailabilityChange(bool);
    void OnRaccoonBoxOfferShow(bool hasVideo, bool hasOtherOption);
    void OnFreeBoxOfferShow(bool hasVideo);
    void OnFreeBoxUnlocked(Engine::DateTime) { ReportBoxAvailable("free-box", "timeout"); }
    void ReportVideoOfferEvent(const std::string& offer, VideoEventType type, const RewardedAdData& adData);
    void ReportOpenedWithoutVideo(const std::string& source);
    void ReportBoxAvailable(const std::string& boxId, const std::string& source);

    struct Progress {
        Engine::Ref<BountyBoxesUIController> screen;
        Engine::Ref<BountyBoxesController> stage;
        Engine::Ref<BountyBoxesTutorialController> tutorial;
        std::shared_ptr<BountyBoxesStateData> stateData;
        StateDataPair exitStateDataPair;
        bool isShown = false;        // the screen and the stage are set up
        bool boxReadyToOpen = false; // that moment has been handled
        bool collectHandShown = false;
        // Whether a video was on offer when that was last reported: each change is reported once.
        std::optional<bool> raccoonBoxSpeedUpEvent;
        bool freeBoxVideoEvent = false;
        bool isRaccoonBoxPaid = false; // by a video, and about to open: no offer shows any more
    };
    Visit<Progress> now{*this};
    VideoOffer freeBoxVideo{*this, VideoFlow::FreeBox};
    VideoOffer raccoonBoxVideo{*this, VideoFlow::RaccoonsBox};
};

}
