#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"
#include "partner/ads/ADData.h"
#include "partner/ads/ClickRegion.h"

namespace Engine {
class Button;
class FadeGroup;
class Image;
class Sprite;
class Text;
}

namespace Dromel::AD {

/// Draws one `ADData`. It stays hidden until it is given one that has its picture.
class NativeADBaseUIControll : public Engine::Component {
public:
    // Authored. Only the fade group is required.
    Engine::Ref<Engine::FadeGroup> fadeGroup;
    Engine::List<Engine::Ref<Engine::Button>> buttonAction;
    Engine::Ref<Engine::Button> closeAction;
    Engine::Ref<Engine::Image> imgADIcon;
    Engine::Ref<Engine::Text> btnText;
    Engine::Ref<Engine::Rectangle> clickRegion;
    int m = 0; // bit n is set: on channel n the phone is told the click region

    // Each adds to the handlers that are there.
    virtual void SetCloseAction(Engine::Callback<> handler);
    virtual void SetShowAction(Engine::Callback<> handler);
    virtual void SetConfirmAction(Engine::Callback<> handler);
    virtual void SetADData(std::shared_ptr<ADData> data);
    /// For the close button of a template: the view goes away.
    void Dismiss();
    bool GetEnableCallAndroidClickRegion() const;

    void WhenCreated() override;
    void EachLateFrame() override;
    void WhenDestroyed() override;

    static void Register();

protected:
    virtual void Init();
    virtual void AddEvent() {}
    virtual void RemoveEvent();
    virtual void CallShow() { onADShow(); }
    virtual bool CheckData() const { return adData && adData->texture; }
    virtual std::string GetAdTag() const { return {}; }
    virtual void StartShow();
    virtual void OnHide();
    virtual void OnShow();
    virtual void BindUIData();
    virtual Engine::Camera* GetUICamera() const;
    virtual std::optional<ClickRegion> GetUpperLeftScreenVector() const;
    virtual void ShowAndroidClickRegion();

    std::shared_ptr<ADData> adData;
    Engine::CallbackList<> onADShow;

private:
    std::optional<ClickRegion> toldRegion;
};

/// A picture as wide as the main area, with a caption.
class NativeADBigUIControll : public NativeADBaseUIControll {
public:
    Engine::Ref<Engine::Rectangle> ownRectangle;
    Engine::Ref<Engine::Rectangle> mainArea;
    float offectheigh = 50; // what the view is higher than its picture
    float maxHeight = 0;    // so that a tall picture covers no control; 0 sets no limit

    static void Register();

protected:
    void BindUIData() override;
    void resize();
};

class NativeInterstitialAdDialogController : public NativeADBigUIControll {};

/// An icon, a title and a line of text.
class NativeADGeneralUIControll : public NativeADBaseUIControll {
public:
    Engine::Ref<Engine::Text> txtContent;
    Engine::Ref<Engine::Text> txtTitle;
    Engine::Ref<Engine::Image> btn_image;
    Engine::List<Engine::Ref<Engine::Sprite>> buttonSprites; // for details, then for a download

    static void Register();

protected:
    void BindUIData() override;
};

}
