/*
 * Finds the background picture for a world by searching the registered list of worlds from the
 * front. If a world is listed twice, its first entry counts.
 */
#include "events/missions/tables/SpecialEventsWorldsData.h"

#include "engine/interface/Image.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

Sprite* SpecialEventsWorldsData::GetBackgroundForWorld(Worlds world) const {
    const auto found = std::ranges::find(worldDatas, world, &SpecialWorldData::worldId);
    return found == worldDatas.end() ? nullptr : found->worldBackground.Get();
}

// The list's element type is recorded along with the asset that holds it; a new field of either
// needs its own line here to be registered.
void SpecialEventsWorldsData::Register() {
    RecordClass<SpecialWorldData>("SpecialWorldData")
        .Field("WorldName", &SpecialWorldData::worldName)
        .Field("WorldId", &SpecialWorldData::worldId)
        .Field("WorldBackground", &SpecialWorldData::worldBackground);
    Class<SpecialEventsWorldsData, Asset>("SpecialEventsWorldsData")
        .Field("WorldDatas", &SpecialEventsWorldsData::worldDatas);
}

}
