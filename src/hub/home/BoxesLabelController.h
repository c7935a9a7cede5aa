#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class BoxesManager;
class VqCurrencyManager;
class VqGameStateManager;

/// Not built yet: the badge and the timer of the button that leads to the boxes.
class BoxesLabelController : public Engine::Component {
public:
    void Init(BoxesManager&, VqCurrencyManager&, VqGameStateManager&) {}
    void UpdateLabel() {}
    void UpdateTimer() {}
    void AddBox() {}

    static void Register();
};

}
