#pragma once

#include "engine/maths/Maths.h"
#include "engine/values/Json.h"
#include "monetisation/purchases/RewardPack.h"

namespace Brenvik::Velmora {

/// What is on sale, as the remote configuration describes it: an item of the shop, or a special offer.
class SaleItem {
public:
    const std::string type;
    Engine::Json originalData; // what it was read from; analytics get it
    std::string id;
    std::string backgroundImageUrl;
    Engine::List<RewardPack> rewards;

    virtual ~SaleItem() = default;

    /// Stands in for colours that can't be read.
    virtual Engine::Colour DefaultColor() const { return {0, 0, 0, 1}; }
    virtual bool AreRewardsRequired() const { return false; }
    /// The first thing that is wrong with it; none for a valid one. Packs and rewards are the handler's to look up.
    virtual std::optional<std::string> Validate() const = 0;
    virtual std::string ToString() const = 0;

protected:
    /// Throws ArgumentNullError for a blank type.
    explicit SaleItem(std::string type);
    std::string RewardsToText() const;
};

}
