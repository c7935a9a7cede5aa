#pragma once

#include "screens/states/ClosableState.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

/// What the dialogs of the partner edition's offers share: they close, and they start the store's purchase. It counts
/// also when the store answers while something lies over the dialog.
class DMOfferState : public ClosableState {
public:
    using ClosableState::ClosableState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnUnload() override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUpdate() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

protected:
    /// Where analytics say that the offer was bought.
    virtual const char* ScreenId() const = 0;
    /// Any shop item was bought since the dialog opened, which is the current state now.
    virtual void OnShopItemBought() {}

    template <class T> T& Screen() const { return dynamic_cast<T&>(*uiController); }

private:
    void Buy(const Engine::Value& goods);
    void NotePurchase(Engine::Value) { now->isBought = true; }

    struct Progress {
        bool isBought = false; // and not yet told
    };
    Visit<Progress> now{*this};
};

}
