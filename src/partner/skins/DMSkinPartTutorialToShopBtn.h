#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Not built yet: points the player to the skin parts in the shop.
class DMSkinPartTutorialToShopBtn : public Engine::Component {
public:
    void InitValue(Engine::SceneObject& /*shopButton*/) {}
    void PlaySeqWobble() {}
    void PlaySeqHand() {}
    void HideSeqHand() {}
};

}
