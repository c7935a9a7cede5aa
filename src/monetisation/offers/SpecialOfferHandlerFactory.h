#pragma once

#include "monetisation/offers/IapSpecialOfferHandler.h"

namespace Brenvik::Velmora {

/// Makes the handler that fits an offer's class, wires it and starts it.
class SpecialOfferHandlerFactory : public SaleServices {
public:
    Engine::Wired<EventBus> eventBus;

    virtual ~SpecialOfferHandlerFactory() = default;

    /// The parser is the one that read the offer. Throws ArgumentError for an offer of an unknown class.
    std::shared_ptr<SpecialOfferHandler> CreateHandler(const std::shared_ptr<SpecialOffer>& offer,
                                                       const SpecialOfferParser& parser) const;

protected:
    /// A handler that isn't wired yet; none for an unknown class.
    virtual std::shared_ptr<SpecialOfferHandler> Construct(const std::shared_ptr<SpecialOffer>& offer,
                                                           const SpecialOfferParser& parser) const;
};

}
