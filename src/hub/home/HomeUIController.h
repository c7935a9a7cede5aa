#pragma once

#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class CurrencyUIController;
class GameActionButton;

/// Not built yet: the home screen. So far it has its play button and the balances.
class HomeUIController : public OffsetedUIController {
public:
    Engine::Ref<GameActionButton> goButton;
    Engine::Ref<CurrencyUIController> currencyUIController;

    void OnAwake() override;
    void WhenDestroyed() override;
    void ChangeStateToCharacterScreen() {}
    void SetMarkerAnchorInSceneController() {}

    static void Register();
};

}
