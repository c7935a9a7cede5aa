#include "engine/program/DesktopScreen.h"

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/drawing/Window.h"
#include "engine/interface/Rectangle.h"

namespace Engine {

bool DesktopScreen::HasWindow() const { return !Window::IsHeadless(); }
void DesktopScreen::Minimise() { Window::Minimise(); }

void DesktopScreen::SetSplashProgress(float progress) {
    if (!std::exchange(triedSplash, true))
        Guarded("the splash", [this] { // a game without one starts too
            auto* picture = Content::Load<SceneObject>("phone/screens/splash");
            if (!picture) return;
            splash = &Instantiate(*picture);
            Scene::Keep(*splash);
        });
    if (!splash) return;
    for (auto* part : splash->GetComponentsInChildren<Rectangle>())
        if (part->Name() == "Progress") part->SetAnchorMax({progress, part->AnchorMax().y});
}

void DesktopScreen::HideSplash() {
    Destroy(splash);
    splash = nullptr;
    triedSplash = false;
}

}
