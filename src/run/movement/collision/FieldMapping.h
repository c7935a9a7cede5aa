#pragma once

#include "engine/objects/Transform.h"

namespace Brenvik::Velmora {

/// Carries points and directions between the track and the static collider field, for one box of one placeable.
struct FieldMapping {
    const Engine::Transform& onTrack; // where the box sits on the placeable
    const Engine::Transform& inField; // the box's own transform

    Engine::Vector3 PointToField(Engine::Vector3 point) const {
        return inField.PointToWorld(onTrack.PointToLocal(point));
    }
    Engine::Vector3 PointToTrack(Engine::Vector3 point) const {
        return onTrack.PointToWorld(inField.PointToLocal(point));
    }
    Engine::Vector3 DirectionToField(Engine::Vector3 direction) const {
        return inField.DirectionToWorld(onTrack.DirectionToLocal(direction));
    }
    Engine::Vector3 DirectionToTrack(Engine::Vector3 direction) const {
        return onTrack.DirectionToWorld(inField.DirectionToLocal(direction));
    }
};

}
