#pragma once

#include "characters/animation/MainCharacterAnimationController.h"
#include "events/HomeLiveOpsController.h"
#include "hub/builder/HubBuilderBossLogic.h"
#include "screens/stack/SceneController.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class CharacterInstance;
class CharacterSelectionController;
class HomeCameraController;
class HomeUIController;
class IntroStoryController;
class VideoBoxController;
class VqCharacterController;

/// The hub: the Daysailer with the hero on its deck and the gift box beside them. It lends the hero a place and gives
/// them back, and offers the hub's sequences what they call.
class HomeController : public SceneController, public HubBuilderBossLogic::IBossAnimationCRMSource {
public:
    using Sequence = Pentaro::Orrin::OrrinSequence;
    static constexpr const char* GiftBoxOffer = "random-reward";

    // Authored.
    Engine::Ref<Engine::Transform> shipTransform, watchVideoTransform;
    Engine::Ref<Engine::Transform> rootTransform; // the hero stands on it
    Engine::Ref<Engine::Transform> bossRootTransform, skinMarker;
    Engine::Ref<Engine::Transform> bossWaitsAt; // once his fight is due
    Engine::Ref<Engine::SceneObject> stowaway;  // a raccoon who paints the hero's hair, while nothing else stands there
    Engine::Ref<Engine::SceneObject> characterSelection;
    Engine::Ref<Engine::Camera> homeCamera;
    Engine::Ref<VideoBoxController> videoBoxController;
    Engine::Ref<HomeCameraController> cameraController;
    Engine::Ref<CharacterSelectionController> characterSelectionController;
    Engine::Ref<IntroStoryController> introStoryController;
    Engine::Ref<Sequence> characterScreenTransitionOrrinSequence, hubHoverOrrinSequence, portalDoorSequence;
    float homeToRunDuration = 1; // seconds from `HideShip` until the ship goes

    Engine::Ref<HomeUIController> homeUIController;
    bool isTransitioning = false;
    bool isDMRouletteBox = false; // the gift box leads to the partner's wheel

    void Init(HomeUIController& screen);
    void OnEnter(bool bossPresent, bool fromTryIt);
    void OnExit(bool keepsPoster);
    void OnUpdate() override;
    void OnUnload() override;

    // The hero.
    void SetCharacter(CharacterInstance& character);
    void SetCharacterController(CharacterInstance& character);
    void ParentCharacterAndSetPosition(VqCharacterController& model);
    /// Gives the hero back to where they were before their first placement.
    void UnsetCharacter(bool hideCharacter);
    void SetMarkerAnchorPosition();

    // The ways out and back.
    void PauseHubHover(bool resetX);
    /// Stops whatever could still move the ship or give the hero another clip.
    void PrepareForLeap();
    void HideShip() { homeToRunAnimationTime = 0; }
    void PrepareForTransitionStart();
    void CharacterScreenTransitionStart();
    /// Cuts back to the ship if the heroes' screen was left by another way than its own.
    void EnsureHubView();
    /// The camera arrives at once.
    void EndWayBackFromHeroes();
    /// Answers the seconds that the flight takes.
    float CameraAnimationToBuilder();
    void EnableCamera(bool enable);
    bool DunmarShipVisible() const;
    void SetDunmarShipVisible(bool visible);

    Engine::Transform* GetRoot() override;
    Engine::Transform* GetFarAnimationCRM(int) override { return bossRootTransform; }

    static void Register();

private:
    using Action = MainCharacterAnimationController::Action;

    void SetVideoBox();
    void GiftBoxLogicUpdate(bool initial);
    void ShowGiftBox(bool available);
    void SpecialEventLogicUpdate();
    void Animate(Action action);

    // For sequences.
    void EnableHubUi(bool enable);
    void ShowCharacterUI(bool enable);
    void ShowHomeUI(bool enable);
    void PlayHubHoverOrrinSequence();
    void PlayOpenPortalDoorAnimation();
    void MoveMainCharacterToHub();
    void SetAsMainCharacter();
    void OnCharacterSelectionScreenShow();
    void OnCharacterSelectionScreenHide();
    void PlayTeleportInCharacterAnimation();
    void PlayTeleportOutCharacterAnimation() { Animate(Action::TeleportOut); }
    void PlayHomeToCharacterScreenAnimation() { Animate(Action::HomeToCharacterScreen); }
    void PlayCharacterScreenToHomeAnimation() { Animate(Action::CharacterScreenToHome); }
    void PlaySelectCharacterToHubAnimation() { Animate(Action::SelectCharacterToHub); }
    void PlayCharacterReset() {}

    struct Place {
        Engine::Ref<Engine::Transform> parent;
        Engine::Vector3 position;
        Engine::Rotation rotation;
    };
    Engine::Ref<CharacterInstance> placedCharacter;
    std::optional<Place> previousCharacterPlace;
    std::optional<HomeLiveOpsController> homeLiveOpsController;

    float homeToRunAnimationTime = -1; // while it doesn't run
    float timerForShakeOfVideo4RewardBox = 0, timerForVideoAvailability = 0;
    bool giftBoxShown = false, specialEventsBoxShown = false;
    bool isBossPresent = false;
    bool isActive = false; // between `OnEnter` and `OnExit`
};

}
