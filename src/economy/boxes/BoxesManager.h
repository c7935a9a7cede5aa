#pragma once

#include "economy/boxes/BoxType.h"
#include "economy/boxes/FreeBoxUnlockManager.h"
#include "economy/rewards/RewardItem.h"
#include "engine/objects/List.h"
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
    bool HasGadgetBox() const { return false; }
    void GiveRaccoonBoxes(int /*amount*/, const std::string& /*source*/) {}
    Engine::List<std::shared_ptr<RewardItem>> GetBoxRewards(BoxType) { return {}; }
    static BoxType GetBoxTypeFromRewardType(RewardType) { return BoxType::None; }
    void OnRestore() {}
    bool WasBoxOpenedButPrizeNotClaimed() const { return false; }
    int RaccoonsPerBox() const { return 0; }
    bool HasMaxRaccoonBoxes() const { return false; }

private:
    FreeBoxUnlockManager freeBoxUnlockManager;
};

}
