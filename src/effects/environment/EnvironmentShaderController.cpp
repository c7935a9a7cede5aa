#include "effects/environment/EnvironmentShaderController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void EnvironmentShaderController::Init() {}

void EnvironmentShaderController::Register() {
    Engine::Class<EnvironmentShaderController, Engine::Component>("EnvironmentShaderController");
}

}
