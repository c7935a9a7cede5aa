/*
 * Creates the debug overlay and, frame by frame, matches its contents to the current game state.
 * TryCreate places one under the debug root of the interface and wires it; EachFrame then passes
 * home and the run to Follow, each with its own prefab and controls.
 */
#include "debug/DebugOverlay.h"

#include "debug/DebugMenus.h"
#include "debug/VqDebugSettings.h"
#include "debug/performance/PerformanceMonitor.h"
#include "engine/content/Content.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"
#include "user/services/DebugSettingsController.h"

namespace Brenvik::Velmora {

class RunnerState;
class HomeState;

void DebugOverlay::TryCreate(VqGameStateManager& gameStateManager, DebugMenus& menus) {
    if (!DebugSettingsController::Instance().ShowsControls()) return;
    const Engine::Ref<DebugOverlay> prefab = Engine::Content::Load<DebugOverlay>("debug/overlay");
    auto& overlay = Engine::Instantiate(*prefab, gameStateManager.sceneControllerManager->transformRootUIDebug.Get());
    // EachFrame uses these pointers without a check, so they are set right after the overlay is
    // created.
    overlay.gameStateManager = &gameStateManager;
    overlay.menus = &menus;
    overlay.monitor->stateManager = &gameStateManager;
}

void DebugOverlay::EachFrame() {
    monitor->GetObject().SetActive(PerformanceDebugMenu::showsMonitor);
    Follow(*gameStateManager->Find<HomeState>(), *homePrefab, homeControls);
    Follow(*gameStateManager->Find<RunnerState>(), *runnerPrefab, runnerControls);
}

// The controls are created the first time their state is current, and from then on only shown or
// hidden. The parameter is a reference to the member, so the new object is remembered for later
// frames.
void DebugOverlay::Follow(const BaseGameState& state, const VqDebugSettings& prefab,
                          Engine::Ref<VqDebugSettings>& controls) {
    const bool isCurrent = gameStateManager->CurrentState().Get() == &state;
    if (isCurrent && !controls) {
        controls = &Engine::Instantiate(prefab, &GetTransform());
        controls->Init(*gameStateManager, *gameStateManager->gameAudioEventManager, true);
        controls->Repopulate(menus->Tabs(*gameStateManager), {});
    }
    if (!controls) return;
    controls->GetObject().SetActive(isCurrent);
    // A state that is covered but still visible keeps its controls loaded. Once it is neither
    // current nor visible, this runs on every frame, so OnUnload has to bear repeated calls.
    if (!isCurrent && !state.isVisible) controls->OnUnload();
}

void DebugOverlay::Register() {
    Engine::Class<DebugOverlay, Engine::Component>("DebugOverlay")
        .Field("homePrefab", &DebugOverlay::homePrefab)
        .Field("runnerPrefab", &DebugOverlay::runnerPrefab)
        .Field("monitor", &DebugOverlay::monitor);
}

}
