#pragma once

#include "engine/objects/Ref.h"
#include "kinds/ReachedWorld.h"

namespace Brenvik::Velmora {

class BuilderManager;
class UniverseData;

/// Tells which world of the run belongs to the world that the builder has reached.
class BuilderRunnerProgressionBridgeHelper : public Engine::Object, public ReachedWorld {
public:
    void ApplyProperties(UniverseData& universe, BuilderManager& manager);
    void Init() { isBridgeValidated = false; }
    /// Logs an error and gives `None` when the run's worlds and the builder's don't match.
    Worlds GetCurrentWorldInProgression() override;

private:
    bool IsWorldDataCoherentAndValid();

    Engine::Wired<UniverseData> universeData;
    Engine::Wired<BuilderManager> builderManager;
    bool isBridgeValidated = false;
};

}
