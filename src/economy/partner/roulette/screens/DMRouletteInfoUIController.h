/*
 * Declares a screen with three buttons, wired when it awakes, and a text that needs Init for its
 * number of stars.
 */
#pragma once

#include "screens/stack/UIController.h"

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;

/// The postcard that explains the star roulette.
class DMRouletteInfoUIController : public UIController {
public:
    void OnAwake() override;
    void Init(int maxStar);

    static void Register();

private:
    Engine::Ref<GameActionButton> buttonClose, buttonSkip, buttonOk;
    Engine::Ref<Piece> infoText;
};

}
