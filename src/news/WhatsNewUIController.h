#pragma once

#include "screens/stack/UIController.h"

namespace Brenvik::Velmora {

class GameActionButton;

/// The postcard that tells what is new.
class WhatsNewUIController : public UIController {
public:
    void OnAwake() override;

    static void Register();

private:
    Engine::List<Engine::Ref<GameActionButton>> closeButtons;
};

}
