/*
 * Declares a dialog with five buttons, bound by name in Register and tied to actions in OnAwake.
 */
#pragma once

#include "screens/stack/UIController.h"

namespace Brenvik::Velmora {

class GameActionButton;

/// The request for a rating.
class RateAppUIController : public UIController {
public:
    void OnAwake() override;

    static void Register();

private:
    Engine::Ref<GameActionButton> buttonRate, buttonLater, buttonDontLike, buttonClose, buttonSkip;
};

}
