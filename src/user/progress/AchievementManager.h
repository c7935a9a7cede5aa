#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class CharacterManager;
class SpecialEventsManager;
class UserManager;
class VqCurrencyManager;
class VqEventBus;
class VqGameCenterManager;
enum class CharacterType : int;
class RunnerStateData;

/// Not built yet: the player's achievements.
class AchievementManager : public Engine::Object {
public:
    Engine::Wired<VqEventBus> eventBus;
    Engine::Wired<UserManager> userManager;
    Engine::Wired<VqGameCenterManager> gameCenterManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<SpecialEventsManager> specialEventsManager;
    Engine::Wired<CharacterManager> characterManager;

    void Init() {}
    void OnCharacterUnlocked([[maybe_unused]] CharacterType type) {}

    void AfterRun(const RunnerStateData&) {}
};

}
