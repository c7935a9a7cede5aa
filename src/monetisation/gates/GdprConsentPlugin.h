#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class GridManager;
}

namespace Brenvik::Velmora {

/// The phone's side of consent. It decides when to ask, and keeps the advertisers and the answers.
class GdprConsentPlugin : public Engine::Object {
public:
    enum class ShowType : int { Uninitialized = -1, DontShow, ShowInitially, ShowUpdated, ShowExpired };
    /// Whether the game asks by itself, or the player came from the settings.
    enum class Mode : int { Main = 1, Manual };

    Engine::Wired<GridManager> gridManager; // nobody asks it yet

    ShowType MustShowGdprConsent() const;
    bool IsGdprConsentRequired() const;
    // Lists of advertisers are JSON.
    std::string GetGdprConsentProviders(Mode mode) const;
    void SetGdprConsentProviders(const std::string& providers);
};

}
