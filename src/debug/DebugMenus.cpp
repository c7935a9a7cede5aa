/*
 * Backs the debug panel's entries for a run and hands the panel its tabs. World and boss fight are
 * kept in the user preferences under RunnerManager's keys, while UiShown is a static flag.
 */
#include "debug/DebugMenus.h"

#include "core/prefs/UserPrefs.h"
#include "engine/registry/Class.h"
#include "run/record/RunnerManager.h"

namespace Brenvik::Velmora {

// The preference counts worlds from 0 and holds -1 for no override; the panel counts from 1. Shown
// 3 is stored as 2, and shown 0 as -1.
int RunnerDebugMenu::World() const { return UserPrefs::GetInt(RunnerManager::DebugWorldOverrideKey, -1) + 1; }

void RunnerDebugMenu::SetWorld(int world) { UserPrefs::SetInt(RunnerManager::DebugWorldOverrideKey, world - 1); }

bool RunnerDebugMenu::ForcesBossFight() const { return UserPrefs::GetBool(RunnerManager::DebugForceBossFightKey); }

void RunnerDebugMenu::SetForcesBossFight(bool forces) {
    UserPrefs::SetBool(RunnerManager::DebugForceBossFightKey, forces);
}

void RunnerDebugMenu::SetUiShown(bool shown) { uiShown = shown; }

void RunnerDebugMenu::Register() {
    using Self = RunnerDebugMenu;
    Engine::Class<Self, Engine::Object>("RunnerDebugMenu")
        .DebugTab("Run")
        .Property("World", &Self::World, &Self::SetWorld)
        .DebugValue("", 0, 9, 240)
        .Property("ForcesBossFight", &Self::ForcesBossFight, &Self::SetForcesBossFight)
        .DebugValue("Boss fight")
        .Property("UiShown", &Self::UiShown, &Self::SetUiShown)
        .DebugValue("Readouts");
}

// The refs point at members of this object, so it has to outlive the panels that show them.
Engine::List<Engine::Ref<Engine::Object>> DebugMenus::Tabs(VqGameStateManager& gameStateManager) {
    Engine::List<Engine::Ref<Engine::Object>> tabs;
    for (DebugMenu* menu : std::initializer_list<DebugMenu*>{&runnerDebugMenu, &performanceDebugMenu}) {
        menu->gameStateManager = &gameStateManager;
        tabs.push_back(menu);
    }
    return tabs;
}

}
