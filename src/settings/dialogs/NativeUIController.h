#pragma once

#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "screens/stack/UIController.h"

namespace Brenvik::Velmora {

/// Stands behind what the phone itself shows.
class NativeUIController : public UIController {
public:
    Engine::Ref<Engine::Image> background;
    Engine::Ref<Engine::Text> text;

    static void Register();
};

}
