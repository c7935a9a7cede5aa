#pragma once

#include "screens/RewardType.h"
#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class GameActionButton;
class RewardView;

/// Shows one reward, which then flies to its balance.
class RewardPopupUIController : public OffsetedUIController {
public:
    using Sequence = Pentaro::Orrin::OrrinSequence;

    Engine::Ref<GameActionButton> continueButton, closeButton;
    Engine::Ref<RewardView> rewardView;
    Engine::Ref<Sequence> popupSequence, rewardEntrySequence;
    Engine::Ref<Sequence> currencySequence; // the flight

    void OnAwake() override;
    void BeginReward(RewardType type, int amount);
    /// Whether the reward flies. One that doesn't stays until the player goes on.
    bool HasCurrencySequence() const;
    /// The flight has ended.
    bool IsOver() const { return isOver; }
    void SpeedUpSequence();

    // The sequences call these.
    void PlayCurrencySequence();
    void PlayCountToNumber(float seconds);
    void OnCurrencySequenceEnd(Sequence* sequence);

    static void Register();

private:
    RewardType rewardType = RewardType::None;
    bool isOver = false;
};

}
