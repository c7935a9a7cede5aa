/*
 * Describes islands and their attractions to the registry, so that their values can be read from
 * content, and builds the paths of attraction pictures. Registering also adds a content check,
 * which goes through an island's own text key and those of its attractions. The two places that
 * PictureOf needs have no field here, so code has to fill them in before a path is asked for.
 */
#include "hub/builder/Island.h"

#include "effects/scenery/WorldLook.h"
#include "engine/content/ContentCheck.h"
#include "engine/drawing/Texture.h"
#include "engine/registry/Class.h"
#include "engine/values/Format.h"
#include "run/setpieces/boss/BossData.h"
#include "screens/kit/KitCheck.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Both places count from 0 but the file names from 1, while the level is used as given: world 0,
// attraction 2, level 3 gives "builder/pictures/1_3_3".
std::string AttractionData::PictureOf(int level) const {
    return Format("builder/pictures/{0}_{1}_{2}", worldIndex + 1, attractionIndex + 1, level);
}

void Island::Register() {
    RecordClass<CameraZoomData>("CameraZoomData")
        .Field("TargetPoint", &CameraZoomData::targetPoint)
        .Field("ZoomPathDistance", &CameraZoomData::zoomPathDistance);
    RecordClass<AttractionData>("AttractionData")
        .Field("Name", &AttractionData::name)
        .Field("Title", &AttractionData::title)
        .Field("Hangs", &AttractionData::hangs)
        .Field("LevelsCount", &AttractionData::levelsCount)
        .Field("UpgradeButtonPosition", &AttractionData::upgradeButtonPosition)
        .Field("MultiplierVfxOrigins", &AttractionData::multiplierVfxOrigins)
        .Field("CameraZoomDatas", &AttractionData::cameraZoomDatas);
    Class<Island, Asset>("Island")
        .Field("template", &Island::path)
        .Field("title", &Island::nameKey)
        .Field("sign", &Island::sign)
        .Field("look", &Island::look)
        .Field("boss", &Island::boss)
        .Field("ambience", &Island::ambience)
        .Field("attractions", &Island::attractions);
    ContentCheck::Add(typeid(Island), [](Object& object, ContentCheck& check) {
        const auto& island = static_cast<const Island&>(object);
        CheckText(island.nameKey, check);
        for (const AttractionData& attraction : island.attractions) CheckText(attraction.title, check);
    });
}

}
