/*
 * Presents one reward at a time and lets the animation drive the rest. Init fixes the caption and
 * whether rewards are doubled; PresentReward then picks the skin or the plain sequence as
 * currentSequence, which the speed, playing and continue methods work on. The sequences call back
 * to count up, double the amount, show the finished outfit and report their end, which goes to the
 * game state as an End action. The public skin fields have to be filled before PresentReward,
 * because it reads the progress values right away.
 */
#include "economy/boxes/screens/BoxesRewardUIController.h"

#include "characters/roster/SkinData.h"
#include "core/localisation/L10n.h"
#include "core/util/Assert.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/boxes/screens/CharacterSkinController.h"
#include "economy/rewards/RewardView.h"
#include "engine/drawing/Texture.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BoxesRewardUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    nextButton->RegisterClick(*gameStateManager, GameAction::NextItem);
    pictureButton->RegisterClick(*gameStateManager, GameAction::NextItem);
    tryItButton->RegisterClick(*gameStateManager, GameAction::CharacterSelection);
    closeButton->RegisterClick(*gameStateManager, GameAction::Close);
}

void BoxesRewardUIController::Init(BoxType type, bool doubleRewards) {
    isDoubleReward = doubleRewards;
    // BoxType::None stands for no box at all: the caption then comes from the key reward.outfit.
    const std::string name = type == BoxType::None ? "outfit" : BoxesManager::GetBoxIDFromBoxType(type);
    caption->SetText(L10n::GetText("reward." + name));
}

void BoxesRewardUIController::PresentReward(const RewardItem& reward) {
    const bool isSkinPart = reward.type == RewardType::SkinPart;
    rareText->SetActive(isSkinPart);
    skinImage->GetObject().SetActive(isSkinPart); // it stands where the chip does
    // The full amount, kept for DoubleReward, which shows it when the sequence calls.
    currentRewardAmount = reward.amount;
    if (isSkinPart) {
        PresentSkinPart(reward);
    } else {
        rewardView->Show(*gameStateManager, reward.type, reward.amount);
        currentSequence = rewardSequence;
        rewardSequence->SetBoolParameter("DoubleReward", isDoubleReward);
        // The amount already includes the doubling. A doubled 100 first shows +50, then +100 from
        // DoubleReward; an odd 25 shows +12, then +25.
        ShowAmount(isDoubleReward ? reward.amount / 2 : reward.amount); // until the sequence doubles it
        if (isDoubleReward) doubleRewardSequence->Play("Start", false);
    }
    // The same sequence may still run at the speed set by SpeedUpSequence for an earlier reward.
    currentSequence->SetTimeScale(1);
    currentSequence->Play(true, false);
}

void BoxesRewardUIController::PresentSkinPart(const RewardItem& reward) {
    const auto* part = dynamic_cast<const SkinRewardItem*>(&reward);
    // Both checks come before the first use of the skin data. The cast gives null when a reward is
    // marked as a skin part but is of another class.
    Assert::IsTrue(part != nullptr, "Reward should be type of SkinRewardItem");
    Assert::IsTrue(bool(part->skinData), "Reward should have SkinData set");
    rewardView->ShowTitleOnly(L10n::GetText("reward.part." + NameOf(part->skinPart)));
    skinImage->SetData(part->skinData->spriteForSkin, false, part->skinData->SkinPartCount());
    currentSequence = skinSequence;
    // The sequence fills the bar from the old share to the new one, for instance from 0.25 to 0.5
    // when the second of four parts arrives.
    skinSequence->SetFloatParameter("FillAmountStart", characterSkinUnlockProgressBeforeUpgrade);
    skinSequence->SetFloatParameter("FillAmountEnd", characterSkinUnlockProgress);
}

void BoxesRewardUIController::ShowAmount(int amount) { rewardView->amountText->SetText(Format("+{0:#,0}", amount)); }

// Looks at the reward's own sequence only; a doubling animation that is still running does not
// count. False before the first reward.
bool BoxesRewardUIController::IsPlaying() const { return currentSequence && currentSequence->Playing(); }

// The speed stays until it is reset: PresentReward resets the reward's sequence, ContinueSequence
// both.
void BoxesRewardUIController::SpeedUpSequence() {
    if (currentSequence) currentSequence->SetTimeScale(9);
    doubleRewardSequence->SetTimeScale(9);
}

// Takes the current reward away by playing on from CENTER, at normal speed again even if the
// player hurried it in. Does nothing before a reward has been presented.
void BoxesRewardUIController::ContinueSequence() {
    if (!currentSequence) return;
    currentSequence->SetTimeScale(1);
    currentSequence->Play("CENTER", false);
    rareText->SetActive(false);
    doubleRewardSequence->SetTimeScale(1);
    if (isDoubleReward) doubleRewardSequence->Play("End", false);
}

// The picture raises the same NextItem action as the button, so it has to go too, or a tap on it
// would still ask for the next reward.
void BoxesRewardUIController::HideNextButton(bool instant) {
    nextButtonLeaves->Play(true, instant);
    pictureButton->GetObject().SetActive(false);
}

void BoxesRewardUIController::PlayCountToNumber(float seconds) { rewardView->PlayCountToNumber(seconds); }

void BoxesRewardUIController::DoubleReward() { ShowAmount(currentRewardAmount); }

// The sequence calls this whether or not the outfit is complete, so the check is made here. A
// locked character changes only the title; the button to try the outfit appears either way.
void BoxesRewardUIController::ShowFullOutfitTryItIfNeeded() {
    if (!hasFullOutfitUnlocked) return;
    rewardView->ShowTitleOnly(L10n::GetText(isCharacterLocked ? "reward.outfit_waits" : "reward.outfit_complete"));
    newOutfit->SetActive(true);
    tryItButton->GetObject().SetActive(true);
}

void BoxesRewardUIController::OnSequenceEnd() { gameStateManager->FireAction(GameAction::End); }

void BoxesRewardUIController::Register() {
    using This = BoxesRewardUIController;
    // Both reward sequences list CENTER, because ContinueSequence plays it on whichever is
    // current.
    Class<This, OffsetedUIController>("BoxesRewardUIController")
        .Field("NextButton", &This::nextButton)
        .Field("NextButtonLeaves", &This::nextButtonLeaves)
        .Field("CloseButton", &This::closeButton)
        .Field("TryItButton", &This::tryItButton)
        .Field("PictureButton", &This::pictureButton)
        .Field("RewardView", &This::rewardView)
        .Field("Caption", &This::caption)
        .Field("SkinImage", &This::skinImage)
        .Field("RareText", &This::rareText)
        .Field("NewOutfit", &This::newOutfit)
        .Field("TutorialHandPosition", &This::tutorialHandPosition)
        .Field("RewardSequence", &This::rewardSequence)
        .Uses({"CENTER", "DoubleReward"})
        .Field("SkinSequence", &This::skinSequence)
        .Uses({"CENTER", "FillAmountStart", "FillAmountEnd"})
        .Field("DoubleRewardSequence", &This::doubleRewardSequence)
        .Uses({"Start", "End"})
        .Field("TimeInBetweenRewards", &This::timeInBetweenRewards)
        .Field("AutomaticCloseDelay", &This::automaticCloseDelay)
        .Field("AutomaticCloseDelayAfterSkin", &This::automaticCloseDelayAfterSkin)
        .Field("AutomaticNextReward", &This::automaticNextReward)
        .Call("OnSequenceEnd", &This::OnSequenceEnd, {6620827802599510252u, 14140675827413331469u})
        .MustBeCalled()
        .Call("PlayCountToNumber", &This::PlayCountToNumber, {11809977684538773012u, 5435606014478701644u})
        .Call("ShowFullOutfitTryItIfNeeded", &This::ShowFullOutfitTryItIfNeeded,
              {3157515759421372241u, 16024821530716594473u})
        .MustBeCalled()
        .Call("DoubleReward", &This::DoubleReward, {16019322186358230601u, 1154461871297413838u})
        .Call("OnSkinImageVisible", &This::OnSkinImageVisible, 13192454165660094551u);
}

}
