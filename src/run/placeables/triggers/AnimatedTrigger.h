/*
 * Adds a movement of its own and two optional sounds to a trigger, with updates running only while
 * it moves.
 */
#pragma once

#include "run/placeables/obstacles/TransformTransformation.h"
#include "run/placeables/triggers/Trigger.h"
#include "sound/AudioEvent.h"

namespace Brenvik::Velmora {

/// A switch: it fires its obstacle, and moves once itself.
class AnimatedTrigger : public Trigger {
public:
    enum class SwitchTypes : int { GoldSwitch };

    SwitchTypes switchType = SwitchTypes::GoldSwitch;
    // Its transform must be set, which the content check in Register enforces.
    TransformTransformation transformation;
    // Heard at the touch and at the end of the movement; either may be left empty.
    Engine::Ref<AudioEventData> triggerAudioEventData, animationEndAudioEventData;

    void TriggerAction() override;

    void OnInstantiate() override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;

    static void Register();
};

}
