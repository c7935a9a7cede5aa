#include "screens/buttons/GameDelegateButton.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void GameDelegateButton::Register() { Engine::Class<GameDelegateButton, AbstractActionButton>("GameDelegateButton"); }

}
