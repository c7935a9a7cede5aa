#pragma once

#include "economy/shop/ShopScrollViewController.h"
#include "economy/shop/gadgets/GadgetShopManager.h"
#include "engine/objects/Callbacks.h"
#include "engine/registry/Value.h"
#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class CurrencyPanelController;
class CurrencyUIController;
class GameActionButton;
class IapShopItemHandler;
class ScreenIapSpecialOfferHandler;
class ZavavoRewardUIController;
struct IAPBoxPanelCellData;

/// What the shop has.
struct ShopContent {
    Engine::List<std::shared_ptr<ScreenIapSpecialOfferHandler>> specialOffers;
    Engine::List<std::shared_ptr<IapShopItemHandler>> tokenPacks;
    GadgetShopManager::Items gadgetItems;
    bool showBoxesPanel = true; // and the special offers
    bool showGadgetsPanel = false;
};

/// The shop's screen: offers, packs of tokens, boxes and gadgets in one list. In stores that sell nothing, the daily
/// reward stands in the list's place.
class ShopUIController : public OffsetedUIController {
public:
    Engine::Ref<ShopScrollViewController> scrollViewController;
    Engine::Ref<CurrencyUIController> currencyUIController;
    Engine::Ref<CurrencyPanelController> skinChipsPanel; // the partner edition's
    Engine::Ref<GameActionButton> closeButton;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> dialogSequence, rewardsTransitionSequence;
    Engine::Ref<Engine::Transform> zavavoParent;
    Engine::Ref<ZavavoRewardUIController> zavavoPanelPrefab;

    /// Hears whether there is a video, each time that is looked up for a free box that the player has.
    Engine::Callback<bool> freeBoxShowEvent;

    Engine::List<std::shared_ptr<ScreenIapSpecialOfferHandler>> reportedOffers; // shown since the shop was entered

    /// The list stays where it is.
    void Init(ShopContent shown);
    const ShopContent& Content() const { return content; }
    /// Begins at the top, and scrolls on once the screen has opened.
    void ScrollTo(bool tokens, bool partnerOffer);
    /// True lets the chips follow the balances, false ends that.
    void InitCurrencyPanel(bool init);
    void EnableRewardsTransition(bool enable);
    void FocusOnTokens() { scrollViewController->FocusOnTokens(); }
    void UpdateFreeBoxVideoAvailability();
    void TryRefreshZavavoUI();
    /// It ends by firing `ExitGame`. Ignored while the screen opens or closes.
    void PlayExitSequence();

    void OnAwake() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnUnload() override;

    static void Register();

private:
    void ShowZavavoPanel();
    void ReloadScrollView();
    void AddSpecialOffers(ShopScrollViewController::Rows& rows);
    void RefreshSkinPart(Engine::Value);

    // Called by the dialog's sequence.
    void TryToFocusOnTokens();
    void ExitDialog();

    ShopContent content;
    bool focusOnTokens = false, focusOnPartnerOffer = false; // until that is done
    std::shared_ptr<IAPBoxPanelCellData> boxesCell;          // none while the list has no boxes
    Engine::Ref<ZavavoRewardUIController> zavavoPanel;
    float timeUntilBoxesVideoCheck = 0;
    bool uiInited = false; // the opening has played
    bool inRewardsState = false;
    bool isClosed = false; // the closing has played
};

}
