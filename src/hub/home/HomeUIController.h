#pragma once

#include "engine/values/DateTime.h"
#include "screens/fitting/OffsetedUIController.h"
#include "screens/states/GameAction.h"

namespace Engine {
class Camera;
class FadeGroup;
class Rectangle;
}

namespace Brenvik::Velmora {

class BoxesLabelController;
class DMSkinPartTutorialToShopBtn;
class GameActionButton;
class HomeController;
class HomeTutorialController;
class ImageTextController;
class ManualNewsButtonController;
class PosterName;
class SelectWorldPanelUIController;
class SpecialOfferButtonAnimationController;
class SpecialOfferButtonController;
class UpdateBannerController;
class VqUpdateBannerManager;

/// The home screen: the paper round the hub, its buttons and tabs with their badges and timers. The partner edition's
/// tabs are in HomeUIControllerPartner.cpp.
class HomeUIController : public OffsetedUIController {
public:
    // Authored. The buttons of events show their timers as their labels.
    Engine::Ref<GameActionButton> goButton, builderButton, characterSelectionButton, shopButton;
    Engine::Ref<GameActionButton> nemboButton, videoGalleryButton, settingsButton, bountyBoxButton, watchVideoButton;
    Engine::Ref<GameActionButton> specialEventsButton, tokenEventsButton, scoreEventsButton;
    Engine::Ref<ManualNewsButtonController> newsButton;
    Engine::Ref<Engine::SceneObject> builderNotificationLabel, shopNotificationLabel, gameWallNotificationLabel,
        eventsNotificationLabel, goButtonNotificationLabel, tokenEventsNotificationMarker,
        scoreEventsNotificationMarker, newCharacterSkinNotificationLabel;
    Engine::Ref<Engine::Transform> newCharSkinLabelAnchor, hubUi;
    Engine::Ref<Engine::SceneObject> goButtonLightning;
    Engine::Ref<ImageTextController> highScoreUi, highScoreInName;
    Engine::Ref<Engine::SceneObject> highScorePlace, highScorePlaceInName; // one of them shows it
    Engine::Ref<PosterName> posterName;
    Engine::Ref<Engine::Rectangle> risingSun;
    Engine::List<Engine::Ref<Engine::Transform>> tabColumns; // left and right
    Engine::Ref<SelectWorldPanelUIController> selectWorldPanelUi;
    Engine::Ref<UpdateBannerController> updateBannerController;
    Engine::Ref<SpecialOfferButtonController> specialOfferButtonController;
    Engine::Ref<BoxesLabelController> boxesLabelController;
    Engine::Ref<HomeTutorialController> tutorialController;
    Engine::Ref<Engine::SceneObject> tutorialControllerPrefab, dimBackgroundControllerPrefab;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> showHideUISeq;
    Engine::Ref<Engine::FadeGroup> uiGroup;

    void OnAwake() override;
    void Init(HomeController& scene);
    void OnEnter();
    /// Once the tabs of this visit are there.
    void PlaceStowaway();
    /// Below a dialog the whole poster stays, or comes up at once, and takes no touches.
    void OnExit(bool keepsPoster);
    void OnUpdate() override;
    void OnLateUpdate() override;
    void WhenDestroyed() override;

    bool IsUiShown() const { return isUiShown; }
    void ShowHomeUI(bool enable, bool instant);
    /// Does nothing while it is hidden.
    void HideUI(bool toCharacterSelection, bool instant);
    /// The O of the name stays when the name goes, and becomes the sun of the run.
    void LetSunRise();
    void TryShowTutorialAndMainUi(bool tutorialAllowed, bool fromIntro, bool goButtonAttention);
    void EnableUi(bool enable);
    void SetTransition(bool transitioning) { isTransitioning = transitioning; }
    void ChangeStateToCharacterScreen();

    void EnableLightning(bool enabled);
    void SetNotificationLabels(bool builder, bool freeBox, bool events, bool go);
    void SetGoButtonNotificationLabelEnabled(bool enabled);
    void ShowGameWallRewardAvailable(bool available);
    void SetTokenEventButtonVisibility(bool visible);
    void SetScoreEventButtonVisibility(bool visible);
    void ToggleEventsButton(bool enable);
    void SetGraySpecialEventButton(bool gray);
    void EnableGiftBoxButton(bool enable);
    void ShowCharacterUI(bool enable);
    void OnNewsClick();

    // The bubble that tells of a new skin.
    void SetHomeSceneCamera(Engine::Camera& camera);
    void SetMarkerAnchorInSceneController();
    void SetMarkerPosition(Engine::Vector3 worldPosition);
    void TryEnableSkinMarker(bool enable);

    void ShowUpdateBanner(VqUpdateBannerManager& manager);
    bool IsUpdateBannerShown() const;
    void OnUpdateBannerClick();
    void CloseUpdateBanner();

    // The partner edition. A tab whose template the pack lacks is left out.
    void SetShowDMButton(bool firstSpecialOffer, bool specialOffer, bool gameCenter, bool breathes);
    void SetCpsButton(int64_t session);
    void SetSkinPartShopUIShowHand();
    void SetSkinPartHideUIShowHand();

    static void Register();

private:
    /// Writes a time into a button's label, whenever its whole seconds change.
    struct Countdown {
        int64_t shownSeconds = INT64_MIN;
        void Show(GameActionButton& button, Engine::TimeSpan left);
    };

    void OnRestore();
    void SetUpWorldPanel();
    void Refresh();
    void UpdateUi();
    void UpdateTokenEventUi();
    void UpdateScoreEventUi();
    void UpdateSpecialEventUi();
    void ShowMissionsButton(bool show);
    bool IsPosterLow() const;
    bool IsCrowded() const;
    void FitTabs();
    void PlaceOffers();
    void MoveTabsSoftly();
    void PlaceHighScore();
    bool HasRoomForStowaway() const;

    void DromelAwake();
    Engine::SceneObject* AddDMButton(const std::string& path, Engine::Transform& parent, GameAction action);
    void SetSkinPartShopUI();

    Engine::Ref<HomeController> homeController;
    Engine::Ref<Engine::Camera> homeSceneCamera;
    Countdown specialEventTimer, tokenEventTimer, scoreEventTimer;
    bool isUiShown = false, isTransitioning = false;
    bool hasToCheckRewardsSE = false, areScoreEventRewardsUnclaimed = false;
    int shownTabs = 0; // with the small buttons at the foot

    Engine::Ref<Engine::SceneObject> dmFirstSpecialOffer, dmSpecialOffer, dmCps, dmVivoGameCenter;
    Engine::Ref<SpecialOfferButtonAnimationController> seqBreath;
    Engine::Ref<DMSkinPartTutorialToShopBtn> dmSkinPartTutorialToShopBtn;
};

}
