#pragma once

#include "debug/performance/PerformanceDebugMenu.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

class RunnerDebugMenu : public DebugMenu {
public:
    static inline bool uiShown = false; // the block's name and the boosts' times, in a run

    static void Register();

private:
    /// 1 to 5; with 0 the builder's progress decides.
    int World() const;
    void SetWorld(int world);
    bool ForcesBossFight() const;
    void SetForcesBossFight(bool forces);
    bool UiShown() const { return uiShown; }
    void SetUiShown(bool shown);
};

/// The debug menus, which `Main` owns. Those without a class of their own have no entries so far.
class DebugMenus {
public:
    RunnerDebugMenu runnerDebugMenu;
    PerformanceDebugMenu performanceDebugMenu;
    DebugMenu mainDebugMenu, boxesDebugMenu, miscDebugMenu, tutorialDebugMenu, builderDebugMenu, combosDebugMenu,
        characterDebugMenu, currencyDebugMenu, dialogDebugMenu, dialogDebug2Menu, specialEventsDebugMenu,
        achievementDebugMenu, specialOffersDebugMenu, liveOpsDebugMenu, dromelDebugMenu, dromelStarRouletteDebugMenu;

    /// Those that have entries, ready for a panel.
    Engine::List<Engine::Ref<Engine::Object>> Tabs(VqGameStateManager& gameStateManager);
};

}
