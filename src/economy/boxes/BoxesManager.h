#pragma once

#include "economy/boxes/FreeBoxUnlockManager.h"
#include "engine/objects/Object.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class ABTestManager;
class CharacterManager;
class DefaultGridConfiguration;
class LiveOpsManager;
class PurchaseHelper;
class ReminderManager;
class SpecialEventsManager;
class TutorialManager;
class VqBigQueryTracker;
class VqCurrencyManager;
class VqGameStateManager;
class VqVideoClipManager;

/// Not built yet: the player's boxes and what they hold.
class BoxesManager : public Engine::Object {
public:
    FreeBoxUnlockManager& GetFreeBoxUnlockManager() { return freeBoxUnlockManager; }
    void ApplyProperties(VqCurrencyManager&, PurchaseHelper&, CharacterManager&, ConfigDispatcher&, VqVideoClipManager&,
                         TutorialManager&, SpecialEventsManager&, VqGameStateManager&, VqBigQueryTracker&,
                         ReminderManager&, ABTestManager&, LiveOpsManager&, DefaultGridConfiguration&) {}
    void Init() {}

private:
    FreeBoxUnlockManager freeBoxUnlockManager;
};

}
