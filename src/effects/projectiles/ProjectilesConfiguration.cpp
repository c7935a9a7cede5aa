/*
 * Finds the authored blast for a way of clearing obstacles, and registers the blasts under the
 * names that the asset's data uses.
 */
#include "effects/projectiles/ProjectilesConfiguration.h"

#include "engine/registry/Class.h"
#include "kinds/ClearType.h"

namespace Brenvik::Velmora {

// The pointer is borrowed from this asset, which keeps its share in the record. Null means that
// the type is known but its blast was left out, so callers have to check for it; a type without a
// case throws instead.
const ClearingEffectConfig* ProjectilesConfiguration::GetConfigForClearType(ClearType clearType) const {
    switch (clearType) {
    case ClearType::Shockwave:
        return shockwaveBlast.get();
    case ClearType::SuperjumpSmash:
        return superjumpShockwaveBlast.get();
    case ClearType::SaveMe:
        return saveMeBlast.get();
    case ClearType::SuperpowerBlast:
        return superpowerBlast.get();
    case ClearType::Shield:
        return shieldBlast.get();
    case ClearType::LaserShipLaser:
        return laserShipLaser.get();
    // The one case that gives an `ExplosionConfig`; the others give a `ProjectileConfig`.
    case ClearType::ExplosionBlast:
        return explosionBlast.get();
    // A new clear type ends up here until it gets a case of its own.
    default:
        throw Engine::ArgumentError(NoConfigMessage);
    }
}

void ProjectilesConfiguration::Register() {
    using This = ProjectilesConfiguration;
    Engine::Class<This, Engine::Asset>("ProjectilesConfiguration")
        .Field("ShockwaveBlast", &This::shockwaveBlast)
        .Field("SuperjumpShockwaveBlast", &This::superjumpShockwaveBlast)
        .Field("SaveMeBlast", &This::saveMeBlast)
        .Field("ShieldBlast", &This::shieldBlast)
        .Field("SuperpowerBlast", &This::superpowerBlast)
        .Field("LaserShipLaser", &This::laserShipLaser)
        .Field("ExplosionBlast", &This::explosionBlast);
}

}
