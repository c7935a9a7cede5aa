#pragma once

#include "screens/stack/UIController.h"

namespace Brenvik::Velmora {

class ScreenOffsetAdjuster;

/// The base of screens that fill the display: they keep clear of notches and banners.
class OffsetedUIController : public UIController {
public:
    Engine::Ref<ScreenOffsetAdjuster> screenOffsetAdjuster;

    void OnAwake() override;
    void OnLateUpdate() override;

    static void Register();
};

}
