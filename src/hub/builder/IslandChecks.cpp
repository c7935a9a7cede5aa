/*
 * Compares the run's list of worlds with the builder's islands while content is checked.
 * AddIslandChecks hands over the check for UniverseData, which loads the builder's data itself
 * when it runs and reports each mismatch as a mistake.
 */
#include "hub/builder/IslandChecks.h"

#include "engine/content/ContentCheck.h"
#include "engine/registry/Registry.h"
#include "engine/values/Format.h"
#include "hub/builder/BuilderData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

using namespace Engine;

/// 0 in a pack without a builder.
static int CountIslands() {
    const auto all = Content::LoadAll(*FindType(typeid(BuilderData)), "builder");
    return all.empty() ? 0 : static_cast<BuilderData*>(all.front())->WorldsCountMetaData();
}

/// BuilderRunnerProgressionBridgeHelper refuses any other universe.
static void CheckWorldsOfIslands(Object& universe, ContentCheck& check) {
    const auto& worlds = static_cast<UniverseData&>(universe).allWorlds;
    const int islands = CountIslands();
    if (islands == 0) return;
    // A wrong count doesn't end the check, so wrong names are reported as well.
    if (worlds.Count() != islands)
        check.Mistake(Format("AllWorlds has {0} worlds, but the builder has {1} islands", worlds.Count(), islands));
    // Names count from 1 and the list from 0: the world at index 0 must be "World1".
    for (int number = 1; number <= worlds.Count(); ++number) {
        const std::string& name = worlds[number - 1]->Name();
        if (name != Format("World{0}", number))
            check.Mistake(Format("\"{0}\" must be named \"World{1}\", by its place in AllWorlds", name, number));
    }
}

void AddIslandChecks() { ContentCheck::Add(typeid(UniverseData), CheckWorldsOfIslands); }

}
