#pragma once

#include "screens/stack/UIController.h"

namespace Brenvik::Velmora {

class GameActionButton;

/// Asks whether the player wants to leave.
class ExitUIController : public UIController {
public:
    Engine::Ref<GameActionButton> buttonYes, buttonNo, buttonClose, buttonSkip;

    void OnAwake() override;

    static void Register();
};

}
