#pragma once

#include "engine/content/Held.h"
#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"
#include "partner/ads/ADData.h"

namespace Engine {
class Sprite;
}

namespace Dromel::AD {

class DromelADManager;
struct DromelADData;

/// Finds the template on which a food-store advert is drawn.
class ADFoodStoreCtrl : public Engine::Component {
public:
    static constexpr const char* TemplateFolder = "partner/ads";

    bool loadSuccess = false;

    /// Once it has found a template it answers that one, whatever the name. None if there is no such template.
    Engine::SceneObject* getGOAD(const std::string& templateName);
    void loadPrefabsProgress(const std::string& bundleName, float progress, bool done);

    static void Register();

private:
    Engine::Held<Engine::SceneObject> adTemplate;
};

/// Keeps asking for food-store adverts, and holds the current one and its icon for whoever draws them.
class ADFoodStoreManager : public Engine::Component {
public:
    static constexpr float AdRequestInterval = 1; // seconds

    Engine::Callback<> adRefresh; // another icon is there
    bool showReady = false;

    /// None while there is no advert. The first call for a record reports its show.
    std::shared_ptr<DromelADData> GetFoodAD();
    Engine::Sprite* GetAdIcon() const;
    void OnShow() { showing = true; }
    void OnHide() { showing = false; }

    void WhenCreated() override;
    void EachFrame() override;
    void WhenDestroyed() override;

    static void Register();

private:
    void AskForAd();
    void ADReturn(std::shared_ptr<DromelADData> data);
    void SetIcon(std::shared_ptr<AdPicture> picture);

    Engine::Ref<DromelADManager> nativeAdManager;
    std::shared_ptr<DromelADData> foodADData;
    std::shared_ptr<AdPicture> adIcon;
    Engine::RoutineHandle download;
    bool showing = false; // an advert is available
    float requestTimer = 0;
    float displayTimer = 0;
};

}
