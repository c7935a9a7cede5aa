/*
 * Lets a debug campaign take precedence over the regular update banner until it has been
 * presented.
 */
#include "user/services/VqUpdateBannerManager.h"

#include "engine/drawing/Texture.h"

namespace Brenvik::Velmora {

bool VqUpdateBannerManager::CanShow() {
    if (debugCampaign) return debugCampaign->isPreviewImageCached;
    // The base check must come first, because `campaign` is dereferenced right after it.
    if (!UpdateBannerManager::CanShow()) return false;
    cachedTexture = Texture(*campaign);
    return cachedTexture != nullptr;
}

void VqUpdateBannerManager::WasPresented(CampaignPtr shown) {
    if (shown == debugCampaign)
        debugCampaign = nullptr;
    else
        UpdateBannerManager::WasPresented(std::move(shown));
}

}
