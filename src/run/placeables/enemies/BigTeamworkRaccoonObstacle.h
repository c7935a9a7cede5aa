#pragma once

#include "run/placeables/enemies/RaccoonObstacle.h"

namespace Brenvik::Velmora {

/// The big raccoon that holds a friend captive at a teamwork checkpoint. It only reports its first hit: the
/// `TeamworkController` moves it and takes it away.
class BigTeamworkRaccoonObstacle : public RaccoonObstacle {
public:
    void OnRaccoonHit(ClearType clearType) override;

    void Init(RunnerController* controller, PlaceableProxyData* data, Engine::Vector3 offset, Engine::Rotation rotation,
              Engine::Vector3 characterPosition) override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;

    bool CanClearWithSaveMe() const override { return false; }
    bool CanClearWithSuperpowerHit() const override { return false; }
    bool CanClearWithSuperpowerBlast() const override { return false; }
    bool CanClearWithShield() const override { return false; }
    bool CanClearWithRaccoonSmash() const override { return false; }
    bool CanClearWithRaccoonPushback() const override { return false; }
    bool CanClearWithClearLaneBlast() const override { return false; }

    static void Register();
};

}
