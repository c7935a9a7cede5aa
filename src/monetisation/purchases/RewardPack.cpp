/*
 * Translates reward types to their names and string ids and back. One table serves both
 * directions, with the enumeration's value as the index, so a new type needs its row at the same
 * place.
 */
#include "monetisation/purchases/RewardPack.h"

#include "engine/values/Format.h"

namespace Brenvik::Velmora {

namespace {

struct RewardTypeName {
    const char* name;
    const char* stringId;
};

/// In the order of the enumeration.
constexpr RewardTypeName RewardTypeNames[] = {
    {"None", ""}, {"Currency", "CURRENCY"}, {"AddOn", "ADDON"}, {"Special", "SPECIAL"}, {"Unlock", "UNLOCK"}};

const RewardTypeName& NamesOfRewardType(RewardPack::RewardType rewardType) {
    // A negative value turns into a huge index here, so the one comparison catches it too.
    const auto index = static_cast<size_t>(rewardType);
    if (index >= std::size(RewardTypeNames))
        throw Engine::ArgumentOutOfRangeError("Unknown rewardType " + std::to_string(index));
    return RewardTypeNames[index];
}

}

std::string RewardPack::ToString() const {
    return Engine::Format("[RewardPack: Type={0}, ItemId={1}, Amount={2}, IsConsumable={3}]",
                          NamesOfRewardType(type).name, id, amount, isConsumable);
}

std::string RewardTypeExtension::AsStringId(RewardPack::RewardType rewardType) {
    return NamesOfRewardType(rewardType).stringId;
}

RewardPack::RewardType RewardTypeExtension::AsRewardType(std::string_view text) {
    // The search starts behind `None`, whose string id is empty; an empty text therefore throws.
    // "ADDON" matches at index 2, which is `AddOn`.
    for (size_t i = 1; i < std::size(RewardTypeNames); ++i)
        if (text == RewardTypeNames[i].stringId) return static_cast<RewardPack::RewardType>(i);
    throw Engine::ArgumentOutOfRangeError("Unknown rewardType '" + std::string(text) + "'");
}

}
