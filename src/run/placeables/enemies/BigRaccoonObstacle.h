#pragma once

#include "run/placeables/enemies/RaccoonObstacle.h"
#include "run/placeables/enemies/Shove.h"

namespace Brenvik::Velmora {

/// Each hit pushes it down the track, and the last one bounces it away. It smashes whatever stands in its way.
class BigRaccoonObstacle : public RaccoonObstacle {
public:
    /// The speeds come on top of the character's.
    float pushBackDistance = 14;
    float pushBackSpeed = 60;
    float bouncebackDistance = 27;
    float bouncebackSpeed = 60;

    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void OffsetWorld(Engine::Vector3 offset) override;

    static void Register();

protected:
    void ResetOnInit() override;
    void OnRegularHit() override;
    void OnFinalHit(ClearType clearType) override;
    void Defeat(bool withCollision) override;
    /// The bounce has ended.
    virtual void OnExplode(Engine::Vector3 clearPosition);

private:
    Shove pushback, bounceback;
};

}
