#pragma once

#include <memory>
#include <string_view>

#include "engine/objects/List.h"

namespace Brenvik::Velmora {

class SpecialOfferHandler;

/// Handlers whose offers have different ids. Each operation gives back none when there is no such handler.
class SpecialOfferHandlerList : public Engine::List<std::shared_ptr<SpecialOfferHandler>> {
public:
    std::shared_ptr<SpecialOfferHandler> FindById(std::string_view id) const;
    /// Takes the place of the handler with the same id and gives that back, or else comes last.
    std::shared_ptr<SpecialOfferHandler> AddUniqueById(std::shared_ptr<SpecialOfferHandler> handler);
    std::shared_ptr<SpecialOfferHandler> RemoveById(std::string_view id);
};

}
