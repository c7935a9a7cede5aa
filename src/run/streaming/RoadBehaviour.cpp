/*
 * Sets up a pooled road piece for its next place on the track and moves it along when the track
 * shifts.
 */
#include "run/streaming/RoadBehaviour.h"

#include "engine/drawing/Renderer.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RoadBehaviour::Init(Transform& parent, Vector3 startPosition, Material* roadMaterial, Material* edgeMaterial) {
    // Set both ways, because a reused piece may have been hidden in its last use.
    GetObject().SetActive(roadMaterial != nullptr);
    GetTransform().SetParent(&parent);
    GetTransform().SetLocalPosition(startPosition);
    if (!roadMaterial) return;
    laneRenderer->SetSharedMaterial(roadMaterial);
    // Also set both ways: a piece that last lay without edge lines must show them again.
    laneLineRenderer->SetShown(edgeMaterial != nullptr);
    if (edgeMaterial) laneLineRenderer->SetSharedMaterial(edgeMaterial);
}

void RoadBehaviour::Offset(Vector3 offset) { GetTransform().SetPosition(GetTransform().Position() + offset); }

void RoadBehaviour::Register() {
    Class<RoadBehaviour, PoolPrefabBase>("RoadBehaviour")
        .Field("LaneRenderer", &RoadBehaviour::laneRenderer)
        .Field("LaneLineRenderer", &RoadBehaviour::laneLineRenderer);
}

}
