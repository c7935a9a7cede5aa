/*
 * Runs the row with the three box cards. SetData sets what holds until the row is filled again,
 * such as clicks, prices and the flags for double rewards. RefreshCellView sets what can change
 * while the row is on the screen: whether a free box is ready or its timer runs, and whether the
 * raccoon boxes are full. SetData ends with a refresh, so a view that is used again doesn't show
 * the state of its earlier row for a frame.
 */
#include "economy/shop/cells/ShopCellViewIAPBoxCellView.h"

#include "core/localisation/L10n.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/shop/cells/CardGrid.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/Image.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/TimerTextHelper.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The cards stand in one line, so the height doesn't depend on the state of the boxes.
float IAPBoxPanelCellData::CellSize() const { return CardGrid::HeadingHeight + CardGrid::TallCardHeight; }

const std::type_info& IAPBoxPanelCellData::CellViewType() const { return typeid(ShopCellViewIAPBoxCellView); }

void ShopCellViewIAPBoxCellView::SetData(std::shared_ptr<ShopCellData> data) {
    ShopCellView::SetData(std::move(data));
    VqGameStateManager& game = *Data<IAPBoxPanelCellData>().gameStateManager;
    const BoxesManager& boxes = *game.boxesManager;
    freeButton->GetComponent<GameActionButton>()->RegisterClick(game, GameAction::Box, BoxType::Free);
    raccoonButton->GetComponent<GameActionButton>()->RegisterClick(game, GameAction::Box, BoxType::Raccoon);
    premiumButton->GetComponent<GameActionButton>()->RegisterClick(game, GameAction::Box, BoxType::Premium);
    infoButton->RegisterClick(game, GameAction::Info);

    const bool needsVideo = !boxes.CanOpenFreeBoxWithoutVideo();
    freeButton->SetText(L10n::GetText(needsVideo ? "home.watch_ad" : "home.free"));
    // Set in both cases, since a view that is used again may still carry the sign from before.
    freeButton->SetSign(needsVideo ? videoSign.Get() : nullptr);
    raccoonButton->SetPrice(*game.currencyManager, "coins", boxes.RaccoonBoxPrice());
    premiumButton->SetPrice(*game.currencyManager, "tokens", boxes.PremiumBoxPrice());
    freeBoxCard->SetActive(BoxesManager::DMcanShowFreeBox());
    for (auto& flag : doubleRewardFlags) flag->SetActive(boxes.CheckDoubleBoxEvent());

    // Forgets the time shown last. A countdown of zero or more differs from -1, so the next
    // UpdateTimer with a known time writes its text even if the seconds are the same as before.
    shownSeconds = -1;
    RefreshCellView();
}

// Reads the row's data anew each time, because the screen changes them while the view shows them.
void ShopCellViewIAPBoxCellView::RefreshCellView() {
    const auto& row = Data<IAPBoxPanelCellData>();
    UpdateFreeBox(row);
    UpdateRaccoonBox(row.gameStateManager->boxesManager->HasMaxRaccoonBoxes());
}

void ShopCellViewIAPBoxCellView::UpdateFreeBox(const IAPBoxPanelCellData& row) {
    const BoxesManager& boxes = *row.gameStateManager->boxesManager;
    const bool hasBox = boxes.HasFreeBoxes();
    freeButton->GetObject().SetActive(hasBox);
    freeBoxTimer->GetObject().SetActive(!hasBox);
    // The button and the timer take turns. Without a box only the timer is left to update.
    if (!hasBox) return UpdateTimer(row);

    const bool needsVideo = !boxes.CanOpenFreeBoxWithoutVideo();
    // There are three cases: gold for a box that opens without a video, teal for one whose video
    // is available and the track tone for one whose video isn't. Only the last hides the
    // exclamation mark.
    const Tone videoTone = row.videoAvailable ? Tone::Teal : Tone::Track;
    freeButton->SetTone(needsVideo ? videoTone : Tone::Gold);
    exclamationMark->SetActive(!needsVideo || row.videoAvailable);
}

void ShopCellViewIAPBoxCellView::UpdateTimer(const IAPBoxPanelCellData& row) {
    // As long as the time isn't known, the text stays as it is.
    if (!row.timeUntilNextFreeBoxUnlock) return;
    const int64_t seconds = row.timeUntilNextFreeBoxUnlock->ticks / TimeSpan::PerSecond;
    // The new seconds are stored in any case, but the text is formatted only if they differ from
    // the old ones. With 12.9 and then 12.1 seconds left both give 12, so the second call leaves
    // the text alone.
    if (std::exchange(shownSeconds, seconds) != seconds)
        freeBoxTimer->SetText(TimerTextHelper::GetFormattedTimerText(*row.timeUntilNextFreeBoxUnlock));
}

void ShopCellViewIAPBoxCellView::UpdateRaccoonBox(bool isFull) {
    raccoonButton->GetObject().SetActive(!isFull);
    raccoonMaxText->SetActive(isFull);
    const Colour boxColour(1, 1, 1, isFull ? 0.4f : 1);
    // This runs each frame, so the colour is set only when the boxes become full or stop being
    // full.
    if (raccoonBoxImage->GetColour() != boxColour) raccoonBoxImage->SetColour(boxColour);
}

void ShopCellViewIAPBoxCellView::Register() {
    using This = ShopCellViewIAPBoxCellView;
    Class<This, ShopCellView>("ShopCellViewIAPBoxCellView")
        .Field("FreeBoxCard", &This::freeBoxCard)
        .Field("FreeButton", &This::freeButton)
        .Field("RaccoonButton", &This::raccoonButton)
        .Field("PremiumButton", &This::premiumButton)
        .Field("InfoButton", &This::infoButton)
        .Field("FreeBoxTimer", &This::freeBoxTimer)
        .Field("ExclamationMark", &This::exclamationMark)
        .Field("RaccoonMaxText", &This::raccoonMaxText)
        .Field("RaccoonBoxImage", &This::raccoonBoxImage)
        .Field("VideoSign", &This::videoSign)
        .Field("DoubleRewardFlags", &This::doubleRewardFlags);
}

}
