/*
 * The constructor is defaulted, and the methods do nothing yet.
 */
#include "run/RunnerManager.h"

namespace Brenvik::Velmora {

// Not built yet.
RunnerManager::RunnerManager() = default;
void RunnerManager::Init() {}
void RunnerManager::UpdateGridConfig(const Engine::Json&) {}

}
