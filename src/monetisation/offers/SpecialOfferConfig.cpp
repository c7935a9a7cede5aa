/*
 * Builds the offer system in three steps: make the parts, hand them their collaborators, start
 * them. The manager gets plain pointers to the worker, the parser helper and the factory, which
 * stay owned here.
 */
#include "monetisation/offers/SpecialOfferConfig.h"

#include "monetisation/offers/SpecialOfferHandlerFactory.h"
#include "monetisation/offers/SpecialOfferParser.h"
#include "monetisation/offers/SpecialOfferWorker.h"

namespace Brenvik::Velmora {

SpecialOfferConfig::SpecialOfferConfig() = default;
SpecialOfferConfig::~SpecialOfferConfig() = default;

void SpecialOfferConfig::InitObjects() {
    manager = std::make_unique<SpecialOfferManager>();
    worker = std::make_unique<SpecialOfferWorker>();
    parserHelper = std::make_unique<SpecialOfferParserHelper>();
    handlerFactory = std::make_unique<SpecialOfferHandlerFactory>();
}

void SpecialOfferConfig::ApplyProperties() {
    SpecialOfferManager& offers = Manager();
    offers.eventBus = eventBus;
    offers.appSession = appSession;
    offers.gridManager = gridManager;
    offers.worker = worker.get();
    offers.parserHelper = parserHelper.get();
    offers.handlerFactory = handlerFactory.get();
    offers.bqTracker = bqTracker;

    worker->mainExecutor = mainExecutor;

    // The factory passes these on to its handlers, so they must be set before the manager's Init
    // makes the first.
    handlerFactory->eventBus = eventBus;
    handlerFactory->SetServices(*this);
}

void SpecialOfferConfig::Init() {
    // The manager's Init asks the worker for the saved and the used offers, so the worker starts
    // first.
    Manager().worker->Init();
    Manager().Init();
}

}
