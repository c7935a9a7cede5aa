#pragma once

#include "run/placeables/data/PlaceableProxyData.h"
#include "run/placeables/track/Prop.h"

namespace Brenvik::Velmora {

class MovingPropData : public PlaceableProxyData {
public:
    /// In units for each second, towards the character.
    float moveSpeed = 0;
};

/// Scenery that comes towards the character. It starts so far ahead that both reach its place together.
class MovingProp : public Prop {
public:
    void Init(RunnerController* controller, PlaceableProxyData* data, Engine::Vector3 offset, Engine::Rotation rotation,
              Engine::Vector3 characterPosition) override;
    const Engine::Type& CorrespondingType() const override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void SetRenderFlipX(bool) override {}

    static void Register();

private:
    float moveSpeed = 0;
};

}
