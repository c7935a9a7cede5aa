#pragma once

#include "effects/projectiles/ClearingEffectConfig.h"
#include "engine/objects/Asset.h"

namespace Brenvik::Velmora {

enum class ClearType : int;

/// How each kind of blast looks and flies. Any of them may be missing.
class ProjectilesConfiguration : public Engine::Asset {
public:
    static constexpr const char* NoConfigMessage = "No ClearingEffectConfig for ClearType";

    std::shared_ptr<ProjectileConfig> shockwaveBlast, superjumpShockwaveBlast, saveMeBlast, shieldBlast,
        superpowerBlast, laserShipLaser;
    std::shared_ptr<ExplosionConfig> explosionBlast;

    /// Throws ArgumentError for a type that never has one.
    const ClearingEffectConfig* GetConfigForClearType(ClearType clearType) const;

    static void Register();
};

}
