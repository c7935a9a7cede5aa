#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Offers gems for a look at the partner's products, once for each installation. They are credited as the browser
/// opens, and shown when the player is back.
class DMCpsDerivativeState : public BaseGameState {
public:
    static constexpr const char* CpsDerivativeTag = "CpsDerivativeReward";
    static constexpr int Gems = 100;

    using BaseGameState::BaseGameState;

    bool CAnShowCpsDerivative(int64_t session) const;
    /// Whether the offer has been taken.
    static bool GetCpsDerivativeTag();
    static void SetCpsDerivativeTag(bool value);

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    void OnAppResume() override;

private:
    void TakeOffer();

    bool bCanReceiveReward = false; // the gems of this visit are still to be shown
};

}
