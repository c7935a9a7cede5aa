#pragma once

#include "screens/stack/SceneController.h"
#include "screens/stack/UIController.h"

namespace Engine {
class TimelinePlayer;
}

namespace Brenvik::Velmora {

/// Plays the unlock of the pass, and fires `Close` at its end.
class BattlePassUnlockController : public SceneController {
public:
    Engine::Ref<Engine::TimelinePlayer> director;

    void Init();
    void OnExit();
    void OnUpdate() override;

    static void Register();

private:
    void OnAnimationEnd(Engine::TimelinePlayer& player);

    bool wantsToClose = false;
};

/// Only keeps touches off what lies below.
class BattlePassUnlockUIController : public UIController {};

}
