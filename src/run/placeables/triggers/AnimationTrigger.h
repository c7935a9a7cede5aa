#pragma once

#include "run/placeables/data/PlaceableProxyData.h"
#include "run/placeables/triggers/BaseTrigger.h"

namespace Brenvik::Velmora {

/// Sends an action to the clips of the character, of a gadget, or of the thief that a gadget chases.
class AnimationTrigger : public BaseTrigger {
public:
    enum class ActionType : int { Normal, JetBike, LaserShip, SupersonicBoard, JetpackBoss };
    struct TypeActionPair {
        /// A value of the actions that its type has.
        int actionIndex = 0;
        ActionType actionType = ActionType::Normal;
    };

    TypeActionPair typeAction;

    void TriggerAction() override;

    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    const Engine::Type& CorrespondingType() const override;

    static void Register();
};

class AnimationTriggerData : public PlaceableProxyData {
public:
    AnimationTrigger::TypeActionPair typeAction;
};

}
