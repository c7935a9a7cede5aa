#include "run/screens/GadgetSelectionUIController.h"

#include "core/localisation/L10n.h"
#include "core/platform/BuildStore.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "engine/interface/Image.h"
#include "engine/interface/Rectangle.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "partner/DMVqUtil.h"
#include "run/movement/input/ScrollController.h"
#include "run/tutorials/GadgetSelectionTutorialController.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/buttons/UIManager.h"
#include "screens/kit/Palette.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "user/VqCurrencyManager.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

static bool StoreOffersGadgetVideos() {
    const StoreGroup store = BuildStore::Group();
    return store != StoreGroup::Zavavo && store != StoreGroup::Dodirire && store != StoreGroup::GlobalHuawei;
}

bool GadgetSelectionUIController::HasChoice() const {
    return gameStateManager->gadgetsManager->GetAvailableGadgets().size() > 1;
}

bool GadgetSelectionUIController::MaySwipe() const {
    return gameStateManager->tutorialManager->IsFirstGadgetCollectTutorialDone();
}

void GadgetSelectionUIController::Init() {
    VqGameStateManager& game = *gameStateManager;
    closeButton->RegisterClick(game, GameAction::Close);
    nextButton->RegisterClick(game, GameAction::Right);
    prevButton->RegisterClick(game, GameAction::Left);
    selectButton->RegisterClick(game, GameAction::Claim);
    buyButton->RegisterClick(game, GameAction::Buy);

    DMSkinPartManager& skinParts = *game.dmSkinPartManager;
    if (!skinParts.isOpenSkinPart || dmGadgetSkinPartUI || !skinParts.CheckIsCanGadgetStartReward()) return;
    dmGadgetSkinPartUI = &DMVqUtil::Clone("SkinPart/DMGadgetSkinPartUI", &GetTransform());
}

void GadgetSelectionUIController::OnEnter() {
    VqGameStateManager& game = *gameStateManager;
    // A swipe may begin anywhere, so it needs no camera.
    if (MaySwipe())
        scrollController->Init({this, &GadgetSelectionUIController::ChangeGadget}, game.uiManager->mainTouchController,
                               nullptr, nullptr);
    nextButton->SetInteractable(HasChoice());
    prevButton->SetInteractable(HasChoice());
    currencyUiController->Init(*game.currencyManager, *game.uiManager);
    PlayShowHideAnimation(true, false);
    DMRefreshUi();
}

void GadgetSelectionUIController::OnExit() {
    scrollController->SetTouchesEnabled(false);
    scrollController->DeInit();
    currencyUiController->DeInit();
}

void GadgetSelectionUIController::PlayShowHideAnimation(bool show, bool instant) {
    ShowHideCurrencyPanel(show);
    if (show) RefreshUi();
    if (MaySwipe()) scrollController->SetTouchesEnabled(show);
    showHideSequence->Play(show ? "Show" : "Hide", instant);
}

void GadgetSelectionUIController::ShowHideCurrencyPanel(bool show) {
    currencyUiController->GetObject().SetActive(show);
}

void GadgetSelectionUIController::DMRefreshUi() {
    if (dmGadgetSkinPartUI)
        dmGadgetSkinPartUI->SetActive(gameStateManager->dmSkinPartManager->CheckIsCanGadgetStartReward());
}

void GadgetSelectionUIController::ChangeGadget(bool swipeRight) {
    if (HasChoice()) gameStateManager->FireAction(swipeRight ? GameAction::Left : GameAction::Right);
}

void GadgetSelectionUIController::RefreshVideoClipAvailability(bool available) {
    isVideoClipAvailable = available;
    RefreshUi();
}

void GadgetSelectionUIController::RefreshUi() {
    VqGameStateManager& game = *gameStateManager;
    const GadgetType gadget = game.gadgetsManager->GetCurrentlySelectedGadgetType();
    const int balance = game.gadgetsManager->GetGadgetBalance(gadget);
    nameLabel->SetText(L10n::GetText("gadgets." + GadgetsManager::GetGadgetCurrencyId(gadget)));
    amountLabel->SetText(L10n::GetText("gadgets.you_have", balance));
    RefreshSelectButton(balance > 0);
    RefreshPageDots();

    // Tokens buy gadgets in the shop. This screen keeps its price and its balance out of sight.
    buyButton->GetObject().SetActive(false);
    ShowHideCurrencyPanel(false);
}

void GadgetSelectionUIController::RefreshSelectButton(bool isOwned) {
    const bool offersVideo = !isOwned && StoreOffersGadgetVideos();
    const bool works = isOwned || (offersVideo && isVideoClipAvailable);
    currentSelectionButtonState = isOwned ? ClaimButtonActionTypes::Select : ClaimButtonActionTypes::WatchAd;
    selectButton->GetObject().SetActive(isOwned || offersVideo);
    selectButton->SetInteractable(works);

    Piece& pill = *selectButton->GetComponent<Piece>();
    pill.SetTone(isOwned ? Tone::Gold : Tone::Teal);
    pill.SetSign(isOwned ? nullptr : videoSign.Get());
    pill.SetText(L10n::GetText(isOwned ? SelectKey : WatchAd));
    const char* withoutGadget = works ? "gadgets.watch_to_ride" : "gadgets.none_left";
    hintLabel->SetText(L10n::GetText(isOwned ? "gadgets.catch_the_thief" : withoutGadget));
}

void GadgetSelectionUIController::RefreshPageDots() {
    const GadgetsManager& gadgets = *gameStateManager->gadgetsManager;
    const List<GadgetType>& available = gadgets.GetAvailableGadgets();
    const int selected = available.IndexOf(gadgets.GetCurrentlySelectedGadgetType());
    for (int i = 0; i < pageDots.Count(); ++i) {
        pageDots[i]->GetObject().SetActive(i < available.Count());
        pageDots[i]->SetColour(i == selected ? Palette::Ink : Palette::Track);
    }
}

void GadgetSelectionUIController::Register() {
    using This = GadgetSelectionUIController;
    Class<This, OffsetedUIController>("GadgetSelectionUIController")
        .Field("CurrencyUiController", &This::currencyUiController)
        .Field("ScrollController", &This::scrollController)
        .Field("GadgetSelectionTutorialController", &This::gadgetSelectionTutorialController)
        .Field("CloseButton", &This::closeButton)
        .Field("NextButton", &This::nextButton)
        .Field("PrevButton", &This::prevButton)
        .Field("SelectButton", &This::selectButton)
        .Field("BuyButton", &This::buyButton)
        .Field("NameLabel", &This::nameLabel)
        .Field("AmountLabel", &This::amountLabel)
        .Field("HintLabel", &This::hintLabel)
        .Field("VideoSign", &This::videoSign)
        .Field("PageDots", &This::pageDots)
        .Field("ShowHideSequence", &This::showHideSequence)
        .Uses({"Show", "Hide"})
        .Call("RefreshUi", &This::RefreshUi, 16775453249143494004u);
}

}
