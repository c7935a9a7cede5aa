#pragma once

#include "monetisation/offers/SpecialOfferManager.h"

namespace Brenvik {
class MainExecutor;
}

namespace Brenvik::Velmora {

/// Makes, owns and wires the parts that keep special offers. The app calls `InitObjects`, sets the collaborators, and
/// then calls the others in their order here.
class SpecialOfferConfig : public SaleServices {
public:
    Engine::Wired<MainExecutor> mainExecutor;
    Engine::Wired<EventBus> eventBus;
    Engine::Wired<AppSession> appSession;
    Engine::Wired<GridManager> gridManager;
    Engine::Wired<BigQueryTracker> bqTracker;

    SpecialOfferConfig();
    virtual ~SpecialOfferConfig();

    virtual void InitObjects();
    virtual void ApplyProperties();
    void Init();
    void OnAppStart() { Manager().CheckAndDeactivateInvalidOffers(); }
    void Invalidate() { Manager().Invalidate(); }

    /// Throws before `InitObjects`.
    SpecialOfferManager& Manager() const { return *Engine::Wired(manager.get()); }

protected:
    std::unique_ptr<SpecialOfferWorker> worker;
    std::unique_ptr<SpecialOfferParserHelper> parserHelper;
    std::unique_ptr<SpecialOfferHandlerFactory> handlerFactory;
    std::unique_ptr<SpecialOfferManager> manager;
};

}
