#include "engine/program/DesktopScreen.h"

#include "engine/content/Content.h"
#include "engine/drawing/Window.h"
#include "engine/interface/Rectangle.h"

namespace Engine {

bool DesktopScreen::HasWindow() const { return !Window::IsHeadless(); }
void DesktopScreen::Minimise() { Window::Minimise(); }

void DesktopScreen::SetSplashProgress(float progress) {
    if (!splash) {
        auto* picture = Content::Load<SceneObject>("phone/splash");
        if (!picture) return;
        splash = &Instantiate(*picture);
        Scene::Keep(*splash);
    }
    for (auto* part : splash->GetComponentsInChildren<Rectangle>())
        if (part->Name() == "Progress") part->SetAnchorMax({progress, part->AnchorMax().y});
}

void DesktopScreen::HideSplash() {
    Destroy(splash);
    splash = nullptr;
}

}
