#include "screens/states/UnbuiltState.h"

#include "core/logging/KvLog.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

bool UnbuiltState::CanBeEntered() const {
    KvLog::ErrorT("VqGameStateManager", "The state {0} is not built yet", Engine::NameOf(GameState()));
    return false;
}

}
