#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class BaseGameState;
class DebugMenus;
class PerformanceMonitor;
class VqDebugSettings;
class VqGameStateManager;

/// Lies above every screen of a production or development build. It holds the performance overlays, and gives home and
/// the run their debug controls while they are the current state.
class DebugOverlay : public Engine::Component {
public:
    /// Does nothing where debug controls don't show. Both have to outlive the screens.
    static void TryCreate(VqGameStateManager& gameStateManager, DebugMenus& menus);

    void EachFrame() override;

    static void Register();

private:
    void Follow(const BaseGameState& state, const VqDebugSettings& prefab, Engine::Ref<VqDebugSettings>& controls);

    Engine::Ref<VqDebugSettings> homePrefab, runnerPrefab;
    Engine::Ref<PerformanceMonitor> monitor;

    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<DebugMenus> menus;
    Engine::Ref<VqDebugSettings> homeControls, runnerControls;
};

}
