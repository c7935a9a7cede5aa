#include "economy/boxes/stage/BoxesRewardController.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "characters/roster/SkinData.h"
#include "core/util/Assert.h"
#include "economy/boxes/stage/BoxController.h"
#include "economy/boxes/tables/SkinRewardItem.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BoxesRewardController::Init(BoxType type, bool doubleRewards, bool fullSkinUnlock) {
    Show(true);
    ShowBackground(doubleRewards);
    isFullSkinUnlock = fullSkinUnlock;
    isBoxOpen = type != BoxType::None;
    if (!isBoxOpen) return;
    BoxController& opened = Box();
    opened.boxLight->SetActive(false);
    opened.laserBeam->SetActive(false);
    opened.EnableGlow(false, type);
    opened.SetType(type);
    opened.animator->SetTrigger("Open");
    if (BoxController::IsPremium(type))
        opened.PLayIdleShinePremium();
    else
        opened.PLayIdleShine();
}

void BoxesRewardController::PresentReward(const RewardItem& reward, SkinPartType unlockedParts, bool isLast) {
    isLastItem = isLast;
    currentSequence = nullptr;
    if (isBoxOpen) {
        beam->SetActive(true);
        Box().animator->SetTrigger("Pop");
        Box().PlayFlash();
    }
    if (reward.type != RewardType::SkinPart) return;

    const auto* part = dynamic_cast<const SkinRewardItem*>(&reward);
    Assert::IsTrue(part != nullptr, "reward should be derived from SkinRewardItem");
    skinPart = part->skinPart;
    currentCharacter = unlockedParts;
    if (!characterInstance) PrepareCharacter(part->skinId);
    ShowUnlockedParts();
    PreparePreview(part->skinId);

    currentSequence = skinSequence;
    skinSequence->SetBoolParameter("SeveralParts", isFullSkinUnlock);
    skinSequence->SetTimeScale(isFullSkinUnlock ? 2 : 1);
    skinSequence->Play("SETUP", true);
    skinSequence->Play(true, false);
}

CharacterInstance& BoxesRewardController::CreateHero(const std::string& skinId, Transform& parent) {
    CharacterInstance& hero = gameStateManager->characterManager->InstantiateCharacterCopy(skinId);
    VqCharacterController& model = *hero.characterController;
    model.GetTransform().SetParent(&parent, false);
    model.GetTransform().SetLocalPosition(Zero);
    model.GetTransform().SetLocalRotation(FromEuler({0, 180, 0}));
    model.SetCharacterActive(true);
    model.SetVfxVisible(false);
    model.TryEnableShadow(false);
    model.TryEnableSpecialItem(true);
    model.EnableLockedSkinPartsAnimation(false);
    Adopt(model.GetTransform());
    hero.mainCharacterAnimationController->SetOutfitIdleAnimationAction(true);
    return hero;
}

void BoxesRewardController::PrepareCharacter(const std::string& skinId) {
    characterInstance = &CreateHero(skinId, *characterParent);
    Pentaro::Orrin::ActorList renderers;
    for (Renderer* renderer : characterInstance->characterController->AllRenderers())
        renderers.push_back(&renderer->GetObject());
    shineSequence->SetActorListParameter("Renderers", renderers);
}

void BoxesRewardController::ShowUnlockedParts() {
    VqCharacterController& model = *characterInstance->characterController;
    model.LockParts(currentCharacter);
    model.SetLockedPartsHologramToValue(1);
}

void BoxesRewardController::PreparePreview(const std::string& skinId) {
    const auto view = std::ranges::find_if(partViews, [&](const PartView& each) {
        const bool isForAll = each.hero == CharacterType::None;
        return each.part == skinPart && (isForAll || each.hero == characterInstance->characterType);
    });
    if (view == partViews.end())
        throw NotImplementedError(Format("SkinPartType {0} is not supported", NameOf(skinPart)));
    if (skinPartCharacterInstance) skinPartCharacterInstance->Destroy();
    skinPartCharacterInstance = &CreateHero(skinId, *skinPartParent);

    VqCharacterController& model = *skinPartCharacterInstance->characterController;
    model.ShowOnlySkinPart(skinPart, maskedMaterial->GetShader());
    if (skinPart == SkinPartType::BackAddon) model.GetTransform().SetLocalRotation(NoRotation);
    model.GetTransform().SetLocalPosition(view->offset * view->scale);
    model.GetTransform().SetLocalScale(Vector3(view->scale));
    const int typeIndex = std::countr_zero(static_cast<unsigned>(skinPart));
    skinPartCharacterInstance->mainCharacterAnimationController->SetSkinPartType(typeIndex);
    skinPartCharacterInstance->OnUpdate(0.01f);
}

void BoxesRewardController::SlideCharacterFromLeftIfNeeded() {
    if (!characterInstance || characterStand->GetObject().ActiveInTree()) return;
    characterStand->GetObject().SetActive(true);
    MainCharacterAnimationController& animation = *characterInstance->mainCharacterAnimationController;
    animation.SetSkinPartType(static_cast<int>(skinPart));
    animation.SetAnimationAction(MainCharacterAnimationController::Action::SlideIn);
}

void BoxesRewardController::UnlockSkinPartCallback(bool instant) {
    if (!characterInstance) return;
    gameStateManager->sceneControllerManager->DissolvePicture(); // the part and its flash are there at once
    currentCharacter = currentCharacter | skinPart;
    ShowUnlockedParts();
    shineSequence->Play(true, instant);
    if (!isLastItem || !hasFullOutfitUnlocked) return;
    characterInstance->mainCharacterAnimationController->SetOutfitFull();
    characterInstance->characterController->ChangeToNormalMaterials();
}

void BoxesRewardController::OnSequenceEnd() { gameStateManager->FireAction(GameAction::End); }

bool BoxesRewardController::IsPlaying() const { return currentSequence && currentSequence->Playing(); }

void BoxesRewardController::SpeedUpSequence() {
    if (currentSequence) currentSequence->SetTimeScale(9);
}

void BoxesRewardController::ContinueSequence() {
    if (!currentSequence) return;
    // Without an open box the hero stands in the middle, and first jumps through the place where the part hangs.
    const bool isInMiddle = !isBoxOpen;
    currentSequence->SetBoolParameter("InMiddle", isInMiddle);
    currentSequence->SetBoolParameter("MakesRoom", isInMiddle && !characterStand->GetObject().ActiveInTree());
    currentSequence->SetTimeScale(1);
    currentSequence->Play("CENTER", false);
}

void BoxesRewardController::CloseBox() {
    if (!std::exchange(isBoxOpen, false)) return;
    beam->SetActive(false);
    Box().animator->SetTrigger("Close");
}

void BoxesRewardController::HideBox() {
    if (HasBox()) Box().GetObject().SetActive(false);
}

void BoxesRewardController::OnUpdate() {
    const float step = Clock::FrameStep();
    if (skinPartCharacterInstance) skinPartCharacterInstance->OnUpdate(step);
    if (!characterInstance || !characterStand->GetObject().ActiveInTree()) return;
    characterInstance->OnUpdate(step);
    MoveStand(step);
}

void BoxesRewardController::MoveStand(float seconds) {
    const float share = 1 - std::exp(-9 * seconds);
    const Vector3 place = isBoxOpen ? standBesideBox : standInMiddle;
    const Vector3 scale(isBoxOpen ? standScaleBesideBox : 1);
    characterStand->SetLocalPosition(glm::mix(characterStand->LocalPosition(), place, share));
    characterStand->SetLocalScale(glm::mix(characterStand->LocalScale(), scale, share));
}

void BoxesRewardController::OnLateUpdate() {
    for (CharacterInstance* hero : {characterInstance.Get(), skinPartCharacterInstance.Get()})
        if (hero) hero->OnLateUpdate();
}

void BoxesRewardController::OnUnload() {
    for (CharacterInstance* hero : {characterInstance.Get(), skinPartCharacterInstance.Get()})
        if (hero) hero->Destroy();
    BoxStage::OnUnload();
}

void BoxesRewardController::Register() {
    using This = BoxesRewardController;
    RecordClass<PartView>("SkinPartView")
        .Field("Part", &PartView::part)
        .Field("Hero", &PartView::hero)
        .Field("Offset", &PartView::offset)
        .Field("Scale", &PartView::scale);
    Class<This, BoxStage>("BoxesRewardController")
        .Field("CharacterParent", &This::characterParent)
        .Field("SkinPartParent", &This::skinPartParent)
        .Field("CharacterStand", &This::characterStand)
        .Field("StandBesideBox", &This::standBesideBox)
        .Field("StandInMiddle", &This::standInMiddle)
        .Field("StandScaleBesideBox", &This::standScaleBesideBox)
        .Field("Beam", &This::beam)
        .Field("MaskedMaterial", &This::maskedMaterial)
        .Field("SkinSequence", &This::skinSequence)
        .Uses({"SETUP", "CENTER", "SeveralParts", "InMiddle", "MakesRoom"})
        .Field("ShineSequence", &This::shineSequence)
        .Uses({"Renderers"})
        .Field("PartViews", &This::partViews)
        .Field("FullOutfitAnimationDelay", &This::fullOutfitAnimationDelay)
        .Call("OnSequenceEnd", &This::OnSequenceEnd, 2015237460858253388u)
        .MustBeCalled()
        .Call("SlideCharacterFromLeftIfNeeded", &This::SlideCharacterFromLeftIfNeeded, 5252507729950300422u)
        .Call("UnlockSkinPartCallback", &This::UnlockSkinPartCallback, 816762730722160211u)
        .MustBeCalled();
}

}
