/*
 * Keeps the player's game in memory, writes it to local storage and uploads copies to the backend.
 * Sending and deleting both end in Send, which cancels, queues or posts a request. The worker's
 * answer returns through the callbacks of FeedbackFor, whose cancel, finish and error paths run
 * OnUploadEnded to start what waits. The count of uploads in flight, the queue and owesRestored
 * are shared along this path, so the order of steps in the answer handlers matters. The currency
 * state must be loaded before SaveState.
 */
#include "user/UserManager.h"

#include "characters/CharacterManager.h"
#include "core/config/ConfigDispatcher.h"
#include "core/logging/KvLog.h"
#include "core/platform/AppPlugin.h"
#include "core/platform/BuildStore.h"
#include "core/prefs/UserPrefs.h"
#include "core/user/BasicUserData.h"
#include "core/util/Assert.h"
#include "core/util/BuildConfig.h"
#include "core/util/FirstError.h"
#include "engine/http/Http.h"
#include "monetisation/purchases/StorePlugin.h"
#include "screens/VqEventBus.h"
#include "user/SavedGameParts.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/backend/UserStateWorker.h"
#include "user/progress/BuilderStateLogic.h"
#include "user/services/VqAgeGateManager.h"
#include "user/services/VqEventingAppSession.h"
#include "user/services/VqGameCenterManager.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora {

namespace {

constexpr const char* RemotePlayerIdPref = "UserManager.RemotePlayerId";

/// Empty for none.
std::string EncodedPlayerId(const std::string& id) {
    return id.empty() || BuildStore::Group() == StoreGroup::Amazon ? "" : BasicUserData::EncodePlayerId(id);
}

/// The player's state travels only encrypted, or within this machine.
bool IsSafeForUploads(const std::string& text) {
    const auto address = Engine::Http::Address::Parse(text);
    if (!address) return false;
    // These exact spellings count as this machine. Plain http passes for localhost but is refused
    // for, say, another host on the local network, while https passes for every host.
    const bool isLoopback = address->host == "localhost" || address->host == "127.0.0.1" || address->host == "[::1]";
    return address->scheme == "https" || (address->scheme == "http" && isLoopback);
}

}

void UserManager::Init() {
    localUser = LocalUser();
    UserStateWorker::LoadLocalState(localUser);
    UserStateWorker::LoadBackendState(localUser);
    remotePlayerId = UserPrefs::GetString(RemotePlayerIdPref);
    gameOverUserSendStateRate = 1;
    // Until the grid is ready, Send cancels everything but an account's login, so its arrival is
    // the first chance for an ordinary upload.
    if (!gridManager->Ready()) eventBus->AddListener(CommonEvent::GridChanged, this, &UserManager::OnFirstGrid);
    gameCenterManager->onGameCenterSignIn.Add(this, &UserManager::OnSignIn);
    gridDispatcher->AddGridListenerAndUpdate(this);
}

void UserManager::OnFirstGrid(Engine::Value) {
    eventBus->RemoveListener(CommonEvent::GridChanged, this, &UserManager::OnFirstGrid);
    SendUserStateToBackend(false, false);
}

void UserManager::OnSignIn(bool signedIn) {
    // Who the player is may be all that is new, and it brings their saved game.
    if (signedIn && gameCenterManager->PlayerId() != remotePlayerId) SendUserStateToBackend(true, false);
}

void UserManager::UpdateGridConfig(const Engine::Json& grid) {
    // A configured 0 or less becomes 1, which sends at each game over.
    gameOverUserSendStateRate = std::max(grid["ext"]["uSSR"].AsInt(), 1);
}

std::string UserManager::ServerBaseUrl() const {
    if (gridManager->Ready() && !AppPlugin::IsDevelServerEnabled()) {
        std::string address = Engine::Trim(gridManager->JsonData()["sDL"]["aBUs"][0].AsText());
        if (IsSafeForUploads(address)) return address;
    }
    return AppPlugin::ServerBaseUrl();
}

// Saving

void UserManager::SaveState(bool sendToBackend, bool saveToDisk) {
    Assert::State(localUser.currencyState != nullptr, "The player's state is not loaded yet");
    UserStateWorker::SaveLocalState(localUser);
    currencyManager->WriteChanges(true);
    FirstError errors;
    if (sendToBackend) errors.Try([&] { SendUserStateToBackend(false, false); });
    if (saveToDisk) UserPrefs::Save();
    errors.Throw();
}

void UserManager::SaveStateOnGameOverExit() {
    // With a rate of 3, the first two exits raise the counter to 1 and 2 and only save; the third
    // reaches 3, sends and starts again from 0.
    const bool sends = ++numOfSkippedStateSends >= gameOverUserSendStateRate;
    if (sends) numOfSkippedStateSends = 0;
    SaveState(sends, true);
}

std::shared_ptr<CurrencyState> UserManager::LoadCurrencyState() {
    localUser.currencyState = UserStateWorker::LoadCurrencyState();
    if (!localUser.currencyState) localUser.currencyState = GetDefaultCurrencyState();
    return localUser.currencyState;
}

void UserManager::SaveCurrencyState(const CurrencyState& state) { UserStateWorker::SaveCurrencyState(state, false); }

// Each listed id gets an account at balance 0. The literals must match the ids in
// VqCurrencyManager: a misspelt one would be logged and still get its account. No account is made
// for score.
std::shared_ptr<VqCurrencyState> UserManager::GetDefaultCurrencyState() {
    std::vector<VqCurrencyAccount> accounts;
    for (const char* id : {"coins", "gems", "raccoons", "tokens", "free-box", "raccoons-box", "premium-box",
                           "headstart-boost", "jet-bike", "gadget-box", "laser-ship", "seasonal-tokens",
                           "supersonic-board", "video", "times", "skin-chips"})
        accounts.emplace_back(id, GetDefaultBalanceForCurrencyId(id));
    return std::make_shared<VqCurrencyState>(accounts);
}

int UserManager::GetDefaultBalanceForCurrencyId(std::string_view id) {
    if (std::ranges::count(VqCurrencyManager::AllCurrencies, id) == 0 &&
        std::ranges::count(VqCurrencyManager::GadgetCurrencies, id) == 0)
        KvLog::ErrorT("UserManager", "Unsupported currency: {0}", id);
    return 0;
}

// Replaces the whole game in memory, then saves it without sending. The characters and the builder
// are read first, so a failure there leaves the current game as it was. restored.currencyState
// must not be null.
void UserManager::RestoreState(const BeUser& restored) {
    CharacterState characters;
    if (restored.characterState.Exists()) characters.FromBEJson(restored.characterState);
    Model::BuilderState builder;
    if (restored.builderState.Exists()) builder.FromBEJson(restored.builderState);

    const UserPrefs::OneSave oneSave;
    // A failure inside a Try step doesn't stop the steps after it: the first error is kept and
    // thrown after the save.
    FirstError errors;
    errors.Try([&] { adjustmentManager->Forget(); });
    errors.Try([&] { liveOpsManager->RestoreState(restored.scoreEventData, gridManager->JsonData()); });
    localUser = restored;
    // The manager gets a snapshot, and localUser is then pointed at the manager's object. Without
    // the second step localUser would keep the state of `restored`, and later purchases would be
    // missing from uploads.
    currencyManager->RestoreState(restored.currencyState->Snapshot(), false);
    localUser.currencyState = currencyManager->GetVqCurrencyState();
    errors.Try([&] { characterManager->RestoreState(characters); });
    errors.Try([&] { builderProgress->RestoreState(builder); });
    localUser.ApplyBackendState(StorePlugin::IsPaidUser());
    ForgetAcknowledged();
    SaveState(false, true);
    errors.Throw();
}

// Uploads

void UserManager::SendNewSessionUserData() { bqTracker->AddUserInfoCumulativeCounts(localUser, *appSession); }

void UserManager::SendUserStateToBackend(bool force, bool accountLogin, const Feedback& feedback) {
    SendUserStateToBackend(ESendingMode::Normal, force, accountLogin, feedback);
    bqTracker->SendEventsToBackend(force, true);
}

void UserManager::SendUserStateToBackend(ESendingMode mode, bool force, bool accountLogin, const Feedback& feedback) {
    Send({mode, force, accountLogin, feedback});
}

void UserManager::DeleteAccount(const Feedback& feedback) {
    // The request carries its own deletion flag, since isSkipReadArchive is set only after the
    // backend has answered with success.
    Send({ESendingMode::ForcingOverwriteAsNew, true, false, feedback, true});
}

void UserManager::Send(const UserStateSyncRequest& request) {
    const Feedback& feedback = request.feedback;
    // An account's login may go before the grid is ready, but not before AllowUploads. OnStart
    // comes before OnCancel so that the caller gets a complete pair. A request refused here is
    // dropped, not queued.
    if (!allowsUploads || (!gridManager->Ready() && !request.accountLogin)) {
        feedback.OnStart();
        feedback.OnCancel();
        return;
    }
    if (sendingDataCount > 0) {
        // Only the request is stored. Its snapshot is taken when its turn comes, so it carries the
        // game as it is then.
        sendQueue.push_back(request);
        return;
    }

    const bool isSaved = UserPrefs::Save();
    ESendingMode mode = request.sendingMode;
    // A forcing request decides afresh what is owed: one as restored sets the flag, one as new
    // clears it. A normal request leaves it alone, and so can deliver what an earlier one
    // couldn't.
    if (mode != ESendingMode::Normal) owesRestored = mode == ESendingMode::ForcingOverwriteAsRestored;
    if (owesRestored) {
        // If the save fails, a restore goes out as Normal and stays owed. Once a later request's
        // save succeeds, that one goes out as ForcingOverwriteAsRestored, even if it asked for
        // Normal.
        mode = isSaved ? ESendingMode::ForcingOverwriteAsRestored : ESendingMode::Normal;
        owesRestored = !isSaved; // a kill would bring back the old game, which the backend must then refuse again
    }

    const bool isSignedIn = gameCenterManager->IsSignedIn();
    const std::string playerId = isSignedIn ? EncodedPlayerId(gameCenterManager->PlayerId()) : "";
    const std::string legacyPlayerId = isSignedIn ? EncodedPlayerId(gameCenterManager->LegacyPlayerId()) : "";
    VqUserStateSendingConfig config(mode, ServerBaseUrl(), ageGateManager->IsPassed(),
                                    AppPlugin::FormattedCommonQueryParams(), playerId, legacyPlayerId);
    // Confirmed only after a successful save; otherwise a kill could lose an adjustment that the
    // backend had been told was taken.
    config.confirmAdjustment = isSaved && adjustmentManager->ConfirmingAdjustment().has_value();
    config.ignoresRefusal = owesRestored; // while nothing can be saved, the backend's copy is all that the player has
    if (config.IsForcing()) ForgetAcknowledged();
    UserPrefs::Save();

    const bool isBlank = request.deletesAccount || isSkipReadArchive;
    const bool force = request.force || mode != ESendingMode::Normal;
    const auto snapshot = isBlank ? BlankUser() : PrepareRestoreData(playerId, force);
    const Upload upload{config.confirmAdjustment, feedback, request.deletesAccount};
    userStateWorker->PostSendState(snapshot, config, FeedbackFor(upload), [this] { sendingDataCount = 1; });
}

/// An overwrite may take effect though its answer never comes. Until an upload is acknowledged, also after a restart,
/// each must carry everything, or the backend would be left with what has changed since.
void UserManager::ForgetAcknowledged() {
    localUser.backendFields.forceSentEverythingVersion.clear();
    UserStateWorker::SaveBackendState(localUser);
}

std::shared_ptr<BeUser> UserManager::BlankUser() const {
    auto user = std::make_shared<BeUser>();
    user->currencyState = GetDefaultCurrencyState();
    user->characterState = CharacterState().ToBEJson();
    user->builderState = Model::BuilderState().ToBEJson();
    user->scoreEventData = liveOpsManager->BlankProgress();
    return user;
}

std::shared_ptr<BeUser> UserManager::PrepareRestoreData(const std::string& playerId, bool force) const {
    auto user = std::make_shared<BeUser>();
    static_cast<LocalUser&>(*user) = localUser;
    // Has to follow the assignment above, which copies the pointer to the live state. The snapshot
    // keeps purchases made during the upload out of it.
    user->currencyState = localUser.currencyState->Snapshot();
    user->playerId = playerId;
    user->forceSendEverything = force || localUser.backendFields.ForceSentEverything();
    user->characterState = characterManager->state.ToBEJson();
    user->builderState = builderProgress->State().ToBEJson();
    user->scoreEventData = liveOpsManager->ProgressForBackend();
    return user;
}

// Wraps the caller's feedback so that the manager's own bookkeeping runs first. Once the manager
// is gone, the cancel, finish and error callbacks do nothing, and the caller isn't told either.
UserManager::Feedback UserManager::FeedbackFor(const Upload& upload) {
    const Engine::Ref<UserManager> self = this; // an answer may come when the game has ended
    const auto onStart = [self, upload] {
        ++self->sendingDataCount;
        upload.feedback.OnStart();
    };
    const auto onCancel = [self, upload] {
        if (!self) return;
        self->OnUploadEnded();
        upload.feedback.OnCancel();
    };
    const auto onFinish = [self, upload](const Engine::Json& reply) {
        if (self) self->OnUploadFinished(upload, reply);
    };
    const auto onError = [self, upload](std::exception_ptr error) {
        if (self) self->OnUploadFailed(upload, error);
    };
    return Feedback(onStart, onCancel, onFinish, onError);
}

void UserManager::OnUploadEnded() {
    --sendingDataCount;
    // A request that fails by itself costs neither those behind it nor the outcome of the one before.
    while (sendingDataCount == 0 && !sendQueue.empty()) {
        // Taken out of the queue before Send, which may add to it. A request cancelled by Send
        // leaves the count at 0, so the loop goes on to the next; once one is under way the rest
        // wait.
        const UserStateSyncRequest next = std::move(sendQueue.front());
        sendQueue.pop_front();
        Engine::Guarded("a waiting upload", [&] { Send(next); });
    }
}

void UserManager::OnUploadFinished(const Upload& upload, const Engine::Json& reply) {
    hasBackendAnswered = true;
    if (upload.deletesAccount) isSkipReadArchive = true; // before the requests that wait
    FirstError errors;
    // Before the next upload is prepared, which would confirm what has just come.
    if (upload.confirmsAdjustment) errors.Try([&] { adjustmentManager->OnAdjustmentComplete(); });
    // Comes after the confirmed adjustment is closed, so that closing can't hit one which this
    // reply brings.
    errors.Try([&] { adjustmentManager->Adjust(reply); });
    OnUploadEnded();
    SetRemotePlayerId(BasicUserData::DecodePlayerId(reply["u"]["rId"].AsText()).value_or(""));
    errors.Try([&] { upload.feedback.OnFinish(reply); });
    errors.Throw();
}

void UserManager::OnUploadFailed(const Upload& upload, const std::exception_ptr& error) {
    // Read before OnUploadEnded, because the next request may clear owesRestored.
    const bool hasPlayerChosen = owesRestored;
    OnUploadEnded();
    try {
        std::rethrow_exception(error);
    } catch (const NotAcceptableRestCallException& refusal) {
        // The player has already picked the restored game, so no other game is offered and the
        // caller gets a cancel.
        if (hasPlayerChosen) return upload.feedback.OnCancel();
        userStateRestoreHelper->PrepareRestore(refusal.responseBody, refusal.isPlayerIdConflict);
        if (const auto& offered = userStateRestoreHelper->RestoredUser()) SetRemotePlayerId(offered->playerId);
    } catch (const RestCallException& failure) {
        const std::string message = failure.what();
        // In development builds such a failure is thrown from here, and OnError below isn't
        // reached. The catch for other kinds doesn't take it, as it belongs to the same try.
        if (BuildConfig::IsDevel() && message.find("304") != std::string::npos)
            throw Engine::Error("304 exception: " + message);
    } catch (...) { // the caller hears of every other kind
    }
    upload.feedback.OnError(error);
}

void UserManager::SetRemotePlayerId(const std::string& id) {
    if (id == remotePlayerId) return;
    remotePlayerId = id;
    UserPrefs::SetString(RemotePlayerIdPref, id);
    UserPrefs::Save();
}

}
