#pragma once

#include "partner/DMVqManager.h"
#include "screens/stack/UIController.h"

namespace Brenvik::Velmora {

class GameActionButton;

/// The pop-up of the store's game centre. It shows one of three buttons.
class DMVivoGameCenterUIController : public UIController {
public:
    void OnAwake() override;
    void Refresh(DMVqManager::VivoGameCenterStatus status);

    static void Register();

private:
    Engine::Ref<GameActionButton> closeButton, skipButton, openGameCenterButton, canGetRewardButton;
    Engine::Ref<Engine::SceneObject> gotRewardButton;
};

}
