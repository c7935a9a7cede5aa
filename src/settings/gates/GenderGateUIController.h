/*
 * Declares the screen with the three answer buttons, whose clicks are registered in OnAwake().
 */
#pragma once

#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class GameActionButton;

class GenderGateUIController : public OffsetedUIController {
public:
    void OnAwake() override;

    static void Register();

private:
    Engine::Ref<GameActionButton> buttonMale, buttonFemale, buttonNone;
};

}
