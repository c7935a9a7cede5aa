/*
 * Shows or hides the panel that explains a boost beside a reward. The choice is made afresh for
 * each type passed in, so a screen that shows several rewards in turn needs no reset between them.
 */
#include "economy/rewards/BoostsIntroductionController.h"

#include "core/localisation/Localizer.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void BoostsIntroductionController::TryIntroduceBoost(RewardType type) {
    // The texts below are fixed, so another boost would need its own keys as well as a place in
    // this condition.
    if (type != RewardType::HeadStartBoost) return TryHideBoostIntroduction();
    boosterIntroductionTitle->Localize("loot.booster_speed");
    boosterIntroductionSubtitle->Localize("loot.booster_speed_description");
    boosterIntroductionPanel->SetActive(true);
}

void BoostsIntroductionController::Register() {
    using This = BoostsIntroductionController;
    Engine::Class<This, Engine::Component>("BoostsIntroductionController")
        .Field("BoosterIntroductionTitle", &This::boosterIntroductionTitle)
        .Field("BoosterIntroductionSubtitle", &This::boosterIntroductionSubtitle)
        .Field("BoosterIntroductionPanel", &This::boosterIntroductionPanel);
}

}
