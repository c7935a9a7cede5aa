#pragma once

#include "partner/ads/older/OlderAdView.h"

namespace Engine {
class FadeGroup;
}

namespace Dromel::AD {

enum class NativeShowType : int { Big, Genaral };

/// Shows the advert that it is given, once it has the picture that suits its layout.
class NativeADUIControll : public OlderAdView {
public:
    NativeShowType showType = NativeShowType::Big;
    Engine::Ref<Engine::FadeGroup> fadeGroup;
    Engine::Ref<Engine::Button> adIconButtonAction;
    Engine::Ref<Engine::Text> txtTitle1;
    bool enableCallAndroidClickRegion = false;

    /// A record without an address for this layout is logged, and the view stays as it was.
    virtual void SetADData(std::shared_ptr<DromelADData> data);

    static void Register();

protected:
    void Init() override;
    void AddEvent() override;
    void RemoveEvent() override;
    virtual bool DownloadImageEnable() const { return true; }
    void OnHide() override { setAlpha(false); }
    void OnShow() override;
    void BindUIData() override;
    Engine::Camera* GetUICamera() const override;
    virtual void setAlpha(bool shown);
};

/// Fetches an advert for the tag that a subclass names, and gives it to the view that suits it.
class NativeADDialogControll : public Engine::Component {
public:
    Engine::Ref<NativeADUIControll> genaralUIControll;
    Engine::Ref<NativeADUIControll> bigUIControll;

    void WhenCreated() override;
    void WhenDestroyed() override { RemoveEvent(); }

    static void Register();

protected:
    virtual std::string GetAdTag() const = 0;
    virtual void GetReady();
    virtual void AddEvent();
    virtual void RemoveEvent();
    virtual void ADReturn(std::shared_ptr<DromelADData> arrived);
    virtual void StartShow(const std::shared_ptr<DromelADData>& shown);
    virtual void SetUIControll();

    Engine::Ref<NativeADUIControll> currectUIControll;
    std::shared_ptr<DromelADData> data;
};

}
