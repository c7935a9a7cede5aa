#pragma once

#include "screens/stack/UIController.h"

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;

/// Says which game will be lost. The answer that doesn't lose the backend's game is the golden one.
class RestoreConfirmUIController : public UIController {
public:
    void Init(bool restoreOld);

    static void Register();

private:
    Engine::Ref<GameActionButton> yesButton, noButton, skipButton;
    Engine::Ref<Piece> warningText;
};

}
