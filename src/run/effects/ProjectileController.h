#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

enum class ClearType : int;
class ClearingEffectConfig;
class ExplosionConfig;
class ProjectileConfig;
class ProjectilesConfiguration;
class RunnerController;

/// Sends blasts down the track and grows explosions; both clear the obstacles they reach. It follows the run clock.
class ProjectileController : public Engine::Component {
public:
    /// Only the first call counts. The game's configuration is "effects/projectiles".
    void Init(RunnerController& runnerController, ProjectilesConfiguration& projectilesConfiguration);
    void SetOrrinValuesForCharacter(std::string characterBookmark, int characterIndex);

    /// Without a distance the configured one counts. Throws ArgumentError for a type that has no projectile.
    void FireProjectile(ClearType clearType, Engine::Vector3 startPosition, float segmentEnd,
                        std::optional<float> distance, bool playOrrin);
    void FireExplosion(ClearType clearType, Engine::Vector3 startPosition, float explosionRadius, float explosionSpeed);
    void StopAndClearProjectiles();
    /// Moves everything in flight with the world.
    void Offset(Engine::Vector3 offset);

    static void Register();

private:
    struct ClearTypeConfigPair {
        ClearType clearType;
        std::shared_ptr<ClearingEffectConfig> clearingEffectConfig;
    };
    ClearingEffectConfig& AddCopy(ClearType clearType, const ClearingEffectConfig& authored);
    template <class Kind> Kind& FreeCopy(ClearType clearType);
    Engine::Routine MoveProjectiles();
    void MoveProjectile(ClearType clearType, ProjectileConfig& copy);
    void EndProjectile(ClearType clearType, ProjectileConfig& copy, bool stopped);
    Engine::Routine GrowExplosion(ClearType clearType, ExplosionConfig* copy, float radius, float speed);
    void PlayLaserSparks(Engine::Vector3 position);

    Engine::Ref<RunnerController> runnerController;
    Engine::Ref<ProjectilesConfiguration> projectilesConfiguration;
    std::string orrinCharacterBookmark;
    int orrinCharacterIndex = -1;
    bool inited = false;
    Engine::List<ClearTypeConfigPair> clearingConfigPool;
    Engine::RoutineHandle movement; // one for all projectiles, since starting a routine allocates
};

}
