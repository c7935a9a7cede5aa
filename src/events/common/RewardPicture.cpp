/*
 * Puts either the loaded picture or a sprite for the reward's kind on an image, and marks its
 * vertices because the visible section may have changed.
 */
#include "events/common/RewardPicture.h"

#include "economy/rewards/RewardData.h"
#include "economy/rewards/RewardsManager.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/RawImage.h"
#include "screens/buttons/UIManager.h"
#include "ui_toolkit/web/CachedImage.h"

namespace Brenvik::Velmora {

static RewardType KindOfReward(const Rewarding::RewardData& reward) {
    if (!reward.skins.empty()) return RewardType::Skin;
    if (!reward.skinParts.empty()) return RewardType::SkinPart;
    // Reached only without skins and parts, so there must be at least one currency; the first one
    // decides.
    return RewardsManager::CurrencyIdToType(reward.currencies.begin()->first);
}

void ShowRewardPicture(Engine::RawImage& image, CachedImage& picture, const Rewarding::RewardData& reward,
                       const UIManager& signs) {
    // Undoes the section that an earlier sprite may have left.
    image.uv = {0, 0, 1, 1};
    if (const auto texture = picture.GetTexture()) {
        image.SetTexture(texture);
    } else {
        const Engine::Sprite& sign = *signs.GetSpriteForRewardType(KindOfReward(reward));
        image.SetTexture(sign.texture.Get());
        image.uv = sign.Uv();
    }
    image.MarkVertices();
}

}
