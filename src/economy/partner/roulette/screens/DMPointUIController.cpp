/*
 * Draws the track of points from the manager's rules. SetData walks the points from 1, makes items
 * as they are needed, and gives each an icon and a background. The last one also carries the
 * marker of the special reward. Init has to come before SetData, which reads the manager, and
 * SetData before GetPointBallPosition, which reads the items.
 */
#include "economy/partner/roulette/screens/DMPointUIController.h"

#include "economy/partner/roulette/DmStarRouletteManager.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/Image.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMPointItemUIController::SetRewardUI(Sprite* icon, Sprite* background) {
    // Without an icon the whole picture is switched off, which is how SetNoRewardUI leaves just
    // the background.
    imgReward->GetObject().SetActive(icon != nullptr);
    imgReward->SetSprite(icon);
    imgBG->SetSprite(background);
}

void DMPointItemUIController::Register() {
    Class<DMPointItemUIController, Component>("DMPointItemUIController")
        .Field("img_BG", &DMPointItemUIController::imgBG)
        .Field("img_Reward", &DMPointItemUIController::imgReward);
}

// The index holds for both icon lists, so their order in content must match these numbers. A star
// is tested first because its reward type stays None, which would otherwise fall to 0 with the
// coins.
static size_t IconIndexOf(const PointData& point) {
    if (point.isStar) return 2;
    switch (point.rewardType) {
    case RewardType::Gems:
        return 1;
    case RewardType::FreeBox:
        return 3;
    case RewardType::RaccoonBox:
        return 4;
    case RewardType::PremiumBox:
        return 5;
    default:
        return 0;
    }
}

void DMPointUIController::SetData(int currectPoint) {
    const DmStarRouletteManager& stars = *dmStarRouletteManager;
    for (int number = 1; number <= stars.MaxNumberOfPoint(); ++number) {
        // Items are kept between calls, so one is made just when the track has grown. Numbers rise
        // by one, hence a single new item is enough at each step.
        if (pointItems.Count() < number) pointItems.push_back(&Instantiate(*pointItemPrefab, &GetTransform()));
        DMPointItemUIController& item = *pointItems[static_cast<size_t>(number - 1)];
        Sprite* background = imgBgs[number <= currectPoint ? 1 : 0];
        if (const auto reward = stars.GetPointReward(number))
            item.SetRewardUI(imgRewards[IconIndexOf(*reward)], background);
        else
            item.SetNoRewardUI(background);
        if (number == stars.MaxNumberOfPoint() && stars.SuperPointReward())
            ShowSuperReward(*stars.SuperPointReward(), item.GetTransform());
    }
    // Hides what is left of a longer track: after 10 points and then 8, the items with indexes 8
    // and 9 are switched off but kept for later.
    for (int i = 0; i < pointItems.Count(); ++i) pointItems[i]->GetObject().SetActive(i < stars.MaxNumberOfPoint());
}

void DMPointUIController::ShowSuperReward(const PointData& reward, Transform& lastPoint) {
    Transform& marker = goSuperReward->GetTransform();
    marker.SetParent(&lastPoint, false);
    marker.SetLocalPosition({0, 100, 0});
    // The premium box keeps its size and other typed rewards are shown at one and a half. A reward
    // without a type, such as a star, leaves the scale as it was.
    if (reward.rewardType != RewardType::None)
        marker.SetLocalScale(Vector3(reward.rewardType == RewardType::PremiumBox ? 1 : 1.5f));
    goSuperReward->SetActive(true);
    imgSuperReward->SetSprite(imgSuperRewards[IconIndexOf(reward)]);
}

// The index counts from 0, so point number 5 is index 4.
Vector3 DMPointUIController::GetPointBallPosition(int index) const {
    return pointItems[static_cast<size_t>(index)]->GetTransform().Position();
}

void DMPointUIController::Register() {
    using This = DMPointUIController;
    Class<This, Component>("DMPointUIController")
        .Field("imgRewards", &This::imgRewards)
        .Field("imgSuperRewards", &This::imgSuperRewards)
        .Field("imgBgs", &This::imgBgs)
        .Field("PointItemPrefab", &This::pointItemPrefab)
        .Field("GoSuperReward", &This::goSuperReward)
        .Field("imgSuperReward", &This::imgSuperReward);
}

}
