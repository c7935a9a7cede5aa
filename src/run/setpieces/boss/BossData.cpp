/*
 * Registers a boss as content: each tunable value gets the name under which data fills it, and the
 * kinds of boss get names too. A check added in the same call looks at one boss at a time and
 * reports templates that its kind needs but lacks, and numbers that cannot work.
 */
#include "run/setpieces/boss/BossData.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "run/setpieces/boss/BossFightBackground.h"
#include "run/setpieces/boss/BossShipController.h"
#include "run/setpieces/raccoons/RaccoonCharacterController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BossData::Register() {
    Enumeration<SubType>("BossType", {{"Normal", SubType::Normal},
                                      {"NoBossFight", SubType::NoBossFight},
                                      {"SpecialEvent", SubType::SpecialEvent},
                                      {"BountyBox", SubType::BountyBox}});
    Class<BossData, Asset>("BossData")
        .Field("Type", &BossData::type)
        .Field("MaxHealth", &BossData::maxHealth)
        .Field("HealthPerTap", &BossData::healthPerTap)
        .Field("QTEDuration", &BossData::qteDuration)
        .Field("BackgroundColorTop", &BossData::backgroundColorTop)
        .Field("BackgroundColorBottom", &BossData::backgroundColorBottom)
        .Field("BossPrefab", &BossData::bossPrefab)
        .Field("RaccoonPrefab", &BossData::raccoonPrefab)
        .Field("EnvironmentPrefab", &BossData::environmentPrefab)
        .Field("BossFightBackgroundPrefab", &BossData::bossFightBackgroundPrefab)
        .Field("InkFigure", &BossData::inkFigure)
        .Field("RunAwayCharacterDistance", &BossData::runAwayCharacterDistance)
        .Field("SpeedFactor", &BossData::speedFactor)
        .Field("SpeedBlendDistance", &BossData::speedBlendDistance);

    ContentCheck::Add(typeid(BossData), [](Object& object, ContentCheck& check) {
        const auto& boss = static_cast<const BossData&>(object);
        if (!boss.bossPrefab || !boss.raccoonPrefab) check.Mistake("a boss needs a ship and a raccoon");
        // `NoBossFight` is the one kind that may leave these three empty. For the others
        // `ShowInkFigures` dereferences the loaded figure, so a missing one has to be reported
        // here.
        if (boss.HasBossFight() &&
            (!boss.environmentPrefab || !boss.bossFightBackgroundPrefab || !boss.inkFigure.IsValid()))
            check.Mistake("a boss that is fought needs an environment, a background and an ink figure");
        // The smallest of the five answers for all: 1000, 50, 0, 3 and 20 give 0, which is
        // reported. With a `healthPerTap` of 0 a tap would take nothing off, and the fight could
        // not be won.
        if (std::min(
                {boss.maxHealth, boss.healthPerTap, boss.qteDuration, boss.speedFactor, boss.speedBlendDistance}) <= 0)
            check.Mistake("a boss's health, health per tap, duration, speed factor and blend distance must be above 0");
    });
}

}
