#include "economy/boxes/tables/BountyBoxesConfigurationParser.h"

#include "core/util/Assert.h"
#include "economy/boxes/tables/BoxRewardConfig.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {

void BountyBoxesConfigurationParser::FromJson(const Engine::Json& document, BoxRewardConfig& table,
                                              const CharacterManager* characterManager) {
    const auto entries = document.Items();
    Assert::IsTrue(!entries.empty(), "No loot rewards in array");
    for (const Engine::Json& entry : entries) {
        const int weight = entry["p"].AsInt();
        const int amount = entry["r"]["a"].AsInt();
        const std::string value = entry["r"]["v"].AsText();
        const RewardType type = RewardItem::GetRewardType(entry["r"]["t"].AsText(), value);
        if (weight <= 0 || type == RewardType::None || amount == 0) continue;
        Assert::IsTrue(amount > 0, "Invalid amount {0}", amount);

        if (type == RewardType::SkinPart) {
            const auto [skinId, part] = RewardItem::GetSkinPartFromString(value, characterManager);
            table.AddSkinItem({type, amount, weight, skinId, part});
        } else {
            table.AddItem({type, amount, weight});
        }
    }
    Assert::IsTrue(!table.items.empty() || !table.skinItems.empty(), "No box rewards defined");
}

}
