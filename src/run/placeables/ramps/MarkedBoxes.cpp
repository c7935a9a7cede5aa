/*
 * Remembers the centre and size of marked boxes, and recognises a box by comparing these values
 * instead of its address.
 */
#include "run/placeables/ramps/MarkedBoxes.h"

#include "engine/registry/Class.h"
#include "run/movement/collision/KvBoxCollider.h"

namespace Brenvik::Velmora {

using namespace Engine;

void MarkedBoxes::SaveColliderData() {
    // Saving again replaces the old values instead of adding duplicates.
    saved.clear();
    for (const Ref<KvBoxCollider>& box : boxes) saved.push_back({box->center, box->size});
}

bool MarkedBoxes::Contains(const KvBoxCollider* box) const {
    return box && std::ranges::any_of(saved, [&](const Saved& known) {
               return Same(known.center, box->center) && Same(known.size, box->size);
           });
}

void MarkedBoxes::Register() { RecordClass<MarkedBoxes>("MarkedBoxes").Field("boxes", &MarkedBoxes::boxes); }

}
