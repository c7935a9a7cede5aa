/*
 * Tries pop-ups one after another until one opens, and tells why a pop-up must wait. TryOpenPopUps
 * sorts a copy of the ids and hands them to TryOpenPopUp, which leaves the opening to Open and
 * reports success through OnPopUpOpen. Open asks CheckBlockade before it opens anything, except
 * for support messages, which have tests of their own. Special offers add conditions about
 * automatic news, and the result of their last check stays in specailOfferBlocade.
 */
#include "news/VqMasterPopUpManager.h"

#include "core/platform/AppPlugin.h"
#include "core/services/UserSupportManager.h"
#include "core/session/AppSession.h"
#include "economy/ads/InterstitialState.h"
#include "economy/offers/SpecialOfferState.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "news/AutoNewsManager.h"
#include "news/AutoNewsProxyState.h"
#include "news/WhatsNewState.h"
#include "partner/dialogs/DMAntiAddictionDialogState.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/RateAppState.h"
#include "settings/gates/GDPRState.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

class HomeState;

const MasterPopUpManager::PopUpIds* VqMasterPopUpManager::DefaultStartSessionPopUpPriorityList() const {
    // Static, so the returned pointer stays valid after the call.
    static const PopUpIds ids{"gdpr-consent", "whats-new", "auto-news",          "general-special-offer-activate",
                              "interstitial", "rate-app",  "video-gallery-push", "update-banner"};
    return &ids;
}

const MasterPopUpManager::PopUpIds* VqMasterPopUpManager::DefaultMidSessionPopUpPriorityList() const {
    // Unlike at the start of a session, the interstitial stands before the automatic news, and
    // there is no rate-app.
    static const PopUpIds ids{
        "gdpr-consent", "whats-new", "interstitial", "auto-news", "general-special-offer-activate", "update-banner"};
    return &ids;
}

bool VqMasterPopUpManager::TryOpenHomePopUps(const PopUpIds& ids) {
    // Home's tag is passed as the current state whatever is active, so this suits calls made from
    // Home.
    return TryOpenPopUps(ids, gameStateManager->Find<HomeState>()->Tag(), gameStateManager->PreviousState());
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

bool VqMasterPopUpManager::TryOpenPopUps(const PopUpIds& ids, const std::string& currentStateName,
                                         BaseGameState* previousState) {
    // Home asks every frame, so the list keeps its memory. It is taken out meanwhile: a pop-up may lead back here.
    PopUpIds candidates = std::move(spareIds);
    // Sorting changes the order, so it works on a copy and leaves the caller's shared list alone.
    candidates = ids;
    SortSessionList(candidates);
    // Stops at the first success: if whats-new refuses and auto-news opens, the ids after it
    // aren't tried.
    const bool opened = std::ranges::any_of(
        candidates, [&](const std::string& id) { return TryOpenPopUp(id, currentStateName, previousState); });
    spareIds = std::move(candidates);
    return opened;
}

bool VqMasterPopUpManager::TryOpenPopUp(const std::string& id, const std::string& currentStateName,
                                        BaseGameState* previousState) {
    static const std::string NoState;
    // Without a previous state the name is empty, so Open never sees a null.
    if (!Open(id, currentStateName, previousState ? previousState->Tag() : NoState)) return false;
    OnPopUpOpen(id);
    return true;
}

// The blockade is asked first in each condition, so a blocked pop-up's TryOpen, which may change
// state, doesn't run. An id without a branch, such as "subscribe-push", returns false and the
// search moves on.
bool VqMasterPopUpManager::Open(const std::string& id, const std::string& currentStateName,
                                const std::string& previousStateName) {
    auto& states = *gameStateManager;
    auto mayOpen = [&](const BaseGameState* state) { return !CheckBlockade(id, state); };
    if (id == "gdpr-consent") return mayOpen(states.Find<GDPRState>()) && states.Of<GDPRState>().TryOpen();
    if (id == "whats-new") return mayOpen(states.Find<WhatsNewState>()) && states.Of<WhatsNewState>().TryOpen();
    if (id == "interstitial")
        return mayOpen(states.Find<InterstitialState>()) &&
               states.Of<InterstitialState>().TryOpen(currentStateName, previousStateName);
    if (id == "rate-app")
        return mayOpen(states.Find<RateAppState>()) && states.Of<RateAppState>().TryOpen(previousStateName);
    if (id == "antiAddiction")
        return mayOpen(states.Find<DMAntiAddictionDialogState>()) && states.Of<DMAntiAddictionDialogState>().TryOpen();
    // HomeState is only declared here, so the banner is reached through its interface. The cast
    // throws std::bad_cast if Home doesn't implement it.
    if (id == "update-banner")
        return mayOpen(states.Find<HomeState>()) &&
               dynamic_cast<UpdateBannerPlace&>(*states.Find<HomeState>()).TryShowUpdateBanner();
    // Passing no state makes CheckBlockade test stateChanging instead of stateChangedInternal.
    if (id == "auto-news")
        return autoNewsManager->IsNewsReady() && mayOpen(nullptr) && states.Open<AutoNewsProxyState>();
    if (id == "general-special-offer-activate") return OpenSpecialOffer(id, currentStateName);
    if (id == "help-and-support") return OpenSupportMessage();
    return false;
}

bool VqMasterPopUpManager::OpenSpecialOffer(const std::string& id, const std::string& currentStateName) {
    const auto blockade = CheckSpecialOfferActivationBlockade(id);
    // Stored before the early return, and emptied when nothing blocks, so SpecailOfferBlocade()
    // reflects this try.
    specailOfferBlocade = blockade.value_or("");
    if (blockade) return false;
    // Activation comes before the state opens, so all blockades must be checked by now.
    auto offer = specialOfferConfig->VqManager().TryActivateGeneralOffer(currentStateName);
    return offer && gameStateManager->Open<SpecialOfferState>(
                        std::make_shared<SpecialOfferStateData>(SpecialOfferStateData{offer}));
}

bool VqMasterPopUpManager::OpenSupportMessage() {
    // CheckBlockade isn't asked, so neither unfinished lessons nor a running state change holds
    // the message back.
    if (gameStateManager->IsOverlayPresent() || !AppPlugin::IsNetworkAvailable() ||
        !userSupportManager->IsMessagePending())
        return false;
    userSupportManager->ShowPendingMessage();
    return true;
}

std::optional<std::string_view> VqMasterPopUpManager::CheckBlockade(const std::string& popUpId,
                                                                    const BaseGameState* state) {
    // Suspension lifts every condition below, including the first lessons.
    if (IsBlockadeSuspended()) return {};
    if (state ? StateManager<>::stateChangedInternal : StateManager<>::stateChanging) return "state-changing";
    if (StateManager<>::actionTriggeredInUpdate) return "action-triggered";
    if (popUpId != "interstitial" && gameStateManager->IsOverlayPresent()) {
        // The text is built in a member because the returned view doesn't own it; a local string
        // would be gone by then. A tag of "Shop" gives "dialog=Shop".
        dialogBlockade.assign("dialog=").append(gameStateManager->ActiveStates().back()->Tag());
        return dialogBlockade;
    }
    // Returns ahead of the lessons and the base class's check, so neither delays this pop-up.
    if (popUpId == "antiAddiction") return {};
    if (popUpId != "gdpr-consent" && !gameStateManager->tutorialManager->IsBuilderTutorialDone())
        return "first-lessons";
    return CheckBlockade(popUpId);
}

std::optional<std::string_view> VqMasterPopUpManager::CheckSpecialOfferActivationBlockade(const std::string& id) {
    if (auto reason = CheckBlockade(id, gameStateManager->Find<SpecialOfferState>())) return reason;
    // News shown in session 5 block offers throughout session 5 (5 >= 5) and no longer in session
    // 6. The initial -1 stands for not shown yet.
    if (gameStateManager->Of<AutoNewsProxyState>().autoNewsShowInSession >= appSession->SessionId())
        return "auto-news-same-session";
    // News still being fetched may become ready soon, so the offer waits.
    if (autoNewsManager->IsNewsPending()) return "auto-news-pending";
    return {};
}

}
