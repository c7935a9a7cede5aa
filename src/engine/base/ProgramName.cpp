#include "engine/base/ProgramName.h"

namespace Engine {

static std::string& NameOfProgram() {
    static auto& name = *new std::string("program"); // workers may outlive every static
    return name;
}

const std::string& ProgramName() { return NameOfProgram(); }
void SetProgramName(std::string name) { NameOfProgram() = std::move(name); }

}
