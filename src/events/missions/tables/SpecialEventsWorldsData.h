#pragma once

#include "engine/objects/Asset.h"
#include "kinds/Worlds.h"

namespace Engine {
class Sprite;
}

namespace Brenvik::Velmora {

struct SpecialWorldData {
    std::string worldName;
    Worlds worldId = Worlds::None;
    Engine::Ref<Engine::Sprite> worldBackground;
};

/// The pictures of the worlds on the tickets of running missions.
class SpecialEventsWorldsData : public Engine::Asset {
public:
    Engine::List<SpecialWorldData> worldDatas;

    /// Null for a world without an entry.
    Engine::Sprite* GetBackgroundForWorld(Worlds world) const;

    static void Register();
};

}
