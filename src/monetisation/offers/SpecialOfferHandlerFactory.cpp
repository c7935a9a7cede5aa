/*
 * Picks a handler class by the runtime class of the offer and returns the handler ready for use:
 * constructed, given its event bus and services, and then initialised.
 */
#include "monetisation/offers/SpecialOfferHandlerFactory.h"

#include "engine/base/Error.h"

namespace Brenvik::Velmora {

std::shared_ptr<SpecialOfferHandler>
SpecialOfferHandlerFactory::CreateHandler(const std::shared_ptr<SpecialOffer>& offer,
                                          const SpecialOfferParser& parser) const {
    const auto handler = Construct(offer, parser);
    // A null offer ends here too, as the casts in Construct then all give null.
    if (!handler) throw Engine::ArgumentError("Unknown special offer: " + (offer ? offer->ToString() : ""));
    handler->eventBus = eventBus;
    handler->SetServices(*this);
    // Comes last, so that a handler's Init finds its collaborators set.
    handler->Init();
    return handler;
}

std::shared_ptr<SpecialOfferHandler> SpecialOfferHandlerFactory::Construct(const std::shared_ptr<SpecialOffer>& offer,
                                                                           const SpecialOfferParser& parser) const {
    // The derived class goes first: a screen offer is also an IapSpecialOffer, so the next test
    // would give it the handler without the early fetch of pictures.
    if (const auto screenOffer = std::dynamic_pointer_cast<ScreenIapSpecialOffer>(offer))
        return std::make_shared<ScreenIapSpecialOfferHandler>(screenOffer, parser);
    if (const auto iapOffer = std::dynamic_pointer_cast<IapSpecialOffer>(offer))
        return std::make_shared<IapSpecialOfferHandler>(iapOffer, parser);
    if (const auto merchandise = std::dynamic_pointer_cast<MerchandiseSpecialOffer>(offer))
        return std::make_shared<MerchandiseSpecialOfferHandler>(merchandise, parser);
    return nullptr;
}

}
