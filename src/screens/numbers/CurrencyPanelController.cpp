#include "screens/numbers/CurrencyPanelController.h"

#include "engine/animation/Timeline.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void CurrencyPanelController::UpdateBalance(int newBalance) {
    if (newBalance == balance) return;
    if (balance != -1 && director) {
        director->SetTime(0);
        director->Play();
    }
    balance = newBalance;
    imageTextController->SetValue(newBalance, true); // also while it is hidden, or it would show an old one later
}

void CurrencyPanelController::Enable(bool enable) { GetObject().SetActive(enable); }

void CurrencyPanelController::Register() {
    Engine::Class<CurrencyPanelController, Engine::Component>("CurrencyPanelController")
        .Field("ImageTextController", &CurrencyPanelController::imageTextController)
        .Field("Director", &CurrencyPanelController::director);
    Engine::Class<SeasonalTokensCurrencyPanelController, CurrencyPanelController>(
        "SeasonalTokensCurrencyPanelController")
        .Field("IconImage", &SeasonalTokensCurrencyPanelController::iconImage);
}

}
