#pragma once

namespace Engine {
class RawImage;
}

namespace Brenvik {
class CachedImage;
}

namespace Brenvik::Velmora {

class UIManager;

namespace Rewarding {
struct RewardData;
}

/// Shows a reward by its picture from the network, or by the game's own sign for its kind if that hasn't come.
void ShowRewardPicture(Engine::RawImage& image, CachedImage& picture, const Rewarding::RewardData& reward,
                       const UIManager& signs);

}
