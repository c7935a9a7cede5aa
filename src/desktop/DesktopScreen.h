#pragma once

#include "desktop/PhoneScreen.h"
#include "engine/objects/Ref.h"

namespace Engine {
class SceneObject;
}

namespace Brenvik::Velmora {

/// What a phone draws over the game, as far as a desktop has it. The picture that covers the start is the pack's
/// template "phone/screens/splash"; its rectangle "Progress" grows to the right. Cards are the templates
/// "phone/screens/KIND", with the buttons "Finish" and "Cancel" and a text "Detail"; the back key cancels them.
class DesktopScreen : public PhoneScreen {
public:
    bool HasWindow() const override;
    void Minimise() override;
    void SetSplashProgress(float progress) override;
    void HideSplash() override;
    bool ShowCard(const Card& card) override;
    void HideCard() override;

private:
    Engine::Ref<Engine::SceneObject> splash, shownCard;
    bool triedSplash = false;
};

}
