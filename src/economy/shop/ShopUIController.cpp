#include "economy/shop/ShopUIController.h"

#include "economy/boxes/BoxesManager.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "economy/partner/offers/ShopDMSpecialOfferCellData.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "economy/partner/skins/ShopDMSkinPaetCellData.h"
#include "economy/rewards/ZavavoManager.h"
#include "economy/rewards/ZavavoRewardUIController.h"
#include "economy/shop/cells/IapSpecialOfferPanelCellView.h"
#include "economy/shop/cells/ShopCellViewGadgetsCellView.h"
#include "economy/shop/cells/ShopCellViewIAPBoxCellView.h"
#include "economy/shop/cells/ShopCellViewIapNormalCellView.h"
#include "economy/videos/VqVideoClipManager.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "monetisation/offers/IapSpecialOfferHandler.h"
#include "monetisation/purchases/StorePlugin.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/numbers/CurrencyPanelController.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

class ShopState;

using namespace Engine;

void ShopUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    closeButton->RegisterClick(*gameStateManager, GameAction::Close);
    if (!gameStateManager->dmSkinPartManager->isOpenSkinPart) return;
    skinChipsPanel->Enable(true);
    RefreshSkinPart(Value());
    gameStateManager->eventBus->AddListener(PartnerEvent::SkinPartBought, this, &ShopUIController::RefreshSkinPart);
}

void ShopUIController::OnUnload() {
    gameStateManager->eventBus->RemoveListener(PartnerEvent::SkinPartBought, this, &ShopUIController::RefreshSkinPart);
    OffsetedUIController::OnUnload();
}

void ShopUIController::Init(ShopContent shown) {
    content = std::move(shown);
    EnableRewardsTransition(false);
    if (gameStateManager->zavavoManager->isZavavo) return ShowZavavoPanel();
    ReloadScrollView();
}

// The list

void ShopUIController::ReloadScrollView() {
    VqGameStateManager& game = *gameStateManager;
    ShopScrollViewController::Rows rows;
    if (content.showBoxesPanel) AddSpecialOffers(rows);
    rows.push_back(std::make_shared<IapNormalPanelCellData>(game, content.tokenPacks, StorePlugin::IsPaidUser()));
    if (auto partnerOffers = ShopDMSpecialOfferCellData::TryCreate(game)) rows.push_back(partnerOffers);

    boxesCell = nullptr;
    if (content.showBoxesPanel) {
        boxesCell = std::make_shared<IAPBoxPanelCellData>();
        boxesCell->gameStateManager = &game;
        boxesCell->videoAvailable = game.videoClipManager->CheckAndReportVideoClipAvailability(VideoFlow::FreeBox);
        boxesCell->timeUntilNextFreeBoxUnlock = game.boxesManager->TimeUntilNextFreeBoxUnlock();
        rows.push_back(boxesCell);
        if (game.dmSkinPartManager->isOpenSkinPart) rows.push_back(std::make_shared<ShopDMSkinPaetCellData>(game));
    }
    if (content.showGadgetsPanel) {
        const auto gadgets = std::make_shared<ShopGadgetPanelCellData>();
        gadgets->gameStateManager = &game;
        gadgets->gadgetItems = content.gadgetItems;
        rows.push_back(gadgets);
    }
    scrollViewController->InitScrollViewAndLoadData(std::move(rows));
    game.sceneControllerManager->DissolvePicture();
}

void ShopUIController::AddSpecialOffers(ShopScrollViewController::Rows& rows) {
    if (!content.specialOffers.empty()) rows.push_back(std::make_shared<IapSpecialOfferHeaderCellData>());
    for (const auto& offer : content.specialOffers) {
        const auto row = std::make_shared<IapSpecialOfferPanelCellData>();
        row->gameStateManager = gameStateManager;
        row->specialOfferHandler = offer;
        rows.push_back(row);
        if (reportedOffers.Contains(offer)) continue;
        reportedOffers.push_back(offer);
        gameStateManager->specialOfferConfig->Manager().OnOfferShow(*offer, gameStateManager->Find<ShopState>()->Tag());
    }
}

void ShopUIController::ScrollTo(bool tokens, bool partnerOffer) {
    scrollViewController->shopScroller->SetScrollPosition(0);
    focusOnTokens = tokens;
    focusOnPartnerOffer = partnerOffer;
    if (uiInited) TryToFocusOnTokens();
}

void ShopUIController::TryToFocusOnTokens() {
    uiInited = true;
    const bool toTokens = std::exchange(focusOnTokens, false);
    const bool toPartnerOffer = std::exchange(focusOnPartnerOffer, false);
    if (toTokens)
        FocusOnTokens();
    else if (toPartnerOffer)
        scrollViewController->FocusOnDMSpecialOffer();
}

void ShopUIController::OnUpdate() {
    constexpr float VideoCheckInterval = 3;
    OffsetedUIController::OnUpdate();
    if (isClosed) return ExitDialog();
    if (zavavoPanel) return zavavoPanel->OnUpdate();

    if (boxesCell) {
        boxesCell->timeUntilNextFreeBoxUnlock = gameStateManager->boxesManager->TimeUntilNextFreeBoxUnlock();
        timeUntilBoxesVideoCheck -= Clock::FrameStep();
        if (timeUntilBoxesVideoCheck <= 0) {
            timeUntilBoxesVideoCheck = VideoCheckInterval;
            UpdateFreeBoxVideoAvailability();
        }
    }
    scrollViewController->shopScroller->RefreshActive();
}

void ShopUIController::OnLateUpdate() {
    OffsetedUIController::OnLateUpdate();
    if (zavavoPanel) zavavoPanel->OnLateUpdate();
}

void ShopUIController::UpdateFreeBoxVideoAvailability() {
    if (!boxesCell || !gameStateManager->boxesManager->HasFreeBoxes()) return;
    boxesCell->videoAvailable =
        gameStateManager->videoClipManager->CheckAndReportVideoClipAvailability(VideoFlow::FreeBox);
    freeBoxShowEvent(boxesCell->videoAvailable);
}

// The daily reward

void ShopUIController::ShowZavavoPanel() {
    if (zavavoPanel) return;
    scrollViewController->GetObject().SetActive(false);
    zavavoPanel = &Instantiate(*zavavoPanelPrefab, zavavoParent.Get());
    zavavoPanel->gameStateManager = gameStateManager;
    TryRefreshZavavoUI();
}

void ShopUIController::TryRefreshZavavoUI() {
    if (zavavoPanel) zavavoPanel->Init(gameStateManager->zavavoManager->TimeTillReward(), true);
}

// The frame round the list

void ShopUIController::InitCurrencyPanel(bool init) {
    if (init)
        currencyUIController->Init(*gameStateManager->currencyManager, *gameStateManager->uiManager);
    else
        currencyUIController->DeInit();
}

void ShopUIController::RefreshSkinPart(Value) {
    const VqCurrencyManager& currencies = *gameStateManager->currencyManager;
    skinChipsPanel->UpdateBalance(currencies.GetBalanceForCurrency(VqCurrencyManager::DMSkinPartCurrencyId));
}

void ShopUIController::EnableRewardsTransition(bool enable) {
    if (std::exchange(inRewardsState, enable) != enable)
        rewardsTransitionSequence->Play(enable ? "RewardsStart" : "RewardsEnd", false);
}

void ShopUIController::PlayExitSequence() {
    if (!dialogSequence->Playing()) dialogSequence->Play("CLOSE", false);
}

/// The screen has faded out, so it asks again each frame until it is closed: an action may be refused, or a reward may
/// have opened above it meanwhile.
void ShopUIController::ExitDialog() {
    isClosed = true;
    if (gameStateManager->IsCurrent<ShopState>()) gameStateManager->FireAction(GameAction::ExitGame);
}

void ShopUIController::Register() {
    using This = ShopUIController;
    Class<This, OffsetedUIController>("ShopUIController")
        .Field("ScrollViewController", &This::scrollViewController)
        .Field("CurrencyUIController", &This::currencyUIController)
        .Field("SkinChipsPanel", &This::skinChipsPanel)
        .Field("CloseButton", &This::closeButton)
        .Field("DialogSequence", &This::dialogSequence)
        .Uses({"CLOSE"})
        .Field("RewardsTransitionSequence", &This::rewardsTransitionSequence)
        .Uses({"RewardsStart", "RewardsEnd"})
        .Field("ZavavoParent", &This::zavavoParent)
        .Field("ZavavoPanelPrefab", &This::zavavoPanelPrefab)
        .Call("ExitDialog", &This::ExitDialog, {645883643060966968u, 13062214745427150362u})
        .MustBeCalled()
        .Call("TryToFocusOnTokens", &This::TryToFocusOnTokens, {17621770292951041160u, 16307680482719462371u})
        .MustBeCalled();
}

}
