#pragma once

#include "partner/ads/older/OlderAdView.h"

namespace Dromel::AD {

/// Shows every advert that arrives, whatever its tag, and reports the show at once. Give it a `goSelf` below its own
/// object, so that it goes on downloading while it is hidden.
class NativeADBase : public OlderAdView {
public:
    Engine::Ref<Engine::SceneObject> goSelf;
    Engine::Ref<Engine::Rectangle> content; // is fitted to the text; may be missing

    void WhenCreated() override;

    static void Register();

protected:
    void AddEvent() override;
    void RemoveEvent() override;
    virtual void ADReturn(std::shared_ptr<DromelADData> data);
    virtual void GetReady();
    void OnHide() override;
    void OnShow() override;
    void BindUIData() override;
};

/// The advert beside a prize wheel. It begins with one that has arrived earlier, if nobody has seen that.
class WheelNativeAD : public NativeADBase {
public:
    Engine::Ref<Engine::Text> txtTitle;
    Engine::Ref<Engine::Text> txtBtnText;

    static void Register();

protected:
    std::string GetAdTag() const override;
    void GetReady() override;
    void BindUIData() override;
};

}
