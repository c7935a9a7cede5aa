#pragma once

#include <memory>
#include <string>

#include "engine/values/Json.h"

namespace Brenvik::Velmora {

class RunnerStateData;

/// The figures of the latest run, which the program's report shows as "run". Before the first `Begin` nothing is
/// counted, so the benchmark isn't in them.
namespace RunReport {

void Begin(std::shared_ptr<const RunnerStateData> record);
/// A frame in which the player has run this far.
void AddFrame(float distance);
void AddBlock(const std::string& worldName);
void AddCrash();

/// Missing before the first run.
Engine::Json Figures();

}

}
