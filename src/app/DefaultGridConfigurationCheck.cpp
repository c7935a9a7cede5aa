/*
 * Checks that the built-in tables agree with the rest of the content and reports each mismatch as
 * a mistake instead of stopping at the first. Check is the entry: it goes through builder prices
 * and skin prices, then compares the mission goals in both directions.
 */
#include "app/DefaultGridConfiguration.h"

#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "engine/content/Content.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "engine/registry/Registry.h"
#include "engine/values/Format.h"
#include "events/missions/tables/SpecialEventsGoalsData.h"
#include "hub/builder/BuilderData.h"
#include "kinds/Worlds.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

using namespace Engine;

/// The heroes' screen asks for the price of each skin that it shows.
static void CheckSkinPrices(const SkinPurchaseConfig& config, ContentCheck& check) {
    // A skin that isn't unlockable needs no price. Only a count of zero is reported, so an id that
    // is listed twice passes.
    const auto& prices = config.skinPurchaseDatas;
    for (Object* hero : Content::LoadAll(*FindType(typeid(CharacterSkinGroup)), "characters"))
        for (const auto& skin : static_cast<CharacterSkinGroup*>(hero)->skins)
            if (skin && skin->IsUnlockable() && std::ranges::count(prices, skin->id, &SkinPurchaseData::skinId) == 0)
                check.Mistake(skin->id + " has no price");
}

/// A running mission is drawn for a world, and then needs a stage there.
static void CheckMissionStages(const SpecialEventsGoalsConfig& config, const SpecialEventsGoalsData& goals,
                               ContentCheck& check) {
    // Without a universe there are no worlds to compare with, so the check ends without a mistake.
    const auto* universe = Content::Load<UniverseData>("worlds/universe");
    if (!universe) return;
    for (const GoalConfig& drawn : config.specialEventsGoalsConfigurations)
        for (const int number : drawn.availableWorlds) {
            const GoalData goal = goals.GetGoal(drawn.goalType);
            const std::string* stage = goal.GetStageDataForWorld(number);
            // Missions store plain world numbers while worlds carry a flag, so the number is
            // converted before the two are compared.
            const Worlds flag = WorldIdsHelper::WorldNumberToWorldId(number);
            // This dereferences stage, so it may only be called once stage is known to be set.
            const auto isThere = [&](const auto& world) {
                return world && world->world == flag && world->GetStageByName(*stage);
            };
            // The null test has to stay first, as it keeps isThere from running without a stage.
            // For world 3 the mistake ends in "World3", whether the goal names no stage or the
            // world lacks the named one.
            if (!stage || std::ranges::none_of(universe->allWorlds, isThere))
                check.Mistake(Format("{0} has no stage in World{1}", NameOf(drawn.goalType), number));
        }
}

static void CheckGoalsAreDrawn(const SpecialEventsGoalsConfig& config, const SpecialEventsGoalsData& goals,
                               ContentCheck& check) {
    // GetGoal answers with a goal of type None when the config has no entry for the type.
    for (const GoalData& goal : goals.goalsDatas)
        if (config.GetGoal(goal.goalType).goalType == GoalType::None)
            check.Mistake(
                Format("{0} stands in missions/goals, but not in specialEventsGoalsConfig", NameOf(goal.goalType)));
}

void DefaultGridConfiguration::Check(ContentCheck& check) const {
    for (Object* islands : Content::LoadAll(*FindType(typeid(BuilderData)), "builder"))
        static_cast<BuilderData*>(islands)->CheckPrices(builderUpgradeConfig, check);
    CheckSkinPrices(skinPurchaseConfig, check);
    // The goals are an optional reference. Without them the price checks above still count, and
    // only the mission checks are left out.
    if (!specialEventsGoalsData) return;
    CheckGoalsAreDrawn(specialEventsGoalsConfig, *specialEventsGoalsData, check);
    CheckMissionStages(specialEventsGoalsConfig, *specialEventsGoalsData, check);
}

}
