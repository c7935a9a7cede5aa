#pragma once

#include "engine/maths/Maths.h"
#include "engine/values/Json.h"
#include "monetisation/purchases/RewardPack.h"

namespace Brenvik::Velmora {

/// A shop item or an offer as JSON, in one of its two forms: as the remote configuration has it, or as it is saved.
/// Most members have another key in each.
struct SaleEntry {
    Engine::Json json;
    bool isPersisted = false;

    Engine::Json Get(const char* gridKey, const char* savedKey) const { return json[isPersisted ? savedKey : gridKey]; }
    /// The colour of 3, 4, 6 or 8 hexadecimal digits, with or without "#"; the fallback for anything else.
    Engine::Colour GetColor(const char* gridKey, const char* savedKey, Engine::Colour fallback) const;
    /// A single reward counts as a list. Throws ArgumentOutOfRangeError for a reward of an unknown type.
    Engine::List<RewardPack> GetRewards(const char* gridKey, const char* savedKey) const;

    /// A document that stands in for the remote configuration; none in release builds.
    static Engine::Json TestDocument(const char* prefKey);
    /// The saved form.
    static Engine::Json RewardsToJson(const Engine::List<RewardPack>& rewards);
};

}
