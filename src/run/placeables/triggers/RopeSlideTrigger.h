#pragma once

#include "run/placeables/data/PlaceableProxyData.h"
#include "run/placeables/triggers/BaseTrigger.h"

namespace Brenvik::Velmora {

class RopeSlideTriggerData : public PlaceableProxyData {
public:
    float speedIncrease = 0;
    float speedIncreaseDelay = 0;
    float slidingFOV = 0;
    /// Without this it ends a slide.
    bool enableSliding = false;
};

/// Starts or ends the slide along a rope. The rope itself is a solid obstacle.
class RopeSlideTrigger : public BaseTrigger {
public:
    void TriggerAction() override;

    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    const Engine::Type& CorrespondingType() const override;

    static void Register();

private:
    Engine::Ref<RopeSlideTriggerData> slide;
};

}
