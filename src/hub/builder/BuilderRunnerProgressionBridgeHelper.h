#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class BuilderManager;
class UniverseData;

/// Not built yet: tells which running worlds the builder has opened.
class BuilderRunnerProgressionBridgeHelper : public Engine::Object {
public:
    void ApplyProperties(UniverseData&, BuilderManager&) {}
    void Init() {}
};

}
