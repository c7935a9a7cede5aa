/*
 * Stages the result scene: it borrows the hero from the run, poses it, picks the scenery and fits
 * the camera and video box to the screen. Init takes the hero and starts its animation, and OnExit
 * gives it back, so the two must come in pairs. OnAwake has to run before SetScreenWidth, which
 * measures from the place saved there. The video box stays hidden after Init until
 * TryToShowVideoBox is called.
 */
#include "hub/game_over/GameOverController.h"

#include "animation/AnimationStateMachine.h"
#include "characters/CharacterInstance.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "effects/environment/FadeInFadeOutController.h"
#include "effects/scenery/PictureLens.h"
#include "engine/registry/Class.h"
#include "events/tokens/VideoBoxController.h"
#include "hub/game_over/PaperFrame.h"
#include "run/record/RunnerStateData.h"
#include "run/track/WorldData.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void GameOverController::OnAwake() {
    fadeInFadeOutController->OnAwake();
    // The authored place, kept because SetScreenWidth moves the box and must start from the same
    // point each time.
    videoBoxPlace = videoBoxController->GetTransform().LocalPosition();
}

void GameOverController::Init(CharacterInstance* hero, bool isVideoAvailable, bool hasSpecialEventFailed) {
    if (!hero) return;
    GetObject().SetActive(true);
    specialEventFailed = hasSpecialEventFailed;

    constexpr int TokenProxyPosition = 2;
    // Must be known before PlayIntroAnim, which uses it to decide where the hero stands.
    isDMRouletteBox =
        videoBoxController->ShowDMRouletteVideoBox(*gameStateManager->dmRouletteManager, TokenProxyPosition);
    HideVideoBox();

    // Taken before PlayIntroAnim, which does nothing while there is no character.
    character.Take(*hero, *characterParent);
    character.Place(targetPosition, specialEventFailed ? seFailedTargetRotation : targetRotation);
    hero->characterController->SetShadowValues(0.00001f, 0);
    // The cast gives null if the body isn't drawn by a skinned renderer; the paper then has no
    // sitter.
    paper->sitter = dynamic_cast<SkinnedRenderer*>(hero->characterController->bodyRenderer.Get());
    PlayIntroAnim(isVideoAvailable);
}

/// The island where the run has ended, or from which a gadget's ride began.
void GameOverController::ShowPlaceOf(const RunnerStateData* run) {
    // The first place is the fallback, so the list needs at least one entry.
    const Place* shown = &places[0];
    if (run) {
        // Later matches replace earlier ones: the current world wins over the previous one, and
        // that over the start. If just the start world has a place, that place is shown.
        for (const auto& world : {run->startWorld, run->previousWorld, run->currentWorld}) {
            const auto place = std::ranges::find(places, world ? world->world : Worlds::None, &Place::world);
            if (place != places.end()) shown = &*place;
        }
    }
    // The same world again keeps the scenery that already stands.
    if (sceneryWorld == shown->world) return;
    sceneryWorld = shown->world;
    if (scenery) Destroy(scenery);
    scenery = &Instantiate(*shown->scenery.Load(), &GetTransform());
}

void GameOverController::OnExit() {
    // Makes a second call harmless, as when OnUnload follows an exit that has already given the
    // hero back.
    if (!character.Get()) return;
    character.GiveBack();
    paper->sitter = nullptr;
    // Its cameras and its light would outlast it by a frame, or show behind the next state.
    GetObject().SetActive(false);
}

void GameOverController::OnUnload() {
    // Runs before the base class unloads the scene, while the hero can still be handed back.
    OnExit(); // the hero must not go with the stage
    SceneController::OnUnload();
}

void GameOverController::PlayIntroAnim(bool isVideoAvailable) {
    videoAvailable = isVideoAvailable;
    CharacterInstance* hero = character.Get();
    if (!hero) return;
    MainCharacterAnimationController& animation = *hero->mainCharacterAnimationController;
    animation.SetAnimationIntroAnimationIndex(0);
    animation.SetVideoAvailable(videoAvailable);
    if (videoAvailable) SetPositionAtShowDMRouletteBox();
    animation.SetSpecialEvent(specialEventFailed);
    animation.SetAnimationAction(MainCharacterAnimationController::Action::GameOver);
    // A small step right away, so that the state machine takes up the values set above without
    // waiting for its next regular update.
    hero->animationStateMachine->CustomUpdate(0.01f);
}

void GameOverController::SetPositionAtShowDMRouletteBox() {
    if (!isDMRouletteBox) return;
    // Init has already placed the hero by now, so this position replaces that one.
    targetPosition = Vector3(200, 0, 0) + Vector3(-0.139f, -0.01f, 0.03f);
    Transform& graphics = *character.Get()->characterController->characterTransform;
    graphics.SetLocalScale(Vector3(1.1f));
    graphics.SetPosition(targetPosition);
}

void GameOverController::ScaleCharacterParent(float space) {
    // Maps the free space to a scale. With a minimum of 1 and a maximum of 3, a space of 2 gives
    // 0.5. Less than the minimum gives 0, and maxScale caps the upper end. The two limits must
    // differ, or this divides by zero.
    const float scale = (space - minCharacterSpace) / (maxCharacterSpace - minCharacterSpace);
    characterParent->SetLocalScale(Vector3(Clamp(scale, 0.0f, maxScale)));
}

void GameOverController::SetFootHeight(float height) {
    // The paper follows the camera, so the hero stays where the light and the mist expect it.
    paper->edge = PictureLens::Height - height;
    Transform& camera = lens->GetTransform();
    Vector3 position = camera.LocalPosition();
    // Turns a distance in the picture into one in the scene: the offset from the lens centre times
    // the paper's distance, divided by the lens length. With a centre of 500, an edge of 400, a
    // distance of 10 and a length of 1000 the camera's height is -1.
    position.y = (paper->edge - lens->centre.y) * paper->distance / lens->length;
    camera.SetLocalPosition(position);
}

void GameOverController::SetScreenWidth(float width) {
    // Half of what the screen has beyond the picture's width: 200 more gives 100. A narrower
    // screen gives 0 and leaves the box at its authored place.
    const float beside = std::max(width - PictureLens::Width, 0.0f) / 2;
    const float distance = videoBoxPlace.z - lens->GetTransform().LocalPosition().z;
    // At a distance of 5 and a lens length of 1000, those 100 become 0.5 to the right.
    // SetFootHeight changes just the camera's height, so the two can be called in either order.
    videoBoxController->GetTransform().SetLocalPosition(videoBoxPlace + Right * (beside * distance / lens->length));
}

void GameOverController::TryToShowVideoBox() {
    // PlayIntroAnim sets this flag, so Init has to come first.
    if (!videoAvailable) return;
    videoBoxController->Enable(true);
    videoBoxController->PlayGameOverIntro();
}

void GameOverController::SetVideoBoxToken(SeasonalTokenEventManager& tokenEventManager) {
    videoBoxController->TrySetUpTokenEventConfiguration(tokenEventManager, *gameStateManager->dmRouletteManager);
}

void GameOverController::HideVideoBox() { videoBoxController->Enable(false); }

void GameOverController::Register() {
    using This = GameOverController;
    // The Places field below holds records of this type, so its description comes first.
    RecordClass<Place>("ResultPlace").Field("World", &Place::world).Field("Scenery", &Place::scenery);
    Class<This, SceneController>("GameOverController")
        .Field("CharacterParent", &This::characterParent)
        .Field("VideoBoxController", &This::videoBoxController)
        .Field("Places", &This::places)
        .Field("FadeInFadeOutController", &This::fadeInFadeOutController)
        .Field("Paper", &This::paper)
        .Field("Lens", &This::lens)
        .Field("TargetPosition", &This::targetPosition)
        .Field("TargetRotation", &This::targetRotation)
        .Field("SEFailedTargetRotation", &This::seFailedTargetRotation)
        .Field("MinCharacterSpace", &This::minCharacterSpace)
        .Field("MaxCharacterSpace", &This::maxCharacterSpace)
        .Field("MaxScale", &This::maxScale);
}

}
