#pragma once

#include "screens/states/ClosableState.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

class PurchaseBattlePassUIController;
class ScoreEventManager;
enum class BattlePassActivationCurrencyId : int;
struct MilestoneReward;

/// Sells the pass of the score event, for a currency or through the store. It sells none once the event is over.
class PurchaseBattlePassState : public ClosableState {
public:
    using ClosableState::ClosableState;

    bool CanBeEntered() const override;
    /// A MilestoneReward for data is claimed after the unlock.
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    ScoreEventManager& Event() const;
    void Buy();
    /// Returns whether the pass is bought now. If not, the store or a dialog has taken over.
    bool TryPurchaseBattlePass(BattlePassActivationCurrencyId currency, int amount);
    void Pay(const std::string& currencyId, int amount);
    void AskTheStore();
    void OnBattlePassPurchased(Engine::Value);

    struct Progress {
        Engine::Ref<PurchaseBattlePassUIController> screen;
        std::shared_ptr<MilestoneReward> activeReward;
    };
    Visit<Progress> now{*this};
};

}
