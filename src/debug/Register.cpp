/*
 * Registers the debug classes with the engine, in one fixed sequence.
 */
#include "debug/Register.h"

#include "debug/DebugMenus.h"
#include "debug/DebugOverlay.h"
#include "debug/HomeDebugSettings.h"
#include "debug/RunnerDebugSettings.h"
#include "debug/SpecialEventDefaultGoalTypesConfiguration.h"
#include "debug/panel/DebugWidgets.h"
#include "debug/performance/FpsController.h"
#include "debug/performance/PerformanceMonitor.h"

namespace Brenvik::Velmora {

void RegisterDebug() {
    RegisterDebugWidgets();
    DebugSettings::Register();
    // HomeDebugSettings and RunnerDebugSettings name this class as their base when they register,
    // so it goes ahead of both. A new class derived from it belongs below this line as well.
    VqDebugSettings::Register();
    HomeDebugSettings::Register();
    RunnerDebugSettings::Register();
    RunnerDebugMenu::Register();
    PerformanceDebugMenu::Register();
    SpecialEventDefaultGoalTypesConfiguration::Register();
    FpsController::Register();
    PerformanceMonitor::Register();
    DebugOverlay::Register();
}

}
