/*
 * Draws a hero into a texture that an interface image displays. ShowSkin and ShowPart both go
 * through CreateCharacter, which swaps the old hero for a new copy, and then differ in hologram
 * and animation. EachFrame and EachLateFrame drive that copy by hand, while FitPicture keeps the
 * texture's size in step with the window. There is no texture to draw into until ShowOn has
 * supplied an image.
 */
#include "economy/partner/skins/DMSkinPartAnimation.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/drawing/Window.h"
#include "engine/interface/RawImage.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMSkinPartAnimation::ShowOn(RawImage& image) {
    preview = &image;
    FitPicture();
}

void DMSkinPartAnimation::FitPicture() {
    constexpr int LeastSide = 100, MostSide = 600, Samples = 4;
    // Two thirds of the window's width, held between 100 and 600: a width of 720 gives 480, 1080
    // gives 720 and so 600, and 120 gives 80 and so 100.
    const int side = std::clamp(Window::Width() * 2 / 3, LeastSide, MostSide); // a little more than it shows on
    if (!preview || (picture && picture->Width() == side)) return;
    picture = Texture::Target(side, side, Samples);
    // The assignment above frees the old texture, so the camera and the image must both get the
    // new one at once.
    camera->target = picture.get();
    preview->SetTexture(picture.get());
}

void DMSkinPartAnimation::ShowSkin(CharacterManager& characters, const std::string& skinId) {
    CreateCharacter(characters, skinId);
    characterInstance->characterController->SetLockedPartsHologramToValue(0);
    characterInstance->mainCharacterAnimationController->SetAnimationAction(
        MainCharacterAnimationController::Action::OutfitSwitch);
    seqShow->Play(true, false);
    seqShow->CustomUpdate(0); // this frame already
}

void DMSkinPartAnimation::ShowPart(CharacterManager& characters, const std::string& skinId, SkinPartType part) {
    CreateCharacter(characters, skinId);
    characterInstance->characterController->DMSetLockedPartsHologramToValue(part);
    characterInstance->mainCharacterAnimationController->SetAnimationAction(
        MainCharacterAnimationController::Action::Restore);
}

void DMSkinPartAnimation::CreateCharacter(CharacterManager& characters, const std::string& skinId) {
    // The old hero goes first. If the roster lacks the skin, the throw below leaves the stage
    // empty, and the frame methods skip it.
    RemoveCharacterInstance();
    characterInstance = &characters.InstantiateCharacterCopy(skinId);
    VqCharacterController& model = *characterInstance->characterController;
    model.GetTransform().SetParent(dmMainRootSet, false);
    model.GetTransform().SetLocalPosition(Zero);
    model.GetTransform().SetLocalRotation(NoRotation);
    model.SetCharacterActive(true);
    model.SetVfxVisible(false);
    model.TryEnableShadow(false);
    model.TryEnableSpecialItem(true);
    model.FullyLockCharacter(); // so that missing parts don't pulse
    model.LockParts(NoSkinParts);
    // Inactive children are included, so that a part switched on later is on the stage's layer
    // too.
    for (Transform* part : model.GetObject().GetComponentsInChildren<Transform>(true))
        part->GetObject().layer = GetObject().layer;
}

void DMSkinPartAnimation::RemoveCharacterInstance() {
    // The reference is cleared before Destroy, so a second call finds nothing to do.
    if (CharacterInstance* hero = std::exchange(characterInstance, nullptr).Get()) hero->Destroy();
}

void DMSkinPartAnimation::EachFrame() {
    FitPicture(); // a phone may unfold
    if (characterInstance && camera->ActiveAndEnabled()) characterInstance->OnUpdate(Clock::FrameStep());
}

void DMSkinPartAnimation::EachLateFrame() {
    if (characterInstance && camera->ActiveAndEnabled()) characterInstance->OnLateUpdate();
}

void DMSkinPartAnimation::Register() {
    using This = DMSkinPartAnimation;
    Class<This, Component>("DMSkinPartAnimation")
        .Field("Camera", &This::camera)
        .Field("DMmainRootSET", &This::dmMainRootSet)
        .Field("SeqShow", &This::seqShow);
}

}
