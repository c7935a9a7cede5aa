#pragma once

#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class CurrencyUIController;
class GameActionButton;
class Piece;

/// The postcard that tells where gems come from.
class NotEnoughGemsUIController : public OffsetedUIController {
public:
    Engine::Ref<GameActionButton> buttonBoxes, buttonClose, buttonSkip;
    Engine::Ref<Piece> boxesText;
    Engine::Ref<CurrencyUIController> currencyUIController;

    void OnAwake() override;

    static void Register();
};

}
