#pragma once

#include "engine/objects/Asset.h"
#include "engine/objects/Ref.h"

namespace Brenvik::Velmora {

class RaccoonBuilderController;

enum class RaccoonWorkerType : int { Small, Big };

/// The templates of one kind of raccoon that loiters in the builder.
class RaccoonTypeData : public Engine::Asset {
public:
    RaccoonWorkerType type = RaccoonWorkerType::Small;
    Engine::Ref<RaccoonBuilderController> prefabLOD0;
    Engine::Ref<RaccoonBuilderController> prefabLOD1; // with fewer triangles
};

}
