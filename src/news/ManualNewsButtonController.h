#pragma once

#include "engine/objects/Component.h"
#include "screens/buttons/GameActionButton.h"

namespace Brenvik::Velmora {

class ManualNewsInteraction;
class VqEventingAppSession;

/// Not built yet: the news button of the home screen, which shows itself while there is news.
class ManualNewsButtonController : public Engine::Component {
public:
    Engine::Ref<GameActionButton> actionButton;

    void Initialize(ManualNewsInteraction&, VqEventingAppSession&) {}
    void OpenNewsClick() {}
};

}
