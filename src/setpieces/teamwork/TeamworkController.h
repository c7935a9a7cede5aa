#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class BigTeamworkRaccoonObstacle;
class CharacterManager;
class RunnerController;

/// Not built yet: the checkpoint at which a friend is freed.
class TeamworkController : public Engine::Component {
public:
    void Init(CharacterManager&, RunnerController&) {}
    void OnUpdate(float /*deltaTime*/) {}
    void OnLateUpdate(float /*deltaTime*/) {}
    void PrepareTeamwork(BigTeamworkRaccoonObstacle*) {}
    void EndRun() {}
};

}
