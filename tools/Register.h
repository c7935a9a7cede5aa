#pragma once

#include "app/Register.h"
#include "core/Register.h"
#include "engine/Register.h"
#include "sequencer/Register.h"
#include "sound/Register.h"
#include "ui_toolkit/Register.h"

/// Every layer whose classes content may use; its library stands in the tool's links.txt.
inline void RegisterEverything() {
    Engine::RegisterEngine();
    Brenvik::RegisterCore();
    Brenvik::RegisterSoundEvents();
    Pentaro::Orrin::RegisterSequencer();
    Brenvik::RegisterUiToolkit();
    Brenvik::Velmora::RegisterGame();
}
