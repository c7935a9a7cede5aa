#pragma once

#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class GameActionButton;

/// The postcard that points to the skins in the shop.
class DMSKinPartTipsController : public OffsetedUIController {
public:
    Engine::Ref<GameActionButton> closeButton, buttonSkip, lookButton;

    void OnAwake() override;

    static void Register();
};

/// The postcard for a player who is short of skin chips.
class DMSkinPartDailyController : public OffsetedUIController {
public:
    Engine::Ref<GameActionButton> closeButton, buttonSkip, goButton, eventButton;
    Engine::Ref<Engine::SceneObject> tipDescContent; // stands in for both buttons

    void OnAwake() override;
    void SetBtnsShow(bool eventState, bool goState);

    static void Register();
};

}
