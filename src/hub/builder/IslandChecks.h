#pragma once

namespace Brenvik::Velmora {

/// Teaches the content checker that the lists which are read by an island's index have an entry for each island, and
/// that the run's worlds are named after their islands.
void AddIslandChecks();

}
