/*
 * Runs the panel that names the selected world and offers arrows to its neighbours. Init copies
 * each island's sign and name key into two lists with the same index and wires the buttons.
 * SetupUi then stores what may be shown and hides the panel, and TrySetUiVisible later shows as
 * much as those flags allow.
 */
#include "hub/home/SelectWorldPanelUIController.h"

#include "core/localisation/L10n.h"
#include "core/logging/KvLog.h"
#include "engine/drawing/Texture.h"
#include "engine/registry/Class.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/BuilderManager.h"
#include "hub/home/HomeState.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SelectWorldPanelUIController::Init(VqGameStateManager& states) {
    // Emptied first, so that a second Init does not append the islands twice and shift nothing but
    // the count.
    enterWorldSprites.clear();
    worldNameKeys.clear();
    for (const auto& island : states.builderManager->data->islands) {
        enterWorldSprites.push_back(island->sign);
        worldNameKeys.push_back(island->nameKey);
    }
    for (const auto& button : {enterWorldButton, enterWorldAboveBuilderButton})
        button->RegisterClick(states, GameAction::Builder, ToBuilderScenario::StartTransitionToSelectedWorld);
    previousWorldButton->RegisterClick(states, GameAction::PreviousWorld);
    nextWorldButton->RegisterClick(states, GameAction::NextWorld);
}

void SelectWorldPanelUIController::SetupUi(int currentWorld, int selectedWorld, bool mustUnlockWorld,
                                           bool isBossFight) {
    currentWorldIndex = currentWorld;
    allowWholeUiVisible = !mustUnlockWorld && !isBossFight;
    // A player still in world 0 has no other world to turn to, so both arrows stay away.
    allowPreviousNextButtonsVisible = currentWorld > 0;
    TrySetUiVisible(false);
    SetSelectedWorld(selectedWorld);
}

void SelectWorldPanelUIController::TrySetUiVisible(bool visible) {
    // This button follows the request even when the panel itself may not show, which is why it
    // comes before the check. Hiding is never refused.
    enterWorldAboveBuilderButton->SetEnabled(visible);
    if (visible && !allowWholeUiVisible) return;
    contentTransform->SetActive(visible);
    if (!visible) return;
    previousWorldButton->GetObject().SetActive(allowPreviousNextButtonsVisible);
    nextWorldButton->GetObject().SetActive(allowPreviousNextButtonsVisible);
}

void SelectWorldPanelUIController::SetSelectedWorld(int worldIndex) {
    previousWorldButton->SetInteractable(worldIndex != 0);
    // Going on stops at the world the player has reached: with currentWorldIndex 3, worlds 0 to 2
    // allow it and 3 does not. World 0 always allows it, but if it is also the current world, the
    // arrows are hidden.
    nextWorldButton->SetInteractable(worldIndex == 0 || worldIndex != currentWorldIndex);
    SetupEnterWorldSprite(worldIndex);
}

void SelectWorldPanelUIController::SetupEnterWorldSprite(int worldIndex) {
    // An index outside the list, such as 5 with five islands, is logged and replaced by world 0.
    // That still needs at least one island.
    if (worldIndex < 0 || worldIndex >= enterWorldSprites.Count()) {
        KvLog::ErrorT("SelectWorldPanelUIController",
                      "Sprite for UI button to enter World is not linked for currentWorldIndex={0} (that means World "
                      "#{1})",
                      worldIndex, worldIndex + 1);
        worldIndex = 0;
    }
    enterWorldButton->GetComponent<Piece>()->SetSign(enterWorldSprites[worldIndex]);
    worldName->SetText(L10n::GetText(worldNameKeys[worldIndex]));
}

void SelectWorldPanelUIController::Register() {
    using This = SelectWorldPanelUIController;
    Class<This, Component>("SelectWorldPanelUIController")
        .Field("EnterWorldButton", &This::enterWorldButton)
        .Field("EnterWorldAboveBuilderButton", &This::enterWorldAboveBuilderButton)
        .Field("PreviousWorldButton", &This::previousWorldButton)
        .Field("NextWorldButton", &This::nextWorldButton)
        .Field("ContentTransform", &This::contentTransform)
        .Field("WorldName", &This::worldName)
        .Call("TrySetUiVisible", &This::TrySetUiVisible, {13785965919395121382u, 13118362531001491220u})
        .MustBeCalled();
}

}
