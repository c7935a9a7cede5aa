#pragma once

#include "economy/boxes/BoxType.h"
#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

struct RewardItem;
class CharacterSkinController;
class GameActionButton;
class Piece;
class RewardView;

/// The screen on which the rewards of a box, or the parts of a skin, show one at a time.
class BoxesRewardUIController : public OffsetedUIController {
public:
    using Sequence = Pentaro::Orrin::OrrinSequence;

    Engine::Ref<GameActionButton> nextButton, closeButton, tryItButton;
    Engine::Ref<GameActionButton> pictureButton; // does what the next button does
    Engine::Ref<RewardView> rewardView;
    Engine::Ref<Piece> caption;
    Engine::Ref<CharacterSkinController> skinImage;
    Engine::Ref<Engine::SceneObject> rareText, newOutfit;
    Engine::Ref<Engine::Transform> tutorialHandPosition;
    /// Each shows a reward, stops at "CENTER", and takes the reward away from there on.
    Engine::Ref<Sequence> nextButtonLeaves, rewardSequence, skinSequence;
    Engine::Ref<Sequence> doubleRewardSequence;

    // In seconds.
    float timeInBetweenRewards = 0.5f;
    float automaticCloseDelay = 0.8f, automaticCloseDelayAfterSkin = 1.8f;
    float automaticNextReward = 1;

    // Of the skin that is presented; the shares are 0 to 1.
    float characterSkinUnlockProgressBeforeUpgrade = 0, characterSkinUnlockProgress = 0;
    bool hasFullOutfitUnlocked = false, isCharacterLocked = false;

    void OnAwake() override;
    void Init(BoxType type, bool doubleRewards);
    /// The reward is credited already. Throws ArgumentError for a skin part without its skin's data.
    void PresentReward(const RewardItem& reward);
    bool IsPlaying() const;
    void SpeedUpSequence();
    void ContinueSequence();
    void HideNextButton(bool instant = false);

    // The sequences call these.
    void PlayCountToNumber(float seconds);
    void DoubleReward();
    void ShowFullOutfitTryItIfNeeded();
    void OnSkinImageVisible() {}
    void OnSequenceEnd();

    static void Register();

private:
    void PresentSkinPart(const RewardItem& reward);
    void ShowAmount(int amount);

    Engine::Ref<Sequence> currentSequence;
    int currentRewardAmount = 0;
    bool isDoubleReward = false;
};

}
