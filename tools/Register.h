#pragma once

#include "core/Register.h"
#include "engine/Register.h"
#include "sequencer/Register.h"

/// Every layer whose classes content may use; its library stands in the tool's links.txt.
inline void RegisterEverything() {
    Engine::RegisterEngine();
    Brenvik::RegisterCore();
    Pentaro::Orrin::RegisterSequencer();
}
