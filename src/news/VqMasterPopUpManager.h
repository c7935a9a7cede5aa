#pragma once

#include "core/popups/MasterPopUpManager.h"

namespace Brenvik {
class AppSession;
class UserSupportManager;
}

namespace Brenvik::Velmora {

class AutoNewsManager;
class BaseGameState;
class VqGameStateManager;
class VqSpecialOfferConfig;

/// Home, where the banner for an update shows.
class UpdateBannerPlace {
public:
    virtual bool TryShowUpdateBanner() = 0;

protected:
    ~UpdateBannerPlace() = default;
};

/// The pop-ups that open by themselves: which are tried when, what opens them, and when they have to wait.
class VqMasterPopUpManager : public MasterPopUpManager {
public:
    Engine::Wired<AppSession> appSession;
    Engine::Wired<AutoNewsManager> autoNewsManager;
    Engine::Wired<UserSupportManager> userSupportManager;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<VqSpecialOfferConfig> specialOfferConfig;

    // Some ids have nothing that opens them.
    static inline const PopUpIds HomeEnterAutoOpenPopUpIds{
        "gdpr-consent",   "whats-new",    "update-banner", "auto-news", "general-special-offer-activate",
        "subscribe-push", "antiAddiction"};
    static inline const PopUpIds HomeAutoOpenPopUpIds{"update-banner", "auto-news", "general-special-offer-activate",
                                                      "subscribe-push", "help-and-support"};

    /// True when one opened.
    bool TryOpenPendingHomeEnterPopUps() { return TryOpenHomePopUps(HomeEnterAutoOpenPopUpIds); }
    bool TryOpenPendingHomePopUps() { return TryOpenHomePopUps(HomeAutoOpenPopUpIds); }
    bool TryOpenInterstitialPopUp(const std::string& currentStateName, BaseGameState* previousState);
    bool TryOpenRateAppPopUp(const std::string& currentStateName, BaseGameState* previousState);
    bool TryOpenTryOpenAntiAddictionPopUp(const std::string& currentStateName, BaseGameState* previousState);

    /// The first that opens, in the order of the session's priorities.
    bool TryOpenPopUps(const PopUpIds& ids, const std::string& currentStateName, BaseGameState* previousState);
    bool TryOpenPopUp(const std::string& id, const std::string& currentStateName, BaseGameState* previousState);

    using MasterPopUpManager::CheckBlockade;
    /// None, or why the pop-up has to wait. `state` is the one that it would open. The text lasts until the next call.
    std::optional<std::string_view> CheckBlockade(const std::string& popUpId, const BaseGameState* state);
    std::optional<std::string_view> CheckSpecialOfferActivationBlockade(const std::string& id);
    const std::string& SpecailOfferBlocade() const { return specailOfferBlocade; } // of the last try; empty for none

protected:
    const PopUpIds* DefaultStartSessionPopUpPriorityList() const override;
    const PopUpIds* DefaultMidSessionPopUpPriorityList() const override;

private:
    bool TryOpenHomePopUps(const PopUpIds& ids);
    bool Open(const std::string& id, const std::string& currentStateName, const std::string& previousStateName);
    bool OpenSpecialOffer(const std::string& id, const std::string& currentStateName);
    bool OpenSupportMessage();

    std::string specailOfferBlocade, dialogBlockade;
    PopUpIds spareIds;
};

}
