/*
 * Copies camera settings from the placement data into public fields, and takes no action when
 * touched.
 */
#include "run/placeables/triggers/RunConfigurationTrigger.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RunConfigurationTrigger::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    CollidableObject::ApplyPlaceableProxyData(data, offset);
    // Data of another class leaves all three settings as they were.
    const auto* own = dynamic_cast<const RunConfigurationProxyData*>(data);
    if (!own) return;
    configurationType = own->configurationType;
    customFov = own->customFov;
    customZ = own->customZ;
}

const Type& RunConfigurationTrigger::CorrespondingType() const { return *FindType(typeid(RunConfigurationProxyData)); }

void RunConfigurationTrigger::Register() {
    // No fields are registered, since the values come with each placement.
    Class<RunConfigurationTrigger, CollidableObject>("RunConfigurationTrigger");
}

}
