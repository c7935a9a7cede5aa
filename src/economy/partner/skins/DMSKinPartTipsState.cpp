/*
 * Opens the pop-up when a run has asked for it and the saved day allows it, then turns Confirm
 * into a visit to the shop.
 */
#include "economy/partner/skins/DMSKinPartTipsState.h"

#include "economy/partner/skins/DMSkinPartManager.h"
#include "economy/partner/skins/StoredDates.h"
#include "screens/states/VqGameStateManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

class ShopState;

using namespace Engine;

// The day is judged once, here, so a session that runs past midnight gains no further pop-up.
DMSKinPartTipsState::DMSKinPartTipsState(VqGameStateManager& manager, GameStates id)
    : ClosableState(manager, id), isCanPopToday(StoredDates::Today() > StoredDates::Load(PopTimeKey)) {}

bool DMSKinPartTipsState::TryOpen() {
    DMSkinPartManager& skinParts = *gameStateManager->dmSkinPartManager;
    const bool isAsked = skinParts.IsCanPopLookState();
    skinParts.isCanPopLookState = false;
    if (!isAsked || !isCanPopToday || !gameStateManager->ChangeStateDirect(this)) return false;
    // Stored only after the change of state has succeeded. A refused change leaves the day unused,
    // though the request is gone.
    StoredDates::Store(PopTimeKey, StoredDates::Today());
    isCanPopToday = false;
    return true;
}

void DMSKinPartTipsState::OnAction(GameAction gameAction, Value actionData) {
    VqGameStateManager& game = *gameStateManager;
    if (gameAction == GameAction::Confirm) {
        game.dmSkinPartManager->SetCurSkinPartIntoShopType(DMSkinPartIntoShopType::Popup);
        game.bqTracker->CreateBuilder("skin-shop", "entrance", true)->SetP5("pop-up").Add();
        game.CloseAndOpen<ShopState>();
    } else {
        ClosableState::OnAction(gameAction, std::move(actionData));
    }
}

}
