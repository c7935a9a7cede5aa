#pragma once

#include "engine/objects/Component.h"
#include "partner/ads/ADData.h"
#include "partner/ads/ClickRegion.h"

namespace Engine {
class Button;
class Image;
class Text;
}

namespace Dromel::AD {

struct DromelADData;

/// What the views of `DromelADManager`'s adverts have in common: a record, its picture, and a button that reports.
class OlderAdView : public Engine::Component {
public:
    // Authored.
    Engine::Ref<Engine::Button> buttonAction;
    Engine::Ref<Engine::Image> imgADIcon;
    Engine::Ref<Engine::Text> txtContent;
    Engine::Ref<Engine::Text> btnText;

    void WhenCreated() override;
    void WhenDestroyed() override;

    static void Register();

protected:
    virtual void Init() {}
    virtual void AddEvent();
    virtual void RemoveEvent();
    virtual std::string GetAdTag() const { return {}; }
    virtual void AdOnClick(const std::string& tag, const std::string& id);
    /// Reports the show to the phone.
    virtual void CallShow();
    virtual void SetIcon(std::shared_ptr<AdPicture> picture) { adIcon = std::move(picture); }
    virtual bool CheckData() const { return adData && adIcon; }
    virtual void StartShow();
    virtual void OnHide() = 0;
    virtual void OnShow() = 0;
    virtual void BindUIData();
    virtual Engine::Camera* GetUICamera() const { return nullptr; }
    virtual std::optional<ClickRegion> GetUpperLeftScreenVector() const;
    virtual void ShowAndroidClickRegion();

    /// Takes another record. A download for the last one is given up.
    virtual void cacheData(std::shared_ptr<DromelADData> data);
    void DownloadAndShow(const std::string& address);
    void OnButtonClick();

    std::shared_ptr<DromelADData> adData;
    std::shared_ptr<AdPicture> adIcon;

private:
    Engine::RoutineHandle download;
};

}
