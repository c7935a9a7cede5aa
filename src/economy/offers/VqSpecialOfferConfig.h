#pragma once

#include "economy/offers/VqSpecialOfferManager.h"
#include "monetisation/offers/SpecialOfferConfig.h"

namespace Brenvik::Velmora {

/// Puts the game's own manager and kinds of offers in the library's place.
class VqSpecialOfferConfig : public SpecialOfferConfig {
public:
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<VqRewardingHelper> rewardingHelper;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<CharacterManager> characterManager;

    void InitObjects() override;
    void ApplyProperties() override;

    VqSpecialOfferManager& VqManager() const { return static_cast<VqSpecialOfferManager&>(Manager()); }
};

}
