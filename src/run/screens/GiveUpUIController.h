#pragma once

#include "screens/stack/UIController.h"

namespace Brenvik::Velmora {

class GameActionButton;

/// The pause dialog, over the run's last picture: give up, or run on.
class GiveUpUIController : public UIController {
public:
    Engine::Ref<GameActionButton> buttonYes, buttonNo, buttonClose, buttonSkip;

    void Init() { needToFreezeFrame = true; }
    void OnExit();

    void OnAwake() override;
    void OnLateUpdate() override;

    static void Register();

private:
    bool needToFreezeFrame = false;
};

}
