#pragma once

#include "economy/videos/WheelVideo.h"
#include "hub/home/HomeStateGoButtonAttentionDriverController.h"
#include "kinds/HomeStateData.h"
#include "news/VqMasterPopUpManager.h"
#include "partner/plans/PlanOfferHost.h"
#include "screens/states/Visit.h"

namespace Engine {
class Camera;
}

namespace Brenvik::Velmora {

class CharacterAnimationEvents;
class HomeController;
class HomeTutorialController;
class HomeUIController;
class IntroStoryController;
class VqGameWallManager;

/// Which world the builder opens at.
enum class ToBuilderScenario : int { StartTransitionToCurrentWorld, StartTransitionToSelectedWorld };

/// Where the game starts and comes back to. Each entry first shows what is waiting, and brings up the hub once nothing
/// is left. A visit is in HomeState.cpp, what opens by itself in HomeStatePopUps.cpp, and what the player asks for in
/// HomeStateActions.cpp.
class HomeState : public BaseGameState, public UpdateBannerPlace {
public:
    using BaseGameState::BaseGameState;

    bool CanLoadGrid() const override { return true; }
    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    BaseGameState* OnPreEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    void OnPreExit(BaseGameState* nextState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnUnload() override;

    /// True if the banner opened just now.
    bool TryShowUpdateBanner() override;
    /// What the play button does.
    void PlayStartGame();
    void NavigateToCharacterScreen();
    void HideTokenEventButtonVisibility();

    // For the intro story.
    /// Chooses between the hub's own camera and the run's, which follows the hero's clips.
    void SetActiveCamera(bool sceneCamera, bool clamped);
    void SubscribeToAnimationEvents(bool enable);
    void MarkIntroSeen();

    /// The partner edition's buttons. Does nothing while home has no screen.
    void SetShowDMButton();

private:
    // A visit.
    void ShowWorld();
    void LoadAndSetCharacter();
    void FreezeScene();
    void ListenToNeighbours(bool enable);
    bool TryGoDirectly();
    void ShowHub(bool covered);
    void ShowSkinPartHints(bool covered);
    void CheckAndSetNotificationLabels();
    bool IsTutorialAllowed() const;
    void FollowHeroWithRunCamera();
    void GlideBetweenCameras();
    void EnterRunner();
    void LoadRunner() { entry.triggerRunnerLoad = true; }
    void HideShip();
    void OnIntroIdleDone();
    void OnBossCloseIntroAnimationFinished();
    void OnIntroStoryFlyByFinished();
    void OnBuilderScrollStart(int, int, bool) { entry.isScrollingBetweenWorlds = true; }
    void OnBuilderScrollEnd(int, int, bool) { entry.isScrollingBetweenWorlds = false; }
    void OnGameWallRewardAvailabilityChanged(VqGameWallManager*, bool available);
    void DMRefeshHomeUI(Engine::Value) { SetShowDMButton(); }

    // What opens by itself. Each answers whether something did.
    bool TryOpenOnEntry(BaseGameState* previousState, const Engine::Value& data);
    bool TryOpenWhileIdle();
    bool TryOfferRestore();
    bool TryTellUnsaved();
    bool TryOpenForcedEventScreen();
    bool TryOpenFirstSpecialOffer();
    bool OpenTokenEvent(bool autoTriggered);
    bool OpenScoreEvent(bool autoTriggered);

    // What the player asks for.
    /// Whether a dialog or a banner of home's own lies over it.
    bool IsCovered() const;
    bool IgnoresAction(GameAction gameAction) const;
    void GameActionGo();
    void SendBossAway();
    void HandleGameActionBuilder(ToBuilderScenario scenario);
    void StartTransitionToBuilder(bool scrollToCurrentWorld);
    void HandleGameActionEnterBuilder();
    void SelectWorld(bool nextWorld);
    void SetDataForCharacterScreenTransition(std::optional<std::string> skinId, bool instant);
    void OpenShop();
    void OpenBoxes();
    void OpenMissions();
    void TryToOpenSpecialEvents();
    void OpenPartnerDialog(GameAction gameAction);
    /// Without a network it says so instead, and answers false.
    bool OpenOnline(BaseGameState* state);
    void WatchVideo();
    void VideoClipCompletionCallback(const RewardedAdData& adData);

    static constexpr float LabelCheckSeconds = 5;

    struct Progress {
        Engine::Ref<HomeUIController> homeUIController;
        Engine::Ref<HomeController> homeController;
        Engine::Ref<HomeTutorialController> tutorialController;
        Engine::Ref<IntroStoryController> introStoryController;
        Engine::Ref<CharacterAnimationEvents> heardEvents; // of the hero that home listens to
        Engine::Ref<Engine::Camera> currentCamera;
        float labelCheckInterval = LabelCheckSeconds;
        bool wasIntroAlreadySeen = false;
        bool frameFrozen = false;
        Dromel::PlanOfferHost planOffers;
    };
    Visit<Progress> now{*this};
    WheelVideo wheelVideo{*this};

    /// What begins afresh also when a pop-up above home has closed.
    struct Entry {
        HomeStateData homeStateData;
        float seconds = 0; // since home was entered, or what lay over it was closed
        std::optional<std::string> characterScreenSkinId;
        bool isOpeningDialog = false;
        bool isTransitioning = false; // to a run
        bool isTransitioningToCharacterSelection = false;
        bool isTransitioningToBuilder = false;
        bool isScrollingBetweenWorlds = false;
        bool builderTransitionToSelectedWorld = false;
        bool triggerRunnerLoad = false;
        float clipTime = 0; // seconds since the camera has changed
        bool isMarkerSet = false;
        bool isOverlayAllowed = false;   // pop-ups may open by themselves in this visit
        bool isIosDialogPresent = false; // a dialog of the phone lies over home
        bool isScreenRendered = false;
    };
    Entry entry;
    HomeStateGoButtonAttentionDriverController attentionDriver; // it speaks up once in a session
};

}
