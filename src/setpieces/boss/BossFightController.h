#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class BossCharacterManager;
class BossData;
class BuilderManager;
class GameAudioEventManager;
class RunnerController;

/// Not built yet: the fight against a world's boss, and its fly-by in other runs.
class BossFightController : public Engine::Component {
public:
    bool isQTESceneEnabled = false; // the tap scene is shown

    void Init(RunnerController&, BuilderManager&, BossCharacterManager&, GameAudioEventManager&, int /*worldIndex*/,
              BossData&, bool /*isBossFight*/, bool /*isSpecialEvent*/, BossData* /*nextBoss*/) {}
    void StartRun(Engine::Vector3 /*startPosition*/, bool /*oneRun*/) {}
    void StartFlyby(bool /*fromIntroStory*/) {}
    bool NeedsUpdate() const { return false; }
    void OnUpdate(float /*deltaTime*/) {}
    void OnLateUpdate(float /*deltaTime*/) {}
    void OffsetTo000(Engine::Vector3 /*offset*/) {}
    void Pause() {}
    void Resume() {}
    void PlayOutro(Engine::Vector3 /*playerPosition*/) {}
    void EndRun() {}
    void CleanupScene() {}
};

}
