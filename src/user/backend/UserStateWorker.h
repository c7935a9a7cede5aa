#pragma once

#include "user/backend/UserStateSender.h"

namespace Brenvik::Velmora {

class UserManager;

/// Keeps the player's state in the preferences, and decides whether an upload has anything to say. Writing doesn't
/// flush the preferences, unless that is asked for.
class UserStateWorker : public Engine::Object {
public:
    using Feedback = TaskFeedback<Engine::Json>;

    Engine::Wired<UserManager> userManager;
    Engine::Wired<UserStateSender> userStateSender;

    void Init();
    void OnAppStart() {}
    const std::string& Uid() const { return uid; }

    static void LoadLocalState(LocalUser& user);
    static bool SaveLocalState(const LocalUser& user);
    static void LoadBackendState(LocalUser& user);
    static void SaveBackendState(const LocalUser& user);
    /// Null if no state is stored. A state that can't be read is logged and kept under a second key.
    static std::shared_ptr<VqCurrencyState> LoadCurrencyState();
    static void SaveCurrencyState(const CurrencyState& state, bool saveToDisk);

    /// Starts the feedback, and ends it now or on a later frame. An overwrite mode stays owed, and rides on every
    /// upload until one is accepted or the game restarts; the snapshot's values then count as acknowledged.
    void PostSendState(const std::shared_ptr<BeUser>& snapshot, VqUserStateSendingConfig config,
                       const Feedback& feedback, Action onPrematureUnpost);

private:
    void Acknowledge(const BeUser& sent);

    std::string uid;
    UserStateSendingConfig::ESendingMode lastSendingMode = UserStateSendingConfig::ESendingMode::Normal;
};

}
