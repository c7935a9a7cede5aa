#pragma once

#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class GameActionButton;

/// Not built yet: the home screen. So far it has its play button.
class HomeUIController : public OffsetedUIController {
public:
    Engine::Ref<GameActionButton> goButton;

    void OnAwake() override;
    void ChangeStateToCharacterScreen() {}
    void SetMarkerAnchorInSceneController() {}

    static void Register();
};

}
