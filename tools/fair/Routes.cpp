/*
 * Turns the block groups of a stage into the routes that are to be tried. RoutesOf starts a route
 * at each block of the ordinary groups and lets AddWithSuccessors lengthen it through the blocks'
 * successors, while Followed joins the rooftop groups into whole crossings. ContinuationsOf sets
 * base blocks behind a route that is already there. Legs hold plain pointers, so stages and blocks
 * must outlive the routes.
 */
#include "Routes.h"

#include "run/track/BossStageData.h"
#include "run/track/WorldData.h"

namespace Fair {
namespace {

using namespace Brenvik::Velmora;

const LevelBlocks& BaseGroupOf(const StageData& stage) {
    return dynamic_cast<const BossStageData*>(&stage) ? stage.bossLevelBlockNormalItems : stage.levelBlockItems;
}

// Pairs each route with each item: 2 routes and 3 items give 6. A group that isn't valid leaves
// the routes as they are, so a stage may lack one.
std::vector<Route> Followed(const std::vector<Route>& routes, StageData& stage, const LevelBlocks& group) {
    if (!group.IsValid()) return routes;
    std::vector<Route> longer;
    for (const Route& route : routes) {
        for (const LevelBlockItem& item : group.selectionItems) {
            longer.push_back(route);
            longer.back().push_back({&stage, item.ItemValue()});
        }
    }
    return longer;
}

/// A block that may follow itself, or come round again, does so once.
void AddWithSuccessors(const Route& route, std::vector<Route>& routes) {
    const Leg last = route.back();
    // A block with successors isn't kept alone, as the longer routes begin with it: A before B or
    // C gives "A, B" and "A, C".
    if (last.block->sucessors.empty()) routes.push_back(route);
    for (LevelBlockData* next : last.block->sucessors) {
        if (std::ranges::count(route, next, &Leg::block) > 1) continue;
        Route longer = route;
        longer.push_back({last.stage, next});
        AddWithSuccessors(longer, routes);
    }
}

}

std::string NameOf(const Route& route) {
    std::string name;
    for (const Leg& leg : route) name.append(name.empty() ? "" : ", ").append(leg.block->Name());
    return name;
}

std::vector<Route> RoutesOf(StageData& stage) {
    if (!BaseGroupOf(stage).IsValid()) throw std::runtime_error("the stage " + stage.Name() + " has no blocks");
    std::vector<Route> routes;
    for (const LevelBlocks* group :
         {&stage.levelBlockItems, &stage.runStartLevelBlockItems, &stage.checkpointLevelBlockItems,
          &stage.teamworkCheckpointLevelBlockItems, &stage.portalLevelBlockItems, &stage.portalOutroLevelBlockItems,
          &stage.gadgetLevelIntroItems, &stage.bossLevelBlockNormalItems, &stage.bossLevelBlockQteIntroItems})
        for (const LevelBlockItem& item : group->selectionItems)
            AddWithSuccessors({{&stage, item.ItemValue()}}, routes);

    // One empty route, since Followed can only lengthen what it gets. Groups of 1, 4 and 1 blocks
    // make 4 routes of three legs. Without a valid group the empty route remains and is dropped
    // below.
    std::vector<Route> rooftops(1);
    for (const LevelBlocks* group :
         {&stage.specialLevelBlockIntroItems, &stage.specialLevelBlockNormalItems, &stage.specialLevelBlockOutroItems})
        rooftops = Followed(rooftops, stage, *group);
    if (!rooftops[0].empty()) routes.insert(routes.end(), rooftops.begin(), rooftops.end());
    return routes;
}

std::vector<Route> ContinuationsOf(const Route& route, const WorldData& world) {
    std::vector<StageData*> stages{route.back().stage};
    const int index = world.stages.IndexOf(route.back().stage);
    // The last stage of a world has no next one, and a stage outside this list has no index. Both
    // are continued with their own base group alone.
    if (index >= 0 && index + 1 < world.stages.Count()) stages.push_back(world.stages[index + 1]);
    std::vector<Route> routes;
    for (StageData* stage : stages)
        for (const Route& longer : Followed({route}, *stage, BaseGroupOf(*stage))) AddWithSuccessors(longer, routes);
    return routes;
}

}
