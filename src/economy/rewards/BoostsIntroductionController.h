#pragma once

#include "engine/objects/Component.h"
#include "screens/RewardType.h"

namespace Brenvik {
class Localizer;
}

namespace Brenvik::Velmora {

/// Tells on a reward's screen what a head start is.
class BoostsIntroductionController : public Engine::Component {
public:
    Engine::Ref<Localizer> boosterIntroductionTitle, boosterIntroductionSubtitle;
    Engine::Ref<Engine::SceneObject> boosterIntroductionPanel;

    /// Any other reward hides the panel.
    void TryIntroduceBoost(RewardType type);
    void TryHideBoostIntroduction() { boosterIntroductionPanel->SetActive(false); }

    static void Register();
};

}
