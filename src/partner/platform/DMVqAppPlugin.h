#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class VqEventBus;

/// What the game asks of the partner's side of the phone. It waits for none of it.
class DMVqAppPlugin : public Engine::Component {
public:
    Engine::Wired<VqEventBus> eventBus;

    static void ShowGameCenter();
    static void SetUpPermissions();
    /// The phone deletes all that the game has stored, and ends it.
    static void ClearApplicationData();

    static void Register();

private:
    void OnVivoOpensGame(const std::string&);
};

}
