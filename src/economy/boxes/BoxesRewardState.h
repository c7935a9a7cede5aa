#pragma once

#include "economy/boxes/BoxType.h"
#include "economy/boxes/tables/RewardConfig.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

struct SkinRewardItem;
class BoxesRewardController;
class BoxesRewardUIController;

struct BoxesRewardStateData {
    BoxType boxType = BoxType::None;      // `None` for a skin or a skin part that comes without a box
    RewardList rewards;                   // skins and their parts are SkinRewardItems
    Engine::Ref<BaseGameState> exitState; // none: the state below, or else home
    Engine::Value nextStateData;
    std::string source; // for analytics
};

/// Opens a box and shows its rewards, a tap for each; or shows a skin part by part, without taps. Entered with a
/// BoxesRewardStateData. The box is taken and its rewards are credited on entry, in one save: the rest is show.
class BoxesRewardState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUpdate() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnUnload() override;

private:
    struct Progress {
        Engine::Ref<BoxesRewardUIController> screen;
        Engine::Ref<BoxesRewardController> stage;
        std::shared_ptr<BoxesRewardStateData> stateData;
        int rewardIndex = 0; // of the reward that shows, or shows next
        std::shared_ptr<RewardItem> lastGivenReward;
        SkinPartType currentCharacterProgress{}; // the parts that count as unlocked so far
        bool isFullSkinUnlock = false, fromScoreEvent = false;
        bool animationInProgress = false, hasBoxOpened = false;
        // Seconds left; at 0 they rest.
        float sequenceTimer = 0, autoAwardTimer = 0, giveTimer = 0, showFullOutfitTimer = 0, closeTimer = 0;
    };

    void BeginBox();
    void BeginSkin();
    void ListMissingParts(const SkinRewardItem& skin);
    bool IsRestoredSkinPart() const;
    void OnOpenEnd();
    void OnGoUpEnd();

    bool HasRewardLeft() const { return now->rewardIndex < now->stateData->rewards.Count(); }
    const SkinRewardItem* LastSkinReward() const;
    bool HasCompletedSkin() const;
    void AwardNextItem();
    void AutoAwardNextItem();
    void GiveNextItem();
    void ContinueSequences();
    void ShowFullOutfit(const SkinRewardItem& lastPart);
    void ShowCollectHand();

    void OnNextPressed();
    void CloseState(bool trySelectLastRewardedSkin);
    void GoToCharacterSelection();
    void CompleteTutorialStages();

    Visit<Progress> now{*this};
};

}
