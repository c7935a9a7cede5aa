#pragma once

#include <string>

#include "engine/objects/Asset.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

class BossData;

struct AttractionData {
    std::string name;
    int worldIndex = 0;
    int attractionIndex = 0; // within its world
    int levelsCount = 0;     // one more than its upgrades
};

/// The builder's worlds, their attractions and their bosses. Not built yet: templates, materials and clips.
class BuilderData : public Engine::Asset {
public:
    Engine::List<std::string> worldPaths;
    Engine::List<Engine::Ref<BossData>> bossData; // by world
    Engine::List<AttractionData> attractions;     // ordered by world

    int WorldsCountMetaData() const { return static_cast<int>(worldPaths.size()); }
    int GetAttractionsCountFromMetaData(int worldIndex) const;
    /// Throws ArgumentNullError when there is none.
    const AttractionData& GetAttractionData(int worldIndex, int attractionIndex) const;
    /// Logs an error when there is none.
    BossData* TryGetBossDataForWorld(int worldIndex) const;

    static void Register();
};

}
