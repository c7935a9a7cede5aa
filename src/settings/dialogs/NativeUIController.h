#pragma once

#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "screens/stack/UIController.h"

namespace Brenvik::Velmora {

class GameActionButton;

/// Stands behind what the phone itself shows.
class NativeUIController : public UIController {
public:
    Engine::Ref<Engine::Image> background;
    Engine::Ref<Engine::Text> text;
    Engine::Ref<GameActionButton> buttonBack; // none where only the phone may lead out

    void OnAwake() override;

    static void Register();
};

}
