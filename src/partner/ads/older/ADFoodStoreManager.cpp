/*
 * Keeps a food-store advert and its icon current. `EachFrame` asks the manager again when the
 * advert's time is up, or every second or so while there is none. A new record comes in through
 * `ADReturn`, which starts the download of its picture, and `SetIcon` then calls `adRefresh` so
 * that the drawing side can fetch both. The `DromelADManager` has to exist before this component
 * is created.
 */
#include "partner/ads/older/ADFoodStoreManager.h"

#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "partner/ads/AdPicture.h"
#include "partner/ads/older/DromelADManager.h"

namespace Dromel::AD {

Engine::SceneObject* ADFoodStoreCtrl::getGOAD(const std::string& templateName) {
    // The brackets make the right side a string first; two plain character pointers couldn't be
    // added.
    if (!adTemplate) adTemplate = Engine::Content::Load<Engine::SceneObject>(TemplateFolder + ("/" + templateName));
    return adTemplate;
}

void ADFoodStoreCtrl::loadPrefabsProgress(const std::string& bundleName, float, bool done) {
    if (done && bundleName == TemplateFolder) loadSuccess = true;
}

void ADFoodStoreCtrl::Register() { Engine::Class<ADFoodStoreCtrl, Engine::Component>("ADFoodStoreCtrl"); }

void ADFoodStoreManager::WhenCreated() {
    nativeAdManager = DromelADManager::Instance();
    nativeAdManager->onADReturn.Add(this, &ADFoodStoreManager::ADReturn);
    AskForAd();
}

void ADFoodStoreManager::WhenDestroyed() {
    if (nativeAdManager) nativeAdManager->onADReturn.Remove(this, &ADFoodStoreManager::ADReturn);
}

void ADFoodStoreManager::EachFrame() {
    if (!nativeAdManager) return;
    if (showing) {
        requestTimer = 0;
        displayTimer += Engine::Clock::FrameStep();
        const bool isClicked = nativeAdManager->GetClickStatus(DromelADManager::FoodTag);
        // A click ends the display time early, so that a clicked advert is replaced at once.
        if (displayTimer < nativeAdManager->adIntervalTime && !isClicked) return;
        displayTimer = 0;
    } else {
        requestTimer += Engine::Clock::FrameStep();
        if (requestTimer <= AdRequestInterval) return;
        requestTimer = 0;
    }
    AskForAd();
}

// A no turns `EachFrame` to the shorter request timer.
void ADFoodStoreManager::AskForAd() { showing = nativeAdManager->getADDataReady(DromelADManager::FoodTag); }

void ADFoodStoreManager::ADReturn(std::shared_ptr<DromelADData> data) {
    if (!GetObject().ActiveInTree()) return; // its screen is covered, and could download nothing
    foodADData = std::move(data);
    showing = true;
    // The old icon and its download go together with the old record; otherwise a late picture
    // could end up beside the wrong advert.
    adIcon = nullptr;
    download.Stop();
    download = StartRoutine(AdPicture::Download(
        foodADData->PictureAddress(), [this](std::shared_ptr<AdPicture> picture) { SetIcon(std::move(picture)); }));
}

void ADFoodStoreManager::SetIcon(std::shared_ptr<AdPicture> picture) {
    adIcon = std::move(picture);
    const Engine::Callback<> refresh = adRefresh; // it may set another
    // After a failed download `adIcon` is empty and nobody is called.
    if (!refresh || !adIcon) return;
    showReady = true;
    refresh();
}

std::shared_ptr<DromelADData> ADFoodStoreManager::GetFoodAD() {
    if (!showing || !foodADData) return nullptr;
    // The manager marks its newest record under this tag, which may be another one. The flag below
    // marks the record held here, so its show is reported only once.
    if (!foodADData->isShow) nativeAdManager->StartShowingNativeAd(foodADData->tag, foodADData->id);
    foodADData->isShow = true;
    return foodADData;
}

Engine::Sprite* ADFoodStoreManager::GetAdIcon() const { return adIcon ? adIcon->GetSprite() : nullptr; }

void ADFoodStoreManager::Register() { Engine::Class<ADFoodStoreManager, Engine::Component>("ADFoodStoreManager"); }

}
