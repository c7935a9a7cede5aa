#pragma once

#include <functional>
#include <memory>

#include "engine/program/Options.h"

namespace Engine {

class NativeSide;

/// What the engine runs.
struct Game {
    std::string name = "program";    // see ProgramName
    std::string title = name;        // of its window
    std::string about = "";          // one line, for --help
    std::string icon = "";           // a vector file of the pack; none: the system's
    std::vector<std::string> caches; // see Files::SetCaches
    float widest = 0; // width over height of the picture, which stands in the middle of a wider window; 0: any

    std::function<void()> registerClasses; // the game's, after the engine's
    std::function<void()> start;           // everything is there: fill the scene
    std::function<void()> end;             // saved and quit; end managers and threads

    /// Optional: the phone that the game talks to, made of the file that `--device` names, or of an empty name.
    std::function<std::shared_ptr<NativeSide>(const std::string& deviceFile)> makePhone = nullptr;
    /// Optional: hears of the options before anything else happens.
    std::function<void(const Options&)> takeOptions = nullptr;
    /// Optional: runs the frames instead of the program's own loop. `runFrame` gives false once the program should end.
    std::function<void(const std::function<bool()>& runFrame)> play = nullptr;
};

/// The whole life of the program; gives back its exit code. Mistakes in what the user named (folders, files, options)
/// are one line on standard error.
int RunProgram(int count, const char* const* arguments, const Game& game);

}
