#pragma once

#include "screens/stack/UIController.h"

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;

/// The pause dialog, over the run's last picture: give up, or run on.
class GiveUpUIController : public UIController {
public:
    Engine::Ref<GameActionButton> buttonYes, buttonNo, buttonClose, buttonSkip;
    Engine::Ref<Piece> note; // what giving up means

    void Init(bool missionStartsOver);
    void OnExit();

    void OnAwake() override;
    void OnLateUpdate() override;

    static void Register();

private:
    bool needToFreezeFrame = false;
};

}
