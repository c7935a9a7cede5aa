#include "characters/roster/SkinPartType.h"
#include "economy/rewards/RewardsManager.h"

namespace Brenvik::Velmora {
namespace {

TEST(Rewards, BoxesAreShownOneByOneAndOthersAtOnce) {
    RewardsManager rewards;
    rewards.QueueReward("premium-box", 2, "shop");
    rewards.QueueReward("gadget-box", 0);
    rewards.QueueReward("gems", 7);
    rewards.QueueReward("skin-chips", 3);
    rewards.QueueReward("raccoons", 50);
    std::vector<std::tuple<RewardType, int, std::string>> shown;
    while (const auto next = rewards.DequeueReward()) shown.emplace_back(next->type, next->amount, next->source);
    const auto box = std::tuple(RewardType::PremiumBox, 1, "shop");
    EXPECT_THAT(shown, testing::ElementsAre(box, box, std::tuple(RewardType::Gems, 7, ""),
                                            std::tuple(RewardType::DMSkinPart, 3, "")));
}

TEST(Rewards, TablesNameTheirTypes) {
    const std::tuple<const char*, const char*, RewardType> rows[] = {
        {"UNLOCK", "anything", RewardType::SkinPart}, {"CURRENCY", "coins", RewardType::Coins},
        {"SPECIAL", "free-box", RewardType::FreeBox}, {"CURRENCY", "premium-box", RewardType::None},
        {"CURRENCY", "pearls", RewardType::None},     {"ADDON", "gems", RewardType::None},
    };
    for (const auto& [kind, value, type] : rows)
        EXPECT_EQ(RewardItem::GetRewardType(kind, value), type) << kind << " " << value;

    EXPECT_EQ(RewardItem::GetSkinPartFromString("Kasimo1-3", nullptr),
              std::pair(std::string("Kasimo1"), SkinPartType::HeadAddon));
    for (const char* wrong : {"Kasimo1", "Kasimo1-", "Kasimo1--1", "Kasimo1-8", "Kasimo1-40"})
        EXPECT_THROW(RewardItem::GetSkinPartFromString(wrong, nullptr), Engine::ArgumentError) << wrong;
}

}
}
