#pragma once

#include "engine/device/PhoneScreen.h"
#include "engine/objects/Ref.h"

namespace Engine {

class SceneObject;

/// What a phone draws over the game, as far as a desktop has it. The picture that covers the start is the pack's
/// template "phone/screens/splash"; its rectangle "Progress" grows to the right.
class DesktopScreen : public PhoneScreen {
public:
    bool HasWindow() const override;
    void Minimise() override;
    void SetSplashProgress(float progress) override;
    void HideSplash() override;

private:
    Ref<SceneObject> splash;
    bool triedSplash = false;
};

}
