#pragma once

#include <memory>

#include "engine/objects/Object.h"
#include "engine/values/Json.h"
#include "user/SavedGameParts.h"

namespace Brenvik::Velmora {

class BoxesManager;
class GadgetsManager;
class RewardsManager;
class SpecialEventsManager;
class TutorialManager;
class UserManager;
class VqBigQueryTracker;
class VqEventingAppSession;
class VqSpecialOfferConfig;

/// Holds the saved game that the backend named when it refused an upload, until the player has chosen between the two.
/// A restart forgets the offer, and the next refusal brings it back.
///
/// What belongs to a game comes whole from the one that is chosen: what a saved game lacks begins anew. What was paid
/// for with money belongs to the player, and so does what they have learnt: both stay theirs in either game. Missions
/// and the partner's gifts belong to the phone, and go on.
class UserStateRestoreHelper : public Engine::Object, public RestoreOffer {
public:
    Engine::Wired<UserManager> userManager;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<GadgetsManager> gadgetsManager;
    Engine::Wired<RewardsManager> rewardsManager;
    Engine::Wired<BoxesManager> boxesManager;
    Engine::Wired<SpecialEventsManager> specialEventsManager;
    Engine::Wired<VqEventingAppSession> appSession;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqSpecialOfferConfig> specialOfferConfig;

    bool IsRestoreReady() const { return restoredUser != nullptr; }
    const std::shared_ptr<BeUser>& RestoredUser() const override { return restoredUser; }
    /// The player's game as it is now: they may have gone on for several runs since its upload was refused.
    std::shared_ptr<BeUser> CurrentUser() const;
    bool IsUserDataFromRemoteDevice() const { return isUserDataFromRemoteDevice; }

    void PrepareRestore(const Engine::Json& reply, bool fromRemoteDevice) override;

    // Both throw InvalidOperationError without an offer.
    /// Takes the backend's game, and saves it in one write.
    void RestoreState();
    /// Keeps the player's game, and has the backend overwrite its own.
    void DiscardRestore();

    /// Deletes the account. `PartnerEvent::RestoreDecisionDone` tells whether that succeeded.
    void DMSendRestoreDecision();

private:
    std::shared_ptr<BeUser> restoredUser;
    bool isUserDataFromRemoteDevice = false;
};

}
