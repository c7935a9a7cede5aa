/*
 * Pairs the run's worlds with the builder's by their place in two lists, and looks up the run's
 * world at the builder's current index. ApplyProperties has to come first, since the check and the
 * lookup both go through the pointers it stores.
 */
#include "hub/builder/BuilderRunnerProgressionBridgeHelper.h"

#include "engine/base/Log.h"
#include "engine/values/Format.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/BuilderManager.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BuilderRunnerProgressionBridgeHelper::ApplyProperties(UniverseData& universe, BuilderManager& manager) {
    universeData = &universe;
    builderManager = &manager;
}

Worlds BuilderRunnerProgressionBridgeHelper::GetCurrentWorldInProgression() {
    if (!IsWorldDataCoherentAndValid()) return Worlds::None;
    return universeData->allWorlds[builderManager->CurrentWorldIndex()]->world;
}

/// It goes by the templates' paths, since the templates themselves are unloaded from a run's start to the next home.
bool BuilderRunnerProgressionBridgeHelper::IsWorldDataCoherentAndValid() {
    // Only a success is remembered, until Init clears it. After a mismatch the next call compares
    // and logs again.
    if (isBridgeValidated) return true;
    const auto& worlds = universeData->allWorlds;
    const auto& templates = builderManager->data->worldPaths;
    if (worlds.empty() || worlds.size() != templates.size()) {
        Log::Error("There's a mismatch between WorldDatas and WorldControllers lists");
        return false;
    }
    for (int index = 0; index < worlds.Count(); ++index) {
        const std::string& name = worlds[index]->Name();
        // Names count from one, the lists from zero: at index 2 the path must contain World_3 and
        // the name must be exactly World3.
        const bool templateFits = templates[index].find(Format("World_{0}", index + 1)) != std::string::npos;
        if (templateFits && name == Format("World{0}", index + 1)) continue;
        Log::Error(Format("WorldData {0} doesn't match with WorldController {1}", name, templates[index]));
        return false;
    }
    isBridgeValidated = true;
    return true;
}

}
