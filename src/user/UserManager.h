#pragma once

#include <deque>

#include "core/config/ConfigListeners.h"
#include "core/threading/TaskFeedback.h"
#include "core/user/UserStateSendingConfig.h"
#include "engine/registry/Value.h"
#include "user/LocalUser.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class BackendAdjustments;
class BuilderStateLogic;
class CharacterManager;
class RestoreOffer;
class SavedEvents;
class UserStateWorker;
class VqAgeGateManager;
class VqEventingAppSession;
class VqGameCenterManager;
class VqGridManager;

/// Owns the player's state, keeps it saved, and tells the backend about it: one upload at a time, and the requests
/// behind it in order. Nothing is tried again by itself; the next upload carries what is still unacknowledged.
class UserManager : public Engine::Object, public CurrencyStateStore, public UpdateGridConfigListener {
public:
    using Feedback = TaskFeedback<Engine::Json>;
    using ESendingMode = UserStateSendingConfig::ESendingMode;

    Engine::Wired<VqEventingAppSession> appSession;
    Engine::Wired<VqGridManager> gridManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<VqGameCenterManager> gameCenterManager;
    Engine::Wired<UserStateWorker> userStateWorker;
    Engine::Wired<RestoreOffer> userStateRestoreHelper;
    Engine::Wired<VqAgeGateManager> ageGateManager;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<BuilderStateLogic> builderProgress;
    Engine::Wired<BackendAdjustments> adjustmentManager;
    Engine::Wired<VqEventBus> eventBus;
    Engine::Wired<ConfigDispatcher> gridDispatcher;
    Engine::Wired<SavedEvents> liveOpsManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;

    bool isSkipReadArchive = false; // the account is deleted: uploads carry a blank user, or they would bring it back

    void Init();
    /// Heroes, builder and events are loaded. An upload before this would carry their empty states, so it is cancelled.
    void AllowUploads() { allowsUploads = true; }

    /// The same object for as long as the manager lives, also after a restore.
    LocalUser& GetLocalUser() { return localUser; }
    const LocalUser& GetLocalUser() const { return localUser; }
    /// The player of the game services that the backend last named; empty while none is known.
    const std::string& RemotePlayerId() const { return remotePlayerId; }
    std::string ServerBaseUrl() const;
    /// Since the start. With its first answer it may offer another saved game.
    bool HasBackendAnswered() const { return hasBackendAnswered; }

    /// Throws InvalidOperationError, and writes nothing, before the state and the currencies are loaded.
    void SaveState(bool sendToBackend, bool saveToDisk);
    /// Saves, and sends at every so many game overs.
    void SaveStateOnGameOverExit();
    /// Also asks for an upload of the analytics events.
    void SendUserStateToBackend(bool force, bool accountLogin, const Feedback& feedback = Feedback());
    /// The feedback is cancelled when there is nothing to send, and, unless it is for an account's login, when there is
    /// no remote configuration yet.
    void SendUserStateToBackend(ESendingMode mode, bool force, bool accountLogin,
                                const Feedback& feedback = Feedback());
    /// Has the backend overwrite the account with a blank one. Until it has, other uploads carry the player's game.
    void DeleteAccount(const Feedback& feedback);
    virtual void SendNewSessionUserData();
    /// The player's game as it is now.
    std::shared_ptr<BeUser> Snapshot() const { return PrepareRestoreData("", false); }
    /// Takes a saved game that `UserStateUnmarshaller` has read in place of the player's.
    void RestoreState(const BeUser& restored);

    void UpdateGridConfig(const Engine::Json& grid) override;
    std::shared_ptr<CurrencyState> LoadCurrencyState() override;
    void SaveCurrencyState(const CurrencyState& state) override;
    static std::shared_ptr<VqCurrencyState> GetDefaultCurrencyState();
    static int GetDefaultBalanceForCurrencyId(std::string_view id);

private:
    struct UserStateSyncRequest {
        ESendingMode sendingMode;
        bool force;
        bool accountLogin;
        Feedback feedback;
        bool deletesAccount = false;
    };
    /// A request that the worker has.
    struct Upload {
        bool confirmsAdjustment;
        Feedback feedback; // the caller's
        bool deletesAccount;
    };

    void OnFirstGrid(Engine::Value);
    void OnSignIn(bool signedIn);
    void Send(const UserStateSyncRequest& request);
    void ForgetAcknowledged();
    std::shared_ptr<BeUser> BlankUser() const;
    std::shared_ptr<BeUser> PrepareRestoreData(const std::string& playerId, bool force) const;
    Feedback FeedbackFor(const Upload& upload);
    void OnUploadEnded();
    void OnUploadFinished(const Upload& upload, const Engine::Json& reply);
    void OnUploadFailed(const Upload& upload, const std::exception_ptr& error);
    void SetRemotePlayerId(const std::string& id);

    LocalUser localUser;
    std::string remotePlayerId;
    bool allowsUploads = false;
    bool hasBackendAnswered = false;
    int gameOverUserSendStateRate = 1;
    int numOfSkippedStateSends = 0;
    int sendingDataCount = 0;  // uploads in flight: 0 or 1
    bool owesRestored = false; // the backend hears of a restored game once that is on the disk
    std::deque<UserStateSyncRequest> sendQueue;
};

}
