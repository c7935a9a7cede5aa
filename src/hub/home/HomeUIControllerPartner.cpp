// The tabs that the partner edition adds to the home screen.

#include "economy/partner/skins/DMSkinPartManager.h"
#include "economy/partner/skins/DMSkinPartTutorialToShopBtn.h"
#include "engine/content/Content.h"
#include "hub/home/HomeUIController.h"
#include "partner/DMVqManager.h"
#include "partner/DMVqUtil.h"
#include "partner/dialogs/DMCpsDerivativeState.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/states/VqGameStateManager.h"
#include "screens/widgets/SmallWidgets.h"
#include "user/services/VqEventingAppSession.h"

namespace Brenvik::Velmora {

using namespace Engine;

void HomeUIController::DromelAwake() {
    VqGameStateManager& game = *gameStateManager;
    Transform* column = GetTransform().Find("pnl_content/pnl_top/pnl_topRight");
    // Without this column there are no partner tabs, and the skin part's button isn't made either,
    // as its call stands at the end.
    if (!column) return;
    // A missing template leaves null here, so every later use tests the reference. As each tab
    // becomes the first child, they end up in reverse: dmVivoGameCenter, dmCps, dmSpecialOffer,
    // dmFirstSpecialOffer.
    dmFirstSpecialOffer = AddDMButton("HomeUIButton/btn_DMFirstSpecialOffer", *column, GameAction::DMFirstSpecialOffer);
    dmSpecialOffer = AddDMButton("HomeUIButton/btn_DMSpecialOffer", *column, GameAction::DMSpecialOffer);
    dmCps = AddDMButton("HomeUIButton/btn_DMCps", *column, GameAction::DMCpsDerivative);
    dmVivoGameCenter = AddDMButton("HomeUIButton/btn_DMVivoGameCenter", *column, GameAction::DMOpenGameCenterDialog);
    if (dmSpecialOffer) seqBreath = dmSpecialOffer->GetComponent<SpecialOfferButtonAnimationController>();
    SetCpsButton(game.appSession->SessionId());
    if (game.dmSkinPartManager->isOpenSkinPart) SetSkinPartShopUI();
}

SceneObject* HomeUIController::AddDMButton(const std::string& path, Transform& parent, GameAction action) {
    const auto* original = Content::Load<SceneObject>(path);
    if (!original) return nullptr;
    SceneObject& tab = DMVqUtil::CloneObj(*original, &parent);
    tab.GetTransform().SetAsFirstSibling(); // tabs stack upwards
    // The template must carry a GameActionButton, since it is used without a test.
    tab.GetComponent<GameActionButton>()->RegisterClick(*gameStateManager, action);
    return &tab;
}

void HomeUIController::SetShowDMButton(bool firstSpecialOffer, bool specialOffer, bool gameCenter, bool breathes) {
    if (dmFirstSpecialOffer) dmFirstSpecialOffer->SetActive(firstSpecialOffer);
    if (dmSpecialOffer) dmSpecialOffer->SetActive(specialOffer);
    if (dmVivoGameCenter) dmVivoGameCenter->SetActive(gameCenter);
    // The dot is looked for only if the tab exists, and a tab without one is accepted. It shows
    // only while a reward can be fetched.
    if (Transform* dot = dmVivoGameCenter ? dmVivoGameCenter->GetTransform().Find("RedPos") : nullptr)
        dot->GetObject().SetActive(gameStateManager->dmVqManager->GetButtonStatus() ==
                                   DMVqManager::VivoGameCenterStatus::CanGetReward);
    if (seqBreath) seqBreath->EnableSeq(breathes);
    // This tab has no argument of its own: the session decides, and it is asked again on each
    // call.
    SetCpsButton(gameStateManager->appSession->SessionId());
}

void HomeUIController::SetCpsButton(int64_t session) {
    if (dmCps) dmCps->SetActive(gameStateManager->Of<DMCpsDerivativeState>().CAnShowCpsDerivative(session));
}

void HomeUIController::SetSkinPartShopUI() {
    const auto* original = Content::Load<SceneObject>("SkinPart/DMSkinPartTutorialToShopBtn");
    // The second test keeps it to one copy, however often this is called.
    if (!original || dmSkinPartTutorialToShopBtn) return;
    // Hangs under hubUi, not in the column, so it isn't counted among the tabs there.
    dmSkinPartTutorialToShopBtn = DMVqUtil::CloneObj(*original, hubUi).GetComponent<DMSkinPartTutorialToShopBtn>();
    // Gets the shop button's object before any of its sequences is played.
    dmSkinPartTutorialToShopBtn->InitValue(shopButton->GetObject());
    if (gameStateManager->dmSkinPartManager->ShopiconStateConfig()) dmSkinPartTutorialToShopBtn->PlaySeqWobble();
}

// Without the skin part's button this does nothing, so callers needn't ask whether it was made.
void HomeUIController::SetSkinPartShopUIShowHand() {
    if (dmSkinPartTutorialToShopBtn) dmSkinPartTutorialToShopBtn->PlaySeqHand();
}

void HomeUIController::SetSkinPartHideUIShowHand() {
    if (dmSkinPartTutorialToShopBtn) dmSkinPartTutorialToShopBtn->HideSeqHand();
}

}
