/*
 * Runs the hub scene: it places the selected hero on the ship, offers the gift box, and starts the
 * sequences that lead to the heroes, to the builder and back. Init wires the screen and the
 * camera, OnEnter and OnExit bracket the time that home is active, and OnUpdate drives the
 * characters, the camera and the timers. Many methods are also registered as calls by name, so
 * they may come at times when home isn't the current state, and some check for that.
 * `isTransitioning` holds the skin marker still while a way out is under way.
 */
#include "hub/home/HomeController.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "economy/videos/VqVideoClipManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "engine/drawing/Camera.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "events/LiveOpsManager.h"
#include "events/missions/SpecialEventsManager.h"
#include "events/tokens/VideoBoxController.h"
#include "hub/builder/BuilderManager.h"
#include "hub/home/HomeCameraController.h"
#include "hub/home/HomeUIController.h"
#include "hub/home/IntroStoryController.h"
#include "hub/selection/CharacterSelectionController.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

class HomeState;

using namespace Engine;

void HomeController::Init(HomeUIController& screen) {
    VqGameStateManager& game = *gameStateManager;
    homeUIController = &screen;
    SetVideoBox();
    // The camera applies its mode during this call and comes back to SetDunmarShipVisible, so the
    // ship's transforms must be wired by now.
    cameraController->Init(game, *this, *game.environmentShaderController->builderShaderController,
                           *game.builderManager->data);
    homeLiveOpsController.emplace(*game.liveOpsManager);
    homeLiveOpsController->gameStateManager = gameStateManager;
}

void HomeController::OnEnter(bool bossPresent, bool fromTryIt) {
    if (fromTryIt) {
        characterScreenTransitionOrrinSequence->SetBoolParameter("FromCharacterSelection", false);
        characterScreenTransitionOrrinSequence->Play("ToHub", true);
    }
    SetVideoBox(); // first, since a box that takes the other's place is hidden until its intro
    // `true` skips the wait for the timer and shows or hides the box afresh, even if its
    // availability hasn't changed.
    GiftBoxLogicUpdate(true);
    // Kept as well as passed on, since a hero placed later gets it from SetAsMainCharacter.
    isBossPresent = bossPresent;
    gameStateManager->characterManager->selectedCharacter->mainCharacterAnimationController->SetBossPresent(
        bossPresent);
    isActive = true;
    // Ends what PrepareForTransitionStart or CameraAnimationToBuilder began, so the skin marker
    // can be moved again.
    isTransitioning = false;
}

void HomeController::OnExit(bool keepsPoster) {
    isActive = false;
    // With the poster kept, the box, its button and `giftBoxShown` stay as they are.
    if (!keepsPoster) ShowGiftBox(false);
}

void HomeController::OnUnload() {
    UnsetCharacter(true); // the hero must not go with the ship
    SceneController::OnUnload();
}

void HomeController::OnUpdate() {
    VqGameStateManager& game = *gameStateManager;
    const float step = Clock::FrameStep();
    game.characterManager->OnUpdate(step);
    cameraController->OnUpdate();
    // Below 0 the timer rests. From 0 it counts up, and once past homeToRunDuration it hides the
    // ship and goes back to -1.
    if (homeToRunAnimationTime >= 0) homeToRunAnimationTime += step;
    if (homeToRunAnimationTime > homeToRunDuration) {
        SetDunmarShipVisible(false);
        homeToRunAnimationTime = -1;
    }
    // What stands above runs in other states too; the offers below wait for HomeState and for the
    // end of the builder tutorial.
    if (!game.IsCurrent<HomeState>() || !game.tutorialManager->IsBuilderTutorialDone()) return;
    GiftBoxLogicUpdate(false);
    if (!game.specialEventsManager->SpecialEventDisabled()) SpecialEventLogicUpdate();
}

// The gift box

void HomeController::SetVideoBox() {
    constexpr int TokenProxyPosition = 1;
    isDMRouletteBox =
        videoBoxController->ShowDMRouletteVideoBox(*gameStateManager->dmRouletteManager, TokenProxyPosition);
}

// Two timers run here: one looks every 3 seconds whether a video can be offered, the other shakes
// a shown box every 4. They only advance when this is called, so time spent in other states
// doesn't count.
void HomeController::GiftBoxLogicUpdate(bool initial) {
    constexpr float IntervalForVideoAvailabilityCheck = 3, IntervalForShake = 4;
    VqGameStateManager& game = *gameStateManager;
    timerForShakeOfVideo4RewardBox += Clock::FrameStep();
    timerForVideoAvailability += Clock::FrameStep();
    // With frames of half a second, the sixth call reaches 3 and checks. The timer then starts
    // from 0, so anything over the 3 seconds is dropped.
    if (initial || timerForVideoAvailability >= IntervalForVideoAvailabilityCheck) {
        timerForVideoAvailability = 0;
        // The tutorial is asked first, so the video manager isn't called at all before it is done.
        const bool available = game.tutorialManager->IsBuilderTutorialDone() &&
                               game.videoClipManager->CheckAndReportVideoClipAvailability(GiftBoxOffer);
        if (giftBoxShown && !available) game.sceneControllerManager->DissolvePicture(); // it has no clip for that
        // Only a change gets through, or the first call on entering; otherwise the intro would
        // play again every 3 seconds.
        if (initial || available != giftBoxShown) ShowGiftBox(available);
    }
    if (!giftBoxShown) return;
    homeLiveOpsController->ApplyLiveOpsSkinToGiftBox(*videoBoxController);
    if (timerForShakeOfVideo4RewardBox >= IntervalForShake) {
        timerForShakeOfVideo4RewardBox = 0;
        videoBoxController->Shake();
    }
}

// Keeps the flag, the button and the box in step. Each call with `true` plays the intro and
// records the offer as shown, so it mustn't be called just to confirm a state.
void HomeController::ShowGiftBox(bool available) {
    giftBoxShown = available;
    homeUIController->EnableGiftBoxButton(available);
    if (available) {
        videoBoxController->Enable(true);
        videoBoxController->PlayIntro();
        gameStateManager->bqTracker->AddVideoOfferObjectShownEvent(GiftBoxOffer, 1);
    } else {
        videoBoxController->Reset();
    }
}

void HomeController::SpecialEventLogicUpdate() {
    // Works once: after the button is switched on, the flag ends later calls here. A world index
    // of 0 is too early; 1 is enough.
    if (specialEventsBoxShown || gameStateManager->builderManager->CurrentWorldIndex() <= 0) return;
    homeUIController->ToggleEventsButton(true);
    specialEventsBoxShown = true;
}

// The hero

void HomeController::SetCharacter(CharacterInstance& character) {
    SetCharacterController(character);
    VqCharacterController& model = *character.characterController;
    const Transform& place = model.GetTransform();
    // Only the first hero's place is stored, and heroes that follow are sent back to the same one.
    // It is read before ParentCharacterAndSetPosition gives the hero a new parent, or
    // UnsetCharacter would return him to the ship.
    if (!previousCharacterPlace)
        previousCharacterPlace = Place{place.Parent(), place.Position(), model.characterTransform->LocalRotation()};
    ParentCharacterAndSetPosition(model);
}

void HomeController::SetCharacterController(CharacterInstance& character) {
    placedCharacter = &character;
    character.characterController->TryEnableSpecialItem(true);
}

void HomeController::ParentCharacterAndSetPosition(VqCharacterController& model) {
    Transform& place = *model.characterTransform;
    // The local values are all overwritten below, so the old place in the world needn't be kept.
    place.SetParent(rootTransform, false);
    place.SetLocalPosition(Zero);
    // Half a turn about the upright axis, relative to the root.
    place.SetLocalEuler({0, 180, 0});
    place.SetLocalScale(One);
    // Comes last, so that the hero is switched on only when he stands in place.
    model.SetCharacterActive(true);
}

void HomeController::UnsetCharacter(bool hideCharacter) {
    // Empties the field at once, so a second call, such as the one from OnUnload after an earlier
    // UnsetCharacter, finds no hero and does nothing.
    const Ref<CharacterInstance> hero = std::exchange(placedCharacter, nullptr);
    if (!hero || !previousCharacterPlace) return;
    Transform& place = hero->characterController->GetTransform();
    // The parent comes first: the stored position is in the world, and a later change of parent
    // that keeps local values would shift it.
    place.SetParent(previousCharacterPlace->parent, false);
    place.SetPosition(previousCharacterPlace->position);
    place.SetLocalRotation(previousCharacterPlace->rotation);
    if (hideCharacter) gameStateManager->characterManager->DeactivateCharacter(*hero);
    hero->characterController->TryEnableSpecialItem(false);
}

Transform* HomeController::GetRoot() {
    return gameStateManager->builderManager->IsBossFight() ? bossWaitsAt : bossRootTransform;
}

void HomeController::SetMarkerAnchorPosition() {
    // The marker stays where it is during a transition, as its place would be read from a moving
    // ship.
    if (isTransitioning) return;
    // The offset of the skin group is local to the marker's parent; the resulting place in the
    // world is what the screen gets.
    skinMarker->SetLocalPosition(
        gameStateManager->characterManager->GetSelectedCharacterSkinGroup()->homeSceneSkinMarkerOffset);
    homeUIController->SetMarkerPosition(skinMarker->Position());
}

void HomeController::MoveMainCharacterToHub() {
    // A call that arrives after OnExit must not put a hero back on the ship.
    if (!isActive) return;
    CharacterManager& characters = *gameStateManager->characterManager;
    const std::string skinId = characters.state.characterIdAtPosition[0];
    // Loading and selecting come before SetAsMainCharacter, which takes the hero from
    // `selectedCharacter` and expects one to be there.
    characters.LoadCharacter(skinId, false);
    characters.SetCharacterSelected(skinId);
    SetAsMainCharacter();
}

void HomeController::SetAsMainCharacter() {
    CharacterInstance& hero = *gameStateManager->characterManager->selectedCharacter;
    SetCharacter(hero);
    // A newly placed hero hasn't heard of the boss, since OnEnter told only the one selected then.
    hero.mainCharacterAnimationController->SetBossPresent(isBossPresent);
    hero.mainCharacterAnimationController->SetDefaultIdleAnimationPicker();
}

void HomeController::PlayTeleportInCharacterAnimation() {
    if (CharacterInstance* hero = gameStateManager->characterManager->selectedCharacter)
        hero->mainCharacterAnimationController->SetAnimationRandomTeleportInAnimation();
    Animate(Action::TeleportIn);
}

void HomeController::Animate(Action action) {
    if (CharacterInstance* hero = gameStateManager->characterManager->selectedCharacter)
        hero->mainCharacterAnimationController->SetAnimationAction(action);
}

// The ways out and back

void HomeController::PlayHubHoverOrrinSequence() { hubHoverOrrinSequence->Play(true, false); }

void HomeController::PauseHubHover(bool resetX) {
    hubHoverOrrinSequence->Pause();
    homeUIController->TryEnableSkinMarker(false);
    // Multiplies each axis on its own, so only the sideways drift of the hover goes: (3, 2, 1)
    // becomes (0, 2, 1).
    if (resetX) rootTransform->SetLocalPosition(rootTransform->LocalPosition() * Vector3(0, 1, 1));
}

void HomeController::PrepareForLeap() {
    characterScreenTransitionOrrinSequence->Stop();
    PauseHubHover(true);
}

// Unlike PrepareForLeap, this leaves x where the hover had it, so the ship doesn't jump as the
// transition begins.
void HomeController::PrepareForTransitionStart() {
    isTransitioning = true;
    PauseHubHover(false);
}

void HomeController::CharacterScreenTransitionStart() {
    PrepareForTransitionStart();
    characterScreenTransitionOrrinSequence->Play("ToCharacterScreen", false);
}

// For a ship that is hidden with no transition to bring it back: jumps straight to the hub view. A
// running transition is left to finish.
void HomeController::EnsureHubView() {
    if (!DunmarShipVisible() && !characterScreenTransitionOrrinSequence->Playing())
        characterScreenTransitionOrrinSequence->Play("ToHubInstant", true);
}

// The counterpart of EnsureHubView: acts only while a transition runs, and cuts it short by
// jumping to the hub view.
void HomeController::EndWayBackFromHeroes() {
    if (characterScreenTransitionOrrinSequence->Playing())
        characterScreenTransitionOrrinSequence->Play("ToHubInstant", true);
}

// The answer is the length of the flight in seconds, for callers that wait for it.
float HomeController::CameraAnimationToBuilder() {
    isTransitioning = true;
    characterScreenTransitionOrrinSequence->Stop(); // it moves the camera too
    return cameraController->ToBuilderStart();
}

void HomeController::EnableCamera(bool enable) { cameraController->SetCameraEnabled(enable); }

bool HomeController::DunmarShipVisible() const { return shipTransform->GetObject().ActiveSelf(); }

void HomeController::SetDunmarShipVisible(bool visible) {
    // Only the ship is compared, so the place for the video must be switched here along with it,
    // or the two would drift apart.
    if (visible == DunmarShipVisible()) return;
    shipTransform->GetObject().SetActive(visible);
    watchVideoTransform->GetObject().SetActive(visible);
}

void HomeController::PlayOpenPortalDoorAnimation() { portalDoorSequence->Play(true, false); }
void HomeController::OnCharacterSelectionScreenShow() { characterSelection->SetActive(true); }
void HomeController::OnCharacterSelectionScreenHide() { characterSelection->SetActive(false); }
void HomeController::EnableHubUi(bool enable) { homeUIController->EnableUi(enable); }
void HomeController::ShowCharacterUI(bool enable) { homeUIController->ShowCharacterUI(enable); }

void HomeController::ShowHomeUI(bool enable) {
    // Ignored outside HomeState, so a late call from a sequence can't bring the home screen up
    // over another state.
    if (gameStateManager->IsCurrent<HomeState>()) homeUIController->ShowHomeUI(enable, false);
}

void HomeController::Register() {
    using This = HomeController;
    // Data and sequences reach these members by the strings, so a member can be renamed but its
    // string can't without them. The names in Uses belong to the sequence registered just before,
    // such as "ToHubInstant", which EnsureHubView plays.
    Class<This, SceneController>("HomeController")
        .Field("ShipTransform", &This::shipTransform)
        .Field("WatchVideoTransform", &This::watchVideoTransform)
        .Field("RootTransform", &This::rootTransform)
        .Field("BossRootTransform", &This::bossRootTransform)
        .Field("BossWaitsAt", &This::bossWaitsAt)
        .Field("SkinMarker", &This::skinMarker)
        .Field("Stowaway", &This::stowaway)
        .Field("CharacterSelection", &This::characterSelection)
        .Field("HomeCamera", &This::homeCamera)
        .Field("VideoBoxController", &This::videoBoxController)
        .Field("CameraController", &This::cameraController)
        .Field("CharacterSelectionController", &This::characterSelectionController)
        .Field("IntroStoryController", &This::introStoryController)
        .Field("HubHoverOrrinSequence", &This::hubHoverOrrinSequence)
        .Field("PortalDoorSequence", &This::portalDoorSequence)
        .Field("HomeToRunDuration", &This::homeToRunDuration)
        .Field("CharacterScreenTransitionOrrinSequence", &This::characterScreenTransitionOrrinSequence)
        .Uses({"ToCharacterScreen", "ToHub", "ToHubInstant", "SelectToHub", "IsNewCharacter", "FromCharacterSelection"})
        .Field("IsTransitioning", &This::isTransitioning, 968636886797053487u)
        .Call("EnableHubUi", &This::EnableHubUi, 8359061124471220968u)
        .Call("ShowCharacterUI", &This::ShowCharacterUI, 17128405785947738617u)
        .Call("ShowHomeUI", &This::ShowHomeUI, 310744426475679917u)
        .Call("PlayHubHoverOrrinSequence", &This::PlayHubHoverOrrinSequence, 10761879025509581884u)
        .Call("PlayOpenPortalDoorAnimation", &This::PlayOpenPortalDoorAnimation, 163302741715191775u)
        .Call("MoveMainCharacterToHub", &This::MoveMainCharacterToHub, 606088479498158585u)
        .Call("SetAsMainCharacter", &This::SetAsMainCharacter, 12683822104490737956u)
        .Call("PlayTeleportInCharacterAnimation", &This::PlayTeleportInCharacterAnimation, 13652103386041706473u)
        .Call("PlayTeleportOutCharacterAnimation", &This::PlayTeleportOutCharacterAnimation, 8929896662038777613u)
        .Call("PlayHomeToCharacterScreenAnimation", &This::PlayHomeToCharacterScreenAnimation, 430449963051939978u)
        .Call("PlayCharacterScreenToHomeAnimation", &This::PlayCharacterScreenToHomeAnimation, 12295203978437530887u)
        .Call("PlaySelectCharacterToHubAnimation", &This::PlaySelectCharacterToHubAnimation, 13287717009284201216u)
        .Call("PlayCharacterReset", &This::PlayCharacterReset, 16390592128335737114u)
        .Call("OnCharacterSelectionScreenShow", &This::OnCharacterSelectionScreenShow, 7545804038568495308u)
        .MustBeCalled()
        .Call("OnCharacterSelectionScreenHide", &This::OnCharacterSelectionScreenHide, 6277624023514643974u)
        .MustBeCalled();
}

}
