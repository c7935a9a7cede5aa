#pragma once

#include "screens/states/ClosableState.h"

namespace Brenvik::Velmora {

/// What the dialogs of the partner edition's offers share: they close, and they start the store's purchase.
class DMOfferState : public ClosableState {
public:
    using ClosableState::ClosableState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

protected:
    /// Where analytics say that the offer was bought.
    virtual const char* ScreenId() const = 0;
    /// Any shop item was bought while the dialog is the current state.
    virtual void OnShopItemBought(Engine::Value) {}

    template <class T> T& Screen() const { return dynamic_cast<T&>(*uiController); }

private:
    void Buy(const Engine::Value& goods);
};

}
