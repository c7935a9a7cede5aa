/*
 * Decides which pop-up may open now, and opens it. A list of ids is sorted and tried in turn until
 * one opens. `Open` leads each id to the state or service behind it, in most cases after
 * `CheckBlockade` has found no reason against it. A reason is a short text, and an empty optional
 * means that nothing stands in the way.
 */
#include "hub/popups/VqMasterPopUpManager.h"

#include "core/platform/AppPlugin.h"
#include "core/services/UserSupportManager.h"
#include "core/session/AppSession.h"
#include "economy/ads/InterstitialState.h"
#include "economy/offers/SpecialOfferState.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "hub/home/HomeState.h"
#include "news/AutoNewsManager.h"
#include "news/AutoNewsProxyState.h"
#include "news/WhatsNewState.h"
#include "partner/dialogs/DMAntiAddictionDialogState.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/RateAppState.h"
#include "settings/gates/GDPRState.h"

namespace Brenvik::Velmora {

std::optional<MasterPopUpManager::PopUpIds> VqMasterPopUpManager::DefaultStartSessionPopUpPriorityList() const {
    return PopUpIds{"gdpr-consent", "whats-new", "auto-news",          "general-special-offer-activate",
                    "interstitial", "rate-app",  "video-gallery-push", "update-banner"};
}

// In the middle of a session the interstitial comes before the news and the offer, while at the
// start it comes after both.
std::optional<MasterPopUpManager::PopUpIds> VqMasterPopUpManager::DefaultMidSessionPopUpPriorityList() const {
    return PopUpIds{"gdpr-consent", "whats-new", "interstitial", "auto-news", "general-special-offer-activate",
                    "update-banner"};
}

// Passes the home state's tag as the current one, whichever state is really on top.
bool VqMasterPopUpManager::TryOpenHomePopUps(const PopUpIds& ids) {
    return TryOpenPopUps(ids, gameStateManager->homeState->Tag(), gameStateManager->PreviousState());
}

bool VqMasterPopUpManager::TryOpenInterstitialPopUp(const std::string& currentStateName, BaseGameState* previousState) {
    return TryOpenPopUp("interstitial", currentStateName, previousState);
}
bool VqMasterPopUpManager::TryOpenRateAppPopUp(const std::string& currentStateName, BaseGameState* previousState) {
    return TryOpenPopUp("rate-app", currentStateName, previousState);
}
bool VqMasterPopUpManager::TryOpenTryOpenAntiAddictionPopUp(const std::string& currentStateName,
                                                            BaseGameState* previousState) {
    return TryOpenPopUp("antiAddiction", currentStateName, previousState);
}

// The list is taken by value because it is sorted here, and the caller's own order stays as it
// was.
bool VqMasterPopUpManager::TryOpenPopUps(PopUpIds ids, const std::string& currentStateName,
                                         BaseGameState* previousState) {
    SortSessionList(ids);
    // Stops at the first id that opens, so one call opens one pop-up at most.
    return std::ranges::any_of(
        ids, [&](const std::string& id) { return TryOpenPopUp(id, currentStateName, previousState); });
}

bool VqMasterPopUpManager::TryOpenPopUp(const std::string& id, const std::string& currentStateName,
                                        BaseGameState* previousState) {
    // A missing previous state is passed on as an empty name. `OnPopUpOpen` hears only of pop-ups
    // that did open.
    if (!Open(id, currentStateName, previousState ? previousState->Tag() : "")) return false;
    OnPopUpOpen(id);
    return true;
}

bool VqMasterPopUpManager::Open(const std::string& id, const std::string& currentStateName,
                                const std::string& previousStateName) {
    auto& states = *gameStateManager;
    // It stands before each `TryOpen`, so a blocked pop-up isn't even asked and nothing in its
    // state changes.
    auto mayOpen = [&](const BaseGameState* state) { return !CheckBlockade(id, state); };
    if (id == "gdpr-consent") return mayOpen(states.gdprState) && states.gdprState->TryOpen();
    if (id == "whats-new") return mayOpen(states.whatsNewState) && states.whatsNewState->TryOpen();
    if (id == "interstitial")
        return mayOpen(states.interstitialState) &&
               states.interstitialState->TryOpen(currentStateName, previousStateName);
    if (id == "rate-app") return mayOpen(states.rateAppState) && states.rateAppState->TryOpen(previousStateName);
    if (id == "antiAddiction")
        return mayOpen(states.dmAntiAddictionDialogState) && states.dmAntiAddictionDialogState->TryOpen();
    // The banner is part of the home screen, so the blockade is checked with the home state.
    if (id == "update-banner") return mayOpen(states.homeState) && states.homeState->TryShowUpdateBanner();
    // Without a state `CheckBlockade` looks at `stateChanging` instead of `stateChangedInternal`.
    if (id == "auto-news")
        return autoNewsManager->IsNewsReady() && mayOpen(nullptr) &&
               states.ChangeStateDirect(states.autoNewsProxyState);
    // These last two don't use `mayOpen`: the offer has further reasons against it, and the
    // support message makes its own checks.
    if (id == "general-special-offer-activate") return OpenSpecialOffer(id, currentStateName);
    if (id == "help-and-support") return OpenSupportMessage();
    return false;
}

bool VqMasterPopUpManager::OpenSpecialOffer(const std::string& id, const std::string& currentStateName) {
    // The reason is kept in the member, also when it is empty. It must be found before the next
    // step, since that activates an offer, which a blocked pop-up must not do.
    specailOfferBlocade = CheckSpecialOfferActivationBlockade(id);
    if (specailOfferBlocade) return false;
    auto offer = specialOfferConfig->VqManager().TryActivateGeneralOffer(currentStateName);
    // Without an offer the state isn't changed, and the caller can go on to its next id.
    return offer &&
           gameStateManager->ChangeStateDirect(gameStateManager->specialOfferState,
                                               std::make_shared<SpecialOfferStateData>(SpecialOfferStateData{offer}));
}

bool VqMasterPopUpManager::OpenSupportMessage() {
    if (gameStateManager->IsOverlayPresent() || !AppPlugin::IsNetworkAvailable() ||
        !userSupportManager->IsMessagePending())
        return false;
    userSupportManager->ShowPendingMessage();
    return true;
}

std::optional<std::string> VqMasterPopUpManager::CheckBlockade(const std::string& popUpId, const BaseGameState* state) {
    // A suspended blockade skips every check in this method, but not the two about news in
    // `CheckSpecialOfferActivationBlockade`.
    if (IsBlockadeSuspended()) return {};
    if (state ? StateManager<>::stateChangedInternal : StateManager<>::stateChanging) return "state-changing";
    if (StateManager<>::actionTriggeredInUpdate) return "action-triggered";
    // An interstitial may come over an overlay. Any other pop-up is held back, and the reason
    // names the state that is last among the active ones.
    if (popUpId != "interstitial" && gameStateManager->IsOverlayPresent())
        return "dialog=" + gameStateManager->ActiveStates().back()->Tag();
    // Leaves out the general check by id that the others still have to pass.
    if (popUpId == "antiAddiction") return {};
    return CheckBlockade(popUpId);
}

std::optional<std::string> VqMasterPopUpManager::CheckSpecialOfferActivationBlockade(const std::string& id) {
    if (auto reason = CheckBlockade(id, gameStateManager->specialOfferState)) return reason;
    // News shown in session 5 blocks the offer in session 5, as 5 >= 5, and no longer in session
    // 6.
    if (gameStateManager->autoNewsProxyState->autoNewsShowInSession >= appSession->SessionId())
        return "auto-news-same-session";
    if (autoNewsManager->IsNewsPending()) return "auto-news-pending";
    return {};
}

}
