/*
 * Declares an engine object that carries wired links to other managers and helpers of the game.
 * The linked classes are only declared by name, which keeps their headers out of the files that
 * include this one.
 */
#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
// Declared in the outer namespace, where it belongs; the same line further in would name a
// different class.
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class BuilderManager;
class CharacterManager;
class LiveOpsManager;
class PerformanceManager;
class PurchaseHelper;
class RewardsManager;
class RunnerAnalytics;
class SpecialEventsManager;
class TutorialManager;
class UniverseData;
class UserManager;
class VqBigQueryTracker;
class VqCurrencyManager;
class VqGameStateManager;

/// Not built yet: prepares a run and settles it afterwards.
class RunnerManager : public Engine::Object {
public:
    // Nothing in this class fills the links, so they must be wired before code goes through one.
    Engine::Wired<UniverseData> universeData;
    Engine::Wired<UserManager> userManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<PerformanceManager> performanceManager;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<BuilderManager> builderManager;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<SpecialEventsManager> specialEventsManager;
    Engine::Wired<LiveOpsManager> liveOpsManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<PurchaseHelper> purchaseHelper;
    Engine::Wired<RunnerAnalytics> runnerAnalytics;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<RewardsManager> rewardsManager;

    void Init() {}
};

}
