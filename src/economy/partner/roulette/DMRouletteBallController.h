#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// The ring of stars round the star roulette's video box.
class DMRouletteBallController : public Engine::Component {
public:
    /// The first star lies ahead, the next ones follow towards +x. So many of them are lit.
    void Init(int maxBall, int currectUnlockCount);

    static void Register();

private:
    float radius = 0.018f;
    Engine::Ref<Engine::SceneObject> goPrefab; // its first child is the lit look, its second the unlit one
    Engine::List<Engine::Ref<Engine::SceneObject>> items;
};

}
