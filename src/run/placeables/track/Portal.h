#pragma once

#include "run/placeables/base/CollidableObject.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik {
class AudioEventData;
}

namespace Brenvik::Velmora {

class WorldData;

/// A gate that shows another world and takes the run there.
class Portal : public CollidableObject {
public:
    /// It has a bookmark for each world that it can show, and "Hide".
    Engine::Ref<Pentaro::Orrin::OrrinSequence> portalSequence;
    /// Its children are the views of the worlds. Each placement begins with all of them hidden, and the gate at full
    /// size.
    Engine::Ref<Engine::Transform> gate;
    Engine::Ref<AudioEventData> portalSFX;

    /// None outside a run.
    WorldData* NextWorld() const { return nextWorld; }

    ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::Trigger; }
    void OnPlaced() override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* hero) override;
    void OnCustomTriggerEnter(CollidableObject* col) override;

    static void Register();

private:
    /// The next world after a boss, else the one that the run came from, else any other unlocked one, else the current.
    WorldData* ChooseNextWorld() const;

    Engine::Ref<WorldData> nextWorld;
};

}
