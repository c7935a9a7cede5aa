#pragma once

#include <string>

namespace Engine {

/// What the program calls itself on standard error; its data folder and saved files bear it too. `RunProgram` sets it.
const std::string& ProgramName();
void SetProgramName(std::string name);

}
