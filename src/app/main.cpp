/*
 * Runs the engine's program loop with an empty game description.
 */
#include "engine/program/Program.h"

int main(int count, char** arguments) {
    return Engine::RunProgram(count, arguments, {});
}
