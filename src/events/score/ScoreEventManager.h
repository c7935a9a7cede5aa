#pragma once

#include <optional>

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

/// Not built yet: the score event.
class ScoreEventManager : public Engine::Object {
public:
    /// The id of the event that is running, if one is.
    std::optional<std::string> ConfigurationId() const { return {}; }

    bool IsActive() const { return false; }
    bool HasPurchasedPass() const { return false; }
    int GetCumulativeScore() const { return 0; }
    std::string GetId() const { return {}; }
};

}
