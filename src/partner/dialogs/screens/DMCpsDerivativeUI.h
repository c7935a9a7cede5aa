#pragma once

#include "screens/stack/UIController.h"

namespace Brenvik::Velmora {

class GameActionButton;

/// The pop-up that leads to the partner's products.
class DMCpsDerivativeUI : public UIController {
public:
    void OnAwake() override;

    static void Register();

private:
    Engine::Ref<GameActionButton> closeButton, skipButton, receiveButton;
};

}
