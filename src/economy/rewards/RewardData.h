#pragma once

#include <map>

#include "monetisation/purchases/RewardPack.h"

namespace Brenvik::Velmora::Rewarding {

/// All the rewards of a shop item, an offer or a milestone.
struct RewardData : IRewardData {
    std::map<std::string, int> currencies; // amounts by id
    Engine::List<std::string> skins;
    Engine::List<std::string> skinParts; // "Kasimo1-3"

    std::optional<std::string> Validate() const override {
        if (currencies.empty() && skins.empty() && skinParts.empty()) return "no rewards";
        return std::nullopt;
    }
};

}
