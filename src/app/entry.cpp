/*
 * Runs the game's description through the engine and returns its exit code.
 */
#include "app/VelmoraGame.h"

int main(int count, char** arguments) { return Engine::RunProgram(count, arguments, Brenvik::Velmora::VelmoraGame()); }
