#include "sequencer/OrrinAutoRegisterComponent.h"

#include "engine/registry/Class.h"

namespace Pentaro::Orrin {

void OrrinAutoRegisterComponent::Register() {
    Engine::Class<OrrinAutoRegisterComponent, SceneObjectComponent>("OrrinAutoRegisterComponent")
        .Field("parameter", &OrrinAutoRegisterComponent::parameter);
}

}
