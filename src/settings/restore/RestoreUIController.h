#pragma once

#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class GameActionButton;
class ImageTextController;

struct BeUser;

/// The figures of one saved game.
class SavedGameCard : public Engine::Component {
public:
    void Show(const BeUser& user);

    static void Register();

private:
    Engine::Ref<ImageTextController> highScore, coins, gems, tokens;
};

/// Two saved games side by side, each with the button that chooses it.
class RestoreUIController : public OffsetedUIController {
public:
    void OnAwake() override;
    void Init(const BeUser& beState, const BeUser& currentState);

    static void Register();

private:
    Engine::Ref<GameActionButton> restoreGameButton, keepCurrentGameButton;
    Engine::Ref<SavedGameCard> oldGame, currentGame;
};

}
