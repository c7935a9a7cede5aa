/*
 * Draws the splash and the cards over the game as copies of templates from the content pack. At
 * most one of each exists, and both are kept when scenes change. A card reports the player's
 * choice through its `onAnswer` and stays until `HideCard` or the next card removes it.
 */
#include "desktop/DesktopScreen.h"

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/drawing/Window.h"
#include "engine/frame/Frame.h"
#include "engine/input/Input.h"
#include "engine/interface/Button.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Text.h"

namespace Brenvik::Velmora {

using namespace Engine;

bool DesktopScreen::HasWindow() const { return !Window::IsHeadless(); }
void DesktopScreen::Minimise() { Window::Minimise(); }

void DesktopScreen::SetSplashProgress(float progress) {
    // Tries once until `HideSplash` resets it, so a missing template isn't loaded again at every
    // step.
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

bool DesktopScreen::ShowCard(const Card& card) {
    HideCard();
    auto* original = Content::Load<SceneObject>("phone/screens/" + card.kind);
    if (!original) return false;
    shownCard = &Instantiate(*original);
    Scene::Keep(*shownCard);
    for (Text* text : shownCard->GetComponentsInChildren<Text>())
        if (text->Name() == "Detail") text->SetText(card.detail);
    for (Button* button : shownCard->GetComponentsInChildren<Button>())
        button->onClick.Add([card, finishes = button->Name() == "Finish"] { card.onAnswer(finishes); });

    const auto takeBackKey = [card] {
        if (!Input::Pressed(Key::Escape)) return;
        // Keeps the same key press from also reaching the game.
        Input::Swallow(Key::Escape);
        card.onAnswer(false);
    };
    Frame::OnCollect().Add({shownCard.Get(), takeBackKey});
    return true;
}

void DesktopScreen::HideCard() {
    Destroy(shownCard);
    shownCard = nullptr;
}

}
