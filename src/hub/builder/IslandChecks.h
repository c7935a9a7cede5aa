#pragma once

namespace Brenvik::Velmora {

/// Teaches the content checker that the run has a world for each island, named by the island's place.
void AddIslandChecks();

}
