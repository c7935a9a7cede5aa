/*
 * Drives one hand and one dim layer on behalf of the tutorials, through static state. A step sets
 * the target and then a delay on the hand's controller; `Show` checks that the expected state is
 * still current before the hand follows the target. `Hide` undoes the hand's part, and `Reset`
 * also clears the target and the layer.
 */
#include "tutorials/TutorialHelper.h"

#include "engine/interface/Canvas.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/BaseGameState.h"
#include "screens/states/StatesData.h"
#include "screens/states/VqGameStateManager.h"
#include "tutorials/DimBackgroundController.h"
#include "tutorials/TutorialHelperController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void TutorialHelper::Instantiate(const SceneObject& handTemplate, const SceneObject& dimTemplate, Canvas& main,
                                 Canvas& overlay) {
    // The roots are taken anew on each call, even when the hand exists already.
    mainRoot = &main.GetTransform();
    overlayRoot = &overlay.GetTransform();
    if (!hand) {
        hand = Engine::Instantiate(handTemplate, overlayRoot.Get()).GetComponent<TutorialHelperController>();
        dim = Engine::Instantiate(dimTemplate, overlayRoot.Get()).GetComponent<DimBackgroundController>();
        // Added along with the hand, so that a repeated call doesn't add a second listener.
        gameStateManager->onStatePreExit.Add([](BaseGameState*, Value) { OnStatePreExit(); });
        Reset();
    }
    Hide();
}

void TutorialHelper::OnStatePreExit() {
    const BaseGameState* leaving = gameStateManager->CurrentState();
    // A state in `Stack` mode can go without taking the overlay down.
    if (leaving && leaving->data->mode != Modes::Stack) Reset();
}

void TutorialHelper::Reset() {
    // Both are needed from here on: `Undim` uses the dim layer without asking whether it exists.
    if (!hand || !dim) return;
    SetTargetAndRotation(nullptr, 0);
    targetState.reset();
    hand->GetComponent<Rectangle>()->SetAnchoredPosition(Vector2(0));
    Hide();
    Undim();
}

// The hand

void TutorialHelper::SetTargetAndRotation(Transform* element, float degrees) {
    target = element;
    if (hand) hand->GetTransform().SetLocalEuler({0, 0, degrees});
}

void TutorialHelper::Show() {
    if (!hand) return;
    Hide();
    const BaseGameState* current = gameStateManager->CurrentState();
    // A state was named, and the player has since left it or there is none. Without a named state
    // this check is skipped.
    if (targetState && (!current || current->GameState() != *targetState)) return Reset();
    // `Hide` made the hand let go, but `target` was kept, so it can be followed again.
    hand->Follow(target);
    hand->SetVisible(true);
    hand->SetAnimation(mode);
}

void TutorialHelper::ShowWithDelay(float seconds, std::optional<GameStates> state) {
    targetState = state;
    // A set `delayAmount` is what makes a show pending; `Hide` cancels it by clearing the value.
    if (hand) hand->delayAmount = seconds;
}

void TutorialHelper::Hide() {
    if (!hand) return;
    hand->delayAmount.reset();
    hand->Follow(nullptr);
    hand->StopAnimation();
    hand->SetVisible(false);
}

void TutorialHelper::Cover(bool covered) {
    // A hand that points at nothing is skipped, or uncovering would bring a hidden one back.
    // Covering doesn't end the following, so the target is still known afterwards.
    if (ShownTarget()) hand->SetVisible(!covered);
}

void TutorialHelper::ShowGOText() {
    if (hand) hand->PlayGOAnimation();
}

Transform* TutorialHelper::ShownTarget() { return hand ? hand->Followed() : nullptr; }

// The dim layer

void TutorialHelper::DimBackground(bool enable, bool unblock) {
    if (!dim) return;
    if (enable)
        dim->Dim();
    else if (unblock)
        Undim();
    else
        dim->UndimAndBlock(false);
}

void TutorialHelper::Undim() {
    // Has to be asked before `Undim` plays, as that takes the darkness away.
    if (dim->IsDark()) gameStateManager->sceneControllerManager->DissolvePicture(); // or the light would flash on
    dim->Undim();
}

void TutorialHelper::AddToBackground(Rectangle& element, bool isLayoutGroup, bool reparent) {
    if (dim) dim->AddToBackground(element, isLayoutGroup, reparent);
}

void TutorialHelper::ChangeDimParent(bool overlay) {
    if (dim) dim->GetTransform().SetParent(overlay ? overlayRoot : mainRoot, false);
}

}
