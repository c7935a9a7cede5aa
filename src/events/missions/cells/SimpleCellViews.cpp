/*
 * Draws the kinds of mission rows that need little code of their own, each by a Render built on
 * the helpers of EventCellView. Rows whose look depends on progress or coins also override Refresh
 * to draw everything again, while the others leave it at the timer. Their buttons pass the row's
 * goal along with the action, so the receiver knows which mission was meant.
 */
#include "events/missions/cells/SimpleCellViews.h"

#include "core/localisation/L10n.h"
#include "economy/purchases/PurchaseHelper.h"
#include "engine/interface/Image.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SpecialEventNonRunnerCellView::Render() {
    ShowGoal();
    ShowReward();
    ShowProgress();
    // The bar and the claim button take turns: one of them is shown, depending on whether the goal
    // is done.
    progressBarImage->GetObject().SetActive(!Goal().IsGoalDone());
    claimButton->RegisterClick(*gameStateManager, GameAction::Claim, data->goalState);
    claimButton->GetObject().SetActive(Goal().IsGoalDone());
    rewardAmountText->GetTransform().SetLocalScale(Vector3(Goal().IsGoalDone() ? 1 : 1.1f)); // alone it has more room
}

void SpecialEventNonRunnerCellView::Refresh() {
    EventCellView::Refresh();
    Render(); // a box that another mission paid may have counted
}

void SpecialEventNonRunnerCellView::Register() {
    Class<SpecialEventNonRunnerCellView, EventCellView>("SpecialEventNonRunnerCellView")
        .Field("ClaimButton", &SpecialEventNonRunnerCellView::claimButton);
}

// Here goalNumber is the price in coins and the reward is what they buy, so the reward goes
// without a plus sign.
void SpecialEventConvertCoinToGemCellView::Render() {
    ShowGoal();
    ShowReward("");
    convertTextCoins->SetText(Format("{0:#,0}", Goal().goalNumber));
    convertButton->RegisterClick(*gameStateManager, GameAction::Buy, data->goalState);
    // The button works only while the player can pay the price. Refresh comes through here again,
    // so it follows a change in coins.
    convertButton->SetInteractable(gameStateManager->purchaseHelper->HasEnoughCoinsToSpend(Goal().goalNumber));
}

void SpecialEventConvertCoinToGemCellView::Refresh() {
    EventCellView::Refresh();
    Render();
}

void SpecialEventConvertCoinToGemCellView::Register() {
    using This = SpecialEventConvertCoinToGemCellView;
    Class<This, EventCellView>("SpecialEventConvertCoinToGemCellView")
        .Field("ConvertButton", &This::convertButton)
        .Field("ConvertTextCoins", &This::convertTextCoins);
}

// Picks the text and the face by the character the mission waits for. It doesn't touch Goal(), and
// has neither reward nor progress to show.
void SpecialEventCharacterLockedCellView::Render() {
    // Without a face the description is emptied and the icon switched off, so nothing from an
    // earlier row remains. The key isn't looked up then, which lets the default case pass an empty
    // one.
    const auto show = [this](const char* key, Sprite* face) {
        descriptionText->SetText(face ? L10n::GetText(key) : "");
        iconForSpecialEvent->SetSprite(face);
        iconForSpecialEvent->SetEnabled(face != nullptr);
    };
    titleText->SetText(L10n::GetText(Mission().goalData.eventL10N.l10NTitle));
    switch (Mission().entryCondition) {
    case CharacterType::Osker:
        return show("events.locked_osker", oskerImage);
    case CharacterType::Dorvo:
        return show("events.locked_dorvo", dorvoImage);
    case CharacterType::Tibbo:
        return show("events.locked_tibbo", tibboImage);
    default:
        return show("", nullptr);
    }
}

void SpecialEventCharacterLockedCellView::Register() {
    using This = SpecialEventCharacterLockedCellView;
    Class<This, EventCellView>("SpecialEventCharacterLockedCellView")
        .Field("OskerImage", &This::oskerImage)
        .Field("DorvoImage", &This::dorvoImage)
        .Field("TibboImage", &This::tibboImage);
}

// A header row has no mission, so its title comes from the row itself; Mission() would dereference
// null here.
void SpecialEventHeaderCellView::Render() { titleText->SetText(L10n::GetText(data->locKeyForTitle)); }

// The last two classes add no fields to those of EventCellView, so they are registered right here.
void RegisterSimpleCellViews() {
    SpecialEventNonRunnerCellView::Register();
    SpecialEventConvertCoinToGemCellView::Register();
    SpecialEventCharacterLockedCellView::Register();
    Class<SpecialEventBoostRaccoonBoxesCellView, EventCellView>("SpecialEventBoostRaccoonBoxesCellView");
    Class<SpecialEventHeaderCellView, EventCellView>("SpecialEventHeaderCellView");
}

}
