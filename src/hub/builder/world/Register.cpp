#include "hub/builder/world/Register.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/registry/Class.h"
#include "hub/builder/world/AnimationDirector.h"
#include "hub/builder/world/AttractionController.h"
#include "hub/builder/world/RaccoonTypeData.h"
#include "hub/builder/world/WorldController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RegisterBuilderWorld() {
    RecordClass<AttractionLevel>("AttractionLevel").Field("Name", &AttractionLevel::name);
    Class<AttractionController, Component>("AttractionController").Field("Levels", &AttractionController::levels);
    Class<WorldController, Component>("WorldController")
        .Field("StaticTransform", &WorldController::staticTransform)
        .Field("Attractions", &WorldController::attractions)
        .Field("Animation", &WorldController::animation);
    Class<RaccoonTypeData, Asset>("RaccoonTypeData");
    Class<AnimationDirector, Component>("AnimationDirector");
}

}
