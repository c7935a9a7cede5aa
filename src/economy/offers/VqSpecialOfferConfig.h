#pragma once

#include <memory>
#include <string>

#include "engine/objects/Object.h"
#include "monetisation/purchases/ProcessingPurchase.h"
#include "monetisation/purchases/RewardPack.h"

namespace Brenvik {
class MainExecutor;
}

namespace Brenvik::Velmora {

class CharacterManager;
class GadgetsManager;
class PromoCreativeImageHandlerPool;
class StoreIapPackManager;
class TutorialManager;
class VqBigQueryTracker;
class VqEventBus;
class VqEventingAppSession;
class VqGameStateManager;
class VqGridManager;
class VqPurchasingManager;
class VqRewardingHelper;
class SpecialOfferHandler; // not built yet: one offer

/// Not built yet: offers for a short time.
class VqSpecialOfferManager : public Engine::Object {
public:
    std::shared_ptr<SpecialOfferHandler> TryActivateGeneralOffer([[maybe_unused]] const std::string& stateName) {
        return {};
    }
    std::shared_ptr<IRewardData> CheckOffersAndGiveRewards(const RewardingPurchase&, const Engine::Json&) { return {}; }
};

/// Not built yet: what the offers need.
class VqSpecialOfferConfig {
public:
    Engine::Wired<MainExecutor> mainExecutor;
    Engine::Wired<VqEventBus> eventBus;
    Engine::Wired<VqEventingAppSession> appSession;
    Engine::Wired<VqGridManager> gridManager;
    Engine::Wired<StoreIapPackManager> storeIapPackManager;
    Engine::Wired<VqPurchasingManager> purchasingManager;
    Engine::Wired<PromoCreativeImageHandlerPool> promoCreativeImageHandlerPool;
    Engine::Wired<VqRewardingHelper> rewardingHelper;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<GadgetsManager> gadgetsManager;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<CharacterManager> characterManager;

    void ApplyProperties() {}
    void InitObjects() {}
    void Init() {}
    void OnAppStart() {}
    void OnAppResume() {}

    VqSpecialOfferManager& VqManager() { return vqManager; }
    void Invalidate() {}

private:
    VqSpecialOfferManager vqManager;
};

struct SpecialOfferStateData {
    std::shared_ptr<SpecialOfferHandler> offer;
};

}
