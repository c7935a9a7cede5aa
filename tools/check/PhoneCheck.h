#pragma once

#include <string>
#include <vector>

/// The mistakes in what the stand-in phone serves from the pack in `folder`: a remote configuration that is no JSON, an
/// address of its own network without a file, a digest that isn't the file's. The game would pass over each in silence.
std::vector<std::string> FindPhoneMistakes(std::string folder);
/// States that the game has and the pack doesn't know.
std::vector<std::string> FindMissingStates(std::string folder);
