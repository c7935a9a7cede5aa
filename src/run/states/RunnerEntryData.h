#pragma once

#include <string>

#include "engine/objects/List.h"
#include "kinds/GadgetType.h"

namespace Brenvik::Velmora {

/// Why the run state is entered; with none of the first three flags a fresh run starts. It travels as a shared record:
///
///     ChangeState(runnerState, std::make_shared<RunnerEntryData>(RunnerEntryData{.resume = true}));
struct RunnerEntryData {
    bool afterCrash = false; // the player goes on after a crash
    bool resume = false;     // back from the pause dialog
    bool afterGadgetSelection = false;
    bool fromHome = false;
    int savePrice = -1; // minus the tokens that going on cost, -1 for a video, 0 for nothing
    bool afterVideo = false;
    bool restart = false; // from game over
    bool introStory = false;
    bool gadgetObtained = false;
    GadgetType selectedGadgetType = GadgetType::None;
    GadgetType firstGadgetShown = GadgetType::None;
    Engine::List<std::string> displayedGadgets{};
};

}
