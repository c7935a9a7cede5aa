#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class CharacterManager;
class SpecialEventsManager;

/// Not built yet: the bosses of runs and of the hub.
class BossCharacterManager : public Engine::Component {
public:
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<SpecialEventsManager> specialEventsManager;

    static void Register();
};

}
