#include "user/services/VqUpdateBannerManager.h"

#include "ui_toolkit/web/CachedImage.h"

namespace Brenvik::Velmora {

bool VqUpdateBannerManager::CanShow() {
    if (debugCampaign) return debugCampaign->previewImage->IsReady();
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
