#pragma once

#include "core/util/NonReallocatingList.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class CharacterPathKinematics;
class CollidableObject;
class PlaceableObject;

/// Keeps moving obstacles from passing through the character between two frames. One that has crossed the character's z
/// is parked there for the collision test, and is put back afterwards unless the character ran into it.
class RunnerPhysicsController : public Engine::Component {
public:
    Engine::Ref<CharacterPathKinematics> characterPathKinematics;

    /// The placeable gets `OnPhysicsUpdate` in every step of the character, once for each time it was added.
    void TrackPhysicsUpdate(PlaceableObject* obj);
    void UnTrackPhysicsUpdate(PlaceableObject* obj);

    void OnPhysicsPreUpdatePlaceables(float playerZPosition, Engine::Vector3 playerPosition, float deltaTime);
    void OnPhysicsPostUpdatePlaceables();
    /// The parked placeable that is or holds `objectHit` stays where it is parked.
    void RemovePostUpdatePlacable(CollidableObject* objectHit);

    static void Register();

private:
    struct PlaceableObjectMovement {
        Engine::Ref<PlaceableObject> placeableObject;
        Engine::Vector3 position;

        void MoveToOriginalPosition() const;
    };

    void Step(PlaceableObject& placeable, float playerZPosition, Engine::Vector3 playerPosition, float deltaTime);

    NonReallocatingList<Engine::Ref<PlaceableObject>> physicsUpdateObjects{100};
    NonReallocatingList<PlaceableObjectMovement> physicsPostUpdateObjects{100};
};

}
