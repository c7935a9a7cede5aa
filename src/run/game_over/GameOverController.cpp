#include "run/game_over/GameOverController.h"

#include "characters/CharacterInstance.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/AnimationStateMachine.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "economy/videos/VideoBoxController.h"
#include "effects/environment/FadeInFadeOutController.h"
#include "effects/scenery/PictureLens.h"
#include "engine/registry/Class.h"
#include "hub/home/PaperFrame.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

Transform& GameOverController::Model() const { return character->characterController->GetTransform(); }
Transform& GameOverController::Graphics() const { return *character->characterController->characterTransform; }

void GameOverController::OnAwake() { fadeInFadeOutController->OnAwake(); }

void GameOverController::Init(CharacterInstance* hero, bool isVideoAvailable, bool isSpecialEvent,
                              bool hasSpecialEventFailed) {
    if (!hero) return;
    if (hero != character.Get()) OnExit();
    GetObject().SetActive(true);
    character = hero;
    specialEventFailed = hasSpecialEventFailed;
    if (!previousPlace)
        previousPlace = Place{Model().Parent(), Model().Position(), Graphics().LocalPosition(), Graphics().LocalScale(),
                              Graphics().LocalRotation()};

    constexpr int TokenProxyPosition = 2;
    isDMRouletteBox =
        videoBoxController->ShowDMRouletteVideoBox(*gameStateManager->dmRouletteManager, TokenProxyPosition);
    defaultGameOverBackground->SetActive(!isSpecialEvent);
    specialEventBackground->SetActive(isSpecialEvent);
    HideVideoBox();

    Model().SetParent(characterParent, false);
    MoveToStageLayer(Model());
    Graphics().SetPosition(targetPosition);
    Graphics().SetWorldRotation(FromEuler(specialEventFailed ? seFailedTargetRotation : targetRotation));
    hero->characterController->SetShadowValues(0.00001f, 0);
    paper->sitter = dynamic_cast<SkinnedRenderer*>(hero->characterController->bodyRenderer.Get());
    PlayIntroAnim(isVideoAvailable);
}

/// The run's scene is still there, and its sky is everywhere: the stage's cameras see only their own layers.
void GameOverController::MoveToStageLayer(Transform& part) {
    const int layer = characterParent->GetObject().layer;
    SceneObject& object = part.GetObject();
    if (object.layer != layer) previousLayers.emplace_back(&object, std::exchange(object.layer, layer));
    for (Transform* child : part.Children()) MoveToStageLayer(*child);
}

void GameOverController::OnExit() {
    for (auto& [object, layer] : std::exchange(previousLayers, {}))
        if (object) object->layer = layer;
    const std::optional<Place> place = std::exchange(previousPlace, std::nullopt);
    if (!place || !character) return;
    Model().SetParent(place->parent, false);
    Graphics().SetLocalPosition(place->graphicsPosition);
    Graphics().SetLocalScale(place->graphicsScale);
    Graphics().SetLocalRotation(place->graphicsRotation);
    Model().SetPosition(place->position);
    paper->sitter = nullptr;
    GetObject().SetActive(
        false); // its cameras and its light would outlast it by a frame, or show behind the next state
}

void GameOverController::OnUnload() {
    OnExit(); // the hero must not go with the stage
    SceneController::OnUnload();
}

void GameOverController::PlayIntroAnim(bool isVideoAvailable) {
    videoAvailable = isVideoAvailable;
    if (!character) return;
    MainCharacterAnimationController& animation = *character->mainCharacterAnimationController;
    animation.SetAnimationIntroAnimationIndex(0);
    animation.SetVideoAvailable(videoAvailable);
    if (videoAvailable) SetPositionAtShowDMRouletteBox();
    animation.SetSpecialEvent(specialEventFailed);
    animation.SetAnimationAction(MainCharacterAnimationController::Action::GameOver);
    character->animationStateMachine->CustomUpdate(0.01f);
}

void GameOverController::SetPositionAtShowDMRouletteBox() {
    if (!isDMRouletteBox) return;
    targetPosition = Vector3(200, 0, 0) + Vector3(-0.139f, -0.01f, 0.03f);
    Graphics().SetLocalScale(Vector3(1.1f));
    Graphics().SetPosition(targetPosition);
}

void GameOverController::ScaleCharacterParent(float space) {
    const float scale = (space - minCharacterSpace) / (maxCharacterSpace - minCharacterSpace);
    characterParent->SetLocalScale(Vector3(Clamp(scale, 0.0f, maxScale)));
}

void GameOverController::SetFootHeight(float height) {
    // The paper follows the camera, so the hero stays where the light and the mist expect it.
    paper->edge = PictureLens::Height - height;
    Transform& camera = lens->GetTransform();
    Vector3 position = camera.LocalPosition();
    position.y = (paper->edge - lens->centre.y) * paper->distance / lens->length;
    camera.SetLocalPosition(position);
}

void GameOverController::TryToShowVideoBox() {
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
    Class<This, SceneController>("GameOverController")
        .Field("CharacterParent", &This::characterParent)
        .Field("VideoBoxController", &This::videoBoxController)
        .Field("DefaultGameOverBackground", &This::defaultGameOverBackground)
        .Field("SpecialEventBackground", &This::specialEventBackground)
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
