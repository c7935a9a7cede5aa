#pragma once

#include <functional>

#include "engine/program/Options.h"

namespace Engine {

/// What the engine runs.
struct Game {
    std::function<void()> registerClasses; // the game's, after the engine's
    std::function<void()> start;           // everything is there: fill the scene
    std::function<void()> end;             // saved and quit; end managers and threads

    /// Optional: hears of the options before anything else happens.
    std::function<void(const Options&)> takeOptions = nullptr;
    /// Optional: runs the frames instead of the program's own loop. `runFrame` gives false once the program should end.
    std::function<void(const std::function<bool()>& runFrame)> play = nullptr;
};

/// The whole life of the program; gives back its exit code. Mistakes in what the user named (folders, files, options)
/// are one line on standard error.
int RunProgram(int count, const char* const* arguments, const Game& game);

}
