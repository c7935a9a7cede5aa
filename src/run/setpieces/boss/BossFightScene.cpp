/*
 * Drives the effects of the tap scene. One sequence serves both the cage opening and the
 * transformation under two names, and LinkCharactersToVFX hands it the heroes' objects. Each of
 * the two first releases the road background and places the crystal glow, which OnLateUpdate keeps
 * on the power item while the sequence plays. Jump dirt is only requested by its method and starts
 * in the next late update.
 */
#include "run/setpieces/boss/BossFightScene.h"

#include "characters/VqCharacterController.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "engine/objects/SceneObject.h"
#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"
#include "run/setpieces/boss/BossFightCameraController.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

static void PlaceLike(Transform& transform, const Transform& other) {
    transform.SetPosition(other.Position());
    transform.SetWorldRotation(other.WorldRotation());
}

void BossFightScene::LinkCharactersToVFX(const VqCharacterController& mainCharacter,
                                         const VqCharacterController& cagedCharacter) {
    // The list is rebuilt on each call, so new heroes replace the earlier ones instead of joining
    // them.
    actors.clear();
    AddCharacterRenderers(mainCharacter);
    AddCharacterRenderers(cagedCharacter);
    cageOpenTransformationSequence->SetActorListParameter("CharacterRenderers", actors);
}

void BossFightScene::AddCharacterRenderers(const VqCharacterController& character) {
    const auto add = [this](const Renderer* renderer) {
        // Renderers that a character lacks are skipped, so the sequence gets no empty entries.
        if (renderer) actors.push_back(&renderer->GetObject());
    };
    for (const auto& renderer :
         {character.bodyRenderer, character.eyeRendererL, character.eyeRendererR, character.headRenderer})
        add(renderer);
    if (!character.skinData->HasAddons()) return;
    add(character.gearBodyRenderer);
    for (const auto& renderer : character.gearHeadRenderers) add(renderer);
}

void BossFightScene::EnableRoadTransitionBackgroundVFX(bool value) {
    // Both cage and transformation effects call this with false. Without this check the second
    // call would rewind a background that is already running out and start it again. The flag
    // begins as false, so disabling before the first enabling does nothing.
    if (value == roadTransitionBackgroundVFXEnabled) return;
    roadTransitionBackgroundVFXEnabled = value;
    roadTransitionBackgroundVFX->GetObject().SetActive(true);
    // Both cases start again from time 0 and differ only in speed: a scale of 0 holds the clock
    // there, 1 lets it run.
    roadTransBackgroundSequence->SetTimeScale(value ? 0 : 1);
    roadTransBackgroundSequence->JumpToTime(0);
    roadTransBackgroundSequence->Play(true, false);
}

void BossFightScene::PlayCageOpenVFX(CharacterType characterType) {
    EnableRoadTransitionBackgroundVFX(false);
    UpdateCrystalPosition();
    // Tibbo's glow goes to (0, -0.085, -0.05), that of every other type to (0, 0, -0.05).
    const float height = characterType == CharacterType::Tibbo ? -0.085f : 0;
    cageOpenTransformationSequence->SetVectorParameter("CrystalGlowPosition", {0, height, -0.05f, 0});
    cageOpenTransformationSequence->Play("CageOpen", false);
}

void BossFightScene::PlayTransformationVFX(const CharacterSkinGroup& characterSkinGroup) {
    EnableRoadTransitionBackgroundVFX(false);
    transformationBackgroundVFX->OwnMaterial().values.SetColour("_MultColor0", characterSkinGroup.colorBackground);
    UpdateCrystalPosition();
    cageOpenTransformationSequence->Play("Transformation", false);
}

void BossFightScene::PlayJumpDirt(Transform* anchor) {
    // The effect is created at the first jump and reused for later ones.
    if (!jumpDirtVFX) jumpDirtVFX = &Instantiate(*jumpDirtVFXPrefab, &GetTransform());
    // Only the anchor is stored, so a second call before the late update replaces the first and
    // one burst plays.
    anchorForJumpDirtVFX = anchor;
}

void BossFightScene::OnLateUpdate() {
    if (cageOpenTransformationSequence->Playing()) UpdateCrystalPosition();
    if (!anchorForJumpDirtVFX) return;
    PlaceLike(jumpDirtVFX->GetTransform(), *anchorForJumpDirtVFX);
    jumpDirtVFX->Play();
    // Clearing the anchor makes the request count once; otherwise the dirt would be started again
    // every frame.
    anchorForJumpDirtVFX = nullptr;
}

void BossFightScene::UpdateCrystalPosition() {
    if (powerItem) PlaceLike(*crystalGlow, powerItem->GetTransform());
}

void BossFightScene::Register() {
    using Self = BossFightScene;
    Class<Self, Component>("BossFightScene")
        .Field("CameraController", &Self::cameraController)
        .Field("CageOpenTransformationSequence", &Self::cageOpenTransformationSequence)
        .Uses({"CageOpen", "Transformation", "CrystalGlowPosition", "CharacterRenderers"})
        .Field("RoadTransBackgroundSequence", &Self::roadTransBackgroundSequence)
        .Field("TransformationBackgroundVFX", &Self::transformationBackgroundVFX)
        .Field("CrystalGlow", &Self::crystalGlow)
        .Field("RoadTransitionBackgroundVFX", &Self::roadTransitionBackgroundVFX)
        .Field("JumpDirtVFXPrefab", &Self::jumpDirtVFXPrefab);
}

}
