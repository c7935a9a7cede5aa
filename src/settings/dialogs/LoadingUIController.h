#pragma once

#include "screens/stack/UIController.h"

namespace Brenvik::Velmora {

class GameActionButton;

/// Says that something is being loaded.
class LoadingUIController : public UIController {
public:
    Engine::Ref<GameActionButton> debugCloseButton;

    void OnAwake() override;

    static void Register();
};

}
