#pragma once

#include <memory>
#include <string>

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class SpecialOfferHandler; // not built yet: one offer

/// Not built yet: offers for a short time.
class VqSpecialOfferManager : public Engine::Object {
public:
    std::shared_ptr<SpecialOfferHandler> TryActivateGeneralOffer([[maybe_unused]] const std::string& stateName) { return {}; }
};

/// Not built yet: what the offers need.
class VqSpecialOfferConfig {
public:
    VqSpecialOfferManager& VqManager() { return vqManager; }

private:
    VqSpecialOfferManager vqManager;
};

struct SpecialOfferStateData {
    std::shared_ptr<SpecialOfferHandler> offer;
};

}
