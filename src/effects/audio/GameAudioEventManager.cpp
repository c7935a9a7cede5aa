#include "effects/audio/GameAudioEventManager.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void GameAudioEventManager::Register() {
    Engine::Class<GameAudioEventManager, Engine::Component>("GameAudioEventManager");
}

}
