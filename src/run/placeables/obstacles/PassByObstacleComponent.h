#pragma once

#include "engine/objects/Component.h"
#include "sound/AudioEventObject.h"

namespace Brenvik::Velmora {

class CharacterPathKinematics;

/// The sounds of a moving obstacle, each once for a placement: a horn when the character is in its way, and a rush of
/// air as it passes.
class PassByObstacleComponent : public Engine::Component {
public:
    AudioEventObject audioEventHorn, audioEventPassBy;
    float passBySfxDistance = 6;
    float halfLaneWidth = 0.625f;

    void OnUpdate(const CharacterPathKinematics& character);
    void OnDespawn();

    static void Register();

private:
    bool isHonking = false;
    bool passByPlayed = false;
};

}
