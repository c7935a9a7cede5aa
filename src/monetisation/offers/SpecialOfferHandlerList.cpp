/*
 * Finds, replaces and removes handlers by the id of their offer, walking the list from the front.
 */
#include "monetisation/offers/SpecialOfferHandlerList.h"

#include <utility>

#include "monetisation/offers/SpecialOfferHandler.h"

namespace Brenvik::Velmora {

std::shared_ptr<SpecialOfferHandler> SpecialOfferHandlerList::FindById(std::string_view id) const {
    for (const auto& handler : *this)
        if (handler->specialOffer->id == id) return handler;
    return nullptr;
}

std::shared_ptr<SpecialOfferHandler>
SpecialOfferHandlerList::AddUniqueById(std::shared_ptr<SpecialOfferHandler> handler) {
    // A handler of the same id is replaced where it stands: A, B, C with a new B stays A, B, C,
    // and the old B is returned.
    for (auto& listed : *this)
        if (listed->specialOffer->id == handler->specialOffer->id) return std::exchange(listed, std::move(handler));
    push_back(std::move(handler));
    return nullptr;
}

std::shared_ptr<SpecialOfferHandler> SpecialOfferHandlerList::RemoveById(std::string_view id) {
    // The shared pointer keeps the handler alive after its removal, so it can be returned.
    auto handler = FindById(id);
    Remove(handler);
    return handler;
}

}
