#pragma once

#include "engine/objects/Component.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

/// Wraps home's shop button, to let it wobble and to point at it.
class DMSkinPartTutorialToShopBtn : public Engine::Component {
public:
    Engine::Ref<Engine::Transform> shopParent;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> seqWobble;
    Engine::Ref<Engine::SceneObject> handObj; // taps by itself while it is active

    /// Takes the button's place, and the button in.
    void InitValue(Engine::SceneObject& shopButton);
    void PlaySeqWobble();
    void PlaySeqHand();
    void HideSeqHand();

    static void Register();
};

}
