/*
 * Stages the first visit's story at home with two instances of the same hero: the plain one is
 * selected and seen, while the transformed one waits undrawn until the swap.
 * PrepareCharacterForIntro needs Init before it, and has to come before the transformation,
 * because it gives the sequence both heroes' renderers and hangs the crystal on the plain hero.
 * TryPlayIntroStoryAnimation then chooses between the greeting and the usual interface. Later
 * PlayIntroTransformationAnimation starts both heroes' clips, whose events show the background and
 * call TransformCharacter. The crystal's pointer also serves as the mark that the swap is still to
 * come.
 */
#include "hub/home/IntroStoryController.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "core/prefs/UserPrefs.h"
#include "engine/drawing/Renderer.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "hub/builder/BuilderManager.h"
#include "hub/home/HeroActors.h"
#include "hub/home/HomeController.h"
#include "hub/home/HomeState.h"
#include "hub/home/HomeTutorialController.h"
#include "hub/home/HomeUIController.h"
#include "screens/states/VqGameStateManager.h"
#include "user/progress/IntroStory.h"

namespace Brenvik::Velmora {

using namespace Engine;

void IntroStoryController::Init(VqGameStateManager& states, HomeController& scene, HomeUIController& screen) {
    gameStateManager = &states;
    homeController = &scene;
    homeUIController = &screen;
}

void IntroStoryController::PrepareCharacterForIntro() {
    CharacterManager& characters = *gameStateManager->characterManager;
    CharacterInstance& transformed = characters.LoadCharacter(KasimoTransformedSkinId, false);
    CharacterInstance& plain = characters.LoadCharacter(KasimoNormalSkinId, false);
    characters.SetCharacterSelected(KasimoNormalSkinId);

    // Both heroes go into one list, since the sequence runs across the swap. The parameter's name
    // has to match the one given to Uses in Register.
    Pentaro::Orrin::ActorList actors;
    AddCharacterRenderers(*plain.characterController, actors);
    AddCharacterRenderers(*transformed.characterController, actors);
    transformationSequence->SetActorListParameter("CharacterRenderers", actors);
    // Loaded, but neither active nor drawn. TransformCharacter turns both back on.
    characters.SetCharacterActive(transformed, false);
    transformed.characterController->EnableRenderers(false);

    // A repeated call keeps the crystal that already hangs there. After the swap the pointer is
    // null, so a later call would make a new one.
    if (!introStoryCrystal) {
        const CharacterSkinGroup& kasimo = characters.GetCharacterSkinGroup(CharacterType::Kasimo);
        introStoryCrystal = &Instantiate(*kasimo.crystal, plain.characterController->addonJoint);
        Transform& crystal = introStoryCrystal->GetTransform();
        crystal.SetLocalRotation(NoRotation);
        crystal.SetLocalPosition(crystalPosition);
        if (introStoryCrystalGlow) {
            introStoryCrystalGlow->GetTransform().SetParent(&crystal, false);
            introStoryCrystalGlow->SetActive(true);
        }
    }
    PrepareSuperpowerBackground();
}

void IntroStoryController::PrepareSuperpowerBackground() {
    if (!superpowerBackground) return;
    // The colour is that of the selected hero's group, so this has to run after
    // SetCharacterSelected.
    const Colour colour = gameStateManager->characterManager->GetSelectedCharacterSkinGroup()->colorBackground;
    superpowerBackground->OwnMaterial().values.SetColour("_MultColor0", colour);
    ToggleBackground(false);
}

void IntroStoryController::ToggleBackground(bool enable) {
    if (superpowerBackground) superpowerBackground->GetObject().SetActive(enable);
}

// The greeting

void IntroStoryController::TryPlayIntroStoryAnimation(bool isTutorialAllowed) {
    // The state counts as well as the saved flag: once OnIntroStoryFinished has set HomeToRunner,
    // coming back here does not replay the greeting.
    if (IntroStory::WasIntroSeen() || activeIntroState == IntroStoryState::HomeToRunner) {
        activeIntroState = IntroStoryState::HomeToRunner;
        homeUIController->TryShowTutorialAndMainUi(isTutorialAllowed, true, false);
        return;
    }
    activeIntroState = IntroStoryState::BuilderFlyBy;
    homeUIController->tutorialController->PlayIntroUISequence();
    PlayIntroStoryAnimation();
}

void IntroStoryController::PlayIntroStoryAnimation() {
    VqGameStateManager& game = *gameStateManager;
    homeController->PauseHubHover(true);
    game.Of<HomeState>().SetActiveCamera(false, false);
    CharacterInstance& hero = *game.characterManager->selectedCharacter;
    hero.mainCharacterAnimationController->SetAnimationAction(
        MainCharacterAnimationController::Action::HUBWelcomeIntro);
    // Steps the hero once as soon as the action is set, instead of leaving that to its next
    // regular update.
    hero.OnUpdate(Clock::FrameStep());
    hero.characterController->TryEnableShadow(false); // it would lie in the sky below the boat
    game.builderManager->hubBuilderBossLogic->PlayWelcomeAnimation(true);
}

// The transformation

void IntroStoryController::PlayIntroTransformationAnimation(CharacterInstance& plainHero) {
    constexpr double FlashDelay = 1.95;
    CharacterInstance& transformed = gameStateManager->characterManager->LoadCharacter(KasimoTransformedSkinId, false);
    transformed.characterController->EnableRenderers(false); // until the flash
    homeController->ParentCharacterAndSetPosition(*transformed.characterController);
    // Both heroes start the same action together, the hidden one too, so that the swap can pass
    // from one to the other in the middle of the movement.
    for (CharacterInstance* hero : {&plainHero, &transformed})
        hero->mainCharacterAnimationController->SetAnimationAction(
            MainCharacterAnimationController::Action::IntroStoryToRunner);
    transformationSequence->Play(true, false, Pentaro::Orrin::OrrinSequencePlayFlags::kNone, FlashDelay);
}

// It grows behind the ship, so that nothing has to cover its coming.
void IntroStoryController::OnIntroCrystalTransitionStart() { ToggleBackground(true); }

void IntroStoryController::TransformCharacter() {
    if (!introStoryCrystal) return; // the second hero's clip has the same event
    // The pointer is emptied before Destroy runs, so the second event finds null and returns
    // above.
    Destroy(std::exchange(introStoryCrystal, nullptr));
    HomeState& home = gameStateManager->Of<HomeState>();
    CharacterManager& characters = *gameStateManager->characterManager;
    // Home is unsubscribed while one hero is destroyed and the other selected, and subscribes
    // again only when a selected hero exists.
    home.SubscribeToAnimationEvents(false);
    characters.selectedCharacter->Reset();
    characters.DestroyCharacter(characters.selectedCharacter);
    characters.SetCharacterSelected(KasimoTransformedSkinId);
    home.SubscribeToAnimationEvents(true);

    // Read anew, because the hero selected before has been destroyed. The new one is activated,
    // stepped a little and handed to the home scene before its renderers come on, so that it is
    // first drawn in place.
    CharacterInstance& hero = *characters.selectedCharacter;
    characters.SetCharacterActive(hero, true);
    hero.OnUpdate(0.01f);
    homeController->SetCharacterController(hero);
    hero.characterController->EnableRenderers(true);
}

// Gives back the shadow that the greeting switched off, to whichever hero is selected by now: the
// transformed one, if the swap has run.
void IntroStoryController::OnTransformationSequenceEnd() {
    gameStateManager->characterManager->selectedCharacter->characterController->TryEnableShadow(true);
}

void IntroStoryController::Register() {
    using This = IntroStoryController;
    Class<This, Component>("IntroStoryController")
        .Field("IntroStoryCrystalGlow", &This::introStoryCrystalGlow)
        .Field("CrystalPosition", &This::crystalPosition)
        .Field("SuperpowerBackground", &This::superpowerBackground)
        .Field("TransformationSequence", &This::transformationSequence)
        .Uses({"CharacterRenderers"})
        .Call("OnTransformationSequenceEnd", &This::OnTransformationSequenceEnd, 10403137143925607574u)
        .MustBeCalled();
}

}
