#include "economy/offers/VqSpecialOfferConfig.h"

#include "economy/offers/VqSpecialOffers.h"
#include "monetisation/offers/SpecialOfferWorker.h"

namespace Brenvik::Velmora {

void VqSpecialOfferConfig::InitObjects() {
    manager = std::make_unique<VqSpecialOfferManager>();
    worker = std::make_unique<SpecialOfferWorker>();
    parserHelper = std::make_unique<VqSpecialOfferParserHelper>();
    handlerFactory = std::make_unique<VqSpecialOfferHandlerFactory>();
}

void VqSpecialOfferConfig::ApplyProperties() {
    SpecialOfferConfig::ApplyProperties();
    VqSpecialOfferManager& offers = VqManager();
    offers.gameStateManager = gameStateManager;
    offers.rewardingHelper = rewardingHelper;
    offers.currencyManager = currencyManager;
    offers.tutorialManager = tutorialManager;
    offers.characterManager = characterManager;
}

}
