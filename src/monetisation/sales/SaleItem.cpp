/*
 * Makes sure that an item has a type, and joins its rewards into one text for the descriptions of
 * subclasses.
 */
#include "monetisation/sales/SaleItem.h"

#include "core/util/Assert.h"
#include "engine/values/Text.h"

namespace Brenvik::Velmora {

// The check reads the member, because the parameter has been moved from.
SaleItem::SaleItem(std::string typeText) : type(std::move(typeText)) { Assert::HasText(type, "type"); }

std::string SaleItem::RewardsToText() const {
    std::vector<std::string> texts;
    for (const RewardPack& reward : rewards) texts.push_back(reward.ToString());
    return Engine::Join(texts, ",");
}

}
