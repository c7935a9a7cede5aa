#pragma once

#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class CurrencyUIController;
class GameActionButton;
class Piece;
class ScoreEventManager;

/// The offer of the pass: its price, the balance that it is paid from, and the time that the event has left.
class PurchaseBattlePassUIController : public OffsetedUIController {
public:
    Engine::Ref<CurrencyUIController> currencyUIController;
    Engine::Ref<GameActionButton> buttonBuy, buttonClose, buttonSkip, buttonNoThanks;
    Engine::Ref<Piece> priceAmountText, timerText;

    void Init(ScoreEventManager& event);
    void Deinit();

    void OnAwake() override;
    void OnUpdate() override;

    static void Register();

private:
    void InitCurrencyPanel();
    /// The button is off while the store has no price, and once the event is over.
    void Refresh();

    Engine::Wired<ScoreEventManager> scoreEventManager;
    int64_t shownSeconds = -1;
};

}
