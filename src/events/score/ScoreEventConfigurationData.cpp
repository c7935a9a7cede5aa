/*
 * Two readiness checks for an event's art: one over the mesh and three textures, one over the
 * milestones, where an empty list passes.
 */
#include "events/score/ScoreEventConfigurationData.h"

#include "ui_toolkit/web/CachedImage.h"
#include "ui_toolkit/web/CachedMesh.h"

namespace Brenvik::Velmora {

bool EventSkinningConfiguration::AreCreativesReady() const {
    return placeableMesh->IsReady() && headerTexture->IsReady() && backgroundTexture->IsReady() &&
           backgroundPatternTexture->IsReady();
}

bool EventContentConfiguration::AreCreativesReady() const {
    return std::ranges::all_of(milestones, &ScoreEventMilestoneData::IsReady);
}

}
