#pragma once

#include <optional>
#include <string>

#include "engine/registry/Value.h"

namespace Brenvik::Velmora {

/// Why home is entered.
enum class HomeStateScenario : int {
    None,
    GoDirectlyToRunner,
    GoDirectlyToBuilder,
    FromTryIt,
    PerformanceChangedInSettings,
    GoDirectlyToCharacterSelection,
    GoDirectlyToSpecialEvent
};

struct HomeStateData {
    HomeStateScenario scenario = HomeStateScenario::None;
    Engine::Value data{};                // on the way to the builder: the step of the tutorial that unlocks a world
    std::optional<std::string> skinId{}; // on the way to the heroes: the skin to show first
};

}
