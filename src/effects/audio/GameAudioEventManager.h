#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class VqGameStateManager;

/// Not built yet: the game's music and its sound settings.
class GameAudioEventManager : public Engine::Component {
public:
    Engine::Wired<VqGameStateManager> gameStateManager;

    void Init() {}
    void OnAppResume() {}

    static void Register();
};

}
