#include "hub/builder/BuilderData.h"

#include <algorithm>

#include "core/logging/KvLog.h"
#include "core/util/Assert.h"
#include "engine/registry/Class.h"
#include "setpieces/boss/BossData.h"

namespace Brenvik::Velmora {

using namespace Engine;

int BuilderData::GetAttractionsCountFromMetaData(int worldIndex) const {
    return static_cast<int>(std::ranges::count(attractions, worldIndex, &AttractionData::worldIndex));
}

const AttractionData& BuilderData::GetAttractionData(int worldIndex, int attractionIndex) const {
    const auto found = std::ranges::find_if(attractions, [&](const AttractionData& attraction) {
        return attraction.worldIndex == worldIndex && attraction.attractionIndex == attractionIndex;
    });
    Assert::NotNull(found != attractions.end(), "attractionData",
                    "Attraction data in BuilderData doesn't exist for worldIndex={0} and attractionIndex={1}",
                    worldIndex, attractionIndex);
    return *found;
}

BossData* BuilderData::TryGetBossDataForWorld(int worldIndex) const {
    if (worldIndex < std::ssize(bossData)) return bossData[worldIndex];
    KvLog::ErrorT("BuilderData", "No BossData linked for World {0}", worldIndex + 1);
    return nullptr;
}

void BuilderData::Register() {
    RecordClass<AttractionData>("AttractionData")
        .Field("Name", &AttractionData::name)
        .Field("WorldIndex", &AttractionData::worldIndex)
        .Field("AttractionIndex", &AttractionData::attractionIndex)
        .Field("LevelsCount", &AttractionData::levelsCount);
    Class<BuilderData, Asset>("BuilderData")
        .Field("WorldPaths", &BuilderData::worldPaths)
        .Field("BossData", &BuilderData::bossData)
        .Field("Attractions", &BuilderData::attractions);
}

}
