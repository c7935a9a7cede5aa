/*
 * Translates between reward types and the names that other data has for them: currency ids,
 * entries of remote tables, gadget types and the text ids of skin parts. Lookups by currency id or
 * table entry answer None for what they don't know, while the other conversions throw.
 */
#include "economy/rewards/RewardItem.h"

#include <bit>

#include "characters/CharacterManager.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "characters/roster/SkinPartType.h"
#include "core/util/Assert.h"
#include "economy/rewards/RewardsManager.h"
#include "engine/registry/Class.h"
#include "engine/values/Numbers.h"
#include "kinds/GadgetType.h"

namespace Brenvik::Velmora {

std::string RewardItem::GetCurrencyIdForRewardType(RewardType type) {
    // DMSkinPart gets an empty id by hand, so the check below rejects it whatever TypeToCurrencyId
    // would say.
    std::string id = type == RewardType::DMSkinPart ? "" : RewardsManager::TypeToCurrencyId(type);
    Assert::IsTrue(!id.empty(), "Reward type: {0} is not reflected in currency", Engine::NameOf(type));
    return id;
}

RewardType RewardItem::GetRewardType(std::string_view currencyId) {
    const RewardType type = RewardsManager::CurrencyIdToType(currencyId);
    // The type is mapped back and must yield the same id, so whatever CurrencyIdToType answers for
    // an unknown id doesn't pass as a match.
    const bool isKnown = RewardsManager::TypeToCurrencyId(type) == currencyId;
    return isKnown && type != RewardType::GadgetBox ? type : RewardType::None;
}

RewardType RewardItem::GetRewardType(std::string_view configType, std::string_view value) {
    // The value is not looked at here, so a malformed part id only shows up in
    // GetSkinPartFromString.
    if (configType == "UNLOCK") return RewardType::SkinPart;
    if (configType != "CURRENCY" && configType != "SPECIAL") return RewardType::None;
    const RewardType type = GetRewardType(value);
    return type == RewardType::RaccoonBox || type == RewardType::PremiumBox ? RewardType::None : type;
}

RewardType RewardItem::GadgetTypeToRewardType(GadgetType gadgetType) {
    if (gadgetType == GadgetType::JetBike) return RewardType::JetBike;
    if (gadgetType == GadgetType::LaserShip) return RewardType::LaserShip;
    if (gadgetType == GadgetType::SupersonicBoard) return RewardType::SupersonicBoard;
    throw Engine::ArgumentError("Unsupported gadget type reward");
}

bool RewardItem::IsBoxReward(RewardType type) {
    return std::ranges::count(RewardTypeCategories::BoxRewardTypes, type) > 0;
}

std::pair<std::string, SkinPartType> RewardItem::GetSkinPartFromString(const std::string& text,
                                                                       const CharacterManager* characterManager) {
    const auto invalid = [&text] { return Engine::ArgumentError("Invalid skin part " + text); };
    const auto pieces = Engine::Split(text, '-', true);
    // A missing or non-numeric index becomes -1 and fails the range check. The position of COUNT's
    // lowest set bit is the upper bound, and the index is the position of the part's own bit:
    // "Kasimo1-3" gives index 3 and the part 1 << 3, which is 8.
    const int index = pieces.size() > 1 ? Engine::ParseInt(pieces[1]).value_or(-1) : -1;
    if (index < 0 || index >= std::countr_zero(static_cast<unsigned>(SkinPartType::COUNT))) throw invalid();

    const std::string skinId = pieces[0];
    const auto part = static_cast<SkinPartType>(1 << index);
    if (characterManager) {
        const CharacterSkinGroup* group = characterManager->GetCharacterSkinGroup(skinId);
        // An unknown group or skin throws the same error as a missing part. With a null manager
        // only the form of the text is checked.
        const SkinData* skin = group ? group->GetSkinDataByID(skinId) : nullptr;
        if (!skin || !HasParts(skin->skinParts, part)) throw invalid();
    }
    return {skinId, part};
}

void RewardItem::Register() {
    Engine::RecordClass<RewardItem>("RewardItem")
        .Field("Type", &RewardItem::type)
        .Field("Amount", &RewardItem::amount)
        .Field("RelativeProbability", &RewardItem::relativeProbability)
        .Field("CustomData", &RewardItem::customData);
}

}
